import { getNumberValue } from '../../data/configdata';
import { heroStatus } from '../../data/constants';
import { GXMusic } from '../../data/gxmusic';
import { type Action, ClipPlayer, call, type Node, on, sequence, together } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import type { Place, Side } from './host';
import { beautyPlace, facing, GROUND, shifted } from './places';
import { twoDigits } from './skills';
import { later, pause, shift } from './steps';

/** Buffs that the battle itself knows. */
const SHIELD_BUFF = 39;
const CLONE_BUFF = 43;
/** Numbers of their effects, and of those that show a beauty's anger. */
const SHIELD = 6;
const CLONE = 11;
const [ANGRIER, CALMER] = [1, 2];
/** The lane of beauties' effects, apart from those of the fighters. */
const BEAUTIES = -1;
/** Effects that end by themselves. */
const PASSING = [7, 10];
const LANE_SCALE = 0.6;

/** An effect that stays with the fighter of a side and lane. */
interface Shown {
  readonly node: Node;
  readonly isLeft: Side;
  readonly lane: number;
  /** How many buffs it stands for. */
  count: number;
  /** Who hides behind the wood clone. */
  unit: hero | null;
}

const aniOf = (node: Node) => node.getComponent<simpleani>('simpleani');

/** Lasting effects over the fighters of both sides: one node for each kind, side and lane, shown and hidden. */
export class Buffs {
  private readonly bufnodeMap = new Map<string, Shown>();

  constructor(private readonly factory: actionfactory) {}

  private laneOf(isLeft: Side): number {
    return isLeft ? this.factory.iniPos : this.factory.pasPos;
  }
  private getBufMapKey(effect: number, isLeft: Side, lane = this.laneOf(isLeft)): string {
    return `${effect}/${isLeft ? 'left' : 'right'}/${lane}`;
  }
  private find(effect: number, isLeft: Side, lane?: number): Shown | undefined {
    return this.bufnodeMap.get(this.getBufMapKey(effect, isLeft, lane));
  }

  /** The effect's node; a new one is still hidden. */
  private provide(effect: number, isLeft: Side, lane = this.laneOf(isLeft)): Shown | null {
    const known = this.find(effect, isLeft, lane);
    if (known) return known;
    const node = resmanager.instantiate('buff', effect - 1);
    if (!node) return null;
    node.active = false;
    const ani = aniOf(node);
    if (ani) ani.bEndHide = true;
    this.factory.node.addChild(node, 10);
    const shown = { node, isLeft, lane, count: 0, unit: null };
    this.bufnodeMap.set(this.getBufMapKey(effect, isLeft, lane), shown);
    return shown;
  }

  private put({ node, isLeft }: Shown, { x, y }: Place, scale: number): void {
    node.setPosition(x, y);
    node.scaleX = scale * facing(isLeft);
    node.scaleY = scale;
  }

  /** Comes up; what has a quiet motion of its own stays with it. */
  private comeUp(node: Node, clip = node.name): void {
    node.opacity = 255;
    node.active = true;
    const player = node.getComponent(ClipPlayer);
    if (player?.clips.some(({ name }) => name === 'idle')) player.onFinished = () => player.play('idle');
    aniOf(node)?.playAni(clip);
  }

  /** A buff's lasting effect appears over its unit. */
  createBuffAni(unit: hero, isLeft: Side, buff: number, lane = this.laneOf(isLeft)): Action {
    const effect = getNumberValue('buff', buff, 'buffeff') || 0;
    if (effect < 1 || effect > resmanager.getBuffResSize()) return pause();
    const shown = this.provide(effect, isLeft, lane);
    if (!shown) return pause();
    shown.count++;
    const { node } = shown;
    if (node.active) return pause();
    this.put(shown, this.placeOf(effect, unit, isLeft, lane), this.scaleOf(buff));

    const show = call(() => {
      this.factory.playSfx(GXMusic.SKILL_BUFF_PRE + twoDigits(effect));
      if (!node.active) this.comeUp(node, effect <= CALMER ? 'idle' : node.name);
    });
    if (effect === SHIELD) this.comeUp(node);
    if (PASSING.includes(effect)) return sequence(show, this.timed(node, node.name));
    if (effect !== CLONE) return show;
    shown.unit = unit;
    node.zIndex = 1;
    return sequence(
      show,
      call(() => void (unit.node.active = false)),
      this.timed(node, `${node.name}_2`),
    );
  }

  private scaleOf(buff: number): number {
    const scale = (getNumberValue('buff', buff, 'scale') || 200) / 100;
    return this.factory.mutimode ? scale * LANE_SCALE : scale;
  }
  private placeOf(effect: number, unit: hero, isLeft: Side, lane: number): Place {
    const { lanes } = this.factory;
    if (lanes) {
      const { x, y } = lanes.getPetPos(isLeft, lane, lane);
      const high = lanes.isBossMode && !isLeft ? 420 : 150;
      return { x, y: y + (effect === 3 ? high : effect === 4 ? -30 : 0) };
    }
    const tall = unit.getHeight();
    const offsets: Record<number, number> = { 1: tall, 2: tall, 3: 450, 4: 0.4 * tall, [SHIELD]: 225, [CLONE]: 0 };
    return { x: this.factory.getPos(isLeft).x, y: (offsets[effect] ?? 0.5 * tall) + GROUND };
  }

  private timed(node: Node, clip: string): Action {
    return later(() => on(node, aniOf(node)?.createTimeAnimation(clip) ?? pause()));
  }

  /** A beauty's anger flares up or goes down. Where all fight at once, her face on her general's bar tells it. */
  angerAction(angrier: boolean, isLeft: Side): Action {
    if (this.factory.lanes) return pause();
    return later(() => {
      const shown = this.provide(angrier ? ANGRIER : CALMER, isLeft, BEAUTIES);
      if (!shown) return pause();
      this.put(shown, shifted(beautyPlace(isLeft), 0, 40), 1.8);
      shown.node.active = true;
      return this.timed(shown.node, shown.node.name);
    });
  }

  // ---- hiding

  hideBuffAni(effect: number, isLeft: Side, leftLane?: number, rightLane?: number): void {
    const lane = isLeft ? leftLane : rightLane;
    const shown = this.find(effect, isLeft, lane);
    if (!shown) return;
    shown.count = Math.max(0, shown.count - 1);
    // Another shield may still protect him: then the effect stays.
    const unit = effect === SHIELD && this.factory.fightScene.getFightHero(isLeft, lane)?.getComponent<hero>('hero');
    if (!shown.count && !(unit && unit.getHudunValue() > 0)) this.hide(shown);
  }
  private hide(shown: Shown): void {
    const { node, unit } = shown;
    node.active = false;
    shown.count = 0;
    shown.unit = null;
    // The figure is shown again, unless it has fallen or left meanwhile.
    const status = unit?.getHeroStatus();
    if (unit && status !== heroStatus.Dead && status !== heroStatus.Leave) unit.node.active = true;
  }

  /** All at once: of a side (0 left, 1 right) and a lane, as far as they are given. */
  hideAllBuffAni(side?: number, lane?: number): void {
    for (const shown of this.bufnodeMap.values()) {
      if (side !== undefined && shown.isLeft !== (side === 0)) continue;
      if (lane !== undefined && shown.lane !== lane) continue;
      shown.node.active = false;
      shown.count = 0;
      shown.unit = null;
    }
  }

  /** The effects of a side go along with its fighter. */
  buffFollowAction(isLeft: Side, offset: Place, duration = 0.1): Action {
    const moves = [...this.bufnodeMap.values()]
      .filter((shown) => shown.node.active && shown.isLeft === isLeft && shown.lane === this.laneOf(isLeft))
      .map(({ node }) => shift(node, offset, duration));
    return moves.length ? together(...moves) : pause();
  }

  // ---- shield

  /** The shield's bars follow its value; its light stands over the unit as long as there is a shield. */
  showHudunAni(unit: hero, isLeft: Side, show: boolean, lane = this.laneOf(isLeft)): void {
    this.factory.fightScene.updateShield(isLeft, unit.getMaxHp(), unit.getHudunValue(), true, unit.getCurrentHp(), lane);
    const shown = this.find(SHIELD, isLeft, lane);
    if (show && !shown?.node.active) this.createBuffAni(unit, isLeft, SHIELD_BUFF, lane);
    if (!show && shown) this.hide(shown);
  }

  // ---- wood clone

  private cloneOf(isLeft: Side): Shown | undefined {
    return this.find(getNumberValue('buff', CLONE_BUFF, 'buffeff'), isLeft);
  }
  getWoodBuffNode(isLeft: Side): Node | null {
    return this.cloneOf(isLeft)?.node ?? null;
  }
  isShowWoodAni(isLeft: Side): boolean {
    return this.cloneOf(isLeft)?.node.active ?? false;
  }
  getWoodBuffCount(isLeft: Side): number {
    return this.cloneOf(isLeft)?.count ?? 0;
  }

  /** The clone steps aside for its unit, or takes its place again. */
  swapWood(unit: hero, isLeft: Side, clone: boolean): void {
    const node = this.getWoodBuffNode(isLeft);
    if (!node) return;
    if (clone) this.comeUp(node);
    else node.active = false;
    unit.node.active = !clone;
  }
  /** The unit turns back into its clone. */
  showWoodAni(unit: hero, isLeft: Side): Action {
    const node = this.getWoodBuffNode(isLeft);
    if (!node) return pause();
    return sequence(
      call(() => this.swapWood(unit, isLeft, true)),
      this.timed(node, `${node.name}_2`),
    );
  }
  /** The clone takes a hit; where none stands, one jumps in for this moment. */
  woodHurtAction(unit: hero, isLeft: Side): Action {
    const lane = this.laneOf(isLeft);
    const clone = this.provide(CLONE, isLeft, lane);
    if (!clone) return pause();
    const { node } = clone;
    const hurt = this.timed(node, `${node.name}_3`);
    const stay = call(() => aniOf(node)?.playAni(`${node.name}_2`));
    if (clone.count > 0) return sequence(hurt, stay);
    const scale = this.scaleOf(CLONE_BUFF);
    const jumpIn = call(() => {
      this.put(clone, this.placeOf(CLONE, unit, isLeft, lane), scale);
      this.swapWood(unit, isLeft, true);
      clone.unit = unit;
    });
    return sequence(
      jumpIn,
      hurt,
      call(() => this.hide(clone)),
    );
  }
}
