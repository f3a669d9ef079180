// No page uses this.
export const appManifest = { name: 'trevolk', displayName: 'trevolk' } as const;
