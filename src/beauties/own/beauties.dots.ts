import { ofTasks } from '../../common/milestones';
import { getOwnBeauty } from '../../data/datamanager';
import { TASK_STATUS_COMPLETED, TASK_TYPE_WOO_BEAUTY } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { longsToTalk } from '../dues';
import { isBeautyGalaxyAbleToEquip } from '../stars/freestars';

const wooed = ofTasks(TASK_TYPE_WOO_BEAUTY);

export const dots: DotRules = {
  beautybtn: () => Object.values(getOwnBeauty() ?? {}).some(longsToTalk) || isBeautyGalaxyAbleToEquip(),
  'entrances/btnAward': () => wooed.list()?.some(({ status }) => status === TASK_STATUS_COMPLETED) ?? false,
};
