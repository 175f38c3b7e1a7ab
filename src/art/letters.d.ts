/** Files with the letters of the way into the city; none while the game is being worked on. */
declare module 'virtual:letters/opening' {
  const files: readonly { readonly family: string; readonly weight: number; readonly letters: string; readonly url: string }[];
  export default files;
}

/** Letters of all files, by face and by the file's name. */
declare module 'virtual:letters' {
  const faces: Readonly<
    Record<
      string,
      { readonly folder: string; readonly weights: readonly number[]; readonly slices: Readonly<Record<string, string>> }
    >
  >;
  export default faces;
}
