/*
 * Answers, for a button's name or path, whether it deserves a red point, by asking the tasks, the
 * dues or the scene that is open.
 */
import { ofTasks } from '../../common/milestones';
import { stage } from '../../engine';
import { TASK_STATUS_COMPLETED, TASK_TYPE_BEAUTY_GLAMOUR_LVL } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { getCurrentSceneScript } from '../../shell/navigation';
import { somebodyLongsToTalk } from '../dues';
import type { beautyhousescene } from './beautyhousescene';

const charms = ofTasks(TASK_TYPE_BEAUTY_GLAMOUR_LVL);
/**
 * The cast checks nothing: in another scene the members are simply undefined, which is why the
 * rules end in ?? false.
 */
const house = () => getCurrentSceneScript() as beautyhousescene | null;

export const dots: DotRules = {
  // Other scenes have arrows of this name.
  arrowbtn: () => stage.sceneName === 'BeautyHouseScene' && somebodyLongsToTalk(),
  'nodeControlLayer/btnDating': () => house()?.hasnewevent ?? false,
  'nodeControlLayer/btnGotoActive': () => charms.list()?.some(({ status }) => status === TASK_STATUS_COMPLETED) ?? false,
  'beautyinfopanel/toggle3': () => house()?.info?.checkNewSkin() ?? false,
};
