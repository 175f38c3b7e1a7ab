import { getCommConf } from '../../data/configdata';
import { COMMCONF_WISH_CALL_WISH_LIST } from '../../proto';

/** Above these, ids of generals and keepsakes include a quality. `FAR` and `NEAR` lead from one id to the other. */
const [LONG_GENERAL, LONG_CHIP] = [2_000_000, 8_000_000];
const [FAR, NEAR] = [6_000_000, 60_000];

/** A wish is kept as the keepsake of the general. */
export const chipOf = (general: number): number => general + (general > LONG_GENERAL ? FAR : NEAR);
export const generalOf = (chip: number): number => chip - (chip > LONG_CHIP ? FAR : NEAR);

/** Who can be wished for. */
export const getWishList = (): number[] =>
  getCommConf(COMMCONF_WISH_CALL_WISH_LIST)
    .split('|')
    .filter(Boolean)
    .map((chip) => generalOf(Number(chip)));
