import { getCommConfInt, getNumberValue, getTips } from '../../data/configdata';
import { FightSpeed, FightType, petType, shared } from '../../data/constants';
import {
  getCurrentLv,
  getFightSpeed,
  getGuideValue,
  getPetCharacter,
  getPveCurrentLevelData,
  hasSetFightSpeed,
  mirror,
  recordLastPveWinTime,
  setFightSpeed,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type Action, type ClickEvent, ClipPlayer, call, guard, type Label, type Node, sequence, stage } from '../../engine';
import { COMMCONF_PK_TWO_RATE_OPEN_LVL, PK_RET_WIN, type TPKReport } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { audiomanager } from '../../shell/music';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, releasePanels } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { fights, sceneData, shell } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import type { actionfactory } from '../actions/actionfactory';
import type { Side } from '../actions/host';
import { playVerdict } from '../result/verdict';
import { cameractrl } from '../widgets/cameractrl';
import { embattlebuffitem } from '../widgets/embattlebuffitem';
import type { fightlineinfopanel } from '../widgets/fightlineinfopanel';
import { hero } from '../widgets/hero';
import { startBanner } from './fightopening';
import { fightskipnode } from './fightskipnode';
import type { fightstory } from './fightstory';
import { fields, layGround } from './grounds';
import { hasFighters, showable } from './reportcheck';
import type { reportplayer } from './reportplayer';
import type { stageside } from './stageside';

/** What a battle is entered with. */
export interface FightRecord {
  readonly fighttype?: number;
  readonly mapid?: number;
  readonly levelid?: number;
  readonly pass?: boolean;
  readonly plotid?: number;
  readonly plottype?: number;
  readonly plotpreid?: number;
  readonly plotendid?: number;
  readonly plotendid1?: number;
  readonly isfightguide?: boolean;
  readonly hideSkip?: boolean;
  readonly disableSkip?: boolean;
  readonly atttype?: number;
  /** Watched once more: what it has brought was shown the first time. */
  readonly again?: boolean;
}

const { Pve, PveYL, PvpMarray } = FightType;
/** Of a report with duels that can't be shown, or without any. */
const INCOMPLETE = '这场戏没能演全，胜负照算';
/** Seconds for a message, before the player leaves. */
const READING = 1.5;
/** Seconds between two looks whether the curtain has risen. */
const LOOK = 0.05;
/** Seconds for a verdict that stands alone, and for one between two steps on the road. */
const [VERDICT, BRIEF] = [3, 1.8];
const NIGHT = { active: true, x: 0, zIndex: 11, opacity: 150 };
/** The second chapter's seventh level ends with the verdict alone when it is first won. */
const LESSON = { chapter: 2, level: 7 };

/** The way of every battle: resources, stories, the curtain call, the report's own playback, the verdict, the way back. */
export abstract class battlestage<S extends stageside = stageside> extends scenebase {
  override isfightscene = true;
  /** No news over the heads of those who fight. */
  override isShowRunHorse = false;
  factory!: actionfactory;
  left!: S;
  right!: S;
  story!: fightstory;
  uinode!: Node;
  skipnode!: Node;
  /** Above everything, for what covers the whole stage. */
  topmost!: Node;
  background!: Node;
  blackbg!: Node;
  roundLab!: Label;
  jointpet: hero | null = null;
  fighttype: number = Pve;
  protected speed: number = FightSpeed.Normal;
  private roundNum = 0;
  private isfightagain = false;
  private resready = false;
  private started = false;
  private begun = false;

  protected abstract readonly manager: reportplayer;
  /** The interface comes in, and then the fight starts. */
  protected abstract createUIMoveIn(): void;

  protected get report(): TPKReport | null {
    return getUserDb('pkReport') ?? null;
  }
  get hasRounds(): boolean {
    return Boolean(this.report?.vonerounddata.length);
  }
  side(isLeft: Side): S {
    return isLeft ? this.left : this.right;
  }
  protected get sides(): readonly S[] {
    return [this.left, this.right];
  }

  // ---- from the curtain to the first blow

  override onLoad(): void {
    super.onLoad();
    this.loadBackGround(this.getFightSceneBgIdx() + 2);
    registeNotificationCenter(userEvent.startfight, this.onReady, this);
    if (!shared.FIGHT_SCENE_RES_LOAD_FINISH) return;
    shared.FIGHT_SCENE_RES_LOAD_FINISH = false;
    this.resready = true;
  }

  /** 2 less than the picture's number. */
  getFightSceneBgIdx(): number {
    const data = sceneData<FightRecord>();
    if (!data) return -1;
    const { fighttype = Pve, mapid = 0, levelid = 0 } = data;
    if (fighttype === Pve) return (getNumberValue('pvelevel', 1000 * mapid + levelid, 'scene_id') || 1) - 2;
    return (fields[fighttype] ?? 1) - 2;
  }
  loadBackGround(number: number): void {
    layGround(this.background, number);
  }

  override start(): void {
    super.start();
    const data = sceneData<FightRecord>();
    const { plottype = 0, plotpreid = 0, plotendid = 0, plotendid1 = 0, mapid = 0, levelid = 0 } = data ?? {};
    this.story.plotinfo = { plottype, plotpreid, plotendid, plotendid1, mapid, levelid };
    this.story.plotid = data?.plotid || 0;
    void this.story.prepare();
    this.fighttype = data?.fighttype ?? Pve;
    this.speed = this.getSpeedByStauts();
    this.manager.initManager(this.report && showable(this.report));
    // A report that names what doesn't exist costs its battle, not the scene.
    guard('battle report', () => this.init());
    this.started = true;
    if (shell.FirstFightLoaded) this.resready = true;
    this.beginWhenReady();
  }
  private readonly onReady = (): void => {
    shared.FIGHT_SCENE_RES_LOAD_FINISH = false;
    this.resready = true;
    this.beginWhenReady();
  };
  /** Not before somebody sees it. */
  private readonly beginWhenReady = (): void => {
    if (!this.started || !this.resready || this.begun) return;
    if (!stage.isShown) return this.scheduleOnce(this.beginWhenReady, LOOK);
    this.begun = true;
    this.onStartFight();
  };

  /** Both sides, from the report. */
  protected init(): void {
    const { report } = this;
    if (!hasFighters(report)) return;
    const lines = [report.stiniauradb, report.stpasauradb];
    this.left.build(report.vinigenerals);
    this.right.build(report.vpasgenerals);
    for (const [i, side] of this.sides.entries()) side.showLine(lines[0] && lines[1] ? lines[i]!.iid : null);
    resmanager.loadPrefabAsyn(this.left.fieldicons.prefab, () => this.isValid && this.updateEmbattleItem(report));
  }

  private onStartFight(): void {
    const { story } = this;
    const isRead = this.fighttype === Pve && story.isRead();
    // Whoever tries a level again has read its story, and fights at once.
    if (story.plotid && isRead && this.hasRounds) return this.createStartFightAction();
    if (story.plotid) {
      if (!story.isWindowLevel) return this.fightstart();
      this.setPlaySpeed(1);
      return story.startWindow();
    }
    const { plottype, plotpreid } = story.plotinfo;
    if (!isRead && plottype && plotpreid) {
      this.manager.fightStop();
      return story.gotoPlotTalk(plotpreid);
    }
    this.createUIMoveIn();
  }
  protected fightstart(): void {
    const { story } = this;
    if (!story.plotid || story.plotinfo.plottype) return this.createStartFightAction();
    this.manager.fightStop();
    story.gotoPlotTalk(story.plotid);
  }
  /** The curtain call. */
  createStartFightAction(): void {
    const { report } = this;
    const shown = this.manager.pkReport?.vonerounddata.length ?? 0;
    const playable = hasFighters(report) && shown > 0;
    // Some levels are a story without a fight.
    const isTale = Boolean(this.story.plotid || this.story.plotinfo.plottype) && !this.hasRounds;
    if (playable ? shown < report.vonerounddata.length : !isTale) showToast(report ? INCOMPLETE : getTips('networkerror'));
    if (!playable) return this.endUnplayed();
    this.showInterface(true);
    this.setPlaySpeed(this.getSpeedByStauts());
    this.playFightBgMusic(false);
    this.node.runAction(
      sequence(
        startBanner(this.factory),
        call(() => this.initFight()),
        call(() => this.raiseSpeed()),
      ),
    );
  }
  /** The server knows who has won all the same; without a report there is nothing to tell, and the player goes home. */
  private endUnplayed(): void {
    if (this.report) return this.showFightResult();
    this.manager.fightStop();
    this.scheduleOnce(() => this.fightOver(), READING);
  }
  /** The player sees the speeds from the second chapter on, or when the higher one is his; he gets it then. */
  private raiseSpeed(): void {
    const open = getCommConfInt(COMMCONF_PK_TWO_RATE_OPEN_LVL);
    const isFast = open > 0 && getCurrentLv() >= open;
    if (getPveCurrentLevelData().chapter < 2 && !isFast) return;
    const control = this.skipnode.getComponent(fightskipnode)!;
    this.skipnode.active = true;
    this.revealSpeeds(control);
    if (hasSetFightSpeed() || getFightSpeed() !== 1 || !isFast) return;
    setFightSpeed(2);
    this.setPlaySpeed(FightSpeed.Speed2);
    control.resetComponent(true, 1, 2);
  }
  protected revealSpeeds(_control: fightskipnode): void {}

  protected initFight(): void {
    this.showInterface(true);
    this.resetFight();
    this.setRound(1);
    this.restoreSides();
    if (this.report) this.manager.fightbegin();
  }
  private restoreSides(): void {
    this.left.restore(this.report?.vinigenerals ?? []);
    this.right.restore(this.report?.vpasgenerals ?? []);
  }
  resetFight(): void {
    this.blackbg.active = false;
    for (const side of this.sides) side.hideShadows();
  }
  showInterface(shown: boolean): void {
    this.uinode.active = shown;
    this.skipnode.active = shown;
  }

  // ---- the end

  skipFight(): void {
    this.showFightResult();
  }
  showFightResult(): void {
    this.manager.fightStop();
    // What somebody was reading beside the fight would stay behind its result.
    releasePanels(this.node);
    // After a skip, actions that still run could begin the fight once more.
    this.node.stopAllActions();
    // Its effects would shine through the night.
    this.factory.stopFactory();
    const { story } = this;
    const { mapid, levelid } = story.plotinfo;
    const result = this.manager.getFightResult();
    const won = result === PK_RET_WIN;
    const pve = this.fighttype === Pve;
    const read = pve && story.isRead();
    if (pve && sceneData()) story.markRead();
    // After a defeat the verdict is left out: the result panel tells what would help.
    if (story.isWindowLevel && won) return this.tellVerdict(won);
    const lesson = WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_FIELD;
    if (won && mapid === LESSON.chapter && levelid === LESSON.level && !getGuideValue(lesson)) {
      setGuideValue(lesson, true);
      return this.tellVerdict(won);
    }
    if (!story.plotid) {
      this.clearScene();
      const end = story.endPlot(!won && read);
      if (end) return story.gotoPlotTalk(end);
    }
    if (pve && sceneData<FightRecord>()?.isfightguide) return this.tellVerdict(won);
    if (!shell.SceneData.enable) return this.fightOver();
    if (this.fighttype === PveYL) return this.tellVerdict(won, BRIEF);
    if (this.fighttype === PvpMarray) return this.fightOver();
    if (pve && won) recordLastPveWinTime();
    this.showInterface(false);
    // The result stands before a dark stage.
    Object.assign(this.blackbg, NIGHT);
    void commpanelmanager
      .showPveResultPanel(this, this.fighttype, result, { hidePlayAgain: Boolean(story.plotid) })
      .then((panel) => {
        // Without the result panel there would be no way out of the scene.
        if (!panel && this.isValid) this.fightOver();
      });
  }
  /** Early battles end with the verdict alone, and lead on by themselves. */
  private tellVerdict(won: boolean, seconds = VERDICT): void {
    if (!this.hasRounds) return this.fightOver();
    this.showInterface(false);
    Object.assign(this.blackbg, NIGHT);
    audiomanager.playSound(won ? GXMusic.FIGHT_WIN : GXMusic.FIGHT_LOSE, false, 1);
    resmanager.loadPrefabAsyn('effect/scene/fightresult', (build) => {
      if (!this.isValid) return;
      const verdict = build();
      this.node.addChild(verdict, NIGHT.zIndex + 1);
      playVerdict(verdict.getComponent(ClipPlayer)!, won);
    });
    this.scheduleOnce(() => this.fightOver(), seconds);
  }
  protected clearScene(): void {
    this.resetFight();
    for (const side of this.sides) {
      side.units()[side.index]?.stopAllActions();
      side.clear();
    }
  }

  fightOver(): void {
    const { enable, fromscene, type, result } = shell.SceneData;
    const data = sceneData<FightRecord>();
    if (!enable || !fromscene) return backScene();
    if (data?.isfightguide) return showScene(fromscene, null, true);
    const gained = { isfightscene: true, gotbeatyid: mirror.beautyGotId, atttype: data?.atttype };
    showScene(fromscene, { fromscene: 'FightScene', type, result, data: gained }, true);
  }
  protected override escape(): void {
    this.fightOver();
  }
  fightAgain(): void {
    this.isfightagain = true;
    this.skipnode.getComponent(fightskipnode)!.allow();
    this.story.currentplotid = 0;
    this.resetFight();
    this.restoreSides();
    this.showInterface(true);
    this.manager.reset();
    this.setPlaySpeed(this.getSpeedByStauts());
    this.onStartFight();
  }
  isFightAgain(): boolean {
    return this.isfightagain || Boolean(sceneData<FightRecord>()?.again);
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'conversation') this.story.onPlotClosed();
  }
  override onDestroy(): void {
    super.onDestroy();
    stage.timeScale = 1;
    if (this.jointpet?.isValid) this.jointpet.node.destroy();
    // The next battle has loaded before this one goes.
    if (!fights.includes(shell.SceneData.scene)) resmanager.releaseFightSceneResource();
    shell.FirstFightLoaded = false;
  }

  // ---- speed and rounds

  getSpeedByStauts = (): number => (getFightSpeed() === 2 ? FightSpeed.Speed2 : FightSpeed.Normal);
  getPlaySpeed(): number {
    return this.speed;
  }
  setPlaySpeed(speed?: number): void {
    if (!speed) return;
    this.speed = speed;
    this.manager.setSchedulerSpeed(speed);
  }
  getRound(): number {
    return this.roundNum;
  }
  setRound(number: number): void {
    this.roundNum = number;
    this.roundLab.text = getTips('roundtips', number);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'help' || name === 'nature') void openPanel(this, 'pve/fightattrinfopanel');
    if (name === 'line_l' || name === 'line_r') void this.showLineInfo(name === 'line_l');
  }
  private async showLineInfo(isLeft: Side): Promise<void> {
    const [own, other] = [this.report?.stiniauradb, this.report?.stpasauradb];
    if (!own || !other) return;
    const [mine, theirs] = isLeft ? [own, other] : [other, own];
    const panel = await openPanel<fightlineinfopanel>(this, 'pve/fightlineinfopanel', mine.iid, theirs.iid, mine.shlvl);
    panel?.node.setPosition(isLeft ? -480 : 480, 130);
  }

  // ---- what the factory asks of every stage

  getFightHero(isLeft: Side, index = this.side(isLeft).index): Node | null {
    return this.side(isLeft).units()[index] ?? null;
  }
  getFightHeroList(isLeft: Side): readonly Node[] {
    return this.side(isLeft).units();
  }
  getFightHeroIdx(isLeft: Side): number {
    return this.side(isLeft).index;
  }

  createJointPet(generalId: number, isLeft: Side): hero | null {
    if (!this.jointpet?.isValid) this.jointpet = getPetCharacter(generalId, petType.petFightBody)?.getComponent(hero) ?? null;
    const { jointpet } = this;
    if (!jointpet) return null;
    this.side(isLeft).jointnode.addChild(jointpet.node);
    jointpet.node.setPosition(0, 0);
    jointpet.node.active = true;
    jointpet.node.opacity = 0;
    jointpet.initHero(0, generalId, 1, 1, 1, 1, isLeft);
    return jointpet;
  }
  removeJointAction(isLeft: Side): Action {
    const { jointnode } = this.side(isLeft);
    return call(() => {
      for (const child of jointnode.children.slice()) child.removeFromParent();
    });
  }

  showBlack(zIndex: number): Action {
    return call(() => {
      Object.assign(this.blackbg, { active: true, x: 0, zIndex, opacity: 120 });
    });
  }
  hideBlack(): Action {
    return call(() => {
      this.blackbg.active = false;
    });
  }
  createCameraShakeAction(): Action {
    return this.getComponent(cameractrl)!.cameraShake(false);
  }

  updateEmbattleItem(report: TPKReport): void {
    this.createBeautyEmbattleItem(true, report.iinibeautybattleid);
    this.createBeautyEmbattleItem(false, report.ipasbeautybattleid);
  }
  createBeautyEmbattleItem(isLeft: Side, battlefieldId: number): void {
    const side = this.side(isLeft);
    const isShown = side.shownIcons(side.fieldicons).some((icon) => icon.checkIfSameTypeBuff(battlefieldId));
    if (battlefieldId && !isShown) side.takeIcon(side.fieldicons)?.setData(battlefieldId, 0, 0, 0, 0);
  }
  flashBeautyEmbattleItem(isLeft: Side, battlefieldId: number): void {
    const side = this.side(isLeft);
    const icon = side.shownIcons(side.fieldicons).find((each) => each.checkIfSameTypeBuff(battlefieldId));
    icon?.getComponent(embattlebuffitem)?.flashBuff();
  }
  showEmbattle(isLeft: Side, show: boolean, text: string, duration: number): void {
    this.side(isLeft).showEmbattle(show, text, duration);
  }
}
