declare module '*.wasm' {
  /** The file's address in the browser. */
  const address: string;
  export default address;
}
