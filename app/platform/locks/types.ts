/** Runs a piece of work when no other one with this name is running on the device, in other tabs too. */
export type OneAtATime = <Result>(name: string, work: () => Promise<Result>) => Promise<Result>;
