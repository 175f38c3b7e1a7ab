/*
 * Decides from the player's state which red dots of the careers are lit, by rules under the names
 * of the buttons. The two tabs inside follow hasTask and hasHonour alone, while the two entrances
 * also need the level that opens the careers.
 */
import { getCommConfInt } from '../data/configdata';
import { getCurrentLv } from '../data/datamanager';
import { COMMCONF_CAREER_OPEN_LVL, TASK_TYPE_DAILY, TASK_TYPE_WEEK } from '../proto';
import type { DotRules } from '../shell/dots';
import { areTasksOpen, checkAchievementRedPoint, checkTaskRedPoint } from './achievements';
import { checkClassLvRedPoint } from './classes';

const isOpen = () => getCurrentLv() >= getCommConfInt(COMMCONF_CAREER_OPEN_LVL);
/** Tasks count deeds before their drawers open. */
const hasTask = () => areTasksOpen() && (checkTaskRedPoint(TASK_TYPE_DAILY) || checkTaskRedPoint(TASK_TYPE_WEEK));
const hasHonour = () => checkClassLvRedPoint() || checkAchievementRedPoint();

export const dots: DotRules = {
  /** The great hall leads to both sides. */
  btnCareer: () => isOpen() && (hasHonour() || hasTask()),
  btn_career: () => isOpen() && hasHonour(),
  'careersheet/toggle1': hasTask,
  'careersheet/toggle2': hasHonour,
};
