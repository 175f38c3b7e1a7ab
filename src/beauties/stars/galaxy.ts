import { getAllData, getRowObject, getStringValue } from '../../data/configdata';
import type { TBeautyStarsGridInfo, TBeautyStarsInfo } from '../../proto';

/** The sky as the tables draw it. */

/** A place among the stars, and who may shine there. */
export interface GridPlace {
  readonly id: number;
  readonly beauties: readonly number[];
}
export interface Constellation {
  readonly id: number;
  readonly name: string;
  /** Which arrangement of stars it has, from 1; 0 while it is closed. */
  readonly layout: number;
  readonly exAttrs: string;
  readonly attrList?: readonly string[];
  /** None while it is closed. */
  readonly grids: readonly GridPlace[];
}
interface AttrSlot {
  readonly type: number;
  readonly max: number;
  /** What the last wash would change. */
  change: number;
}
type Cost = readonly [item: number, amount: number];
export interface GridConf {
  readonly slots: readonly AttrSlot[];
  readonly normal: readonly Cost[];
  readonly best: readonly Cost[];
}
export interface ExtraAttr {
  readonly condi_type: number;
  readonly condi_external: number;
  readonly condi_num: number;
  readonly attr_type: number;
  /** 1 for hundredths of a percent. */
  readonly num_type: number;
  readonly attr_num: string;
  readonly stars_desc: string;
}

const entries = (text: string): string[] => text.split('|').filter(Boolean);

/** All constellations in their order; the last ones are still closed. */
export const initGalaxyCfg = (): Constellation[] =>
  Object.keys(getAllData('starts')).map((key) => {
    const cell = (column: string) => getStringValue('starts', key, column);
    const layout = Number(cell('usable')) || 0;
    const grids = entries(layout ? cell('beautys') : '').map((group) => {
      const [id, ...beauties] = group.split(':').map(Number);
      return { id, beauties };
    });
    const attrList = entries(cell('attr_list'));
    return {
      id: Number(cell('star_id')),
      name: cell('star_name'),
      layout,
      exAttrs: cell('ex_attrs'),
      grids,
      ...(attrList.length && { attrList }),
    };
  });

const costs = (text: string): Cost[] => entries(text).map((cost) => cost.split(':').map(Number) as [number, number]);

/** What can be washed at each place, and for how much. */
export const initGalaxyGridCfg = (): Map<number, GridConf> =>
  new Map(
    Object.keys(getAllData('startsgrid')).map((key) => {
      const row = getRowObject('startsgrid', key)!;
      const slots = [1, 2].map((n) => ({ type: Number(row[`attr${n}_type`]), max: Number(row[`attr${n}_val`]), change: 0 }));
      return [Number(row.grid_id), { slots, normal: costs(row.items), best: costs(row.best_items) }];
    }),
  );

/** What the right company adds. */
export const initGalaxyExattrCfg = (): Map<number, ExtraAttr> =>
  new Map(
    Object.keys(getAllData('startsextattr')).map((key) => {
      const row = getRowObject('startsextattr', key)!;
      const number = (column: string) => Number(row[column]) || 0;
      return [
        Number(row.id),
        {
          condi_type: number('condi_type'),
          condi_external: number('condi_external'),
          condi_num: number('condi_num'),
          attr_type: number('attr_type'),
          num_type: number('num_type'),
          attr_num: row.attr_num,
          stars_desc: row.stars_desc,
        },
      ];
    }),
  );

export type StarsMap = Readonly<Record<number, TBeautyStarsInfo>>;
export type GridMap = Readonly<Record<number, TBeautyStarsGridInfo>>;

/** Records lie under the page's number, counted from 1. */
export const getStarsIdByIndex = (page: number): number => page + 1;

/** Somebody shines at each of its places. */
export function isStarsGirdIsFull({ grids }: Constellation, stars: TBeautyStarsInfo | undefined): boolean {
  const lit = Object.values(stars?.mbeautystarsgridinfo ?? {}).filter(({ ibeautyid }) => ibeautyid !== 0);
  return grids.length > 0 && lit.length === grids.length;
}
