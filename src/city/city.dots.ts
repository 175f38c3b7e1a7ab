import { getCommConfInt } from '../data/configdata';
import {
  getCurrentLv,
  getSevenDayLoginAvaliableGetTips,
  gotNewFaceImage,
  gotNewOrnament,
  hadBeenSignInToday,
  isBigLuckDialAbleToPlay,
  isdailyFirstChargeAvaliable,
  isSlayerGodAwardAbleToGet,
} from '../data/datamanager';
import { COMMCONF_DAY_SIGN_OPEN_LVL } from '../proto';
import type { DotRules } from '../shell/dots';

export const dots: DotRules = {
  btn_signin: () => getCurrentLv() >= getCommConfInt(COMMCONF_DAY_SIGN_OPEN_LVL) && !hadBeenSignInToday(),
  btn_sevendaylogin: () => getSevenDayLoginAvaliableGetTips()?.[1] ?? false,
  btn_dailyfirstcharge: isdailyFirstChargeAvaliable,
  btn_slayergod: isSlayerGodAwardAbleToGet,
  btnLuckDial: isBigLuckDialAbleToPlay,
  nodeHeadImage: gotNewOrnament,
  'personalinfopanel/playerhead': gotNewOrnament,
  'headimageselectpanel/toggleHead': gotNewFaceImage,
};
