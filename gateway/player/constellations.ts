import { create, type TBeautyStarsInfo, TCommAttrSchema } from '../../src/proto';
import { byKey, fields, list, num, type Row } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** What a constellation's stars give, and whose company adds to it. */

/** Places of a constellation, each with the beauties who may shine there. */
export const placesOf = (row: Row | undefined): { place: number; beauties: number[] }[] =>
  fields(row?.beautys).map(([place, ...beauties]) => ({ place: num(place), beauties: beauties.map(num) }));

const totals = (bonuses: readonly Bonus[]): Map<number, number> => {
  const sums = new Map<number, number>();
  for (const [kind, value] of bonuses) sums.set(kind, (sums.get(kind) ?? 0) + value);
  return sums;
};
const records = (sums: ReadonlyMap<number, number>) =>
  [...sums].filter(([, ivalue]) => ivalue > 0).map(([itype, ivalue]) => create(TCommAttrSchema, { itype, ivalue }));

/** Whom a condition counts: everybody, those of a nature, or those of a quality. */
const counted: Readonly<Record<number, (beauty: Row | undefined, wanted: number) => boolean>> = {
  1: () => true,
  2: (beauty, nature) => num(beauty?.nature) === nature,
  3: (beauty, quality) => num(beauty?.quality) === quality,
};
function isMet({ condi_type, condi_external, condi_num }: Row, beauties: readonly number[]): boolean {
  const counts = counted[num(condi_type)];
  if (!counts) return false;
  return beauties.filter((id) => counts(byKey('t_beauty_base').get(id), num(condi_external))).length >= num(condi_num);
}

/** Brings the sums of a constellation up to date. A percentage is one of what its own stars give. */
export function sumStars(stars: TBeautyStarsInfo): void {
  const row = byKey('t_beauty_stars').get(stars.istarsid);
  const grids = Object.values(stars.mbeautystarsgridinfo);
  const base = totals(
    grids.flatMap(({ igridid, iattrval1, iattrval2 }): Bonus[] => {
      const grid = byKey('t_beauty_stars_grid').get(igridid);
      return [
        [num(grid?.attr1_type), iattrval1],
        [num(grid?.attr2_type), iattrval2],
      ];
    }),
  );
  const beauties = grids.map(({ ibeautyid }) => ibeautyid).filter(Boolean);
  const won = list(row?.ex_attrs).flatMap((id) => {
    const extra = byKey('t_beauty_stars_ex_attr').get(id);
    return extra && isMet(extra, beauties) ? [{ id, extra }] : [];
  });
  const gains = won.map(({ extra: { attr_type, num_type, attr_num } }): Bonus => {
    const [kind, value] = [num(attr_type), num(attr_num)];
    return [kind, num(num_type) === 1 ? Math.floor(((base.get(kind) ?? 0) * value) / 10_000) : value];
  });
  stars.vbasepkattr = records(base);
  stars.vexpkattr = records(totals(gains));
  stars.vexattr = won.map(({ id }) => id);
}

/** All constellations shine on everybody. */
export const lentByStars = (player: Player): Bonus[] =>
  Object.values(player.login.mbeautystarsinfo)
    .flatMap(({ vbasepkattr, vexpkattr }) => [...vbasepkattr, ...vexpkattr])
    .map(({ itype, ivalue }): Bonus => [itype, ivalue]);
