import type { plottalk } from '../../common/plottalk';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Action, ClipPlayer, Component, call, guard, type Node, NodePool, on, sequence } from '../../engine';
import type { TAttackData } from '../../proto';
import { postEffect } from '../../shell/music';
import { resmanager } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { hero } from '../widgets/hero';
import { Buffs } from './buffs';
import { createBigSkillAction } from './cutins';
import { createHeroRoundStartAction } from './entries';
import type { duelhost, fighthost, lanehost, Place, Side } from './host';
import { createNumberAction } from './numbers';
import { beautyPlace, unitPlace } from './places';
import { composeRecord } from './records';
import { later, pause } from './steps';
import { heroOf } from './units';

/** How an effect is shown. */
interface EffectLooks {
  /** Where the loader keeps it, when not under its own name. */
  readonly key?: string;
  readonly index?: number;
  /** The clip to play; named like the effect when left out. */
  readonly clip?: string;
  /** Negative for what faces left. */
  readonly scaleX?: number;
  readonly scaleY?: number;
  readonly zIndex?: number;
  /** It is there at once in place of fading in. */
  readonly noFade?: boolean;
  readonly parent?: Node;
  /** Last touches before it is seen. */
  readonly prepare?: (node: Node) => void;
}

/** Makes a play of each record of a battle report, and tells when it is over. */
export class actionfactory extends Component {
  fightScene!: fighthost;
  /** The scene again: as the one where one of each side fights, or as the one where all fight at once. */
  duel: duelhost | null = null;
  lanes: lanehost | null = null;
  /** Lanes of the record that plays, from 0. */
  iniPos = 0;
  pasPos = 0;
  readonly buffs = new Buffs(this);
  /** Made by the first story that interrupts the battle. */
  plottalk: plottalk | null = null;

  private target: unknown = null;
  private callFunc: (() => void) | null = null;
  private readonly nodepoolMap = new Map<string, NodePool>();
  /** Effects that are being seen. */
  private readonly playing = new Set<Node>();
  /** Names and captions, each shown again and again. */
  private readonly banners = new Map<string, Node>();

  get mutimode(): boolean {
    return this.lanes !== null;
  }

  override onLoad(): void {
    const scene = this.node.parent;
    this.lanes = scene?.getComponent<lanehost & Component>('mutifightscene') ?? null;
    this.duel = this.lanes ? null : (scene?.getComponent<duelhost & Component>('fightscene') ?? null);
    this.fightScene = (this.duel ?? this.lanes)!;
    registeNotificationCenter(userEvent.aniaddtopool, this.onPlayed, this);
  }
  override onDestroy(): void {
    this.clearNodePool();
    this.plottalk?.node.destroy();
  }

  // ---- records

  /** Whom to tell when a record comes without anybody. */
  setCallBackFunc(target: unknown, callback: () => void): void {
    this.target = target;
    this.callFunc = callback;
  }

  /** Plays a record between two units and then calls back: once, whatever the record holds or lacks. */
  createCompleteAttackAction(
    attacker: Node | null,
    target: Node | null,
    record: TAttackData | null,
    callbackTarget: unknown = this.target,
    callback: (() => void) | null = this.callFunc,
    leftLane = 0,
    rightLane = 0,
  ): void {
    this.iniPos = leftLane;
    this.pasPos = rightLane;
    const [actor, victim] = [attacker, target].map(heroOf);
    const play =
      actor && victim && record
        ? guard(this.name, () => composeRecord(this, { attacker: actor, target: victim, record }))
        : undefined;
    this.perform(play ?? call(() => {}), () => callback?.call(callbackTarget));
  }

  /** A piece that fails ends its record, never the battle. */
  private perform(play: Action, over: () => void): void {
    const whole = sequence(play);
    this.node.runAction({
      begin: (node) => whole.begin(node),
      step: (node, dt) => {
        const left = guard(this.name, () => whole.step(node, dt)) ?? dt;
        if (left >= 0) over();
        return left;
      },
    });
  }

  /** Ends whatever plays; nobody is called back. */
  stopFactory(): void {
    this.node.stopAllActions();
    this.node.setPosition(0, 0);
    this.hideAllBuffAni();
    for (const banner of this.banners.values()) banner.active = false;
    for (const node of [...this.playing]) {
      node.getComponent(ClipPlayer)?.stop();
      this.addToNodePool(node.name, node);
    }
    // Actions that broke off may have left a figure red from a blow, or half faded in.
    for (const unit of [true, false].flatMap((side) => this.fightScene.getFightHeroList(side))) {
      unit.color = '#ffffff';
      unit.opacity = 255;
    }
  }

  // ---- effects

  addToNodePool(name: string, node: Node): void {
    this.playing.delete(node);
    const pool = this.nodepoolMap.get(name) ?? new NodePool();
    this.nodepoolMap.set(name, pool);
    pool.put(node);
  }
  getNodeFromPool(name: string): Node | null {
    return this.nodepoolMap.get(name)?.get() ?? null;
  }
  clearNodePool(): void {
    for (const pool of this.nodepoolMap.values()) pool.clear();
    this.nodepoolMap.clear();
  }
  private onPlayed({ data: node }: BusEvent<Node>): void {
    this.addToNodePool(node.name, node);
  }

  /** An effect that has played before, or a new one; it comes back to its pool by itself. */
  take(name: string, key = name, index = 0): Node | null {
    const node = this.getNodeFromPool(name) ?? resmanager.instantiate(key, index);
    if (!node) return null;
    node.name = name;
    this.playing.add(node);
    return node;
  }

  /** Plays an effect and lasts until it hits, or until its end. */
  effect(name: string, { x, y }: Place, looks: EffectLooks = {}): Action {
    const { key, index, clip = name, scaleX = 1, scaleY = 1, zIndex = 100, noFade, parent = this.node, prepare } = looks;
    return later(() => {
      const node = this.take(name, key, index);
      const ani = node?.getComponent<simpleani>('simpleani');
      if (!node || !ani) return pause(0.1);
      node.setPosition(x, y);
      node.scaleX = scaleX;
      node.scaleY = scaleY;
      node.opacity = 0;
      node.active = true;
      parent.addChild(node, zIndex);
      prepare?.(node);
      return on(node, ani.createTimeAnimation(clip, noFade));
    });
  }

  /** A banner that is kept; `as` tells several of one kind apart. */
  banner(name: string, as: string, zIndex: number): Node | null {
    const known = this.banners.get(as);
    if (known) return known;
    const banner = resmanager.instantiate(name);
    if (!banner) return null;
    banner.active = false;
    this.node.addChild(banner, zIndex, as);
    this.banners.set(as, banner);
    return banner;
  }

  /** Where a side's unit stands. */
  getPos(isLeft: Side): Place {
    return this.lanes?.getPetPos(isLeft, this.iniPos, this.pasPos) ?? unitPlace(isLeft);
  }
  /** Where a side's beauty strikes from; where all fight at once she has no figure, and her general stands for her. */
  getBeautyPos(isLeft: Side): Place {
    return this.lanes ? this.getPos(isLeft) : beautyPlace(isLeft);
  }
  playSfx(sound: string): void {
    if (sound) postEffect(sound);
  }

  // ---- pieces for the scenes and their machines

  createHeroRoundStartAction(unit: Node | null, isLeft: Side): Action | null {
    return createHeroRoundStartAction(this, unit, isLeft);
  }
  createNumberAction(node: Node, value: number, isLeft: Side, critical = false, offset?: Place): Action {
    return createNumberAction(this, node, value, isLeft, critical, offset);
  }
  createBigSkillAction(
    first: number,
    skill: number,
    kind: number,
    second?: number,
    position?: number,
    beautySkin?: string,
    skin?: number,
    secondSkin?: number,
  ): Action {
    return createBigSkillAction(this, kind, { first, skill, second, position, beautySkin, skin, secondSkin });
  }
  showHudunAni(_node: Node, isLeft: Side, show: boolean, unit: hero, lane?: number): void {
    this.buffs.showHudunAni(unit, isLeft, show, lane);
  }
  hideBuffAni(effect: number, isLeft: Side, leftLane?: number, rightLane?: number): void {
    this.buffs.hideBuffAni(effect, isLeft, leftLane, rightLane);
  }
  hideAllBuffAni(side?: number, lane?: number): void {
    this.buffs.hideAllBuffAni(side, lane);
  }
}
