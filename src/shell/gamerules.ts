import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import { getAllTaskCF, getNotHavePetSortWeight, getNumberValue, getTips } from '../data/configdata';
import { OtherTeamDataType, PetSearchType } from '../data/constants';
import * as datamanager from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { services } from '../engine';
import { betterPieces } from '../generals/dressing';
import {
  reqAllTaskInfo,
  reqGetLineUpTeam,
  reqGetTaskListInfo,
  reqOneKeyEquipDoEquip,
  reqOneKeyEquipTakeOff,
} from '../net/requestprotocol';
import {
  GENERAL_GOLD_ADD_ONE_LVL,
  ITEMID_SOUL_FIRST,
  ITEMID_SOUL_FOUR,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_KILL_GOD,
  TASK_TYPE_WELCOME_CARNIVAL,
  type TCostInfo,
  type TGeneralDb,
} from '../proto';
import { CommSkipScene, getSceneSkipIsOpen } from './gates';
import { getCurrentSceneScript, showScene } from './navigation';
import { showToast } from './toasts';

/** Rules that several features share and that none of them owns. */

// ---- generals

const NO_WEIGHT = 999;

/** Which of two generals stands first in every list; below 0 when it is `a`. */
function compareGenerals(a: TGeneralDb, b: TGeneralDb, sect: number | undefined, weights: Record<number, number>): number {
  const study = (general: TGeneralDb) => (sect && general.stsectstudydb?.msectsp[sect]) || 0;
  const weight = ({ iid }: TGeneralDb) => weights[iid] ?? NO_WEIGHT;
  const quality = b.shqualitylvl - a.shqualitylvl;
  const either = Math.max(a.shqualitylvl, b.shqualitylvl) >= GENERAL_GOLD_ADD_ONE_LVL;
  return (
    study(b) - study(a) || (either && quality) || b.shlvl - a.shlvl || quality || weight(a) - weight(b) || b.iscore - a.iscore
  );
}

/** Instance ids in the order of every list of generals; a given array is sorted itself. */
export function CommSortPet<T extends number | string>(
  generals: T[] | Readonly<Record<string, T>>,
  isArray = false,
  sectId?: number,
): T[] {
  const ids = isArray ? (generals as T[]) : Object.values(generals);
  const weights = getNotHavePetSortWeight();
  return ids.sort((x, y) => {
    const [a, b] = [datamanager.getGeneralDb(x), datamanager.getGeneralDb(y)];
    return a && b ? compareGenerals(a, b, sectId, weights) : 0;
  });
}

export const getSkillMaxLv = (position: number, quality: number): number =>
  getNumberValue('petskillmaxlv', 1000 * position + quality, 'skill_max_lvl') || 0;

export const checkItemIsSoul = (itemId: number): boolean => itemId >= ITEMID_SOUL_FIRST && itemId <= ITEMID_SOUL_FOUR;

/** Puts on the best free pieces that make him stronger. */
export function OneKeyEquipDoEquip(_generalId: number, generalInsId: number, onDone?: () => void): void {
  const pieces = Object.entries(betterPieces(generalInsId).pieces).map(
    ([position, { iuniqid }]): TCostInfo => ({ $typeName: 'Google.SORP.TCostInfo', ipos: Number(position), iuniqid }),
  );
  if (!pieces.length) return showToast(getTips('wearsbest'));
  reqOneKeyEquipDoEquip(generalInsId, pieces, onDone);
}
export function OneKeyEquipTakeOff(_generalId: number, generalInsId: number, onDone?: () => void): void {
  const pieces = Object.values(datamanager.getGeneralEquippedCostInfoList(generalInsId));
  if (!pieces.length) return showToast(getTips('wearsnothing'));
  reqOneKeyEquipTakeOff(generalInsId, pieces, onDone);
}

// ---- campaign

const LEVELS = 10;

/** Walks from level to level until one exists, at most one chapter far. */
function seekLevel(chapter: number, level: number, step: 1 | -1): number {
  let id = 0;
  for (let i = 0; i <= LEVELS; i++) {
    level += step;
    if (level > LEVELS) [chapter, level] = [chapter + 1, 1];
    if (level < 1) [chapter, level] = [chapter - 1, LEVELS];
    id = 1000 * chapter + level;
    if (getNumberValue('pvelevel', id, 'map_id') > 0) break;
  }
  return id;
}
export const getPveMapNextLv = (chapter: number, level: number): number => seekLevel(chapter, level, 1);
export const getPveMapPreLv = (chapter: number, level: number): number => seekLevel(chapter, level, -1);

// ---- tasks

/** Whether the welcome carnival has tasks of this category for the player. */
function isCategroyTaskData(category: number): boolean {
  const definitions = getAllTaskCF(TASK_TYPE_WELCOME_CARNIVAL);
  const tasks = Object.keys(getUserDb('alltask')?.[TASK_TYPE_WELCOME_CARNIVAL]?.mtasklist ?? {});
  return tasks.some((task) => definitions?.[Number(task)]?.icategory === category);
}
const DIVINATION = 32;
export function getTaskWelcomeCarnivalSubtype(activityType?: number): number[] {
  const categories = getSceneSkipIsOpen(DIVINATION) ? [110, 252, 307, 308] : [110, 252, 308];
  if (activityType === TIME_LIMIT_ACTIVITY_TYPE.CHARGE_REACH) categories.push(237);
  return categories.filter(isCategroyTaskData);
}

const SLAYER_GOD = 'slayergodstatus';
export const recordSlayerGodStatus = (): void =>
  services.storage.set(SLAYER_GOD, String(datamanager.getSlayerGodAwardStatus(TASK_TYPE_KILL_GOD)));

/** Tells once the slayer god's award has been earned; a recorded one is not asked about again. */
export function checkSlayerGodStatusIsPass(onPassed: () => void, noRequest = false): void {
  if (services.storage.get(SLAYER_GOD) === String(TASK_STATUS_COMPLETED)) return;
  const check = () => {
    if (datamanager.getSlayerGodAwardStatus(TASK_TYPE_KILL_GOD) === TASK_STATUS_COMPLETED) onPassed();
  };
  if (noRequest) check();
  else reqGetTaskListInfo(TASK_TYPE_KILL_GOD, check);
}

export const showSlayerGod = (): void => CommSkipScene(getCurrentSceneScript(), 520, true);
/** The slayer god presents himself once; afterwards he has a button in the city. */
export function presentSlayerGod(): void {
  showSlayerGod();
  datamanager.deletePvePassRecord(5, 10);
}
/** For those who have won the end of chapter 5 and have not seen him yet. */
export function checkIsPassSlayerGod5_10(haveTasks = false): void {
  if (!datamanager.checkPvePassRecord(5, 10)) return;
  const present = () => getUserDb('alltask')?.[TASK_TYPE_KILL_GOD] && presentSlayerGod();
  if (haveTasks) present();
  else reqAllTaskInfo(present);
}

// ---- players

/** The key of a player: zone and account. */
export function zoneIDuin(zoneId: number, uin: string): string | undefined {
  return typeof zoneId === 'number' && typeof uin === 'string' ? `${zoneId}_${uin}` : undefined;
}

/** Looks at another player's generals; without a kind of team, at what he has just shown to the chat. */
export function viewLineUpTeam(teamType: number | undefined, zoneId: number, uin: string): void {
  const player = zoneIDuin(zoneId, uin);
  if (!player) return;
  datamanager.setCurSearchUin(player);
  const open = (): boolean => {
    const data = datamanager.getCurOtherTeamInfo(OtherTeamDataType.Other_All, player);
    if (!data || !Object.keys(data).length) return false;
    showScene('PetMainScene', { data, type: PetSearchType.Search_Other });
    return true;
  };
  const isKnown = teamType === undefined || getUserDb('otherTeamInfolist')?.get(player)?.type === OtherTeamDataType.Other_All;
  if (isKnown && open()) return;
  reqGetLineUpTeam(teamType ?? 0, zoneId, uin, () => {
    if (!open()) showToast(getTips('lineempty'));
  });
}
