import { getAllTaskCF, getConfDb, getKingPeakLevelCF } from '../data/configdata';
import { getBeautyTotalCharm, getGeneralDb, getOnLineList, getOwnBeauty, getProfileDb } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import * as proto from '../proto';
import { behind, type DotRules } from '../shell/dots';
import { getSceneSkipIsOpen } from '../shell/gates';

/** State of an award that waits; one that is out of reach has none. */
const WAITS = 0;

/** Nobody rises above this title. */
export const isKingLevelTop = (level: number): boolean =>
  level >= Math.max(0, ...Object.keys(getConfDb('mKingsPeakJueCF') ?? {}).map(Number));

/** Tasks of the player's title and of those below it. */
export function checkKingPeakTaskAwardRedPoint(): boolean {
  const title = getProfileDb()?.stkingspeakdb?.ikingsjuelv;
  const list = getUserDb('alltask')?.[proto.TASK_TYPE_KINGS_PEAK];
  const known = getAllTaskCF(proto.TASK_TYPE_KINGS_PEAK);
  if (title === undefined || !list || !known) return false;
  return Object.values(list.mtasklist).some(
    ({ itaskid, istatus }) => istatus === proto.TASK_STATUS_COMPLETED && known[itaskid]?.igrade <= title,
  );
}

const team = () =>
  Object.values(getOnLineList(proto.LINEUP_GENERAL_TEAM_PVE) ?? {}).flatMap(({ iid }) => getGeneralDb(iid) ?? []);
const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/** What a title asks for, by kind; other kinds are met by everybody. */
const met: Readonly<Record<number, (need: proto.TKingsPeakJueNeedCF, merit: number) => boolean>> = {
  [proto.KINGS_PEAK_CATEGORY_TEAM_SCORE]: ({ ineedx }) => sum(team().map(({ iscore }) => iscore)) >= ineedx,
  [proto.KINGS_PEAK_CATEGORY_GLAMOURE_LVL]: ({ ineedx }) =>
    sum(Object.values(getOwnBeauty() ?? {}).map(getBeautyTotalCharm)) >= ineedx,
  [proto.KINGS_PEAK_CATEGORY_KINGS_EXP]: ({ ineedx }, merit) => merit >= ineedx,
  [proto.KINGS_PEAK_CATEGORY_TEAM_STAR]: ({ ineedx, ineedy }) =>
    team().filter(({ shqualitylvl }) => shqualitylvl >= ineedy).length >= ineedx,
};

/** An award of the player's title waits, or the next title can be claimed. */
export function checkKingPeakSelfRedPoint(): boolean {
  const peak = getProfileDb()?.stkingspeakdb;
  if (!peak) return false;
  const { ikingsjuelv: title, ikingsjueexp: merit, maward, mdayaward } = peak;
  if (mdayaward[title] === WAITS) return true;
  // Awards up to the next title; nothing beyond it can wait.
  if (Object.entries(maward).some(([level, state]) => state === WAITS && Number(level) <= title + 1)) return true;
  const needs = isKingLevelTop(title) ? undefined : getKingPeakLevelCF(title + 1)?.vjueneedcf;
  return needs?.every((need) => met[need.ineedtype]?.(need, merit) ?? true) ?? false;
}

export const checkKingPeakRedPoint = (): boolean => checkKingPeakTaskAwardRedPoint() || checkKingPeakSelfRedPoint();

const KINGS_PEAK = 35;
const wayThere = behind('KingPeakScene', () => getSceneSkipIsOpen(KINGS_PEAK) && checkKingPeakRedPoint());

export const dots: DotRules = { pai_4: wayThere, btnKingPeak: wayThere };
