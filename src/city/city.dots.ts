/*
 * Conditions, by node name, for whether something new waits behind a button of the city or a
 * toggle of the portrait choice. They are functions rather than values, so they read the player's
 * data when they are called and keep nothing here. Where news belongs to a panel, the condition is
 * handed to behind together with that panel's name.
 */
import { getCommConfInt } from '../data/configdata';
import {
  getCurrentLv,
  getSevenDayLoginAvaliableGetTips,
  gotNewFaceImage,
  gotNewHeadFrame,
  gotNewOrnament,
  hadBeenSignInToday,
  isBigLuckDialAbleToPlay,
  isdailyFirstChargeAvaliable,
  isSlayerGodAwardAbleToGet,
} from '../data/datamanager';
import { isCarnivalWaiting } from '../offers/welfare/carnival';
import { COMMCONF_DAY_SIGN_OPEN_LVL } from '../proto';
import { behind, type DotRules } from '../shell/dots';

/**
 * The sign-in level from the configuration is inclusive. Tips for the seven-day log-in may be
 * absent, which counts as no news.
 */
export const dots: DotRules = {
  // The same ways have a button below, which tells it once.
  'houses/pvebtn': () => false,
  'houses/pai_2': () => false,
  btn_signin: behind(
    'signin/signinpanel',
    () => getCurrentLv() >= getCommConfInt(COMMCONF_DAY_SIGN_OPEN_LVL) && !hadBeenSignInToday(),
  ),
  btn_sevendaylogin: behind('charge/sevendayloginpanel', () => getSevenDayLoginAvaliableGetTips()?.[1] ?? false),
  btn_carnivaltask: behind('carnivaltask/carnivaltaskpanel', isCarnivalWaiting),
  // It hangs there only while draws wait.
  btn_chargereturn: () => true,
  btn_dailyfirstcharge: behind('charge/dailyfirstchargepanel', isdailyFirstChargeAvaliable),
  btn_slayergod: behind('charge/slayergodpanel', isSlayerGodAwardAbleToGet),
  btnLuckDial: behind('luckdial/luckdialselectmodel', isBigLuckDialAbleToPlay),
  'portrait/playerhead': gotNewOrnament,
  'headimageselectpanel/toggleHead': gotNewFaceImage,
  'headimageselectpanel/toggleFrame': gotNewHeadFrame,
};
