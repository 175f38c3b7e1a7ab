import { battlefield } from '../../art/scenery';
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
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import {
  type Action,
  type ClickEvent,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  moveBy,
  moveTo,
  type Node,
  on,
  type Picture,
  reporter,
  sequence,
  stage,
  together,
} from '../../engine';
import { COMMCONF_PK_TWO_RATE_OPEN_LVL, PK_RET_WIN, PVE_NORMAL, type TPKReport } from '../../proto';
import { backdrop } from '../../shell/backdrop';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import { showErrorToast } from '../../shell/toasts';
import type { actionfactory } from '../actions/actionfactory';
import type { BeautyRole, duelhost, Place, Side } from '../actions/host';
import { pause } from '../actions/steps';
import { cameractrl } from '../widgets/cameractrl';
import type { fightlineinfopanel } from '../widgets/fightlineinfopanel';
import { hero } from '../widgets/hero';
import { fightmanager } from './fightmanager';
import { compareElements, duelBanner, startBanner } from './fightopening';
import type { fightside } from './fightside';
import { fightskipnode } from './fightskipnode';
import type { fightstory } from './fightstory';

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
}

const { Pve, PveYL, PvpMarray, PvpChampionships, PvpAttGV, PveWorldBoss } = FightType;
/** Pictures of the battlefields; the campaign's levels name their own. */
const fields: Readonly<Record<number, number>> = {
  [FightType.Pvp]: 4,
  [FightType.PveFB]: 5,
  [PveYL]: 2,
  [PvpMarray]: 4,
  [FightType.PvpDark]: 2,
  [FightType.PveChaseKill]: 5,
  [FightType.PveGV]: 15,
  [FightType.PveLeagueInstance]: 17,
  [FightType.PvpNight]: 2,
  [FightType.PvpIntruder]: 16,
  [FightType.PvpIntruderBoss]: 17,
  [FightType.PvpPrison]: 7,
  [PveWorldBoss]: 3,
  [PvpChampionships]: 2,
  [FightType.PveWarTemple]: 5,
  [FightType.PvpHighLadder]: 5,
  [PvpAttGV]: 15,
};
/** They return to the caller without a result of their own. */
const withoutResult: readonly number[] = [PveYL, PvpMarray];
/** The second chapter's seventh level ends in a lesson the first time. */
const LESSON = { chapter: 2, level: 7 };
const FRONT = 4;

/** A battle, one duel after another: the stage on which the report's machines and the action factory play. */
export class fightscene extends scenebase implements duelhost {
  override isfightscene = true;
  factory!: actionfactory;
  left!: fightside;
  right!: fightside;
  story!: fightstory;
  uinode!: Node;
  skipnode!: Node;
  topnode!: Node;
  /** Above everything, for what covers the whole stage. */
  topmost!: Node;
  background!: Node;
  blackbg!: Node;
  roundLab!: Label;
  /** A lantern that is lit, and one that isn't. */
  flagPictures!: readonly [Picture, Picture];
  jointpet: hero | null = null;

  fighttype: number = Pve;
  private speed: number = FightSpeed.Normal;
  private roundNum = 0;
  private isfightagain = false;
  private resready = false;
  private started = false;
  private begun = false;

  private get manager(): fightmanager {
    return this.getComponent(fightmanager)!;
  }
  private get report(): TPKReport | null {
    return getUserDb('pkReport') ?? null;
  }
  get hasRounds(): boolean {
    return Boolean(this.report?.vonerounddata.length);
  }
  side(isLeft: Side): fightside {
    return isLeft ? this.left : this.right;
  }
  private get sides(): readonly fightside[] {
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
    if (number > 0) this.background.getComponent(backdrop)?.setScenery(battlefield(number));
  }

  override start(): void {
    super.start();
    const { story } = this;
    const data = sceneData<FightRecord>();
    const { plottype = 0, plotpreid = 0, plotendid = 0, plotendid1 = 0, mapid = 0, levelid = 0 } = data ?? {};
    story.plotinfo = { plottype, plotpreid, plotendid, plotendid1, mapid, levelid };
    story.plotid = data?.plotid || 0;
    this.fighttype = data?.fighttype ?? Pve;
    this.speed = this.getSpeedByStauts();
    this.manager.initManager(this.report);
    guardReport(() => this.init());
    if (this.fighttype === PveWorldBoss) this.right.vHpBar.setLabVisible(false);
    const flags = this.fighttype === PvpChampionships || this.fighttype === PvpAttGV;
    for (const side of this.sides) side.winflags.active = flags;
    this.started = true;
    if (shell.FirstFightLoaded) this.resready = true;
    this.beginWhenReady();
  }
  private readonly onReady = (): void => {
    shared.FIGHT_SCENE_RES_LOAD_FINISH = false;
    this.resready = true;
    this.beginWhenReady();
  };
  private beginWhenReady(): void {
    if (!this.started || !this.resready || this.begun) return;
    this.begun = true;
    this.onStartFight();
  }

  /** Both sides, from the report; one that lacks a side builds nothing. */
  private init(): void {
    const { report } = this;
    if (!report?.vinigenerals.length || !report.vpasgenerals.length) return;
    const lines = [report.stiniauradb, report.stpasauradb];
    this.left.build(report.vinigenerals);
    this.right.build(report.vpasgenerals);
    for (const [i, side] of this.sides.entries()) side.showLine(lines[0] && lines[1] ? lines[i]!.iid : null);
    for (const side of this.sides) side.prepareIcons();
    resmanager.loadPrefabAsyn(this.left.fieldicons.prefab, () => this.isValid && this.updateEmbattleItem(report));
  }
  private get canPlay(): boolean {
    return this.left.units().length > 0 && this.right.units().length > 0;
  }

  private onStartFight(): void {
    const { story } = this;
    if (story.plotid) {
      if (!story.isWindowLevel) return this.fightstart();
      this.setPlaySpeed(1);
      return story.startWindow();
    }
    const { plottype, plotpreid } = story.plotinfo;
    const unread = !(this.fighttype === Pve && story.isRead());
    if (unread && plottype && plotpreid) {
      this.manager.fightStop();
      return story.gotoPlotTalk(plotpreid);
    }
    this.createUIMoveIn();
  }
  createUIMoveIn(): void {
    const enter = (node: Node, x: number, y: number) => on(node, moveTo(0.3, x, y));
    this.node.runAction(
      sequence(
        together(enter(this.topnode, 0, -36), enter(this.left.column.node, -560, 0), enter(this.right.column.node, 560, -3)),
        call(() => this.fightstart()),
      ),
    );
  }
  private fightstart(): void {
    const { story } = this;
    if (!story.plotid || story.plotinfo.plottype) return this.createStartFightAction();
    this.manager.fightStop();
    story.gotoPlotTalk(story.plotid);
  }
  /** The curtain call; a report that can't be played goes to its end at once. */
  createStartFightAction(): void {
    if (!this.canPlay) {
      if (!this.hasRounds) return this.showFightResult();
      showErrorToast(getTips('networkerror'));
      return this.fightOver();
    }
    this.showInterface(true);
    this.setPlaySpeed(this.getSpeedByStauts());
    this.topnode.setPosition(0, -36);
    this.left.column.node.setPosition(-560, 0);
    this.right.column.node.setPosition(560, -3);
    this.playFightBgMusic(false);
    this.node.runAction(
      sequence(
        startBanner(this.factory),
        call(() => this.initFight()),
        call(() => this.raiseSpeed()),
      ),
    );
  }
  /** From the second chapter on the player sees the speeds, and gets the higher one as soon as it is his. */
  private raiseSpeed(): void {
    if (getPveCurrentLevelData(PVE_NORMAL).chapter < 2) return;
    const control = this.skipnode.getComponent(fightskipnode)!;
    this.skipnode.active = true;
    control.playMoveIn();
    const open = getCommConfInt(COMMCONF_PK_TWO_RATE_OPEN_LVL);
    if (hasSetFightSpeed() || getFightSpeed() !== 1 || !open || getCurrentLv() < open) return;
    setFightSpeed(2);
    this.setPlaySpeed(FightSpeed.Speed2);
    control.resetComponent(true, 1, 2);
  }

  private initFight(): void {
    const { report } = this;
    this.showWinFlag(0, 0);
    this.showInterface(true);
    this.resetFight();
    this.setRound(1);
    if (!report) return;
    this.left.restore(report.vinigenerals);
    this.right.restore(report.vpasgenerals);
    this.manager.fightbegin();
  }
  resetFight(): void {
    this.blackbg.active = false;
    for (const side of this.sides) side.hideShadow();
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
    const { story } = this;
    const { mapid, levelid } = story.plotinfo;
    const won = this.manager.getFightResult() === PK_RET_WIN;
    const pve = this.fighttype === Pve;
    const read = pve && story.isRead();
    if (pve && sceneData()) story.markRead();
    if (story.isWindowLevel) return this.fightOver();
    const lesson = WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_FIELD;
    if (mapid === LESSON.chapter && levelid === LESSON.level && !getGuideValue(lesson)) {
      setGuideValue(lesson, true);
      return this.fightOver();
    }
    if (!story.plotid) {
      this.clearScene();
      const end = story.endPlot(!won && read);
      if (end) return story.gotoPlotTalk(end);
    }
    const guided = pve && sceneData<FightRecord>()?.isfightguide;
    if (withoutResult.includes(this.fighttype) || guided) return this.fightOver();
    if (pve && won) recordLastPveWinTime();
    this.showInterface(false);
    const result = this.manager.getFightResult();
    void commpanelmanager.showPveResultPanel(this, this.fighttype, result, Boolean(story.plotid)).then((panel) => {
      // Nobody stays on an empty stage.
      if (!panel && this.isValid) this.fightOver();
    });
  }
  private clearScene(): void {
    this.factory.stopFactory();
    this.resetFight();
    this.node.stopAllActions();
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
  fightAgain(): void {
    const control = this.skipnode.getComponent(fightskipnode)!;
    this.isfightagain = true;
    control.allow();
    this.story.currentplotid = 0;
    this.manager.reset();
    this.setPlaySpeed(this.getSpeedByStauts());
    this.onStartFight();
  }
  isFightAgain(): boolean {
    return this.isfightagain;
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'conversation') this.story.onPlotClosed();
  }
  override onDestroy(): void {
    super.onDestroy();
    stage.timeScale = 1;
    if (this.jointpet?.isValid) this.jointpet.node.destroy();
    resmanager.releaseFightSceneResource();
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
  showWinFlag(left: number, right: number): void {
    this.left.showWins(left, ...this.flagPictures);
    this.right.showWins(right, ...this.flagPictures);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'help') void openPanel(this, 'pve/fightattrinfopanel');
    if (name === 'line_l' || name === 'line_r') void this.showLineInfo(name === 'line_l');
  }
  private async showLineInfo(isLeft: Side): Promise<void> {
    const [own, other] = [this.report?.stiniauradb, this.report?.stpasauradb];
    if (!own || !other) return;
    const [mine, theirs] = isLeft ? [own, other] : [other, own];
    const panel = await openPanel<fightlineinfopanel>(this, 'pve/fightlineinfopanel', mine.iid, theirs.iid, mine.shlvl);
    panel?.node.setPosition(isLeft ? -480 : 480, 130);
  }

  // ---- what the machines and the factory ask for

  getFightHero(isLeft: Side, index = this.side(isLeft).index): Node | null {
    return this.side(isLeft).units()[index] ?? null;
  }
  getFightHeroList(isLeft: Side): readonly Node[] {
    return this.side(isLeft).units();
  }
  getFightHeroIdx(isLeft: Side): number {
    return this.side(isLeft).index;
  }
  getFightHeadList(isLeft: Side): readonly Node[] {
    return this.side(isLeft).column.all();
  }
  setCurrentHeroInfo(isLeft: Side, index: number): Node | null {
    return this.side(isLeft).setCurrent(index);
  }
  createSelfHeadMoveAction(): Action {
    return this.left.column.rotate();
  }
  createOppoHeadMoveAction(): Action {
    return this.right.column.rotate();
  }
  createFightTurnAction(duel: number): Action {
    return duelBanner(this.factory, duel);
  }
  createNatureAction(): Action {
    return compareElements(this.left, this.right);
  }
  /** The flag of an official rank hangs beside its side once careers are open. */
  createCareerAction(_isLeft: Side): Action {
    return pause();
  }

  updateHp(isLeft: Side, max: number, current: number, animate: boolean, slot?: number): void {
    this.side(isLeft).updateHp(max, current, animate, slot);
  }
  updateAngry(ratio: number, isLeft: Side, animate: boolean): void {
    this.side(isLeft).updateAngry(ratio, animate);
  }
  updateShield(isLeft: Side, max: number, shield: number, animate: boolean, hp: number): void {
    this.side(isLeft).updateShield(max, shield, animate, hp);
  }
  createChangeHpAction(node: Node | null, hp: number, isLeft: Side, shield = 0, headOnly = false, slot?: number): Action {
    const unit = node?.getComponent(hero);
    if (!unit || (!hp && !shield)) return pause();
    return this.side(isLeft).changeHp(unit, hp, shield, headOnly, slot, () =>
      this.factory.showHudunAni(unit.node, isLeft, unit.getHudunValue() > 0, unit),
    );
  }
  createChangeAngryAction(beauty: BeautyRole | null, change: number, isLeft: Side, withoutBar = false): Action {
    return this.side(isLeft).changeAngry(beauty, change, withoutBar);
  }

  resetPetZOrder(isLeft: Side): void {
    this.side(isLeft).node.zIndex = FRONT;
    this.side(!isLeft).node.zIndex = 1;
  }
  showShadow(isLeft: Side, beauty: boolean): void {
    this.side(isLeft).showShadow(beauty);
  }
  hideShadow(isLeft: Side): void {
    this.side(isLeft).hideShadow();
  }
  shadowFollowAction(isLeft: Side, { x, y }: Place, duration = 0.1): Action {
    return on(this.side(isLeft).shadow, moveBy(duration, x, y));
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

  helpHeadAction(isLeft: Side, current: number, helper: number): Action {
    return this.side(isLeft).column.helpAction(current, helper);
  }
  exchangeHeadMoveAction(isLeft: Side, outgoing: number, incoming: number): Action {
    return this.side(isLeft).column.exchangeAction(outgoing, incoming);
  }
  shareHeadAction(isLeft: Side, sharedHp: number): Action {
    return this.side(isLeft).column.shareAction(sharedHp);
  }
  recoverhpHeadAction(isLeft: Side, index: number, help = false, revival = false): Action {
    return this.side(isLeft).column.recoverAction(index, help, revival);
  }

  // ---- icons

  createBuffItem(isLeft: Side, skill: number, buff: number, turns: number, kind: number, value: number): void {
    const side = this.side(isLeft);
    const shown = side.shownIcons(side.bufficons).find((icon) => icon.checkIfSameTypeBuff(buff));
    if (shown) shown.addOneAttInfo(skill, buff, turns, kind, value);
    else side.takeIcon(side.bufficons)?.setData(skill, buff, turns, kind, value);
  }
  updateBuffItems(isLeft: Side, skill: number, buff: number, turns: number): void {
    const side = this.side(isLeft);
    side
      .shownIcons(side.bufficons)
      .find((icon) => icon.checkIfSameTypeBuff(buff))
      ?.updateInfo(skill, buff, turns);
    side.arrange(side.bufficons);
  }
  updateSameBuffItems(isLeft: Side): void {
    const side = this.side(isLeft);
    side
      .shownIcons(side.bufficons)
      .find((icon) => icon.checkIfMutiSameBuff())
      ?.updateSameBuffInfo();
  }
  clearDebufferItems(isLeft: Side): void {
    const side = this.side(isLeft);
    side.clearIcons(side.bufficons);
  }
  updateEmbattleItem(report: TPKReport): void {
    this.createBeautyEmbattleItem(true, report.iinibeautybattleid);
    this.createBeautyEmbattleItem(false, report.ipasbeautybattleid);
  }
  createBeautyEmbattleItem(isLeft: Side, battlefieldId: number): void {
    const side = this.side(isLeft);
    if (battlefieldId) side.takeIcon(side.fieldicons)?.setData(battlefieldId, 0, 0, 0, 0);
  }
  showEmbattle(isLeft: Side, show: boolean, text: string, duration: number): void {
    const { embattlename: node, lblEmbattleName } = this.side(isLeft);
    node.stopAllActions();
    node.active = show;
    node.opacity = 0;
    lblEmbattleName.text = text;
    const third = duration / 3;
    node.runAction(sequence(fadeIn(third), delay(third), fadeOut(third)));
  }
}

/** A report that names what doesn't exist costs its battle, not the scene. */
function guardReport(build: () => void): void {
  try {
    build();
  } catch (error) {
    reporter.error('battle report:', error);
  }
}
