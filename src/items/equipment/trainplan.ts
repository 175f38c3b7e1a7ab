import { getCommConf, getDataBy1Key, getItemCF, getNumberValue } from '../../data/configdata';
import { EQUIP_TRANS_TYPE } from '../../data/constants';
import { getItemCount } from '../../data/datamanager';
import {
  COMMCONF_EQUIP_MAX_LV,
  GOLD_ADD_FIVE_EQUIP_LVL,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  type TEquipmentDb,
} from '../../proto';
import { hardenedTo } from './attributes';
import { classPrice, experienceIn, hardenAll, levelPrice, reach, type Step, sameStars, starPrice } from './growth';

/** What the chosen material makes of a piece, and what it costs. */
export interface Plan {
  /** Level, star or class now, the one that is reached, and the highest. */
  readonly at: number;
  readonly to: number;
  readonly most: number;
  /** The material is enough for the next step; of a star the coins, too. */
  readonly enough: boolean;
  readonly coins: number;
  /** Experience in store, added, and needed for the whole step; 0 for stars. */
  readonly stored: number;
  readonly added: number;
  readonly needed: number;
  /** Of the experience item, or of pieces with the same star. */
  readonly count: number;
  readonly wanted: number;
  /** Material beyond the end of the table. */
  readonly full: boolean;
}

const { STAR, CLASS } = EQUIP_TRANS_TYPE;
const whole = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;
const base = (piece: TEquipmentDb, column: string): number => getNumberValue('equipbase', piece.iequipmentid, column) || 0;

const levelSteps = (piece: TEquipmentDb): Step[] =>
  getDataBy1Key('equipstrength', 1000 * base(piece, 'pos') + base(piece, 'important')).map(({ exp, money }) => ({
    exp: whole(exp),
    money: whole(money),
  }));

const caps = (): number[] => getCommConf(COMMCONF_EQUIP_MAX_LV).split('|').map(Number);
/** The highest level that a piece of this class may reach. */
const levelCap = (grade: number): number => caps()[Math.max(1, grade) - 1] ?? 0;
const highestLevel = (): number => levelCap(GOLD_ADD_FIVE_EQUIP_LVL);

/** Experience for each piece of the experience item. */
const perItem = (): number => getItemCF(ITEMID_LVL_EXP_EQUIPMENT)?.iaddvalue || 1;
const heldExperience = (): number => perItem() * getItemCount(ITEMID_LVL_EXP_EQUIPMENT);

type Chosen = readonly TEquipmentDb[];

const levelLimit = (piece: TEquipmentDb, steps: readonly Step[]): number =>
  Math.max(0, Math.min(levelCap(piece.iclasslvl), steps.length - 1));

function planLevel(target: TEquipmentDb, chosen: Chosen, withItem: boolean): Plan {
  const steps = levelSteps(target);
  const standing = { at: target.ilvl, stored: target.iupexp };
  const most = levelLimit(target, steps);
  const needed = steps[target.ilvl]?.exp ?? 0;
  const missing = Math.max(0, needed - target.iupexp);
  const material = chosen.reduce((sum, piece) => sum + experienceIn(levelSteps(piece), piece.ilvl, piece.iupexp), 0);
  const added = withItem ? missing : material;
  // With nothing chosen the price is that of one level.
  const reached = reach(steps, standing, chosen.length ? added : missing, most);
  const isOpen = target.ilvl < most;
  return {
    at: target.ilvl,
    to: isOpen && (withItem || chosen.length) ? reached.to : target.ilvl,
    most,
    enough: isOpen && added > 0 && added >= missing,
    coins: isOpen ? levelPrice(steps, standing, reached, most) : 0,
    stored: target.iupexp,
    added,
    needed,
    count: heldExperience(),
    wanted: withItem ? Math.ceil(missing / perItem()) : 0,
    full: chosen.length > 0 && reached.full,
  };
}

function planClass(target: TEquipmentDb, chosen: Chosen): Plan {
  const rows = getDataBy1Key('equipclass', base(target, 'pos'));
  const steps = rows.map(({ class_exp, class_money }) => ({ exp: whole(class_exp), money: whole(class_money) }));
  const most = Math.max(0, steps.length - 1);
  const standing = { at: target.iclasslvl, stored: target.iclassexp };
  const added = chosen.reduce((sum, piece) => {
    const own = getDataBy1Key('equipclass', base(piece, 'pos'));
    return sum + whole((own[piece.iclasslvl] ?? own.at(-1))?.exp);
  }, 0);
  const reached = reach(steps, standing, added);
  const needed = steps[target.iclasslvl]?.exp ?? 0;
  return {
    at: target.iclasslvl,
    to: reached.to,
    most,
    enough: added > 0 && added >= needed - target.iclassexp,
    coins: added ? classPrice(steps, standing, reached) : 0,
    stored: target.iclassexp,
    added,
    needed,
    count: 0,
    wanted: 0,
    full: reached.full,
  };
}

function planStar(target: TEquipmentDb, chosen: Chosen, coinsHeld: number): Plan {
  const rows = getDataBy1Key('equipstar', base(target, 'pos'));
  const most = Math.max(0, rows.length - 1);
  const wanted = whole(rows[target.istarlvl]?.cost_samestar_num);
  const stars = chosen.map(({ istarlvl }) => istarlvl);
  const count = sameStars(stars, target.istarlvl, wanted);
  const prices = rows.map(({ cost_money }) => whole(cost_money));
  const coins = wanted && count >= wanted ? starPrice(prices, stars, target.istarlvl) : (prices[target.istarlvl] ?? 0);
  return {
    at: target.istarlvl,
    to: Math.min(most, target.istarlvl + 1),
    most,
    enough: wanted > 0 && count >= wanted && coinsHeld >= coins,
    coins,
    stored: 0,
    added: 0,
    needed: 0,
    count,
    wanted,
    full: false,
  };
}

/** `withItem`: one level for the experience item, in place of other pieces. */
export function planTraining(kind: number, target: TEquipmentDb, chosen: Chosen, withItem: boolean, coinsHeld: number): Plan {
  if (kind === CLASS) return planClass(target, chosen);
  return kind === STAR ? planStar(target, chosen, coinsHeld) : planLevel(target, chosen, withItem);
}

/** What becomes of all these pieces with what the player has, and what that takes. They stand in the order of their places. */
export function planHardening(worn: readonly TEquipmentDb[]) {
  const standings = worn.map((piece) => {
    const steps = levelSteps(piece);
    return { at: piece.ilvl, stored: piece.iupexp, steps, most: levelLimit(piece, steps) };
  });
  const purse = { books: getItemCount(ITEMID_LVL_EXP_EQUIPMENT), coins: getItemCount(ITEMID_MONEY) };
  const { to, books, coins } = hardenAll(standings, purse, perItem());
  const levels = to.reduce((sum, level, i) => sum + level - worn[i].ilvl, 0);
  return { levels, hardened: worn.map((piece, i) => hardenedTo(piece, to[i])), books, coins };
}

/** The text that tells why the piece can't rise any further: its class's cap, or the highest level of all. */
export function whyNoLevel(target: TEquipmentDb): 'equiplevelisfull' | 'fullequiptips' | null {
  if (target.ilvl >= highestLevel()) return 'equiplevelisfull';
  return target.ilvl >= levelCap(target.iclasslvl) ? 'fullequiptips' : null;
}
