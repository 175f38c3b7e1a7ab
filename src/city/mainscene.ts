import type { playerhead } from '../common/playerhead';
import { getAllTaskCF, getCommConf, getCommConfInt, getPacketCF, getTips } from '../data/configdata';
import { CommAwardType, commonAwardDataType } from '../data/constants';
import * as countdownmanager from '../data/countdownmanager';
import {
  checkLeagueWarOpen,
  getBattlePowerOfDarkNightDefence,
  getCurrentLv,
  getLeagueSelfDataDB,
  getLoginDataOut,
  getProfileDb,
  getPveChapterInfo,
  getPveData,
  getServerTime,
  getTopFiveFightScore,
  getUin,
  getVip,
  hadBeenSignInToday,
  isBigLuckDialAbleToPlay,
  isTaskWelcomeCarnivalPuttingOn,
  loadPanelFromCache,
  mirror,
  reachActivePlayerLevelLimit,
  reachAllPeopleRushRankLevelLimit,
  savePanelToCache,
  screens,
} from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import {
  Align,
  type Button,
  type ClickEvent,
  type Component,
  call,
  type Label,
  Layout,
  type Node,
  scaleTo,
  sequence,
  stage,
} from '../engine';
import { reqFriendGetList, reqGetSortList } from '../net/requestprotocol';
import { showErrMsg } from '../net/resultcodes';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import {
  createItemIcon,
  createPlayerHead,
  createRedPoint,
  destroyPanel,
  getFitViewInfo,
  makeCommAward,
  numbertoChange,
  recordSlayerGodStatus,
  showErrorToast,
  showScene,
} from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { ItemCell } from '../shell/factories';
import { audiomanager } from '../shell/music';
import { type BusEvent, type BusHandler, registeNotificationCenter, removeNotificationCenterEvent } from '../shell/notification';
import { resmanager } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import type { Prefab } from '../shell/widgets/cells';
import { devicemotion } from '../shell/widgets/devicemotion';
import { isNight, updateCountDowns, updateTournament } from './cityclock';
import type { cityview } from './cityview';
import { onPanelClosed } from './closing';
import { entrances } from './entrances';
import { executeShowPanelArray, manageFirstTimeLoginInDay, manageLimitTimeGift, manageSignIn } from './firstlogin';
import { guideTarget, onRevealClosed, startGuide } from './guidechain';
import type { headimageselectpanel } from './identity/headimageselectpanel';
import type { modifynicknamepanel } from './identity/modifynicknamepanel';
import { nextOnlineGift } from './onlinegift';
import {
  checkNeedHideUi,
  isNeedHideSomeUi,
  manageFuncOpen,
  showMainRankActivity,
  showOffers,
  updateSlayerGodStatus,
} from './opening';
import { citypanels, isPanelBuilt } from './panels';
import { requestBattleFieldLeagueRankingList, requestCareerDragonTigerList } from './rankings';

const { ParamWrapper_SORP: cmd } = proto;

/** Texts on houses and buttons, in the order of `lblNameInBlackInk`. */
const placeTips = [
  'secondscenename',
  'league',
  'beauty',
  'hundredschoolsofthought',
  'wanted',
  'sacrificialarray',
  'general',
  'mail',
  'startjourney',
  'mysterymarket',
];
/** In the order of `pailab`. */
const boardTips = ['gameannouncement', 'ranktitle', 'goodfriends', 'iwantstrong', 'topking'];

/** A phone's rounded corners and camera take this much of a wide screen. */
const NOTCH = 70;
const CHAT_POLL = 60;
const CHAT_LINES = 8;
/** Friends that the server proposes at a time. */
const PROPOSALS = 10;
/** Where dots sit on the medals of activities. */
const DOT = { x: 20, y: 22 };
/** More buttons than this don't fit beside each other. */
const TOP_BAR = 7;
const FOLD = 0.3;
const MARGIN = 12;
/** Width of the lower right corner, with the way to the campaign. */
const MEDAL_CORNER = 200;
/** Between the medals of the bottom bar. */
const MOST_SPACE = 64;

/** Reports of what changed about the player's looks, by the kind of picture. */
const pictureToasts: Record<number, string> = {
  [proto.PIC_TYPE_HEAD]: 'facechangesuccess',
  [proto.PIC_TYPE_FRAME]: 'framechangesuccess',
  [proto.PIC_TYPE_DESIGNATION]: 'titlechangesuccess',
  [proto.PIC_TYPE_GENERAL]: 'avarterchangesuccess',
  [proto.PIC_TYPE_BEAUTY]: 'avarterchangesuccess',
};

interface ChatTicker {
  setSysInfo(lines: readonly proto.MsgCont[]): void;
}
interface TaskStrip {
  show(city: mainscene, slides: boolean): void;
}
interface VipIcon {
  setData(level: number): void;
}
interface OnlineGift {
  readonly leftSecond: number;
  setData(item: number, count: number, seconds: number): void;
}

/** The home city: the hub from which every feature opens, and to which the player returns. */
export class mainscene extends scenebase {
  view!: cityview;

  // The player
  nodeHeadImage!: Node;
  vipiconnode!: Node;
  costnode!: Node;
  powernum!: Label;
  lblNick!: Label;
  chatnode!: Node;
  maintask!: Node;
  onlinegiftnode!: Node;

  // Bars
  topbtns!: Node;
  btn_top!: Node;
  /** Travels, on the left edge. */
  btn_top2!: Node;
  bottomnode!: Node;
  rightBtn!: Node;
  /** Everything that a player doesn't see before he has met the first beauty. */
  hud!: Node[];
  /** Entrances on the right edge. */
  contests!: Button[];

  // Names and locks
  lblNameInBlackInk!: Label[];
  pailab!: Label[];
  opennodelist!: Node[];

  // Entrances that open with the player's progress
  pvebtn!: Node;
  flygledebtn!: Button;
  wantedbtn!: Button;
  mysteryshopbtn!: Button;
  marrybtn!: Button;
  nightpeakbtn!: Button;
  darkNightBtn!: Button;
  fairylandBtn!: Button;
  ghostvalleyBtn!: Button;
  kingpeakBtn!: Button;
  championshipsBtn!: Button;
  luckDialBtn!: Button;
  divinationRoomBtn!: Button;
  friendBtn!: Button;
  equipbtn!: Button;
  beautyBtn!: Button;
  careerBtn!: Button;

  // Activities and offers
  signInBtnNode!: Node;
  firstchargeBtn!: Node;
  sevendayloginBtn!: Node;
  limitedgiftBtn!: Node;
  btnSingleCharge!: Node;
  btnMainRankActivity!: Node;
  beautyMainRankActivityicon!: Node;
  beautyMainRankActivitylab!: Label;
  btn_limittimeactivity!: Node;
  btnHighLadder!: Node;
  btnDrawhigh!: Node;
  beautyskinbtn!: Node;
  wartokenbtn!: Node;
  slayergodBtn!: Node;
  slayergodPictures!: Node[];
  nodeFBFansBtn!: Node;
  nodeWorldBossBtn!: Node;
  leaguewarBtn!: Node;
  battlemarryBtn!: Node;

  readonly panels = new citypanels(this);
  /** Fingers on things just opened, until the player has followed them. */
  readonly wakeguides: Record<'kingpeak' | 'worldboss' | 'matrix', Node | null> = {
    kingpeak: null,
    worldboss: null,
    matrix: null,
  };
  private readonly dots = new Map<string, Node>();

  /** The bottom bar is unfolded, or on its way. */
  isShow = true;
  ismoving = false;
  /** Day 0, night 1. */
  status = -1;
  lastTime = -1;
  /** A guide's step has begun in this visit. */
  isNewGuiding = false;
  /** The step that waits for the first beauty's introduction to end. */
  guideid = 0;
  guideStep = 0;
  onlinenewguide = false;
  /** The scenery follows the device's tilt. */
  opendevicemotion = true;
  slayerGodIsOnline = false;
  /** The way to the bride tournament follows the clock. */
  bshowMarrybtn = false;
  /** Seconds between proposals of new friends; null while the player needs none. */
  private friendCdtime: number | null = null;
  curPassChapter = 1;
  curPassLevel = 0;
  autoShowPanelArray: (() => void)[] = [];

  headImageItem: playerhead | null = null;
  // The identity panel keeps its own panels here, since they outlive it.
  headimageselectprefab: Prefab | null = null;
  headImageSelectPanel: headimageselectpanel | null = null;
  modifynicknameprefab: Prefab | null = null;
  modifyNicknamePanel: modifynicknamepanel | null = null;

  private vipctrl: VipIcon | null = null;
  private chatsysitemctrl: ChatTicker | null = null;
  private onlinegiftCtrl: OnlineGift | null = null;
  private maintaskinfo: TaskStrip | null = null;
  private rankBeauty: ItemCell | null = null;

  // ---- life

  override onLoad(): void {
    super.onLoad();
    this.keepClearOfNotch();
    for (const [i, label] of this.lblNameInBlackInk.entries()) label.text = getTips(placeTips[i]);
    for (const [i, label] of this.pailab.entries()) label.text = getTips(boardTips[i]);
    this.init();
  }

  private keepClearOfNotch(): void {
    const { isneedfit, aspectrateoreal, aspectratiodesign } = getFitViewInfo();
    if (!isneedfit || aspectrateoreal <= aspectratiodesign) return;
    for (const node of [this.nodeHeadImage, this.costnode, this.maintask, this.chatnode, this.onlinegiftnode, this.btn_top2]) {
      const align = node.getComponent(Align);
      align?.set({ left: (align.left ?? 0) + NOTCH });
    }
  }

  private init(): void {
    // At once, so that the city is painted before the curtain rises.
    this.manageDayAndNight(getServerTime());
    this.useToastAward();
    this.tickCallback();
    this.scheduleOnce(() => this.buildPlayerArea(), 0.5);
    for (const [name, handler] of this.events) registeNotificationCenter(name, handler, this);
    const chapters = Object.keys(getPveData(proto.PVE_NORMAL)?.mpvemapdb ?? {}).length;
    this.curPassChapter = chapters || 1;
    this.curPassLevel = getPveChapterInfo(proto.PVE_NORMAL, this.curPassChapter)?.imaxlvl ?? 0;
    if (mirror.guidepve) commonprefabmanager.createClickGuide(this.pvebtn, 50, 0);
    startGuide(this);
    this.scheduleOnce(() => this.reqQueryMyLeague(true), 1.2);
    showMainRankActivity(this);
    this.slayergodBtn.active = false;
    screens.refreshOwnHead = () => this.headImageItem?.createMyself();
  }

  override onEnable(): void {
    this.btn_top.listen('resize', this.fitBars);
    stage.resizeListeners.add(this.fitBars);
    this.fitBars();
  }
  override onDisable(): void {
    this.btn_top.unlisten('resize', this.fitBars);
    stage.resizeListeners.delete(this.fitBars);
  }
  /** The bars take the room that the screen has: above beside the currencies, below up to the great medal. */
  private readonly fitBars = (): void => {
    const { width } = stage.size;
    const { btn_top, costnode, bottomnode } = this;
    const taken = (costnode.getComponent(Align)?.left ?? 0) + costnode.width * costnode.scaleX;
    btn_top.scale = Math.min(1, (width - taken - MARGIN) / Math.max(1, btn_top.width));
    const medals = bottomnode.getChild('medals')!;
    const places = medals.children.length;
    const room = width - MEDAL_CORNER - medals.children.reduce((sum, child) => sum + child.width, 0);
    medals.getComponent(Layout)?.set({ spaceX: Math.min(MOST_SPACE, room / places) });
  };

  override start(): void {
    super.start();
    manageSignIn(this);
    manageFirstTimeLoginInDay(this);
    manageFuncOpen(this);
    this.schedule(this.reqSysInfo, CHAT_POLL);
    this.scheduleOnce(() => {
      this.reqSysInfo();
      if (this.opendevicemotion) this.getComponent(devicemotion)?.setDeviceMotionOpen({ x: -50, y: -100 }, { x: 50, y: 0 });
      executeShowPanelArray(this);
    }, 0.8);
    this.scheduleOnce(() => this.showDots(), 1);
    const hasCalendar = showOffers(this);
    checkNeedHideUi(this);
    if (!hasCalendar) return;
    countdownmanager.setTickCallback(() => this.tickCallback());
    loadPanelFromCache(this.panels.shown, 'goodFriendsPanel');
    if (this.panels.get('goodFriendsPanel')) this.showFriendPanel();
  }

  override onDestroy(): void {
    super.onDestroy();
    screens.refreshOwnHead = () => {};
    for (const [name, handler] of this.events) removeNotificationCenterEvent(name, handler, this);
    this.panels.destroy();
    for (const field of ['headImageSelectPanel', 'modifyNicknamePanel']) destroyPanel(this, field);
  }

  private readonly events: readonly (readonly [string, BusHandler])[] = [
    [userEvent.changescene, this.onChangeScene],
    [userEvent.clickedHeadImage, this.clickedHeadImage],
    [userEvent.requestCareerDragonTigerList, () => requestCareerDragonTigerList(this)],
    [userEvent.requestBattleFieldLeagueRankingList, () => requestBattleFieldLeagueRankingList(this)],
    [userEvent.mainsceneonlinegift, () => this.setOnLineGiftItem()],
    [userEvent.chargenotify, () => this.updateVipItemLv()],
    [userEvent.ornamentowncheck, () => this.hideHeadDot()],
    [userEvent.showlevelup, this.onNewLevel],
    [userEvent.refreshDivinationEnter, () => manageFuncOpen(this)],
    [userEvent.gotbeautyhide, () => onRevealClosed(this)],
  ];

  onChangeScene(): void {
    this.playBottomMoveOut();
    if (this.panels.isShowing('goodFriendsPanel')) savePanelToCache(this.panels.shown, 'goodFriendsPanel');
  }
  onPanelRemoveEvent(name: string): void {
    onPanelClosed(this, name);
  }

  // ---- the clock

  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
    const now = getServerTime();
    if (now === this.lastTime) return;
    this.lastTime = now;
    this.manageDayAndNight(now);
    if (this.bshowMarrybtn) updateTournament(this);
    if (this.friendCdtime !== null && now - mirror.lastfriendCdtime > this.friendCdtime) this.requestGetRecommendFriends();
    updateCountDowns(this);
  }
  manageDayAndNight(serverTime: number): void {
    const status = Number(isNight(serverTime));
    if (status === this.status) return;
    this.status = status;
    void this.view.show(status === 1);
  }
  tickCallback(): void {
    this.btnSingleCharge.active = reachActivePlayerLevelLimit();
  }

  // ---- the player's own corner

  private buildPlayerArea(): void {
    const profile = getProfileDb();
    const head = createPlayerHead(this.nodeHeadImage) as playerhead;
    head.node.scale = 0.82;
    if (profile) head.createMyself();
    head.setCallBack(this, this.onHeadImageClick);
    this.headImageItem = head;
    this.lblNick.text = profile?.snick ?? '';

    const vip = resmanager.instantiate('vip', 1);
    if (vip) {
      this.vipiconnode.addChild(vip);
      const icon = vip.getComponent<VipIcon & { setCallBack(target: unknown, run: () => void): void } & Component>('vipicon');
      icon?.setData(getVip());
      icon?.setCallBack(this, this.vipIconCallBack);
      this.vipctrl = icon;
    }
    const chat = resmanager.instantiate('chatsys', 0);
    if (chat) {
      this.chatnode.addChild(chat);
      const ticker = chat.getComponent<ChatTicker & { setCallBack(target: unknown, run: () => void): void } & Component>(
        'chatsysitem',
      );
      ticker?.setCallBack(this, this.chatsysCallBack);
      this.chatsysitemctrl = ticker;
    }
    this.setOnLineGiftItem();
    this.reqAllTaskInfo();
    this.initOwnItems();
  }

  private initOwnItems(): void {
    const jade = commonprefabmanager.createJadeMoneyLabelMainScene(this, this.costnode, 90, 11, true);
    const copper = commonprefabmanager.createCopperMoneyLabelMainScene(this.costnode, 275, 11, true);
    jade?.setBtnAddCallback(() => this.vipIconCallBack());
    copper?.setBtnAddCallback(() => commpanelmanager.showGoldFingerPanel(this));
    // Who has never chosen his defence has his best five to show.
    if (getCommConf(proto.COMMCONF_LINE_UP_POS_UNLOCK_LV).split('|').length >= 5)
      this.powernum.text = numbertoChange(getBattlePowerOfDarkNightDefence() || getTopFiveFightScore());
  }
  hideHeadDot(): void {
    this.headImageItem?.showRedPoint(false);
  }
  private onNewLevel({ data }: BusEvent<{ beforeLv: number; curLv: number }>): void {
    this.headImageItem?.createMyself();
    this.panels.with('pveleveluppanel', (panel) => {
      audiomanager.playSound(GXMusic.UpgradeLv, false, 1);
      panel.show(this, data.beforeLv, data.curLv);
    });
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (this.ismoving) return;
    const { name } = event.target;
    if (name === 'rightbtn') this.foldBottomBar();
    else if (entrances[name]) entrances[name](this);
    else console.debug(name);
  }
  onHeadImageClick(): void {
    this.panels.show('personalInfoPanel');
  }
  vipIconCallBack(): void {
    commpanelmanager.showCommonVipPanel(this, 0);
  }
  showVipChargePanel(): void {
    commpanelmanager.showCommonVipPanel(this, 1);
  }
  chatsysCallBack(): void {
    commpanelmanager.showCommonChatSysPanel(this, 2);
    this.isShowChatNode(!isPanelBuilt('chatsystem/chatsyspanel'));
  }
  isShowChatNode(visible: boolean): void {
    this.chatnode.active = visible;
  }
  private clickedHeadImage({ data }: BusEvent<{ zoneID: number; uin: string } | undefined>): void {
    if (data) commpanelmanager.showRankingListPersonalInfoPanel(this, data.zoneID, data.uin);
  }
  showFriendPanel(): void {
    this.panels.with('goodFriendsPanel', (panel) => {
      panel.show(this);
      const friends = panel as unknown as { refreshFriendsListAndApplyFriendsList(): void; requestPerPeroid(): void };
      friends.refreshFriendsListAndApplyFriendsList();
      friends.requestPerPeroid();
    });
  }
  showMainRankActivityPanel(tellWhy: boolean): void {
    if (reachAllPeopleRushRankLevelLimit(tellWhy)) this.panels.show('mainrankactivitypanel', 3);
  }
  /** What is in the box of a task's score. */
  showDailyBoxPanel(packet: number, taskScore: number, status: number): void {
    const items = getPacketCF(packet)?.vitemlist;
    if (!items) return;
    const awardList = items.map(({ iitemid, iitemnum }) => makeCommAward(iitemid, iitemnum));
    const box = { dataType: commonAwardDataType.dailyBoxData, isDailyBox: true, taskScore, status, awardList };
    commpanelmanager.showCommonAwardPanel(this, CommAwardType.Preview, packet, undefined, undefined, undefined, undefined, box);
  }

  // ---- the bottom bar

  private foldBottomBar(): void {
    if (this.isShow) this.playBottomMoveOut();
    else this.playBottomMoveIn();
  }
  private playBottomMoveOut(): void {
    this.moveBottomBar(0.1, 'backIn', () => {
      this.isShow = false;
      this.bottomnode.active = false;
      this.rightBtn.angle = 180;
    });
  }
  private playBottomMoveIn(): void {
    this.bottomnode.active = true;
    this.moveBottomBar(1, 'backOut', () => {
      this.isShow = true;
      this.rightBtn.angle = 0;
    });
  }
  private moveBottomBar(width: number, ease: 'backIn' | 'backOut', done: () => void): void {
    if (this.ismoving) return;
    this.ismoving = true;
    const end = () => {
      this.ismoving = false;
      done();
    };
    this.bottomnode.runAction(sequence(scaleTo(FOLD, width, 1, ease), call(end)));
  }
  /** Some channels put a button of their own into the upper right corner. */
  keepTopBarOut(): void {
    this.btn_top.getComponent(Layout)?.set({ spaceX: 0 });
    this.topbtns.getComponent(Align)?.set({ right: 200 });
  }

  // ---- red dots

  /** Shows or hides the dot of that name; the first time it is needed it is made. */
  setDot(name: string, target: Node, visible: boolean): void {
    let dot = this.dots.get(name);
    if (!dot && visible) {
      const made = createRedPoint(target, DOT.x, DOT.y);
      if (made) this.dots.set(name, (dot = made));
    }
    if (dot) dot.active = visible;
  }
  private showDots(): void {
    if (isNeedHideSomeUi()) return;
    this.setDot('luckdial', this.luckDialBtn.node, isBigLuckDialAbleToPlay());
    if (this.signInBtnNode.active) this.setDot('signin', this.signInBtnNode, !hadBeenSignInToday());
    if (getCurrentLv() >= getCommConfInt(proto.COMMCONF_FRIEND_OPEN_LV)) reqFriendGetList(() => this.lookForFriends());
  }
  /** Who has room for more friends is shown new people from time to time. */
  private lookForFriends(): void {
    const seconds = getCommConfInt(proto.COMMCONF_FRIEND_RECOMMEND_CD_TIME);
    const friends = getUserDb('friendHotDataList')?.length ?? 0;
    if (friends < getCommConfInt(proto.COMMCONF_FRIEND_NUMS_LIMIT) && !Number.isNaN(seconds)) this.friendCdtime = seconds;
  }
  requestGetRecommendFriends(): void {
    reqGetSortList(proto.SORT_LIST_FRIEND_RECOMMEND, 1, PROPOSALS, undefined, false);
  }
  updateVipItemLv(): void {
    this.vipctrl?.setData(getVip());
  }
  hideFirstChargeBtn(): void {
    this.firstchargeBtn.active = false;
  }

  // ---- activities

  /** The beauty whose charm is measured today, on the entrance of the rankings. */
  showRankBeauty(beauty: number): void {
    if (beauty > 0 && !this.rankBeauty) {
      this.rankBeauty = createItemIcon(this.beautyMainRankActivityicon);
      this.rankBeauty.node.scale = 0.425;
      this.rankBeauty.setCanClickShowDetail(false);
    }
    if (beauty > 0) this.rankBeauty?.setItem(beauty);
    if (this.rankBeauty) this.rankBeauty.node.active = beauty > 0;
  }
  /** One of two fighters tempts the player. */
  showSlayerGod(isKillGod: boolean): void {
    for (const [i, picture] of this.slayergodPictures.entries()) picture.active = i === Number(isKillGod);
  }

  // ---- online gifts

  setOnLineGiftItem(): void {
    if (isNeedHideSomeUi()) return;
    const path = 'mainscene/onlinegiftitem';
    if (!this.onlinegiftCtrl) {
      const prefab = resmanager.loadPrefab(path, () => this.isValid && this.setOnLineGiftItem());
      if (!prefab) return;
      const node = prefab();
      this.onlinegiftnode.addChild(node);
      const item = node.getComponent<OnlineGift & { setCallBack(target: unknown, run: () => void): void } & Component>(
        'onlinegiftitem',
      );
      item?.setCallBack(this, this.onlinegiftItemCallBack);
      this.onlinegiftCtrl = item;
    }
    const record = getLoginDataOut('stonlinedb');
    if (!record) return;
    const gift = nextOnlineGift(getCommConf(proto.COMMCONF_ONLINE_GIFT), record.mscoreaward, mirror.myonlinetime);
    this.onlinegiftnode.active = gift !== null;
    if (gift) this.onlinegiftCtrl?.setData(gift.item, gift.count, gift.seconds);
  }
  onlinegiftItemCallBack(): void {
    this.panels.with('onlinegiftPanel', (panel) => {
      panel.show(this, this.onlinegiftCtrl?.leftSecond ?? 0);
      if (this.onlinenewguide) this.showNewGuiPanel(22, true, (this.guideStep = 1), false);
    });
  }

  // ---- guides

  /** Where the guide's finger points. */
  guideTarget(step: number): Node | null {
    return guideTarget(this, step);
  }
  showNewGuiPanel(step: number, isInside = false, insideStep?: number, canRecord?: boolean, innerGuide?: number): void {
    this.panels.with('newguidePanel', (panel) => {
      panel.node.zIndex = 999;
      panel.show(this, step, isInside, insideStep, canRecord, innerGuide);
    });
  }

  // ---- tasks

  reqAllTaskInfo(): void {
    sendmessageEx(cmd.CMD_GET_ALL_TASK_LIST, { suin: getUin() }, this.onAllTasks, false);
  }
  private readonly onAllTasks = ({ shcmd, shresultid }: { shcmd: number; shresultid: number }): void => {
    if (shcmd !== cmd.CMD_GET_ALL_TASK_LIST || shresultid !== proto.RET_OK) return;
    this.refreshMainTaskInfo();
    if (this.panels.isShowing('maintaskpanel')) this.panels.get('maintaskpanel')?.loadInfo?.();
    manageLimitTimeGift(this);
    const tasks = getUserDb('alltask');
    if (tasks?.[proto.TASK_TYPE_KILL_GOD] || tasks?.[proto.TASK_TYPE_SWORD_GOD]) updateSlayerGodStatus(this);
    const shown = this.btn_top.children.filter(({ active }) => active).length;
    this.wartokenbtn.active = getCurrentLv() >= getCommConfInt(proto.COMMCONF_BLACK_DRAGON_OPEN_LVL);
    if (shown < TOP_BAR) for (const button of [this.battlemarryBtn, this.btnHighLadder]) this.btn_top.addChild(button);
    this.bshowMarrybtn = true;
    this.makeWelcomeCarnivalTaskData();
    recordSlayerGodStatus();
  };
  reqTaskInfo(type: number, waiting?: boolean): void {
    sendmessageEx(
      cmd.CMD_GET_TASK_LIST,
      { suin: getUin(), itasktype: type },
      ({ shcmd, shresultid }) => {
        if (shcmd === cmd.CMD_GET_TASK_LIST && shresultid === proto.RET_OK && type === proto.TASK_TYPE_MAIN)
          this.refreshMainTaskInfo();
      },
      waiting,
    );
  }
  refreshMainTaskInfo(): void {
    if (isNeedHideSomeUi()) return;
    if (!this.maintaskinfo) {
      const prefab = resmanager.loadPrefab('mainscene/maintask', () => this.isValid && this.refreshMainTaskInfo());
      if (!prefab) return;
      const node = prefab();
      this.maintask.addChild(node);
      this.maintaskinfo = node.getComponent<TaskStrip & Component>('maintaskinfo');
    }
    this.maintaskinfo?.show(this, true);
  }
  private makeWelcomeCarnivalTaskData(): void {
    const tasks = isTaskWelcomeCarnivalPuttingOn() && getAllTaskCF(proto.TASK_TYPE_WELCOME_CARNIVAL);
    if (!tasks) return;
    setUserDb('welcomeCarnivalTaskData', Object.fromEntries(Object.values(tasks).map(({ igrade }) => [igrade, true])));
  }

  // ---- chat

  readonly reqSysInfo = (): void => {
    sendmessageEx(
      cmd.CMD_RECV_CHAT_MSG,
      { suin: getUin() },
      ({ shcmd, shresultid }) => {
        const lines = getUserDb('chatmsgConlist');
        if (shcmd !== cmd.CMD_RECV_CHAT_MSG || shresultid !== proto.RET_OK || !lines?.length || isNeedHideSomeUi()) return;
        const newest = lines.length < CHAT_LINES ? lines : lines.slice(0, CHAT_LINES).reverse();
        setUserDb('needmsglist', newest);
        this.chatsysitemctrl?.setSysInfo(newest);
      },
      false,
    );
  };

  // ---- league

  /** Members go to their hall, everybody else chooses among the leagues. */
  tryOpenLeagueScene(): void {
    if (getCurrentLv() < getCommConfInt(proto.COMMCONF_LEAGUE_JOIN_LV)) return showErrMsg(proto.RET_CAVE_SPRING_NO_LV_OPEN);
    const league = getLeagueSelfDataDB()?.stleaguedata;
    if (league?.izoneid || league?.ileagueid) this.reqQueryMyLeague();
    else this.panels.show('leaguelistpanel');
  }
  reqQueryMyLeague(silent = false): void {
    sendmessageEx(
      cmd.CMD_QUERY_MY_LEAGUE,
      { suin: getUin() },
      ({ shcmd, shresultid }) => {
        if (shcmd !== cmd.CMD_QUERY_MY_LEAGUE) return;
        if (shresultid === proto.RET_OK) this.leaguewarBtn.active = checkLeagueWarOpen();
        if (silent) return;
        if (shresultid === proto.RET_OK) showScene('LeagueMainScene');
        else if (shresultid === proto.RET_USER_NOT_IN_LEAGUE) this.panels.show('leaguelistpanel');
      },
      !silent,
    );
  }
  showLeagueCommonPanel(): void {
    this.panels.show('leaguecreatepanel', { isLeagueCreate: true });
  }

  // ---- requests of the panels over the city

  reqChangeHeadPic(picture: number, kind: number): void {
    sendmessageEx(
      cmd.CMD_CHANGE_HEAD_PIC,
      { suin: getUin(), iheadpic: picture, itype: kind },
      ({ shcmd, shresultid }) => {
        const profile = getProfileDb();
        const login = getUserDb('loginDataOut');
        if (shcmd !== cmd.CMD_CHANGE_HEAD_PIC || shresultid !== proto.RET_OK || !profile || !login) return;
        if (kind === proto.PIC_TYPE_HEAD) profile.iheadpic = picture;
        else if (kind === proto.PIC_TYPE_FRAME) login.iheadframe = picture;
        else if (kind === proto.PIC_TYPE_DESIGNATION) login.idesignationid = picture;
        else if (kind === proto.PIC_TYPE_GENERAL) profile.igeneralpic = picture;
        else if (kind === proto.PIC_TYPE_BEAUTY) profile.ibeautypic = picture;
        if (kind === proto.PIC_TYPE_HEAD || kind === proto.PIC_TYPE_FRAME) this.redrawHeads();
        showErrorToast(getTips(pictureToasts[kind]));
      },
      true,
    );
  }
  private redrawHeads(): void {
    this.headImageItem?.createMyself();
    const info = this.panels.get('personalInfoPanel') as unknown as { headImageItem?: playerhead | null } | null;
    info?.headImageItem?.createMyself();
  }
  reqChangeRoleName(name: string): void {
    sendmessageEx(
      cmd.CMD_CHANGE_ROLE_NAME,
      { suin: getUin(), schgname: name },
      ({ shcmd, shresultid }) => {
        const profile = getProfileDb();
        if (shcmd !== cmd.CMD_CHANGE_ROLE_NAME || shresultid !== proto.RET_OK || !profile) return;
        profile.snick = name;
        profile.ichgrolenamenums = 1;
        this.lblNick.text = name;
        const info = this.panels.get('personalInfoPanel') as unknown as Partial<
          Record<'lblNickname' | 'lblNicknameS', Label>
        > | null;
        for (const label of [info?.lblNickname, info?.lblNicknameS]) if (label) label.text = name;
      },
      true,
    );
  }
}
