import { TASK_TYPE_DAILY, TASK_TYPE_WEEK } from '../proto';
import type { DotRules } from '../shell/dots';
import { checkAchievementRedPoint, checkTaskRedPoint } from './achievements';
import { checkClassLvRedPoint } from './classes';

const hasTask = () => checkTaskRedPoint(TASK_TYPE_DAILY) || checkTaskRedPoint(TASK_TYPE_WEEK);
const hasHonour = () => checkClassLvRedPoint() || checkAchievementRedPoint();

export const dots: DotRules = {
  /** The great hall leads to both sides. */
  btnCareer: () => hasTask() || hasHonour(),
  btn_career: hasHonour,
  'careersheet/toggle1': hasTask,
  'careersheet/toggle2': hasHonour,
};
