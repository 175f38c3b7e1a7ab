import {
  checkCanTenLottery,
  isBigLuckDialAbleToPlay,
  isSlayerGodAwardAbleToGet,
  isSuperFirstChargeEnable,
  mirror,
} from '../data/datamanager';
import { userEvent } from '../data/userevent';
import { LINEUP_GENERAL_TEAM_BOSS_INTRUSION } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { isChargeOpen, postEvent, showScene } from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import { executeShowPanelArray, refreshSignRedPoint } from './firstlogin';
import { onGuideClosed, onLevelUpClosed } from './guidechain';
import type { mainscene } from './mainscene';
import { updateSevenDayLoginRedPoints, updateSlayerGodStatus } from './opening';

type AfterClose = (city: mainscene) => void;

const slayerGodDot: AfterClose = (city) => city.setDot('slayergod', city.slayergodBtn, isSlayerGodAwardAbleToGet());
const refreshActivities: AfterClose = (city) => postEvent(userEvent.refreshactivitycontent, city);

/** A fight against the world's boss starts as soon as its line-up has been saved. */
function challengeBoss(): void {
  const { worldbosspanel } = commpanelmanager.slots;
  if (!worldbosspanel?.isValid || !worldbosspanel.isShowing()) return;
  const boss = worldbosspanel as unknown as {
    pvelinepanel?: { lineUpType: number; isReqSuccess: boolean };
    reqChallenge(): void;
  };
  const team = boss.pvelinepanel;
  if (team?.lineUpType === LINEUP_GENERAL_TEAM_BOSS_INTRUSION && team.isReqSuccess) boss.reqChallenge();
}

/** What the city does when a panel over it has closed, by the name of the panel. */
const afterClose: Readonly<Record<string, AfterClose>> = {
  headimageselectpanel(city) {
    city.hideHeadDot();
    const info = city.panels.get('personalInfoPanel') as unknown as { ornamentowncheck?(): void } | null;
    info?.ornamentowncheck?.();
  },
  pvelinepanel(city) {
    challengeBoss();
    city.reqAllTaskInfo();
  },
  luckdialpanel(city) {
    city.setDot('luckdial', city.luckDialBtn.node, isBigLuckDialAbleToPlay());
    const modes = commpanelmanager.slots.luckdialselectpanel as unknown as { isValid: boolean; updateRed(): void } | null;
    if (modes?.isValid) modes.updateRed();
  },
  goldfingerpanel: refreshActivities,
  luckdialcirclepanel: refreshActivities,
  newzonelimittimepanel: refreshActivities,
  levelpassawardpanel(city) {
    slayerGodDot(city);
    refreshActivities(city);
  },
  carnivaltaskpanel: slayerGodDot,
  superfirstchargepanel(city) {
    city.firstchargeBtn.active = isChargeOpen() && isSuperFirstChargeEnable();
  },
  signinpanel(city) {
    executeShowPanelArray(city);
    refreshSignRedPoint(city);
  },
  monthcardpanel: executeShowPanelArray,
  noticepanel: executeShowPanelArray,
  noticecontentpet: executeShowPanelArray,
  noticecontentdrawhigh: executeShowPanelArray,
  gradefundpanel: executeShowPanelArray,
  yesnocommonpanel: executeShowPanelArray,
  levelreachchargepanel(city) {
    executeShowPanelArray(city);
    // The next gift gets a panel of its own.
    city.panels.forget('levelReachCharge');
  },
  slayergodpanel(city) {
    executeShowPanelArray(city);
    updateSlayerGodStatus(city);
  },
  leaguelistpanel(city) {
    if (mirror.guidepve) commonprefabmanager.createClickGuide(city.pvebtn, 50, 0);
  },
  pveleveluppanel: onLevelUpClosed,
  newguide: onGuideClosed,
  goodfriendspanel: (city) => city.reqAllTaskInfo(),
  mainactivitypanel: updateSlayerGodStatus,
  mainrankactivitypanel: slayerGodDot,
  sevendayloginpanel(city) {
    updateSevenDayLoginRedPoints(city);
    slayerGodDot(city);
    city.reqAllTaskInfo();
    if (checkCanTenLottery()) showScene('WantedScene');
  },
};

export const onPanelClosed = (city: mainscene, panel: string): void => afterClose[panel]?.(city);
