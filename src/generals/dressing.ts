import { getDataBy1Key, getNumberValue } from '../data/configdata';
import {
  compareTwoEquipOneKeyClass,
  getEquipInfo,
  getGeneralDb,
  getOwnTopClassEquipment,
  isSpecialEquip,
} from '../data/datamanager';
import { copy, EQUIPPOSTYPE_NECKLACE, PK_ATTRTYPE_PROFESSION, type TEquipmentDb, type TGeneralDb } from '../proto';
import { add, type Bonus, scoreOf, together } from './strength';

/** What somebody gains by other equipment. The server counts the same way. */

type Pieces = Readonly<Record<number, TEquipmentDb>>;

const baseOf = ({ iequipmentid }: TEquipmentDb, column: string): number => getNumberValue('equipbase', iequipmentid, column) || 0;

/** Its own lines; the main ones count for more on somebody of its profession. */
function linesOf(piece: TEquipmentDb, profession: number): Bonus[] {
  const lines = piece.vattr.map(({ itype, ivalue }): Bonus => [itype, ivalue]);
  const share = piece.vattr.find(({ itype }) => itype === PK_ATTRTYPE_PROFESSION)?.ivalue ?? 0;
  if (baseOf(piece, 'pri_profession_type') !== profession) return lines;
  const mains = lines.slice(0, isSpecialEquip(baseOf(piece, 'pos')) ? 2 : 1);
  return [...lines, ...mains.map(([kind, value]): Bonus => [kind, Math.floor((value * share) / 10_000)])];
}
/** Two of a suit have an effect, and all six once more. */
function suitsOf(pieces: readonly TEquipmentDb[]): Bonus[] {
  const suits = pieces.map((piece) => baseOf(piece, 'suit_id'));
  return [...new Set(suits)].flatMap((suit) => {
    const worn = suits.filter((other) => other === suit).length;
    const effect: Bonus = [
      getNumberValue('equipsuit', suit, 'two_effect_attr') || 0,
      getNumberValue('equipsuit', suit, 'two_effect_val') || 0,
    ];
    return [2, 6].filter((needed) => worn >= needed).map(() => effect);
  });
}
/** Masters of levels, stars and classes, for the lowest among six pieces. */
function mastersOf(pieces: readonly TEquipmentDb[]): Bonus[] {
  if (pieces.length < EQUIPPOSTYPE_NECKLACE) return [];
  return (['ilvl', 'istarlvl', 'iclasslvl'] as const).flatMap((training, i) => {
    const lowest = Math.min(...pieces.map((piece) => piece[training]));
    const master = getDataBy1Key('equipmaster', i + 1).findLast(({ master_lvl }) => Number(master_lvl) <= lowest);
    return master ? [1, 2, 3].map((n): Bonus => [Number(master[`attr_type${n}`]), Number(master[`attr_value${n}`])]) : [];
  });
}
function bonusesOf(worn: Pieces, profession: number): Bonus[] {
  const pieces = Object.values(worn);
  return [...pieces.flatMap((piece) => linesOf(piece, profession)), ...suitsOf(pieces), ...mastersOf(pieces)];
}

const wornBy = ({ mequipgrid }: TGeneralDb): Pieces =>
  Object.fromEntries(
    Object.entries(mequipgrid).flatMap(([place, { iequipmentid, iuniqid }]) => {
      const piece = iequipmentid ? getEquipInfo(iuniqid, place) : null;
      return piece ? [[place, piece]] : [];
    }),
  );

/** Tells what other pieces on their places add to somebody's battle power. */
export function powerOnceWorn(general: TGeneralDb): (others: Pieces) => number {
  const { stbasepkattr: base, stbasepkattrrate: rate } = general;
  if (!base || !rate) return () => 0;
  const worn = wornBy(general);
  const profession = getNumberValue('petbase', general.iid, 'profession_type') || 0;
  const taken = bonusesOf(worn, profession).map(([kind, value]): Bonus => [kind, -value]);
  const powerWith = (others: Pieces): number => {
    const given = bonusesOf({ ...worn, ...others }, profession);
    return scoreOf(together(add({ base: copy(base), rate: copy(rate) }, [...taken, ...given])));
  };
  const now = powerWith({});
  return (others) => powerWith(others) - now;
}

/** The best free pieces that he should wear, by their places, and the battle power that they bring him together. */
export function betterPieces(insId: number): { readonly pieces: Pieces; readonly power: number } {
  const general = getGeneralDb(insId);
  const worn = general ? wornBy(general) : {};
  const all: Pieces = Object.fromEntries(
    Object.entries(getOwnTopClassEquipment()).filter(([place, best]) => {
      const old = worn[Number(place)];
      return !old || !compareTwoEquipOneKeyClass(old, best);
    }),
  );
  if (!general || !Object.keys(all).length) return { pieces: {}, power: 0 };
  const gained = powerOnceWorn(general);
  const choice = (pieces: Pieces) => ({ pieces, power: gained(pieces) });
  let best = choice(all);
  let rest = best;
  const changed = () => Object.keys(rest.pieces).filter((place) => worn[Number(place)]);
  // Fresh from the store a piece of a higher class may be weaker than a well-trained one, or break up a suit.
  while (changed().length) {
    const { pieces } = rest;
    const fewer = changed().map((left) => choice(Object.fromEntries(Object.entries(pieces).filter(([place]) => place !== left))));
    [rest] = fewer.toSorted((a, b) => b.power - a.power);
    if (rest.power > best.power) best = rest;
  }
  return best;
}
