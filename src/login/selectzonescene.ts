import {
  getConfDb,
  getFakeReport,
  getModuleVersion,
  getServerCF,
  getTips,
  increaseLoginTimeRecord,
  loadBaseConfData,
  saveConfDb,
  stagesLoaded,
  tablesLoaded,
} from '../data/configdata';
import { LoadingCfgStatus, shared } from '../data/constants';
import { getProfileDb, getServerTime, getUin, mirror, setIsFastChallenge, setZoneID } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Button, ClickEvent, Label, Node } from '../engine';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import {
  clearTimeKeepDays,
  DiffDaysOfUinxTime,
  getLocalUserData,
  loadFightResource,
  registeNotificationCenter,
  removeNotificationCenterEvent,
  saveLocalUserData,
  setButtonString,
  shell,
  showScene,
  showWaiting,
  uploadPlayInfo,
} from '../shell/commonutils';
import type { BusEvent } from '../shell/notification';
import type { Prefab } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import type { scrollview } from '../shell/widgets/scrollview';
import { showConnecting } from './connecting';
import { canWatchFirstFight } from './firstfight';
import type { myserveritem } from './myserveritem';
import type { serveritem } from './serveritem';
import { PAGE, serverlistitem } from './serverlistitem';
import type { zonecell } from './zonecell';

const { CMD_ENTER_GAME } = proto.ParamWrapper_SORP;
/** The parts of the configuration that belong to a zone. */
export const zoneModules = (): Record<number, string> =>
  Object.fromEntries(
    [proto.ZONE_MODULE_ITEM, proto.ZONE_MODULE_KERNEL_NUMBER, proto.ZONE_MODULE_MESSAGE, proto.ZONE_MODULE_MAP].map((module) => [
      module,
      getModuleVersion(module),
    ]),
  );
/** Under this number the main city notes the day of the last visit. */
const GB_HAD_LOGIN_TODAY = 9999;
/** The battle that a new player watches first. */
const FIRST_FIGHT = '1_2';

/** Where the player chooses one of the game's many cities, and enters it. */
export class selectzonescene extends scenebase {
  zoneinfonode!: Node;
  zonenamelab!: Label;
  tipslab!: Label;
  btnEnterGame!: Button;
  lblStrLastTimeLogin!: Label;
  selectzonenode!: Node;
  list!: scrollview;
  serverlist!: scrollview;
  myserverlist!: scrollview;
  curzonelab!: Label;
  btnClose!: Node;
  aninode!: Node;
  /** What the three lists are made of. */
  cells!: { page: Prefab; zone: Prefab; card: Prefab };

  private zoneid = 1;
  private zonelist: number[] = [];
  private clickitem: zonecell | null = null;
  private clicklistitem: serverlistitem | null = null;

  /** The next part of the shipped tables to load. */
  private loadcfstatus: number = LoadingCfgStatus.CfgStatus_1;
  private isNewPlayer = false;
  private guideNotStart = false;

  override onLoad(): void {
    super.onLoad();
    this.init();
    mirror.lastfriendCdtime = 0;
    setButtonString(this.btnEnterGame, getTips('entergame'));
    this.lblStrLastTimeLogin.text = getTips('lasttimelogin');
  }

  /** The tables load while the player looks around. */
  override start(): void {
    this.loadcfstatus = LoadingCfgStatus.CfgStatus_1;
    this.scheduleOnce(() => this.preLoadCfg(), 0.1);
  }

  override onDestroy(): void {
    super.onDestroy();
    removeNotificationCenterEvent(userEvent.clickserver, this.onZoneClicked, this);
  }

  private init(): void {
    this.getCurrentZoneID();
    this.loadInfo();
    this.buildList();
    this.showSelectZoneNode(false);
    registeNotificationCenter(userEvent.clickserver, this.onZoneClicked, this);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const last = this.lastZone;
    if (event.target.name === 'closebtn') {
      if (this.selectzonenode.active) this.showSelectZoneNode(false);
      else showScene('LoginScene', { type: 1 }, true);
    } else if (event.target.name === 'entergamebtn') this.reqEnterGame();
    else if (event.target.name === 'selectzonebtn') this.showSelectZoneNode(true);
    else if (event.target.name === 'lastloginbtn' && last) this.chooseZone(last);
  }

  // ---- zones

  private get lastZone(): number | undefined {
    return getUserDb('lastZoneInfo')?.[0];
  }

  /** Finds the zones that are shown, and the one to offer: the last one played, or the newest that is open. */
  getCurrentZoneID(): void {
    const now = getServerTime();
    const servers = Object.values(getConfDb('mserverinfoMap') ?? {}).sort((a, b) => a.iserverid - b.iserverid);
    const listed = servers.filter(({ shvisible, ishowtime }) => shvisible !== 0 && now >= ishowtime);
    this.zonelist = listed.map(({ iserverid }) => iserverid);
    this.zoneid = this.lastZone ?? listed.findLast(({ iopentime }) => iopentime <= now)?.iserverid ?? 1;
  }

  loadInfo(): void {
    this.tipslab.text = getTips('zonetips');
    this.nameZone(this.zonenamelab, this.zoneid);
  }
  private nameZone(label: Label, zone: number): void {
    const server = getServerCF(zone);
    if (server) label.text = getTips('zone', zone, server.sname);
  }

  showSelectZoneNode(choosing: boolean): void {
    this.selectzonenode.active = choosing;
    this.zoneinfonode.active = !choosing;
    this.aninode.active = !choosing;
    if (!choosing) return;
    if (this.lastZone) this.nameZone(this.curzonelab, this.lastZone);
    else this.curzonelab.text = getTips('nohistory');
  }

  private chooseZone(zone: number): void {
    this.zoneid = zone;
    this.loadInfo();
    this.showSelectZoneNode(false);
  }
  private onZoneClicked({ data: cell }: BusEvent<zonecell>): void {
    this.clickitem?.showClickEff(false);
    this.clickitem = cell;
    cell.showClickEff(true);
    this.chooseZone(cell.getZoneId());
  }

  // ---- pages

  /** The player's own zones first, then the newest page; that one is open. */
  buildList(): void {
    if (!this.zonelist.length) return;
    this.clearList();
    const pages = Math.ceil(this.zonelist.length / PAGE);
    const order = [0, ...Array.from({ length: pages }, (_, i) => pages - i)];
    const cells = order.map((page) => {
      const cell = this.cells.page().getComponent(serverlistitem)!;
      cell.setData(page);
      cell.setCallBack(this, this.onListClickCallBack);
      this.list.addChild(cell);
      return cell;
    });
    this.list.recaculateSize();
    this.onListClickCallBack(cells[1]);
  }
  clearList(): void {
    this.list.removeAllItems();
    this.clicklistitem = null;
  }
  onListClickCallBack(page: serverlistitem): void {
    this.clicklistitem?.showClickEff(false);
    this.clicklistitem = page;
    page.showClickEff(true);
    this.buildServerList(page.getIdx());
  }

  buildServerList(page: number): void {
    this.clearServerList();
    this.myserverlist.node.active = page === 0;
    this.serverlist.node.active = page !== 0;
    if (page === 0) {
      for (const card of getUserDb('loginHotDataList') ?? []) {
        const cell = this.cells.card().getComponent<myserveritem>('myserveritem')!;
        this.myserverlist.addChild(cell);
        cell.setData(card);
      }
      return this.myserverlist.recaculateSize();
    }
    for (const zone of this.zonelist.slice(PAGE * (page - 1), PAGE * page).reverse()) {
      if (!zone) continue;
      const cell = this.cells.zone().getComponent<serveritem>('serveritem')!;
      this.serverlist.addChild(cell);
      cell.setData(zone);
    }
    this.serverlist.recaculateSize();
  }
  clearServerList(): void {
    this.serverlist.removeAllItems();
    this.myserverlist.removeAllItems();
    this.clickitem = null;
  }

  // ---- entering

  reqEnterGame(): void {
    showWaiting(true);
    const request = { suin: getUin(), mmoduleinfo: zoneModules() };
    // The envelope tells the server which zone is meant.
    setZoneID(this.zoneid);
    sendmessageEx(CMD_ENTER_GAME, request, ({ shcmd, shresultid }) => {
      if (shresultid === proto.RET_OK && shcmd === CMD_ENTER_GAME) this.onEntered();
    });
  }

  private onEntered(): void {
    const now = getServerTime();
    this.getIsFirstTimeLoginInDay();
    this.getLocalDatas();
    this.checkIsFirstTimeLoginToday();
    saveLocalUserData('lastlogintime', now);
    const profile = getProfileDb();
    this.isNewPlayer = (profile?.iheadpic ?? 0) <= 0;
    this.guideNotStart = (profile?.iguideid ?? 0) < 1;
    uploadPlayInfo(0, this.isNewPlayer);
    this.startLoadLocalData();
  }

  /** What the main city shows by itself: some things at every entry, others once a day. */
  getIsFirstTimeLoginInDay(): void {
    const record = getProfileDb()?.stsysguiderecorddb?.msysguiderecord[GB_HAD_LOGIN_TODAY];
    const visited = Number(record);
    Object.assign(mirror, {
      needToShowPanelArray: !record || !Number.isFinite(visited) || DiffDaysOfUinxTime(visited, getServerTime()) > 0,
      autoShowNoticePanel: true,
      autoShowChapterIdleFullPanel: true,
      autoShowMainRankActivity: true,
      showPetActive: false,
      showDrawhighActive: false,
    });
  }
  getLocalDatas(): void {
    setIsFastChallenge(getLocalUserData('isfastchallenge')?.includes('true') ?? false);
  }
  checkIsFirstTimeLoginToday(): void {
    const last = Number(getLocalUserData('lastlogintime'));
    mirror.isFirstTimeLoginToday = last > 0 && clearTimeKeepDays(last) < clearTimeKeepDays(getServerTime());
  }

  // ---- the shipped tables

  preLoadCfg(): void {
    if (this.loadcfstatus < LoadingCfgStatus.CfgStatus_ALL) loadBaseConfData(this.loadcfstatus++, () => this.preLoadCfg());
    else shared.LOCAL_RES_INIT_FINISH = true;
  }

  startLoadLocalData(): void {
    if (getUserDb('receivenewconfig')) void saveConfDb();
    increaseLoginTimeRecord();
    if (!shared.LOCAL_RES_INIT_FINISH) {
      this.zoneinfonode.active = false;
      this.btnClose.active = false;
      showConnecting(this);
    }
    this.loadCfg();
  }
  /** Loads what is left, and lets nobody in before the last table is filled. */
  loadCfg(): void {
    const isFirstVisit = !shared.LOCAL_RES_INIT_FINISH;
    if (isFirstVisit && this.loadcfstatus < LoadingCfgStatus.CfgStatus_ALL)
      return loadBaseConfData(this.loadcfstatus++, () => this.loadCfg());
    shared.LOCAL_RES_INIT_FINISH = true;
    void (isFirstVisit ? stagesLoaded() : tablesLoaded()).then(() => {
      if (this.isValid) this.enterNextScene();
    });
  }

  enterNextScene(): void {
    if (!this.guideNotStart) return showScene('MainScene', null, true);
    showScene('CreateRoleScene', null, true);
    this.preloadFightReport();
  }
  preloadFightReport(): void {
    const report = canWatchFirstFight() ? getFakeReport(FIRST_FIGHT) : undefined;
    if (!report) return;
    setUserDb('pkReport', report);
    loadFightResource(() => {
      shell.FirstFightLoaded = true;
    });
  }
}
