/** Runs a piece of work as soon as no other one of this name runs on the device, those of other tabs included. */
export type OneAtATime = <Result>(name: string, work: () => Promise<Result>) => Promise<Result>;
