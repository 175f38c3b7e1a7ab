/*
 * Ties the tabs and buttons of the night watch panel to the checks that decide whether each shows
 * its red dot.
 */
import { TASK_TYPE_DRAGON_DAILY, TASK_TYPE_DRAGON_ULTIMATE, TASK_TYPE_DRAGON_WEEKLY } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { checkTaskAwardRedPoint } from '../activities/status';
import { checkWarTokenAwardRedPoint, checkWarTokenBoxGiftRedPoint } from '../payments/awards';

/**
 * The one-key button looks through all three types, so its dot covers the level awards and every
 * task tab together.
 */
const tasks = [TASK_TYPE_DRAGON_DAILY, TASK_TYPE_DRAGON_WEEKLY, TASK_TYPE_DRAGON_ULTIMATE];

export const dots: DotRules = {
  'wartokenpanel/toggle1': checkWarTokenAwardRedPoint,
  'wartokenpanel/toggle2': () => checkTaskAwardRedPoint(TASK_TYPE_DRAGON_DAILY),
  'wartokenpanel/toggle3': () => checkTaskAwardRedPoint(TASK_TYPE_DRAGON_WEEKLY),
  'wartokenpanel/toggle4': () => checkTaskAwardRedPoint(TASK_TYPE_DRAGON_ULTIMATE),
  'wartokenpanel/onekeygetbtn': () => checkWarTokenAwardRedPoint() || tasks.some((type) => checkTaskAwardRedPoint(type)),
  'wartokenpanel/box2btn': checkWarTokenBoxGiftRedPoint,
};
