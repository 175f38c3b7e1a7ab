/** A general, or his keepsakes, with a quality appended in two digits: 2001503 is general 20015 at quality 3. */
interface QualifiedId {
  id: number;
  quality: number | null;
}

const isBetween = (id: number, from: number, to: number) => id > from && id < to;

/** Takes an id apart; whatever carries no quality stays as it is. */
export function splitQuality(whole: number): QualifiedId {
  const id = Math.floor(whole / 100);
  const isQualified = isBetween(id, 20_000, 30_000) || isBetween(id, 80_000, 90_000);
  return isQualified ? { id, quality: whole % 100 } : { id: whole, quality: null };
}

/** Generals are told one by one, never counted. */
export const isGeneralId = (id: number): boolean => id >= 20_000 && id < 30_000;
