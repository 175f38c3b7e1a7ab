import { getSchoolBattleData } from '../../data/datamanager';
import type { DotRules } from '../../shell/dots';
import { checkSchoolBattleCDAward, checkSchoolBattleDailyAward, checkSchoolBattleRankAward } from '../schools/schools.dots';

const hasAward = (): boolean => checkSchoolBattleDailyAward() || checkSchoolBattleRankAward();

/** The entrance shows a red point only if the player has been inside before. */
export const dots: DotRules = {
  'debate/awardbtn': hasAward,
  'debate/getawardbtn': checkSchoolBattleCDAward,
  lundaobtn: () => getSchoolBattleData() !== null && hasAward(),
  'battleawardpanel/dayaward': checkSchoolBattleDailyAward,
  'battleawardpanel/rankaward': checkSchoolBattleRankAward,
};
