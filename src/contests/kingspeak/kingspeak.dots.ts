/*
 * Decides when the king's peak has a red point. One check looks at the tasks, the other at the
 * awards and the next title; both read the stored data anew at each call. Joined, they give one
 * condition that two entries share, and it holds only while the scene is open to the player. The
 * button of a task row asks the row that it stands in instead.
 */
import { getAllTaskCF, getKingPeakLevelCF } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import * as proto from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { componentAbove } from '../../shell/nodes';
import type { kingpeaktaskitem } from './kingpeaktaskitem';
import { getCurShowAwardLevel, isKingLevelTop, measure, peakOf, WAITS } from './titles';

/** Tasks of the player's title and of those below it. */
function checkKingPeakTaskAwardRedPoint(): boolean {
  const title = peakOf()?.ikingsjuelv;
  const list = getUserDb('alltask')?.[proto.TASK_TYPE_KINGS_PEAK];
  const known = getAllTaskCF(proto.TASK_TYPE_KINGS_PEAK);
  if (title === undefined || !list || !known) return false;
  // A task that the configuration doesn't know gives undefined, and undefined <= title is false,
  // so it lights nothing.
  return Object.values(list.mtasklist).some(
    ({ itaskid, istatus }) => istatus === proto.TASK_STATUS_COMPLETED && known[itaskid]?.igrade <= title,
  );
}

/** An award of the player's title waits, or the next title can be claimed. */
function checkKingPeakSelfRedPoint(): boolean {
  const peak = peakOf();
  if (!peak) return false;
  const { ikingsjuelv: title, maward, mdayaward } = peak;
  // The comparison has to be strict: a title without an entry gives undefined, which mustn't pass
  // for the 0 of WAITS.
  if (mdayaward[title] === WAITS || maward[getCurShowAwardLevel(peak)] === WAITS) return true;
  // A condition that the client can't measure counts as met.
  const needs = isKingLevelTop(title) ? undefined : getKingPeakLevelCF(title + 1)?.vjueneedcf;
  // An empty list of needs counts as met; at the top, or without a configured next title, there is
  // no list and the answer is false.
  return needs?.every((need) => (measure(need) ?? need.ineedx) >= need.ineedx) ?? false;
}

export const checkKingPeakRedPoint = (): boolean => checkKingPeakTaskAwardRedPoint() || checkKingPeakSelfRedPoint();

const KINGS_PEAK = 35;
const wayThere = behind('KingPeakScene', () => getSceneSkipIsOpen(KINGS_PEAK) && checkKingPeakRedPoint());

export const dots: DotRules = {
  pai_4: wayThere,
  btnKingPeak: wayThere,
  'kingpeaktaskitem/btnGoto': (button) => componentAbove<kingpeaktaskitem>(button, 'kingpeaktaskitem')?.isDone ?? false,
};
