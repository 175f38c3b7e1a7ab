import {
  areTablesLoading,
  getConfDb,
  getFakeReport,
  getTips,
  increaseLoginTimeRecord,
  loadBaseConfData,
  saveConfDb,
  stagesLoaded,
  tablesLoaded,
  zoneModules,
} from '../data/configdata';
import { LoadingCfgStatus, shared } from '../data/constants';
import { getProfileDb, getServerTime, mirror, setIsFastChallenge, setZoneID } from '../data/datamanager';
import { GB_HAD_LOGIN_TODAY, UNTOLD } from '../data/guidekeys';
import { getLocalUserData, getLocalUserList, saveLocalUserData } from '../data/localrecords';
import { clearTimeKeepDays, DiffDaysOfUinxTime } from '../data/times';
import { getUserDb, setUserDb } from '../data/userdata';
import { type Button, type Label, type Node, services, stage } from '../engine';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { sceneOfEdition } from '../shell/edition';
import { loadFightResource } from '../shell/fightresources';
import { showScene } from '../shell/navigation';
import { setButtonString } from '../shell/nodes';
import { farewell } from '../shell/pageupdate';
import { uploadPlayInfo } from '../shell/reports';
import { scenebase } from '../shell/scenebase';
import { shell } from '../shell/shell';
import type { Taps } from '../shell/taps';
import { showWaiting, waitprogress } from '../shell/waiting';
import { showConnecting } from './connecting';
import { nameOfZone } from './zonecell';
import { lastZone, type zonechoice } from './zonechoice';

/** The battle that a new player watches first. */
export const FIRST_FIGHT = '1_2';

/** Where the player chooses one of the game's many cities, and enters it. */
export class selectzonescene extends scenebase {
  zoneinfonode!: Node;
  zonenamelab!: Label;
  tipslab!: Label;
  btnEnterGame!: Button;
  selectzonenode!: zonechoice;
  btnClose!: Node;
  aninode!: Node;

  private zoneid = 1;
  /** The next part of the shipped tables to load. */
  private loadcfstatus: number = LoadingCfgStatus.CfgStatus_1;
  /** Tells how far the tables are, once the player waits for them. */
  private sign: waitprogress | null = null;
  private isNewPlayer = false;
  private guideNotStart = false;

  override onLoad(): void {
    super.onLoad();
    this.getCurrentZoneID();
    this.loadInfo();
    this.selectzonenode.onChosen = (zone) => this.chooseZone(zone);
    this.showSelectZoneNode(false);
    mirror.lastfriendCdtime = 0;
    setButtonString(this.btnEnterGame, getTips('entergame'));
  }

  /** The tables load while the player looks around, and the next scene is painted. */
  override start(): void {
    this.scheduleOnce(() => this.preLoadCfg(), 0.1);
    void stage.rehearse(lastZone() ? sceneOfEdition('MainScene') : 'CreateRoleScene');
  }
  protected override readonly taps: Taps = {
    closebtn: () => {
      if (this.selectzonenode.node.active) this.showSelectZoneNode(false);
      else showScene('LoginScene', { type: 1 }, true);
    },
    entergamebtn: () => this.reqEnterGame(),
    selectzonebtn: () => this.showSelectZoneNode(true),
  };

  // ---- the zone

  /** Finds the zones that are shown, and the one to offer: the last one played, or the newest that is open. */
  getCurrentZoneID(): void {
    const now = getServerTime();
    const servers = Object.values(getConfDb('mserverinfoMap') ?? {}).sort((a, b) => a.iserverid - b.iserverid);
    const listed = servers.filter(({ shvisible, ishowtime }) => shvisible !== 0 && now >= ishowtime);
    this.selectzonenode.zonelist = listed.map(({ iserverid }) => iserverid);
    this.zoneid = lastZone() ?? listed.findLast(({ iopentime }) => iopentime <= now)?.iserverid ?? 1;
  }
  loadInfo(): void {
    this.tipslab.text = getTips('zonetips');
    this.zonenamelab.text = nameOfZone(this.zoneid);
  }
  showSelectZoneNode(choosing: boolean): void {
    this.selectzonenode.node.active = choosing;
    this.zoneinfonode.active = !choosing;
    this.aninode.active = !choosing;
  }
  private chooseZone(zone: number): void {
    this.zoneid = zone;
    this.loadInfo();
    this.showSelectZoneNode(false);
  }

  // ---- entering

  reqEnterGame(): void {
    showWaiting(true);
    // The envelope tells the server which zone is meant.
    setZoneID(this.zoneid);
    const request = { mmoduleinfo: zoneModules() };
    ask(proto.ParamWrapper_SORP.CMD_ENTER_GAME, request, () => this.onEntered(), { waiting: false });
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
    mirror.cachedHonorArray = getLocalUserList(UNTOLD);
  }
  checkIsFirstTimeLoginToday(): void {
    const last = Number(getLocalUserData('lastlogintime'));
    mirror.isFirstTimeLoginToday = last > 0 && clearTimeKeepDays(last) < clearTimeKeepDays(getServerTime());
  }

  // ---- the shipped tables

  preLoadCfg(): void {
    if (!this.isValid) return;
    if (this.loadcfstatus < LoadingCfgStatus.CfgStatus_ALL) loadBaseConfData(this.loadcfstatus++, () => this.preLoadCfg());
    else shared.LOCAL_RES_INIT_FINISH = true;
  }

  startLoadLocalData(): void {
    if (getUserDb('receivenewconfig')) void saveConfDb();
    increaseLoginTimeRecord();
    if (!shared.LOCAL_RES_INIT_FINISH || areTablesLoading()) {
      this.zoneinfonode.active = false;
      this.btnClose.active = false;
      showConnecting(this, (node) => {
        this.sign = node.getComponent(waitprogress);
        this.showShare(0);
        this.schedule(this.countOn, 0.5);
      });
    }
    this.loadCfg();
  }
  /** For as long as tables are missing. */
  private readonly countOn = (): void => this.showShare(Math.min(0.9, this.sign!.getPercent() + 0.1));
  private showShare(share: number): void {
    this.sign?.setPercent(share);
    this.sign?.setPercentLabel(`${getTips('connectingserver')} ${this.sign.lblProgress.text}`);
  }
  /** Loads what is left, and lets nobody in before the last table is filled. */
  loadCfg(): void {
    const isFirstVisit = !shared.LOCAL_RES_INIT_FINISH;
    if (isFirstVisit && this.loadcfstatus < LoadingCfgStatus.CfgStatus_ALL)
      return loadBaseConfData(this.loadcfstatus++, () => this.loadCfg());
    shared.LOCAL_RES_INIT_FINISH = true;
    // A newer build may have come since the log-in; its tables are those by which the server goes.
    void Promise.all([isFirstVisit ? stagesLoaded() : tablesLoaded(), services.device.lookForUpdate()]).then(() => {
      if (!this.isValid || farewell.isTold) return;
      this.unschedule(this.countOn);
      this.showShare(1);
      this.enterNextScene();
    });
  }

  enterNextScene(): void {
    if (!this.guideNotStart) return showScene('MainScene', null, true);
    showScene('CreateRoleScene', null, true);
    this.preloadFightReport();
  }
  preloadFightReport(): void {
    const report = getFakeReport(FIRST_FIGHT);
    if (!report) return;
    setUserDb('pkReport', report);
    loadFightResource(() => {
      shell.FirstFightLoaded = true;
    });
  }
}
