declare module '*.wasm' {
  /** Its address in the browser. */
  const address: string;
  export default address;
}
