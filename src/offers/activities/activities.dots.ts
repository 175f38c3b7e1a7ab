import {
  GOOD_CHARGE_ACTIVITY_LIST,
  MONTHLY_ACTIVITY_LIST,
  NICE_ACTIVITY_LIST,
  NICE_NOVICE_ACTIVITY_LIST,
  RANK_ACTIVITY_LIST,
  WISH_ACTIVITY_LIST,
} from '../../data/activitykinds';
import { isPlayerInNoviceLevel, reachAllPeopleRushRankLevelLimit } from '../../data/datamanager';
import { behind, type DotRules } from '../../shell/dots';
import { isChargeOpen } from '../../shell/gates';
import { checkGoodChargeAcitvity, checkLimitTimeAcitvity } from './clickwarnings';
import { checkMainActivityStatus } from './status';

/**
 * Each of the city's ways into the activity centre opens it at other lists. They call when there is something to collect; what
 * is only new today is marked inside.
 */
const centre = (lists: () => readonly (readonly number[])[]) =>
  behind('mainactivity/mainactivitypanel', () => {
    checkLimitTimeAcitvity();
    checkGoodChargeAcitvity();
    return lists()
      .flat()
      .some((activity) => checkMainActivityStatus(activity).ableToGet);
  });
const welfare = () => (isPlayerInNoviceLevel() ? NICE_NOVICE_ACTIVITY_LIST : NICE_ACTIVITY_LIST);

export const dots: DotRules = {
  btn_singlecharge: centre(() => (isChargeOpen() ? [welfare(), MONTHLY_ACTIVITY_LIST, GOOD_CHARGE_ACTIVITY_LIST] : [])),
  btn_mainrankactive: centre(() => (isChargeOpen() && reachAllPeopleRushRankLevelLimit() ? [RANK_ACTIVITY_LIST] : [])),
  btn_limittimeactivity: centre(() => [WISH_ACTIVITY_LIST]),
};
