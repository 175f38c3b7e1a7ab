/** Font files with the letters that are needed from the start up to the city; empty during development. */
declare module 'virtual:letters/opening' {
  const files: readonly { readonly family: string; readonly weight: number; readonly letters: string; readonly url: string }[];
  export default files;
}

/** Letters of all files of a face, by the file's name. */
declare module 'virtual:letters' {
  const faces: readonly {
    readonly family: string;
    readonly folder: string;
    readonly weights: readonly number[];
    readonly slices: Readonly<Record<string, string>>;
    /** Set when the files are borrowed from another face: the weight that they count as in this family. */
    readonly lent?: number;
  }[];
  export default faces;
}
