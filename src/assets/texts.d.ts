declare module '*.txt' {
  const file: import('../platform/bundledText.types').BundledText;
  export default file;
}
