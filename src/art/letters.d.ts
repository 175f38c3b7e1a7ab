/** Files with the letters of the way into the city; none while the game is being worked on. */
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
    /** The weight that these files pass for, when another face lends them to the family. */
    readonly lent?: number;
  }[];
  export default faces;
}
