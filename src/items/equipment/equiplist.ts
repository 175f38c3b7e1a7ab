import { getAllData, getNumberValue, getTips, getValueByRowData } from '../../data/configdata';
import { EQUIP_TRANS_TYPE, ITEM_YUN_TIE } from '../../data/constants';
import { getEquipByPos, getEquipInfo, getItemCount, mirror } from '../../data/datamanager';
import { EQUIP_DRESS, EQUIPPOSTYPE_HELMET, EQUIPPOSTYPE_NECKLACE, ITEMTYPE_NORMAL, type TEquipmentDb } from '../../proto';
import type { EquipEntry } from '../equipitem';
import { type Sortable, sortfunction } from '../sortfunction';

/** Which pieces the store of the equipment scene shows, and in which order. */

export const EquipMode = { dress: 0, train: 1, free: 2 } as const;
/** The first four stand on the tabs; the fifth is held while the views change, the sixth is set by the attribute filter. */
export const SortKind = { grade: 0, star: 1, level: 2, time: 3, none: 4, attribute: 5 } as const;

/** What the player has chosen on the scene. */
export interface EquipView {
  type: number;
  traintype: number;
  /** The general whom the store is opened for; 0 for none. */
  petid: number;
  /** The chosen piece, in the training views the one that is trained; 0 for none. */
  equipuid: number;
  /** The place that is shown, 0 for all. */
  equipselecttype: number;
  equipsorttype: number;
  sortAttrType: number;
  filtraSuitId: number;
}

export const positions = Array.from({ length: EQUIPPOSTYPE_NECKLACE }, (_, i) => EQUIPPOSTYPE_HELMET + i);
export const equipmentOf = (piece: TEquipmentDb, column: string): number =>
  getNumberValue('equipbase', piece.iequipmentid, column) || 0;

/** Whether the store lies there as material, six in a line, and not to be worn. */
export const showsMaterial = ({ type, equipuid }: EquipView): boolean =>
  type === EquipMode.train || (type === EquipMode.free && equipuid > 0);

const orders = {
  [SortKind.grade]: sortfunction.classLevelDec,
  [SortKind.star]: sortfunction.starLevelDec,
  [SortKind.level]: sortfunction.levelDec,
  [SortKind.time]: sortfunction.gotTimeDec,
} as Record<number, ((a: Sortable, b: Sortable) => number) | undefined>;

const attributeOf = (piece: TEquipmentDb, type: number): number | undefined =>
  piece.vattr.find(({ itype }) => itype === type)?.ivalue;

export interface EquipStock {
  /** Everything at the places that are looked at. */
  readonly all: readonly TEquipmentDb[];
  /** How many of them belong to each suit. */
  readonly suits: ReadonlyMap<number, number>;
  /** What is shown, in its order. */
  shown: TEquipmentDb[];
}

/** Material fits the piece that is trained: nobody wears it, and each kind of training has its own demands. */
function isMaterial({ traintype }: EquipView, target: TEquipmentDb): (piece: TEquipmentDb) => boolean {
  const { STAR, CLASS } = EQUIP_TRANS_TYPE;
  const profession = equipmentOf(target, 'pri_profession_type');
  return (piece) => {
    if (piece.igeneral || piece.iuniqid === target.iuniqid) return false;
    if (traintype === CLASS) return piece.iequipmentid === target.iequipmentid;
    return traintype !== STAR || (piece.istarlvl <= target.istarlvl && equipmentOf(piece, 'pri_profession_type') === profession);
  };
}

export function takeStock(view: EquipView, hasTarget: boolean): EquipStock {
  const places = view.type === EquipMode.dress && view.equipselecttype ? [view.equipselecttype] : positions;
  const all = places.flatMap((place) => Object.values(getEquipByPos(place) ?? {}));
  const suits = new Map<number, number>();
  for (const piece of all) {
    const suit = equipmentOf(piece, 'suit_id');
    suits.set(suit, (suits.get(suit) ?? 0) + 1);
  }
  const trains = showsMaterial(view);
  const { filtraSuitId: suit, sortAttrType: attribute } = view;
  let shown = all;
  if (!trains && suit) shown = shown.filter((piece) => equipmentOf(piece, 'suit_id') === suit);
  if (!trains && attribute) shown = shown.filter((piece) => attributeOf(piece, attribute) !== undefined);
  const chosen = view.equipuid ? getEquipInfo(view.equipuid) : null;
  if (chosen && view.traintype !== EQUIP_TRANS_TYPE.STAR)
    shown = shown.filter((piece) => equipmentOf(piece, 'ban_dress') === EQUIP_DRESS);
  if (chosen && view.type !== EquipMode.dress) shown = shown.filter(isMaterial(view, chosen));

  mirror.GB_SORT_TARGET_PET_ID = view.petid;
  shown = [...shown];
  const order = orders[view.equipsorttype];
  if (order) shown.sort(order);
  if (view.equipsorttype === SortKind.attribute)
    shown.sort((a, b) => (attributeOf(b, attribute) ?? -1) - (attributeOf(a, attribute) ?? -1));
  // What is worth least is spent first.
  if (hasTarget && view.type !== EquipMode.dress) shown.reverse();
  return { all, suits, shown };
}

/** The cells of the store; the training of levels begins with the experience that is made for it. */
export function cellsFor(view: EquipView, shown: readonly TEquipmentDb[]): EquipEntry[] {
  const btrain = showsMaterial(view);
  const pieces = shown.map(
    (equipdb): EquipEntry => ({ equipdb, btrain, curPetID: view.petid, blackMask: btrain && equipdb.blockup, clicked: false }),
  );
  const isOffered = shown.length > 0 || getItemCount(ITEM_YUN_TIE) > 0;
  const withItem = btrain && view.traintype === EQUIP_TRANS_TYPE.LEVEL && isOffered;
  return withItem ? [experienceCell(), ...pieces] : pieces;
}
export const experienceCell = (): EquipEntry => ({
  itemid: ITEM_YUN_TIE,
  btrain: true,
  itemType: ITEMTYPE_NORMAL,
  clicked: false,
});

/** A suit in the two lists of suits. */
export interface SuitEntry {
  index: number;
  /** 0 for all suits together. */
  readonly id: number;
  readonly name: string;
  readonly intro1: string;
  readonly intro2: string;
  readonly equips: string;
  readonly ownNum: number;
  readonly effectAttr: number;
  select: boolean;
  readonly callfn: (entry: SuitEntry) => void;
}

/** Id of the "suit" that collects all pieces without a real one. */
const ODDS_AND_ENDS = 1;

/** The suits with pieces stand first; the compact list begins with all of them. */
export function suitEntries(
  { all, suits }: EquipStock,
  chosen: number,
  callfn: SuitEntry['callfn'],
): { detailed: SuitEntry[]; compact: SuitEntry[] } {
  const text = (row: readonly string[], name: string) => getValueByRowData('equipsuit', row as string[], name);
  const entries = Object.values(getAllData('equipsuit') as Record<string, string[]>)
    .filter((row) => Number(text(row, 'suit_id')) !== ODDS_AND_ENDS)
    .map((row, index): SuitEntry => {
      const id = Number(text(row, 'suit_id'));
      return {
        index,
        id,
        name: text(row, 'name'),
        intro1: text(row, 'intro_1'),
        intro2: text(row, 'intro_2'),
        equips: text(row, 'vEquip'),
        ownNum: suits.get(id) ?? 0,
        effectAttr: Number.parseInt(text(row, 'two_effect_attr'), 10) || 0,
        select: id === chosen,
        callfn,
      };
    })
    .sort((a, b) => Number(b.ownNum > 0) - Number(a.ownNum > 0));
  const everything = { ...entries[0], id: 0, name: getTips('allsuit'), equips: '', ownNum: all.length, select: !chosen };
  return { detailed: entries, compact: [everything, ...entries.map((entry) => ({ ...entry }))].map(numbered) };
}
const numbered = (entry: SuitEntry, index: number): SuitEntry => ({ ...entry, index });
