import { COMMCONF_GENERAL_MAX_LV, type TFateInfo } from '../../proto';
import {
  configCSV,
  getBeautyIdByFetterPet,
  getColKey,
  getCommConf,
  getNumberValue,
  getSpecialStringMap,
  getStringValue,
} from '../configdata';
import { findGeneralId } from './generals';
import { getItemCount } from './items';
import { getLoginDataOut } from './records';
import { mirror } from './session';

type Id = number | string;

// The collection: every form in which the player has ever had a general. A form's id is 10 × general + form (1 to 3).

const [AWARD_WAITS, AWARD_TAKEN] = [1, 2];

export const IsGeneralCollected = (form: Id): boolean => Number(form) in (getLoginDataOut('mcollectgeneral') ?? {});

/** False while the award for collecting the form waits. */
export const IsGeneralCollectedGetAward = (form: Id): boolean =>
  getLoginDataOut('mcollectgeneral')?.[Number(form)] !== AWARD_WAITS;
export function markCollectAwardTaken(form: number): void {
  const forms = getLoginDataOut('mcollectgeneral');
  if (forms) forms[form] = AWARD_TAKEN;
}

/** The quality from which a general shows his second and third form, by the quality that he is born with. */
const formQualities: Readonly<Record<number, readonly number[]>> = { 4: [5], 5: [6, 10] };

export function getShapeByPetQuality(general: Id, quality: number): number {
  const steps = formQualities[getNumberValue('petbase', general, 'quality')] ?? [];
  return 1 + steps.filter((step) => quality >= step).length;
}

const GOLD = 5;
/** Frames for raised qualities. */
const RED_FRAME = { from: 10, frame: 8 };

/** How a form is shown: its quality, the stars beyond gold, and the frame's quality. Nothing for the first form. */
export function getCollectPetStar(
  baseQuality: number,
  form: number,
): { qualitylv?: number; starnum?: number; realQuality?: number } {
  const quality = formQualities[baseQuality]?.[form - 2];
  if (!quality) return {};
  const realQuality = quality >= RED_FRAME.from ? RED_FRAME.frame : Math.min(quality, GOLD);
  return { qualitylv: quality, starnum: Math.max(0, quality - GOLD), realQuality };
}

// What a form can become at its best

const whole = (text: string | undefined) => Number.parseInt(text ?? '', 10) || 0;

/** Life, attack, both defences and speed, in this order everywhere. */
const columns = ['hp', 'attack', 'defence', 'mdefence', 'speed'] as const;
/** What a level adds to each, for each point of aptitude, in 3285ths. */
const weights = [200, 160, 100, 100, 60];
const BEST_STAR = 25;

const getGrants = (table: 'petclass' | 'petquality', key: number): number[] => {
  const text = getStringValue(table, key, 'activate_attr');
  return text.split('|').map((entry) => whole(entry.split(':')[1]));
};

export function getCollectPetMaxAttValue(general: Id, quality: number, form: number): number[] {
  const row = (step: number) => 1000 * Number(general) + step;
  const first = Number(form) === 1;
  const ofClass = getGrants('petclass', row(getNumberValue('petbase', general, 'quality')));
  const ofQuality = first ? [] : getGrants('petquality', row(quality));
  const level = whole(getCommConf(COMMCONF_GENERAL_MAX_LV).split('|')[quality - 1]);
  return columns.map((column, i) => {
    const aptitude = first
      ? getNumberValue('petclass', row(0), `${column}_max`)
      : getNumberValue('petquality', row(quality), `${column}_max`);
    return (
      (ofClass[i] ?? 0) +
      (getNumberValue('petstar', row(BEST_STAR), column) || 0) +
      (ofQuality[i] ?? 0) +
      Math.floor((weights[i] * (level + 2) * (aptitude || 0)) / 3285)
    );
  });
}

/** What a class level grants, by attribute type. */
export const getPetClassAttValue = (general: Id, classLevel: number): Record<number, number> =>
  Object.fromEntries(
    Object.entries(
      getSpecialStringMap(getStringValue('petclass', 1000 * Number(general) + Number(classLevel), 'activate_attr')),
    ).map(([type, value]) => [Number(type), whole(value)]),
  );

// Bonds between generals, and with beauties

export const getFateInfo = (bond: Id): TFateInfo | null => getLoginDataOut('mfate')?.[Number(bond)] ?? null;

export const getPetGroupClasslv = (bond: Id): number => getFateInfo(bond)?.shlvl ?? 0;

/** Whether the beauty has a bond with the general: one of the player's own, or one of the tables. */
export const checkIfFate = (beauty: Id, general: Id): boolean =>
  getBeautyIdByFetterPet(findGeneralId(general)).includes(Number(beauty));

// Keepsakes: enough of a general's call him

/** Rows of the generals who can be called so; their columns are those of the table. */
export function getAllCombinableGeneralBaseData(): (readonly string[])[] {
  const needed = getColKey('petbase', 'chip_need');
  return Object.values(configCSV.petbase?.tabledata ?? {}).filter((row) => whole(row[needed]) > 0);
}

export interface KeepsakeCost {
  id: number;
  consumeAmount: number;
  /** How many the player has. */
  total: number;
}

/** What calling the general takes; null when he can't be called. */
export function getKeepSakeConbineData(general: Id): KeepsakeCost[] | null {
  const consumeAmount = getNumberValue('petbase', general, 'chip_need');
  const id = Number(general) + mirror.petidinterval;
  return consumeAmount > 0 ? [{ id, consumeAmount, total: getItemCount(id) }] : null;
}
