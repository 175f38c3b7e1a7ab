import { ofTasks } from '../../common/milestones';
import { TASK_STATUS_COMPLETED, TASK_TYPE_WOO_BEAUTY } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { componentAbove } from '../../shell/nodes';
import { somebodyLongsToTalk } from '../dues';
import { isBeautyGalaxyAbleToEquip } from '../stars/freestars';
import type { beautyskintemplateitem } from './beautyskintemplateitem';
import { canSew } from './costumes';

const wooed = ofTasks(TASK_TYPE_WOO_BEAUTY);

export const dots: DotRules = {
  beautybtn: () => somebodyLongsToTalk() || isBeautyGalaxyAbleToEquip(),
  'entrances/btnAward': () => wooed.list()?.some(({ status }) => status === TASK_STATUS_COMPLETED) ?? false,
  beautyskintemplateitem: (card) => {
    const costume = componentAbove<beautyskintemplateitem>(card, 'beautyskintemplateitem')?.entry;
    return costume !== undefined && canSew(costume);
  },
};
