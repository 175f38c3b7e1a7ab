/*
 * Ties the names of buttons and toggles to checks that tell whether an award or gift waits there.
 * Entries wrapped in `behind` also name a panel by its path, the others are a check alone.
 */
import { behind, type DotRules } from '../shell/dots';
import {
  checkVipAwardRedPoint,
  checkVipFreeGiftRedPoint,
  checkVipOddsAwardRedPoint,
  checkWarTokenAwardRedPoint,
  firstChargeActive,
  isSuperFirstChargeGotAward,
} from './payments/awards';
import { checkMysteryMarketRedPoint } from './payments/freegifts';

/**
 * Checks are handed over as functions, not as results, so an answer can follow the profile as it
 * changes.
 */
export const dots: DotRules = {
  btn_vip: behind('vip/vippanel', () => checkVipFreeGiftRedPoint() || checkVipAwardRedPoint()),
  'vippanel/freegiftbtn': checkVipFreeGiftRedPoint,
  toggle_daygift: checkVipFreeGiftRedPoint,
  'vippanel/toggle_vip': () => checkVipAwardRedPoint() || checkVipOddsAwardRedPoint(),
  vipicon: behind('vip/vippanel', checkVipAwardRedPoint),
  btn_firstcharge: behind('charge/superfirstchargepanel', isSuperFirstChargeGotAward),
  btn_firstaward: firstChargeActive,
  btn_wartoken: behind('mainscene/wartokenpanel', checkWarTokenAwardRedPoint),
  mysterymarketbtn: behind('notice/noticecontentmysterymarket', checkMysteryMarketRedPoint),
};
