/*
 * Tells the shell when two buttons of the valley deserve a dot. Both rules start from the tower of
 * the current scene and answer no where the scene has none.
 */
import { hasBetterLine } from '../../battle/lineup/places';
import { ATT_TYPE } from '../../data/constants';
import { getNextLevelPassAward } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { TASK_STATUS_COMPLETED } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { ghostvalleyscene } from './ghostvalleyscene';
import type { Tower } from './towers';

/** The tower in which the player stands. */
const here = (): Tower | undefined => (getCurrentSceneScript() as Partial<ghostvalleyscene> | null)?.tower;

function isMilestoneReached(): boolean {
  const tower = here();
  if (!tower) return false;
  // Without a next milestone the status is undefined, which doesn't equal the completed one, so
  // there is no dot either.
  return getNextLevelPassAward(tower.milestones, getUserDb('alltask') ?? null)?.status === TASK_STATUS_COMPLETED;
}
/** Towers of an element ask for their own people, who needn't be the strongest. */
function canLineUpBetter(): boolean {
  const tower = here();
  // The kind is tested first, so an elemental tower never gets as far as comparing lines.
  return tower?.kind === ATT_TYPE.ATT_ALL && hasBetterLine(tower.lineUp);
}

export const dots: DotRules = {
  'valleyways/levelpassawardbtn': isMilestoneReached,
  'ghostvalleylevelinfopanel/linebtn': canLineUpBetter,
};
