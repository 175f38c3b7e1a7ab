/** The lines of a text file, also of one that an editor or git on Windows has saved in its own way. */
export const fileLines = (text: string): string[] => text.replace(/^\uFEFF/, '').split(/\r?\n/);
