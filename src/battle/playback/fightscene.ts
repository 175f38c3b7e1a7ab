/*
 * Shows a battle as a row of duels between a left and a right side. fightmanager and fightround
 * decide what happens next; the scene builds the actions they ask for and passes most requests on
 * to the fightside concerned. Beyond that it looks after what both sides share: the interface
 * sliding in, the terrace, the camera and the order of the sides. Many methods only return an
 * Action, and nothing is seen until somebody runs it.
 */
import { FightType } from '../../data/constants';
import { type Action, call, moveTo, type Node, on, type Picture, sequence, together } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { type Cast, Cutin, createBigSkillAction } from '../actions/cutins';
import type { BeautyRole, duelhost, Place, Side } from '../actions/host';
import { pause, shift } from '../actions/steps';
import { cameractrl } from '../widgets/cameractrl';
import { hero } from '../widgets/hero';
import { battlestage } from './battlestage';
import { fightmanager } from './fightmanager';
import { compareElements, duelBanner } from './fightopening';
import type { fightside } from './fightside';
import type { fightskipnode } from './fightskipnode';
import type { stagelight } from './stagelight';

const { PvpChampionships, PvpAttGV, PveWorldBoss } = FightType;
/**
 * Order of the side that has its great moment; the other one is set to 1 and lies behind it.
 */
const FRONT = 4;
/** Career boards hang behind whatever the fighters do. */
const BOARDS = 5;
/** Of the terrace, in a second: it is there at once, and leaves slowly, since the next fighter may bring somebody. */
const TERRACE = { comes: 850, goes: 200 };

/** A battle, one duel after another. */
export class fightscene extends battlestage<fightside> implements duelhost {
  topnode!: Node;
  /** What the beauties stand on. */
  terrace!: Node;
  light!: stagelight;
  /** A lantern that is lit, and one that isn't. */
  flagPictures!: readonly [Picture, Picture];

  protected get manager(): fightmanager {
    return this.getComponent(fightmanager)!;
  }

  override start(): void {
    super.start();
    if (this.fighttype === PveWorldBoss) this.right.vHpBar.setLabVisible(false);
    const flags = this.fighttype === PvpChampionships || this.fighttype === PvpAttGV;
    // Flags for rounds won make sense in these two kinds of battle alone; elsewhere the whole row
    // stays hidden.
    for (const side of this.sides) side.winflags.active = flags;
    // Loads the prefab of the buff icons ahead of their first use. The callback is empty because
    // nothing has to be done with it yet.
    resmanager.loadPrefabAsyn(this.left.bufficons.prefab, () => {});
  }
  override update(seconds: number): void {
    // One active beauty on either side is enough to keep the terrace.
    const used = this.sides.some(({ beautynode }) => beautynode.children.some(({ active }) => active));
    // From nothing to the full 255 takes 0.3 seconds at 850, while leaving at 200 takes nearly
    // 1.3. A short gap between two beauties therefore hardly dims it.
    this.terrace.opacity += seconds * (used ? TERRACE.comes : -TERRACE.goes);
  }
  protected createUIMoveIn(): void {
    // Moves a node to its place within 0.3 seconds. fightstart follows once all three have
    // arrived.
    const enter = (node: Node, x: number, y: number) => on(node, moveTo(0.3, x, y));
    const { topnode, left, right } = this;
    this.node.runAction(
      sequence(
        together(enter(topnode, 0, -36), enter(left.column.node, -560, 0), enter(right.column.node, 560, -3)),
        call(() => this.fightstart()),
      ),
    );
  }
  override createStartFightAction(): void {
    // After a story the interface hasn't slid in: it begins outside the screen.
    this.topnode.setPosition(0, -36);
    // These places are the same as the targets in createUIMoveIn, so a change to one belongs in
    // the other as well.
    this.left.column.node.setPosition(-560, 0);
    this.right.column.node.setPosition(560, -3);
    super.createStartFightAction();
  }
  protected override revealSpeeds(control: fightskipnode): void {
    control.playMoveIn();
  }
  protected override initFight(): void {
    this.light.follow(null);
    // No wins yet: all flags go dark, also when the battle is watched again.
    this.showWinFlag(0, 0);
    super.initFight();
  }
  showWinFlag(left: number, right: number): void {
    this.left.showWins(left, ...this.flagPictures);
    this.right.showWins(right, ...this.flagPictures);
  }

  // ---- what the machines and the factory ask for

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
    // Reads the current unit of each side at once, so setCurrentHeroInfo has to come first, as it
    // does in fightround.
    return compareElements(this.factory, this.left, this.right);
  }
  /** Who holds an official rank shows its flag before the first blow. */
  createCareerAction(isLeft: Side): Action {
    const { report } = this;
    const board = this.side(isLeft).careerboard;
    if (!report) return pause();
    // fightside.clear takes the board off the stage without destroying it, so it may have to be
    // hung up again. A board that already hangs stays where it is.
    if (!board.node.parent) this.factory.node.addChild(board.node, BOARDS);
    board.setClassLv(isLeft ? report.iinicareerlv : report.ipascareerlv);
    return board.runFightStarAction();
  }

  updateShield(isLeft: Side, max: number, shield: number, animate: boolean, hp: number): void {
    this.side(isLeft).updateShield(max, shield, animate, hp);
  }
  createChangeHpAction(node: Node | null, hp: number, isLeft: Side, shield = 0, headOnly = false, slot?: number): Action {
    const unit = node?.getComponent(hero);
    // hp and shield are changes and not totals: -9 takes nine life. When both are 0, or the node
    // is no hero, a pause keeps the caller's sequence whole.
    if (!unit || (!hp && !shield)) return pause();
    // The callback runs after the unit has its new shield, so the test for more than 0 sees what
    // the blow has left of it.
    return this.side(isLeft).changeHp(unit, hp, shield, headOnly, slot, () =>
      this.factory.showHudunAni(unit.node, isLeft, unit.getHudunValue() > 0, unit),
    );
  }
  createChangeAngryAction(beauty: BeautyRole | null, change: number, isLeft: Side, withoutBar = false): Action {
    return this.side(isLeft).changeAngry(beauty, change, withoutBar);
  }

  resetPetZOrder(isLeft: Side): void {
    // Both sides are set each time, so it doesn't matter who was in front before.
    this.side(isLeft).node.zIndex = FRONT;
    this.side(!isLeft).node.zIndex = 1;
  }
  /** Comes close to a side while its great moment is told. */
  createCameraZoomInAction(isLeft: Side, cast: Cast): Action {
    // The order changes first, so that the side is already in front when the cut-in and the zoom
    // start together. The camera aims at a quarter of the width for the left and three quarters
    // for the right.
    return sequence(
      call(() => this.resetPetZOrder(isLeft)),
      together(
        createBigSkillAction(this.factory, isLeft ? Cutin.Left : Cutin.Right, cast),
        this.getComponent(cameractrl)!.cameraZoom(false, 1.6, { x: isLeft ? 0.25 : 0.75, y: 0.6 }),
      ),
    );
  }
  createCameraZoomOutAction(): Action {
    // Back to full view around the middle. The order of the sides stays as the zoom in has set it.
    return this.getComponent(cameractrl)!.cameraZoom(false, 1, { x: 0.5, y: 0.5 });
  }
  showShadow(isLeft: Side, beauty: boolean): void {
    this.side(isLeft).showShadow(beauty);
  }
  hideShadow(isLeft: Side): void {
    this.side(isLeft).hideShadows();
  }
  shadowFollowAction(isLeft: Side, offset: Place, duration = 0.1): Action {
    // Moves the unit's shadow and not the beauty's. hideShadows later puts it back where it was at
    // the start.
    return shift(this.side(isLeft).shadow, offset, duration);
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

  // ---- buffs

  createBuffItem(isLeft: Side, skill: number, buff: number, turns: number, kind: number, value: number): void {
    const side = this.side(isLeft);
    // One icon stands for one type of buff: another buff of that type is added to the icon already
    // shown, and a new icon is taken only for a new type. If takeIcon has none to give, the buff
    // goes without one.
    const shown = side.shownIcons(side.bufficons).find((icon) => icon.checkIfSameTypeBuff(buff));
    if (shown) shown.addOneAttInfo(skill, buff, turns, kind, value);
    else side.takeIcon(side.bufficons)?.setData(skill, buff, turns, kind, value);
  }
  updateBuffItems(isLeft: Side, skill: number, buff: number, turns: number): void {
    const side = this.side(isLeft);
    const icon = side.shownIcons(side.bufficons).find((each) => each.checkIfSameTypeBuff(buff));
    icon?.updateInfo(skill, buff, turns);
    // Runs even if no icon was found, so the row is in order after every update.
    side.arrange(side.bufficons);
  }
  updateSameBuffItems(isLeft: Side): void {
    const side = this.side(isLeft);
    // Takes the first icon that answers yes; others wait for a later call.
    const icon = side.shownIcons(side.bufficons).find((each) => each.checkIfMutiSameBuff());
    icon?.updateSameBuffInfo();
    side.arrange(side.bufficons);
  }
  clearDebufferItems(isLeft: Side): void {
    // fightround calls this whenever a unit comes on, so that the icons of the one before him
    // don't stay.
    const side = this.side(isLeft);
    side.clearIcons(side.bufficons);
  }
}
