import { PK_ATTRTYPE_ATTACK, PK_ATTRTYPE_HP, type TGeneralDb } from '../../src/proto';
import { num, rowsWith } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** What the sacrifice array does to those who are part of it. */

/** What he has been trained to, wherever he sits now. */
export const ownLevel = ({ shlvl, iresonancelvl }: TGeneralDb): number => iresonancelvl || shlvl;

/** Lamps and guests alike are the stronger the higher the array stands. */
export function lentByArray({ login }: Player, { igeneralinsid }: TGeneralDb): Bonus[] {
  const array = login.stsacrificematrixdb;
  const places = [...(array?.vsacrificegrid ?? []), ...(array?.vresonancegrid ?? [])];
  if (!places.some((place) => place.igeneralinsid === igeneralinsid)) return [];
  const [row] = rowsWith('t_sacrifice_matrix', 'lvl', array!.stfamatrixdb!.icurlvl);
  return [
    [PK_ATTRTYPE_ATTACK, num(row?.attack)],
    [PK_ATTRTYPE_HP, num(row?.hp)],
  ];
}
