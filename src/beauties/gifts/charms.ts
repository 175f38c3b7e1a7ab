import { getConfigStruct, getNumberValue, getSpecialStringValue, getStringValue, getTips } from '../../data/configdata';
import { getAttName, getBeautyDb, isAttRate } from '../../data/datamanager';
import { ITEMID_WITTY, type TGlamourDb } from '../../proto';

/** A beauty's four charms, witty, gentle, bold and charming: every screen and the server keep this order. */
export const NATURES = 4;
export const natureColors = ['#3EBEA2', '#CE7FAC', '#EF5637', '#3F83BF'] as const;

export const natureName = (index: number): string => getTips(`beautyatt${index + 1}`);
/** The thing with which this charm grows, and by how much one of it helps. */
export const giftOf = (index: number): number => ITEMID_WITTY + index;
export const worthOf = (gift: number): number => getConfigStruct('mitemcfMap', gift)?.iaddvalue ?? 0;

export const charmOf = (beauty: number, index: number): TGlamourDb | undefined => getBeautyDb(beauty)?.vglamourdb[index];

/** How far a charm can grow by itself; her costumes raise it further. */
export const firstCap = (beauty: number, index: number): number =>
  Number.parseInt(getSpecialStringValue(getStringValue('beautybase', beauty, 'favor'), 0, index + 1), 10) || 0;
export const capOf = (beauty: number, index: number, charm?: TGlamourDb): number =>
  firstCap(beauty, index) + (charm?.iskinupmaxlvl ?? 0);

/** Experience that completes a level. */
export const neededAt = (level: number): number => getNumberValue('beautymeililv', level, 'exp') || 0;

export const attributeText = (kind: number, value: number): string => (isAttRate(kind) ? `${value / 100}%` : String(value));
/** "All generals' attack:" */
export const wholeName = (kind: number): string => getTips('whole') + getAttName(kind, true);

/** What a charm will be worth at its next level: a straight line that goes on beyond the first cap. Zeros at the end. */
export function nextLevelOf(beauty: number, index: number, charm: TGlamourDb): { team: number; glamour: number } {
  if (charm.shlvl >= capOf(beauty, index, charm)) return { team: 0, glamour: 0 };
  const table = getStringValue('beautybase', beauty, 'glamour');
  const [team, teamMost, glamour, most] = [1, 2, 3, 4].map((field) => Number(getSpecialStringValue(table, index, field)) || 0);
  const steps = Math.max(1, firstCap(beauty, index) - 1);
  const along = (from: number, to: number) => Math.trunc(((to - from) / steps) * charm.shlvl + from);
  return { team: along(team, teamMost), glamour: along(glamour, most) };
}
