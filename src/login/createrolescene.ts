import { HERO } from '../art/puppet';
import type { guidance } from '../common/guidance';
import type { plottalk } from '../common/plottalk';
import { zoneModules } from '../data/configdata';
import { FightType } from '../data/constants';
import { getGuideValue, getNick, getProfileDb, mirror } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { GXMusic } from '../data/gxmusic';
import { call, delay, type Node, sequence, stage } from '../engine';
import type { drawgeneral1 } from '../generals/draws/drawgeneral1';
import { type AskOptions, ask, otherwise } from '../net/ask';
import { ParamWrapper_SORP, PVE_NORMAL } from '../proto';
import { hasPrefab } from '../resources';
import { sceneOfEdition } from '../shell/edition';
import { loadFightResource } from '../shell/fightresources';
import { learn } from '../shell/lessons';
import { postEffect } from '../shell/music';
import { showScene } from '../shell/navigation';
import { openPanel, panelOf } from '../shell/openpanel';
import { uploadPlayInfo } from '../shell/reports';
import { type Prefab, resmanager } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import { sceneData } from '../shell/shell';
import { showWaiting } from '../shell/waiting';
import type { simpleani } from '../shell/widgets/simpleani';
import type { market } from './market';
import type { nameform } from './nameform';
import { insist } from './patience';
import type { selectbeautypanel } from './selectbeautypanel';
import type { wantedwall } from './wantedwall';

const { CMD_CREATE_ROLE, CMD_HEARTBEAT, CMD_PK_PVE_LVL, CMD_SET_GUID_ID } = ParamWrapper_SORP;

/** The city's guide that sends the player to the market. */
const MARKET_VISIT = 12;
/** The face that a new role begins with. */
const FIRST_FACE = 1;
/** Who is found behind the torn poster. */
const FIRST_GENERAL = 20_035;
/** What he has to say. */
const COMPANION = 1;
const STORY = 'common/conversation';
const CHOICE = 'login/selectbeautypanel';
const REVEAL = 'wantedscene/drawgeneral1';

interface Step {
  readonly plotid: number;
  readonly forceskip?: boolean;
  /** What follows when the story has been told. */
  readonly after?: (scene: createrolescene) => void;
  /** Used instead when the story was skipped: goes on with the player's next own action. */
  readonly skipped?: (scene: createrolescene) => void;
}
const steps: Readonly<Record<number, Step>> = {
  1: { plotid: 10_008 },
  2: {
    plotid: 10_009,
    after: (scene) => scene.scheduleOnce(() => panelOf<selectbeautypanel>(scene, CHOICE)?.afterSelect(), 0.1),
  },
  3: { plotid: 10_010, forceskip: true, after: (scene) => scene.createRoleBG.createInputNameAction() },
  4: { plotid: 10_011, forceskip: true, after: (scene) => scene.gotoFightScene() },
  10: {
    plotid: 45,
    after: (scene) => scene.moveFrontToWatchTheWall(),
    skipped: (scene) => scene.market.play('ground_1', () => scene.showWallBG()),
  },
  11: {
    plotid: 46,
    after: (scene) => scene.watchHouYingWantedPaper(),
    skipped: (scene) => scene.market.play('ground_6', () => scene.showWallBG()),
  },
  12: { plotid: 47, after: (scene) => scene.showWallBG() },
  13: {
    plotid: 48,
    after: (scene) => scene.hearCompanion(),
    skipped: () => goHome(),
  },
};
const toCity = () => showScene('MainScene', null, true);
/** From the market; the city then points to the campaign, where the new companion is needed. */
function goHome(): void {
  mirror.guidepve = true;
  toCity();
}

/** Where a new player wakes without a name, and where he later finds his first companion behind a poster. */
export class createrolescene extends scenebase {
  createRoleBG!: nameform;
  plottalkbg!: Node;
  market!: market;
  wallBG!: wantedwall;

  /** The story being told. */
  step = 0;

  override onLoad(): void {
    super.onLoad();
    this.createRoleBG.onSigned = (name) => this.reqCreateRole(0, name);
  }

  override start(): void {
    super.start();
    const isNewPlayer = (getProfileDb()?.iheadpic ?? 0) <= 0;
    if (sceneData<number>() === MARKET_VISIT) this.showMarket();
    else if (!isNewPlayer) return this.showCell(4);
    else if (getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID)) this.createAwakeAction();
    else return void this.chooseBeauty();
    this.prepareCity();
  }
  private prepareCity(): void {
    void stage.rehearse(sceneOfEdition('MainScene'));
  }

  /** The prologue can't go on without this choice, so it is asked for until it has come; the city can wait for it. */
  private async chooseBeauty(): Promise<void> {
    // On a slow line their figures come last, and their windows would stay empty.
    await new Promise((come) => resmanager.getPrefabCacheAsyn('beauty', 0, come));
    const panel = await openPanel<selectbeautypanel>(this, CHOICE);
    if (!this.isValid) return;
    if (panel) this.prepareCity();
    else this.scheduleOnce(() => void this.chooseBeauty(), 1);
  }

  // ---- stories

  doStepPlotTalk(step: number): void {
    this.step = step;
    const { plotid, forceskip } = steps[step];
    void openPanel<plottalk>(this, STORY, { plotid, forceskip });
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'conversation') this.goOn();
    else if (name === 'drawgeneral1') this.doStepPlotTalk(13);
    else if (name === 'guidance') goHome();
    else if (name === 'selectbeautypanel') this.createAwakeAction();
  }
  private goOn(): void {
    const { after, skipped = after } = steps[this.step] ?? {};
    const isSkipped = panelOf<plottalk>(this, STORY)?.isSkipped;
    (isSkipped ? skipped : after)?.(this);
  }
  /** A story in the tower's lowest cell; meanwhile the fight that follows is painted. */
  private showCell(step: number): void {
    this.plottalkbg.active = true;
    this.doStepPlotTalk(step);
    loadFightResource(() => {});
  }

  // ---- the first visit: waking up, a name, a fight

  createAwakeAction(): void {
    const speak = () => this.doStepPlotTalk(3);
    const wake = (prefab: Prefab) => {
      if (!this.isValid) return;
      const effect = prefab().getComponent<simpleani>('simpleani')!;
      this.node.addChild(effect.node, 100);
      effect.playAni('xinglai');
      // The eyes that open in this animation see the cell, so it is shown before they do.
      this.plottalkbg.active = true;
      const seconds = effect.getAniClipByName('xinglai')?.seconds ?? 0;
      this.node.runAction(sequence(delay(seconds), call(speak)));
    };
    const openEyes = () => {
      if (!this.isValid) return;
      this.plottalkbg.active = true;
      speak();
    };
    resmanager.loadPrefabAsyn('effect/xinglai', wake, openEyes);
  }

  reqCreateRole(nheadid: number, snickname: string): void {
    const iselectbeautyid = Number.parseInt(getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID) ?? '', 10) || 0;
    const request = { nheadid, snickname, mmoduleinfo: zoneModules(), iselectbeautyid };
    const created = () => {
      // The reply doesn't contain the new name, so it is stored here: the story needs it.
      const profile = getProfileDb();
      if (profile) Object.assign(profile, { snick: snickname, iheadpic: Math.max(FIRST_FACE, profile.iheadpic) });
      uploadPlayInfo(3);
      this.createRoleBG.node.active = false;
      this.showCell(4);
    };
    // The answer to his first try may have got lost; what came of it is known before the next one is sent.
    const isNamed = () => getProfileDb()?.snick === snickname;
    if (isNamed()) return created();
    const orNamed = otherwise(() => isNamed() && created());
    ask(CMD_CREATE_ROLE, request, created, orNamed);
  }

  gotoFightScene(): void {
    this.reqSetGuidId(1);
  }
  /** Notes that the prologue has been seen. Asked until an answer comes; if it is refused, the player goes to the city. */
  reqSetGuidId(iguideid: number): void {
    this.insist((options) => ask(CMD_SET_GUID_ID, { iguideid }, () => this.exitThisScene(), options));
  }
  exitThisScene(): void {
    this.plottalkbg.active = false;
    this.reqFight();
  }
  reqFight(): void {
    const fight = { imaptype: PVE_NORMAL, imapid: 1, ilvl: 2 };
    const watch = () => {
      const data = { pass: false, mapid: 1, levelid: 2, fighttype: FightType.Pve, plotid: 0, isfightguide: true };
      showScene('FightScene', { fromscene: 'MainScene', type: 0, result: 1, data }, true);
    };
    this.insist((options) => ask(CMD_PK_PVE_LVL, fight, watch, options));
  }
  /** It is dark until the answer comes. Nobody has tapped for it, so it may be asked for as often as it takes. */
  private insist(send: (options: AskOptions) => void): void {
    // Every answer leads to another scene; until then there is nothing to touch, however long it takes.
    this.unschedule(this.lookForWays);
    insist(this, (onDone) => {
      showWaiting(true);
      send({ onFail: toCity, onDone, waiting: false });
    });
  }

  // ---- the second visit: the market, and a poster

  showMarket(): void {
    this.market.node.active = true;
    this.doStepPlotTalk(10);
  }
  moveFrontToWatchTheWall(): void {
    this.market.play('ground_1', () => this.watchAtTheWantedPaper());
  }
  watchAtTheWantedPaper(): void {
    this.market.play('ground_2', () => this.watchAnotherWantedPapaer());
  }
  /** A look at the other poster, and a second one. */
  watchAnotherWantedPapaer(): void {
    const goOn = () => this.market.play('ground_4', () => this.doStepPlotTalk(11));
    this.market.play('ground_3', () => this.market.play('ground_3', goOn));
  }
  watchHouYingWantedPaper(): void {
    this.market.play('ground_6', () => this.doStepPlotTalk(12));
  }
  showWallBG(): void {
    this.market.node.active = false;
    this.wallBG.show(() => this.showPanelDrawGeneral1());
  }

  /** The first companion steps out from behind the wall. */
  async showPanelDrawGeneral1(): Promise<void> {
    this.market.node.active = true;
    this.market.takeOff();
    this.wallBG.node.active = false;
    postEffect(GXMusic.PetRandom);
    // He comes with the record, and the next question hears of him.
    learn(MARKET_VISIT);
    ask(CMD_HEARTBEAT, {}, undefined, { waiting: false });
    // Without the panel that introduces generals he introduces himself.
    const panel = hasPrefab(REVEAL) ? await openPanel<drawgeneral1>(this, REVEAL) : null;
    if (!panel) return this.doStepPlotTalk(13);
    panel.setGeneralId(FIRST_GENERAL);
    panel.hideButtons();
    panel.playDrawGeneralEffect();
  }

  /** He tells of himself on the way home. */
  async hearCompanion(): Promise<void> {
    const talk = await openPanel<guidance>(this, 'common/guidance');
    if (!talk) return goHome();
    talk.setPlayerNickname(getNick());
    talk.setBodyImage(FIRST_GENERAL);
    // The two speak in turns.
    talk.whenSentenceOver = (_, sentence) => talk.setBodyImage(sentence % 2 ? HERO : FIRST_GENERAL);
    talk.setGuidance(COMPANION);
    talk.refreshNextContent();
  }
}
