/** Hides the picture that the system shows while the app starts. */
export type HideSplash = () => void;
