import { ofTasks } from '../../common/milestones';
import { TASK_STATUS_COMPLETED, TASK_TYPE_WOO_BEAUTY } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { somebodyLongsToTalk } from '../dues';
import { isBeautyGalaxyAbleToEquip } from '../stars/freestars';

const wooed = ofTasks(TASK_TYPE_WOO_BEAUTY);

export const dots: DotRules = {
  beautybtn: () => somebodyLongsToTalk() || isBeautyGalaxyAbleToEquip(),
  'entrances/btnAward': () => wooed.list()?.some(({ status }) => status === TASK_STATUS_COMPLETED) ?? false,
};
