import { getConfDb } from '../../data/configdata';
import { getBeautyTotalCharm, getGeneralDb, getOnLineList, getProfileDb, ownBeauties } from '../../data/datamanager';
import * as proto from '../../proto';

/** Titles of the king's peak: what they ask for, and what waits. */

/** State of an award that waits; one that is out of reach has none. */
export const WAITS = 0;

export const peakOf = (): proto.TKingsPeakDb | undefined => getProfileDb()?.stkingspeakdb;

/** Nobody rises above this title. */
export const isKingLevelTop = (level: number): boolean =>
  level >= Math.max(0, ...Object.keys(getConfDb('mKingsPeakJueCF') ?? {}).map(Number));

/** Titles that are held and whose award waits, from the lowest. */
export const waitingTitles = (peak = peakOf()): number[] =>
  Object.keys(peak?.maward ?? {})
    .map(Number)
    .filter((title) => title <= peak!.ikingsjuelv && peak!.maward[title] === WAITS);

/** The title whose award is offered: the lowest that waits, or the next one as a promise. */
export const getCurShowAwardLevel = (peak = peakOf()): number => waitingTitles(peak)[0] ?? (peak?.ikingsjuelv ?? 0) + 1;

const troupe = () =>
  Object.values(getOnLineList(proto.LINEUP_GENERAL_TEAM_PVE) ?? {}).flatMap(({ iid }) => getGeneralDb(iid) ?? []);
const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/** How much the player has of what a title asks for, by kind. */
const measures: Readonly<Record<number, (need: proto.TKingsPeakJueNeedCF) => number>> = {
  [proto.KINGS_PEAK_CATEGORY_TEAM_SCORE]: () => sum(troupe().map(({ iscore }) => iscore)),
  [proto.KINGS_PEAK_CATEGORY_GLAMOURE_LVL]: () => sum(ownBeauties().map(getBeautyTotalCharm)),
  [proto.KINGS_PEAK_CATEGORY_KINGS_EXP]: () => peakOf()?.ikingsjueexp ?? 0,
  [proto.KINGS_PEAK_CATEGORY_TEAM_STAR]: ({ ineedy }) => troupe().filter(({ shqualitylvl }) => shqualitylvl >= ineedy).length,
};
/** Undefined for a kind that nobody knows. */
export const measure = (need: proto.TKingsPeakJueNeedCF): number | undefined => measures[need.ineedtype]?.(need);
