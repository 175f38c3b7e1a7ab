import { widenedBy } from '../../src/beauties/house/favour';
import type { TBeautyDb } from '../../src/proto';
import { num, type Row, rowsWith } from '../store/tables';
import type { Player } from './player';

const OF_DATES = 1;
const DATES = 3;

/** A costume's number among all things: that of its beauty, then its own among hers. */
export const costumeId = (row: Row): number => 100 * num(row.beauty_id) + num(row.skin_id);
const costumesOf = (beauty: number): readonly Row[] => rowsWith('t_beauty_skin', 'beauty_id', beauty);

/** Every costume in her wardrobe lets her charms rise further, worn or not, and so does her favour. */
export function widenCharms(player: Player, id: number): void {
  const beauty = player.login.mbeauty[id];
  if (!beauty) return;
  const owned = costumesOf(id).filter((row) => player.login.mbeautyskin[costumeId(row)]);
  const sum = (charm: number) => owned.reduce((total, row) => total + num(row.attr?.split(':')[charm]), 0);
  for (const [i, charm] of beauty.vglamourdb.entries()) charm.iskinupmaxlvl = sum(i) + widenedBy(beauty.shfavorlvl);
  player.touch('mbeauty', id);
}

/** After the last of her dates she has something new to wear. Call it whenever one has gone well. */
export function dressAfterDates(player: Player, { iid, shlvup }: TBeautyDb): void {
  if (shlvup < DATES) return;
  for (const row of costumesOf(iid)) {
    if (num(row.get_type) === OF_DATES && !player.login.mbeautyskin[costumeId(row)]) player.award(costumeId(row));
  }
}
