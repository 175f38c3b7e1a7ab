import { isDue, ofTasks } from '../../common/milestones';
import { TASK_TYPE_WOO_BEAUTY } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { componentAbove } from '../../shell/nodes';
import { somebodyLongsToTalk } from '../dues';
import { isBeautyGalaxyAbleToEquip } from '../stars/freestars';
import type { beautyskintemplateitem } from './beautyskintemplateitem';
import { canSew } from './costumes';

const wooed = ofTasks(TASK_TYPE_WOO_BEAUTY);
/** An award for beauties that the player has got to know. */
const hasWooed = (): boolean => wooed.list()?.some(isDue) ?? false;

export const dots: DotRules = {
  beautybtn: () => somebodyLongsToTalk() || isBeautyGalaxyAbleToEquip() || hasWooed(),
  // After a defeat it leads to her house, which has neither stars nor awards.
  'pveresult/beautybtn': somebodyLongsToTalk,
  'entrances/btnAward': hasWooed,
  beautyskintemplateitem: (card) => {
    const costume = componentAbove<beautyskintemplateitem>(card, 'beautyskintemplateitem')?.entry;
    return costume !== undefined && canSew(costume);
  },
};
