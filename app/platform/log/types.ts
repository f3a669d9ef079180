/** Notes a failure that nobody has to be told of. */
export type LogFailure = (where: string, error: unknown) => void;
