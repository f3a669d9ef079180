/** Does something when the device has nothing better to do. */
export type WhenIdle = (act: () => void) => void;
