/*
 * Ties names to the checks that light their dots. A toggle with two causes lights for either, and
 * waiting points light both their toggle and their button.
 */
import type { DotRules } from '../../shell/dots';
import {
  checkFriendNewMsgRedPoint,
  checkFriendPointRedPoint,
  checkFriendRedPoint,
  checkNewFriendRedPoint,
  checkRecommendFriendRedPoint,
} from './friends';

export const dots: DotRules = {
  pai_2: checkFriendRedPoint,
  'goodfriendspanel/toggleFriends': () => checkFriendNewMsgRedPoint() || checkFriendPointRedPoint(),
  'goodfriendspanel/toggleAdd': () => checkNewFriendRedPoint() || checkRecommendFriendRedPoint(),
  'goodfriendspanel/btnFriendShipGiveAndReceive': checkFriendPointRedPoint,
};
