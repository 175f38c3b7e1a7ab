import type { maintaskinfo } from '../career/maintaskinfo';
import { getAllTaskCF, getPacketCF } from '../data/configdata';
import { CommAwardType, commonAwardDataType } from '../data/constants';
import * as countdownmanager from '../data/countdownmanager';
import {
  checkLeagueWarOpen,
  getLeagueSelfDataDB,
  isTaskWelcomeCarnivalPuttingOn,
  isWorldBossMonsterOnline,
  mirror,
  sessionState,
} from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { GXMusic } from '../data/gxmusic';
import { type BusEvent, type BusHandler, postEvent, registeNotificationCenter } from '../data/notification';
import { SDK_PLATFORM } from '../data/platforms';
import { MINUTE } from '../data/times';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Align, type ClickEvent, type Node, stage } from '../engine';
import { lookForFreeDraws } from '../generals/draws/freedraws';
import * as league from '../league/leagueentrance';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { commpanelmanager } from '../shell/commpanelmanager';
import { makeCommAward } from '../shell/factories';
import { recordSlayerGodStatus } from '../shell/gamerules';
import { checkMiniGameKeepOut } from '../shell/gates';
import { audiomanager } from '../shell/music';
import { openPanel } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { sdkhelper } from '../shell/sdkhelper';
import { devicemotion } from '../shell/widgets/devicemotion';
import { readMail } from '../social/mail/letters';
import type { bottombar } from './bottombar';
import type { chatline } from './chatline';
import { cityguide } from './cityguide';
import { afterClose } from './closing';
import { type Entrance, enter, entrances } from './entrances';
import { friendfinder } from './friendfinder';
import type { giftcorner } from './giftcorner';
import { greetings } from './greetings';
import { requestNews } from './news';
import { isWinnerCelebrated } from './offers';
import type { playercorner } from './playercorner';
import type { topbar } from './topbar';
import { offerWakeGuides } from './wakeguides';

const { CMD_GET_ALL_TASK_LIST, CMD_GET_TASK_LIST, CMD_LEAGUE_BATTLE_INFO, CMD_PK_TOURNAMENT_STAKE_INFO, CMD_QUERY_MY_LEAGUE } =
  proto.ParamWrapper_SORP;

/** Seconds until the city asks again for what nobody has answered. */
const AGAIN = 5;

/** The player left with the list of his friends open, and finds it so when he comes back. */
const visits = sessionState(() => ({ withFriends: false }));

/**
 * The home city, from which every feature opens and to which the player returns. The scene is only the stage: each of its
 * corners and bars looks after itself, and every button finds its way in the table of entrances.
 */
export class mainscene extends scenebase {
  /** Everything before the houses, and the boards of the houses: bare until the player has met the first beauty. */
  hud!: Node;
  houses!: Node;
  player!: playercorner;
  activities!: topbar;
  tasks!: maintaskinfo;
  gifts!: giftcorner;
  chat!: chatline;
  /** The other edition has none. */
  dock?: bottombar;
  /** Where its buttons lead. */
  readonly ways: Readonly<Record<string, Entrance>> = entrances;

  protected get guide(): cityguide {
    return this.getComponent(cityguide)!;
  }
  private get greetings(): greetings {
    return this.getComponent(greetings)!;
  }

  // ---- life

  private readonly events: readonly (readonly [string, BusHandler])[] = [
    [userEvent.changescene, this.onChangeScene],
    [userEvent.showlevelup, this.showLevelUpPanel],
    // What there was no room for comes by letter, and so does money that was paid twice.
    [userEvent.chargenotify, () => readMail(undefined, { waiting: false })],
  ];

  protected override readonly eachMorning = (): void => {
    this.reqAllTaskInfo();
    lookForFreeDraws();
    ask(CMD_QUERY_MY_LEAGUE, {}, undefined, { waiting: false });
    this.requestNews();
    readMail(undefined, { waiting: false });
    this.reqWinner();
  };
  /** He has won the bride's hand, and his name leads to the red packets. */
  private reqWinner(): void {
    if (isWinnerCelebrated()) ask(CMD_PK_TOURNAMENT_STAKE_INFO, {}, undefined, { waiting: false });
  }
  private requestNews(): void {
    requestNews('NightPeakEnterScene', 'PrisonEnterScene', 'FairylandScene', 'ChampionshipsScene', 'WorldBossScene');
    requestNews('HighLadderScene');
  }

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    for (const [name, handler] of this.events) registeNotificationCenter(name, handler, this);
    if (this.guide.isNeedHideSomeUi()) this.hideSomeUi();
    // Some channels put a button of their own into the upper right corner.
    if (checkMiniGameKeepOut()) this.activities.getComponent(Align)?.set({ right: 200 });
  }

  protected hideSomeUi(): void {
    this.hud.active = this.houses.active = false;
  }

  override start(): void {
    super.start();
    const { guide, greetings } = this;
    guide.begin();
    // Shows the task that is known already, without waiting for the server.
    this.refreshMainTaskInfo();
    if (!guide.isNewGuiding) {
      // A lesson has a hand of its own.
      if (mirror.guidepve) this.pointToRoad();
      greetings.manageFirstTimeLoginInDay();
      offerWakeGuides(this.node);
    }
    this.tellChannel();
    this.gifts.gift.setCallBack(guide, guide.showOnlineGifts);
    this.scheduleOnce(() => {
      this.player.build(this);
      this.reqAllTaskInfo();
      lookForFreeDraws();
      this.reqWinner();
    }, 0.5);
    this.scheduleOnce(() => {
      this.chat.build(this);
      if (!guide.isNewGuiding) this.getComponent(devicemotion)?.setDeviceMotionOpen({ x: -50, y: -100 }, { x: 50, y: 0 });
      greetings.executeShowPanelArray();
    }, 0.8);
    this.scheduleOnce(() => {
      if (this.hud.active) {
        this.getComponent(friendfinder)?.begin();
        this.requestNews();
        // After noon another world boss may be there, so the server is asked each minute while there is none.
        this.schedule(() => isWorldBossMonsterOnline() || requestNews('WorldBossScene'), MINUTE);
      }
      readMail(undefined, { waiting: false });
    }, 1);
    if (visits.withFriends) commpanelmanager.showFriendPanel(this);
    this.scheduleOnce(() => ask(CMD_QUERY_MY_LEAGUE, {}, () => this.reqLeagueWar(), { waiting: false }), 1.2);
  }

  /** The page around the game hears once that the player has arrived. */
  private tellChannel(): void {
    if (evnconf.platformid !== SDK_PLATFORM.CRAZY_WEB || this.guide.isNewGuiding || mirror.onceflag) return;
    mirror.onceflag = true;
    sdkhelper.notifyFocusPlatform();
  }
  private onChangeScene(): void {
    this.dock?.playBottomMoveOut();
    visits.withFriends = this.node.find('goodfriendspanel') !== null;
  }

  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  onPanelRemoveEvent(name: string): void {
    this.guide.onPanelClosed(name);
    this.greetings.onPanelClosed(name);
    afterClose[name]?.(this);
    // The lesson about leagues ends with their list.
    if (name === 'leaguelistpanel' && mirror.guidepve) this.pointToRoad();
    postEvent(userEvent.pulse);
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (!this.dock?.ismoving) enter(this, event.target, this.ways);
  }

  // ---- tasks

  /** Much in the city follows from the player's tasks. */
  reqAllTaskInfo(): void {
    ask(
      CMD_GET_ALL_TASK_LIST,
      {},
      () => {
        if (!this.guide.isNewGuiding) this.greetings.manageLimitTimeGift();
        this.activities.takeGuests();
        this.makeWelcomeCarnivalTaskData();
        recordSlayerGodStatus();
      },
      { waiting: false, onDone: (isAnswered) => isAnswered || this.scheduleOnce(() => this.reqAllTaskInfo(), AGAIN) },
    );
  }
  reqTaskInfo(itasktype: number, waiting = false): void {
    ask(CMD_GET_TASK_LIST, { itasktype }, () => itasktype === proto.TASK_TYPE_MAIN && this.refreshMainTaskInfo(), { waiting });
  }
  refreshMainTaskInfo(): void {
    this.tasks.show(this, true);
  }
  private makeWelcomeCarnivalTaskData(): void {
    const tasks = isTaskWelcomeCarnivalPuttingOn() && getAllTaskCF(proto.TASK_TYPE_WELCOME_CARNIVAL);
    if (!tasks) return;
    setUserDb('welcomeCarnivalTaskData', Object.fromEntries(Object.values(tasks).map(({ igrade }) => [igrade, true])));
  }

  // ---- what panels over the city ask of it

  showNewGuiPanel(...step: Parameters<cityguide['showNewGuiPanel']>): void {
    void this.guide.showNewGuiPanel(...step);
  }
  guideTarget(step: number): Node | null {
    const target = this.guide.targetOf(step);
    if (target?.parent === this.houses && !this.houses.active) this.hangOnly(target);
    return target;
  }
  insideTarget(_guide: number, step: number): Node | null {
    return this.guide.insideTargetOf(step);
  }
  /** In the bare city nothing but the board of this house. */
  private hangOnly(board: Node): void {
    this.houses.active = true;
    for (const other of this.houses.children) other.active = other === board;
  }
  setOnLineGiftItem(): void {
    this.gifts.refresh();
  }
  isShowChatNode(visible: boolean): void {
    this.chat.ticker.node.active = visible;
  }
  showVipChargePanel(): void {
    commpanelmanager.showCommonVipPanel(this, 1);
  }
  hideFirstChargeBtn(): void {
    this.node.find('btn_firstaward')?.destroy();
  }
  /** These follow by themselves; who has changed something hurries them. */
  updateVipItemLv(): void {
    postEvent(userEvent.pulse);
  }
  updateVipItemRedPoint(): void {
    postEvent(userEvent.pulse);
  }
  updateSlayerGodStatus(): void {
    postEvent(userEvent.pulse);
  }
  tryOpenLeagueScene(): void {
    league.tryOpenLeagueScene(this);
  }
  reqQueryMyLeague(): void {
    league.reqQueryMyLeague(this);
  }
  showLeagueCommonPanel(): void {
    league.showLeagueCommonPanel(this);
  }
  /** What is in the box of a task's score. */
  showDailyBoxPanel(packet: number, taskScore: number, status: number): void {
    const items = getPacketCF(packet)?.vitemlist;
    if (!items) return;
    const awardList = items.map(({ iitemid, iitemnum }) => makeCommAward(iitemid, iitemnum));
    const box = { dataType: commonAwardDataType.dailyBoxData, isDailyBox: true, taskScore, status, awardList };
    commpanelmanager.showCommonAwardPanel(this, CommAwardType.Preview, packet, { data: box });
  }

  private showLevelUpPanel({ data }: BusEvent<{ beforeLv: number; curLv: number }>): void {
    audiomanager.playSound(GXMusic.UpgradeLv, false, 1);
    void openPanel(this, 'pve/pveleveluppanel', data.beforeLv, data.curLv);
  }
  private isPointing = false;
  /** Newcomers are led back to the campaign. */
  protected pointToRoad(): void {
    if (!this.isPointing) commonprefabmanager.createClickGuide(this.node.find('pvebtn'));
    this.isPointing = true;
  }
  /** The league's place in its war, for the entrance that follows it. */
  private reqLeagueWar(): void {
    const stleaguedata = getLeagueSelfDataDB()?.stleaguedata;
    if (stage.hasScene('LeagueWarScene') && checkLeagueWarOpen())
      ask(CMD_LEAGUE_BATTLE_INFO, { stleaguedata }, undefined, { waiting: false });
  }
}
