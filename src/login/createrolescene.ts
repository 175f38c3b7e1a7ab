import type { plottalk } from '../common/plottalk';
import { getTips } from '../data/configdata';
import { FightType } from '../data/constants';
import { getGuideValue, getProfileDb, getUin } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { GXMusic } from '../data/gxmusic';
import { getUserDb } from '../data/userdata';
import {
  type ClickEvent,
  ClipPlayer,
  call,
  delay,
  type EditBox,
  fadeIn,
  fadeTo,
  type Label,
  moveBy,
  type Node,
  place,
  repeat,
  sequence,
  type TouchEvent,
} from '../engine';
import { sendmessageEx } from '../net/sendmessage';
import { ParamWrapper_SORP, PVE_NORMAL, RET_OK } from '../proto';
import { prefabPaths } from '../resources';
import {
  checkWord,
  getFitViewInfo,
  pLength,
  pointMinus,
  sceneData,
  showScene,
  showToast,
  uploadPlayInfo,
} from '../shell/commonutils';
import { postEffect } from '../shell/music';
import type { panelbase } from '../shell/panelbase';
import { type Prefab, resmanager } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import type { simpleani } from '../shell/widgets/simpleani';
import { spinectrl } from '../shell/widgets/spinectrl';
import { canWatchFirstFight } from './firstfight';
import type { selectbeautypanel } from './selectbeautypanel';
import { zoneModules } from './selectzonescene';

const { CMD_CREATE_ROLE, CMD_GET_RAND_NAME_LIST, CMD_PK_PVE_LVL, CMD_SET_GUID_ID } = ParamWrapper_SORP;

/** The city's guide that sends the player to the market. */
const MARKET_VISIT = 12;
/** The face that a new role begins with. */
const FIRST_FACE = 1;
/** Who is found behind the torn poster. */
const FIRST_GENERAL = 20_035;
const REVEAL = 'wanted/drawgeneral1';
/** The transport gives a request up after 10 seconds, without a word to the scene. */
const SILENCE_SECONDS = 11;
/** A swipe tears the poster from this length on, when it runs from corner to corner. */
const TEAR = { length: 64, flat: 0.5, steep: 2 };

interface Step {
  readonly plotid: number;
  readonly forceskip?: boolean;
  /** What follows when the story has been told. */
  readonly after?: (scene: createrolescene) => void;
}
const steps: Readonly<Record<number, Step>> = {
  1: { plotid: 10_008, forceskip: false },
  2: {
    plotid: 10_009,
    forceskip: false,
    after: (scene) => scene.scheduleOnce(() => scene.selectBeautyPanel?.afterSelect(), 0.1),
  },
  3: { plotid: 10_010, forceskip: true, after: (scene) => scene.createInputNameAction() },
  4: { plotid: 10_011, forceskip: true, after: (scene) => scene.gotoFightScene() },
  10: { plotid: 45, after: (scene) => scene.moveFrontToWatchTheWall() },
  11: { plotid: 46, after: (scene) => scene.watchHouYingWantedPaper() },
  12: { plotid: 47, after: (scene) => scene.leaveMarket() },
  13: { plotid: 48, after: () => showScene('MainScene', null, true) },
};

interface DrawPanel extends panelbase {
  hideButtons(): void;
  setGeneralId(id: number): void;
  playDrawGeneralEffect(): void;
}

/** Where a new player wakes without a name, and where he later finds his first companion behind a poster. */
export class createrolescene extends scenebase {
  createRoleBG!: Node;
  signaturePaper!: Node;
  nodeInputName!: Node;
  editBox!: EditBox;
  plottalkbg!: Node;
  wallBG!: Node;
  wantedPaper!: Node;
  lblNickname!: Label;
  redArrow!: Node;
  nodeTouchArea!: Node;
  prefabs!: { MarketPrefab: Prefab };

  /** The story being told. */
  step = 0;
  selectBeautyPanel: selectbeautypanel | null = null;
  private isNewPlayer = false;
  private randomTimes = 0;
  private readonly maxRetryTimes = 10;
  private market: Node | null = null;
  private plotTalkPanel: plottalk | null = null;
  private drawGeneral1: DrawPanel | null = null;

  override onLoad(): void {
    super.onLoad();
    for (const field of ['plotTalkPanel', 'selectBeautyPanel', 'drawGeneral1']) this.autoRelease(field);
    const { isneedfit, fitscale } = getFitViewInfo();
    if (isneedfit) for (const node of [this.createRoleBG, this.wallBG]) node.scale = fitscale;
    this.wallBG.removeFromParent();
    this.createRoleBG.active = false;
    this.plottalkbg.active = false;
    this.isNewPlayer = (getProfileDb()?.iheadpic ?? 0) <= 0;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.wallBG.destroy();
  }

  override start(): void {
    super.start();
    if (sceneData<number>() === MARKET_VISIT) {
      this.showMarket();
      this.doStepPlotTalk(10);
    } else if (!this.isNewPlayer) {
      this.plottalkbg.active = true;
      this.doStepPlotTalk(4);
    } else if (getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID)) this.createAwakeAction();
    else this.showSelectBeauty();
  }

  // ---- stories

  doStepPlotTalk(step: number): void {
    this.step = step;
    const { plotid, forceskip } = steps[step];
    resmanager.getPrefabCacheAsyn('newguide', 1, (prefab) => {
      if (!this.isValid) return;
      this.plotTalkPanel ??= prefab().getComponent<plottalk>('plottalk');
      this.plotTalkPanel?.node.setPosition(0, 0);
      this.plotTalkPanel?.show(this, { type: 2, plotid, forceskip });
    });
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'conversation') steps[this.step]?.after?.(this);
    else if (name === 'drawgeneral1') this.doStepPlotTalk(13);
    else if (name === 'selectbeautypanel') this.createAwakeAction();
  }

  // ---- waking up

  /** The only face that the player remembers. */
  private showSelectBeauty(): void {
    resmanager.loadPrefabAsyn('login/selectbeautypanel', (prefab) => {
      if (!this.isValid) return;
      this.selectBeautyPanel = prefab().getComponent<selectbeautypanel>('selectbeautypanel');
      this.selectBeautyPanel?.show(this);
    });
  }

  createAwakeAction(): void {
    const prefab = resmanager.loadPrefab('effect/xinglai', () => {
      if (this.isValid) this.createAwakeAction();
    });
    if (!prefab) return;
    const node = prefab();
    const effect = node.getComponent<simpleani>('simpleani');
    this.node.addChild(node.setPosition(0, 0), 100);
    const seconds = effect?.getAniClipByName('xinglai')?.seconds ?? 0;
    this.node.runAction(
      sequence(
        delay(0.01),
        call(() => {
          effect?.playAni('xinglai');
          // The lids are still shut; the cell is what they open on.
          this.plottalkbg.active = true;
        }),
        delay(seconds),
        call(() => this.doStepPlotTalk(3)),
      ),
    );
  }

  // ---- the name

  createInputNameAction(): void {
    this.createRoleBG.active = true;
    this.nodeInputName.opacity = 0;
    this.nodeInputName.runAction(
      sequence(
        delay(0.2),
        fadeIn(0.5),
        call(() => this.reqGetRandNameList()),
      ),
    );
  }
  reqGetRandNameList(): void {
    sendmessageEx(CMD_GET_RAND_NAME_LIST, { suin: getUin() }, ({ shcmd, shresultid }) => {
      if (this.isValid && shcmd === CMD_GET_RAND_NAME_LIST && shresultid === RET_OK) this.showRandomName();
    });
  }
  /** One list of names serves ten times. */
  showRandomName(): void {
    const names = getUserDb('randomNameList');
    if (names?.length) this.editBox.text = names[Math.floor(Math.random() * names.length)];
    else this.randomTimes = this.maxRetryTimes;
    this.randomTimes++;
    if (this.randomTimes >= this.maxRetryTimes) this.randomTimes = 0;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnCreateRole') this.signName();
    if (event.target.name !== 'btnRandomSignOne') return;
    if (this.randomTimes <= 0) this.reqGetRandNameList();
    else this.showRandomName();
  }
  private signName(): void {
    const name = this.editBox.text;
    if (!name) return showToast(getTips('pleaseinputnickname'));
    checkWord(name, (allowed) => {
      if (allowed) this.reqCreateRole(0, name);
      else showToast(getTips('notvalidstring'));
    });
  }

  reqCreateRole(nheadid: number, snickname: string): void {
    const iselectbeautyid = Number.parseInt(getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID) ?? '', 10) || 0;
    const request = { suin: getUin(), nheadid, snickname, mmoduleinfo: zoneModules(), iselectbeautyid };
    const created = ({ shcmd, shresultid }: { shcmd: number; shresultid: number }) => {
      if (shcmd !== CMD_CREATE_ROLE || shresultid !== RET_OK) return;
      // The reply says no more than yes, and the story goes on with the new name.
      const profile = getProfileDb();
      if (profile) Object.assign(profile, { snick: snickname, iheadpic: Math.max(FIRST_FACE, profile.iheadpic) });
      uploadPlayInfo(3);
      this.createRoleBG.active = false;
      this.plottalkbg.active = true;
      this.doStepPlotTalk(4);
    };
    sendmessageEx(CMD_CREATE_ROLE, request, created, true);
  }

  // ---- the first fight

  readonly gotoFightScene = (): void => this.reqSetGuidId(1);

  reqSetGuidId(iguideid: number): void {
    // Without an answer the player would stay in the cell.
    this.scheduleOnce(this.gotoFightScene, SILENCE_SECONDS);
    const noted = ({ shcmd, shresultid }: { shcmd: number; shresultid: number }) => {
      if (shcmd !== CMD_SET_GUID_ID) return;
      this.unschedule(this.gotoFightScene);
      if (shresultid === RET_OK) this.exitThisScene();
      else showScene('MainScene', null, true);
    };
    sendmessageEx(CMD_SET_GUID_ID, { suin: getUin(), iguideid }, noted, true);
  }
  exitThisScene(): void {
    this.plottalkbg.active = false;
    this.reqFight();
  }

  readonly reqFight = (): void => {
    this.scheduleOnce(this.reqFight, SILENCE_SECONDS);
    const fought = ({ shcmd, shresultid }: { shcmd: number; shresultid: number }) => {
      if (shcmd !== CMD_PK_PVE_LVL) return;
      this.unschedule(this.reqFight);
      if (shresultid !== RET_OK || !canWatchFirstFight()) return showScene('MainScene', null, true);
      const data = { pass: false, mapid: 1, levelid: 2, fighttype: FightType.Pve, plotid: 0, isfightguide: true };
      showScene('FightScene', { fromscene: 'MainScene', type: 0, result: 1, data }, true);
    };
    sendmessageEx(CMD_PK_PVE_LVL, { suin: getUin(), imaptype: PVE_NORMAL, imapid: 1, ilvl: 2 }, fought, true);
  };

  // ---- the market

  showMarket(): void {
    if (!this.market) {
      this.market = this.prefabs.MarketPrefab();
      this.node.addChild(this.market, -1);
    }
    const text = (name: string) => this.market!.find(name)?.getComponent<Label>('Label');
    const nick = getProfileDb()?.snick ?? '';
    // His poster, the player's own, and the player himself.
    const names = { lblName: getTips('houyingname'), lblOwn: nick, lblName1: nick };
    for (const [label, name] of Object.entries(names)) {
      const lab = text(label);
      if (lab) lab.text = name;
    }
  }
  /** Walks on; `after` follows on the next turn of the clock. */
  private playMarket(clip: string, after: () => void): void {
    const player = this.market?.getComponent(ClipPlayer);
    if (!player) return after();
    player.onFinished = () => this.scheduleOnce(after);
    player.play(clip);
  }
  moveFrontToWatchTheWall(): void {
    this.playMarket('ground_1', () => this.watchAtTheWantedPaper());
  }
  watchAtTheWantedPaper(): void {
    this.playMarket('ground_2', () => this.watchAnotherWantedPapaer());
  }
  /** A look at the other poster, and a second one. */
  watchAnotherWantedPapaer(): void {
    const goOn = () => this.playMarket('ground_4', () => this.doStepPlotTalk(11));
    this.playMarket('ground_3', () => this.playMarket('ground_3', goOn));
  }
  watchHouYingWantedPaper(): void {
    this.playMarket('ground_6', () => this.doStepPlotTalk(12));
  }
  leaveMarket(): void {
    if (this.market) this.market.active = false;
    this.showWallBG();
  }

  // ---- the poster

  private get poster(): spinectrl {
    return this.wantedPaper.getComponent(spinectrl)!;
  }
  /** Plays one motion of the poster, and goes on when it is over. */
  private playPoster(animation: string, after: () => void): void {
    this.wantedPaper.unlisten('complete');
    this.wantedPaper.listenOnce('complete', after);
    this.poster.playAnimation(animation, false);
  }

  showWallBG(): void {
    this.node.addChild(this.wallBG);
    this.wallBG.active = true;
    this.lblNickname.text = getTips('houyingname');
    this.lblNickname.node.active = true;
    this.redArrow.active = false;
    this.wallBG.opacity = 0;
    this.wallBG.runAction(fadeTo(0.4, 255));
    this.playPoster('01', () => this.inviteToTear());
  }
  private inviteToTear(): void {
    const { redArrow: arrow } = this;
    const { x, y } = arrow;
    arrow.active = true;
    arrow.runAction(repeat(sequence(moveBy(0.5, -135, -135), delay(0.5), place(x, y))));
    this.nodeTouchArea.listen('touchmove', this.onSwiped, this);
  }
  private onSwiped({ begin, point }: TouchEvent): void {
    const way = pointMinus(point, begin);
    const slope = way.y / way.x;
    if (pLength(way) < TEAR.length || !(slope >= TEAR.flat && slope <= TEAR.steep)) return;
    this.nodeTouchArea.unlisten('touchmove', this.onSwiped, this);
    this.tearPlayerWantedPaper();
  }
  tearPlayerWantedPaper(): void {
    this.redArrow.stopAllActions();
    this.redArrow.active = false;
    this.scheduleOnce(() => {
      this.lblNickname.node.active = false;
    }, 0.2);
    this.playPoster('02', () => this.scheduleOnce(() => this.showPanelDrawGeneral1(), 0.2));
  }

  /** The first companion steps out from behind the wall. */
  showPanelDrawGeneral1(): void {
    if (this.market) this.market.active = true;
    this.wallBG.active = false;
    postEffect(GXMusic.PetRandom);
    // Without the panel that introduces generals he introduces himself.
    if (!prefabPaths().includes(`prefabs/${REVEAL}`)) return this.doStepPlotTalk(13);
    resmanager.loadPrefabAsyn(REVEAL, (prefab) => {
      if (!this.isValid) return;
      this.drawGeneral1 ??= prefab().getComponent<DrawPanel>('drawgeneral1');
      this.drawGeneral1?.show(this);
      this.drawGeneral1?.setGeneralId(FIRST_GENERAL);
      this.drawGeneral1?.playDrawGeneralEffect();
    });
  }
}
