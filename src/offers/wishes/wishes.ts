import { splitQuality } from '../../common/itemids';
import { getCommConf, getNumberValue } from '../../data/configdata';
import { formOf } from '../../generals/pet';
import { COMMCONF_WISH_CALL_WISH_LIST } from '../../proto';

/** Above these, ids of generals and keepsakes include a quality. `FAR` and `NEAR` lead from one id to the other. */
const [LONG_GENERAL, LONG_CHIP] = [2_000_000, 8_000_000];
const [FAR, NEAR] = [6_000_000, 60_000];

/** A wish is kept as the keepsake of the general. */
export const chipOf = (general: number): number => general + (general > LONG_GENERAL ? FAR : NEAR);
export const generalOf = (chip: number): number => chip - (chip > LONG_CHIP ? FAR : NEAR);

/** What the table says of somebody who is wished for, whatever the quality in which he comes. */
export const wishedNumber = (general: number, column: string): number =>
  getNumberValue('petbase', splitQuality(general).id, column);
/** His picture in the collection. */
export function pictureOf(general: number): number {
  const { id, quality } = splitQuality(general);
  return 10 * id + formOf(id, quality ?? 0);
}

/** Who can be wished for. */
export const getWishList = (): number[] =>
  getCommConf(COMMCONF_WISH_CALL_WISH_LIST)
    .split('|')
    .filter(Boolean)
    .map((chip) => generalOf(Number(chip)));
