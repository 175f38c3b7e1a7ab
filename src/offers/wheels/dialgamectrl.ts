import { ClipPlayer, Component, type Node, reporter } from '../../engine';
import type { TLuckyTurnTableHighDetail } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import type { Prefab } from '../../shell/widgets/cells';
import { Frames } from './frames';
import type { luadialawarditem } from './luadialawarditem';

const Phase = { SpeedUp: 0, Full: 1, SlowDown: 2 } as const;

/** Sixtieths of a second between two steps, doubled: at first, and how they change. */
const [FIRST_DELAY, SPEED_UP, SLOW_DOWN] = [10, 3, 0.9];
/** After a roll: time to see where it has stopped. */
const PAUSE = 0.5;
const LOAD_AFTER = 2;

/** What shines on a won place, above and below the prize: a clip as it begins, then one that stays. */
interface Glow {
  readonly path: string;
  readonly layer: 'getTop' | 'getBotton';
  readonly clips: readonly [begins: string, stays: string];
}
const glows = {
  crown: [
    { path: 'effect/ui/dajiangkuang', layer: 'getTop', clips: ['dajiangkuang_1', 'dajiangkuang_back_1'] },
    { path: 'effect/ui/dajiangkuang_back', layer: 'getBotton', clips: ['dakuang_back_1', 'dajiangkuang_back_2'] },
  ],
  treasure: [
    { path: 'effect/ui/dakuang', layer: 'getTop', clips: ['dakuang_1', 'dakuang_2'] },
    { path: 'effect/ui/dakuang_back', layer: 'getBotton', clips: ['dakuang_back_1', 'dakuang_back_2'] },
  ],
  prize: [{ path: 'effect/ui/xiaokuang', layer: 'getTop', clips: ['xiaokuang_1', 'xiaokuang_2'] }],
} as const satisfies Record<string, readonly Glow[]>;
type Kind = keyof typeof glows;

/** The square of lamps: a light runs round until it stands on the prize that the server has drawn. */
export class dialgamectrl extends Component {
  prfbAward!: Prefab;
  /** Told at each step of the light. */
  onPass: (() => void) | null = null;

  itemsLength = 19;
  slowRange = 15;
  minRollCycle = 1;
  awardEffectKeepTime = 8;
  curSelectIndex = 0;
  isRolling = false;
  rollSpeed = 0;
  rollStatus: number = Phase.SpeedUp;
  maxRollSpeed = 2;
  minRollSpeed = 20;
  timerSlowr = 0;
  targetIndex = 0;
  startIndex = 0;
  cycleCount = 0;
  awardDetails: readonly TLuckyTurnTableHighDetail[] = [];
  readonly awardItemList: luadialawarditem[] = [];
  private readonly frames = new Frames();
  private readonly effects = new Map<string, Node>();
  private onFinish: (() => void) | null = null;

  override start(): void {
    this.scheduleOnce(() => {
      for (const { path } of Object.values(glows).flat()) resmanager.loadPrefabAsyn(path, () => {});
    }, LOAD_AFTER);
  }
  override onDestroy(): void {
    for (const node of this.effects.values()) if (!node.parent) node.destroy();
  }

  // ---- prizes

  /** The places keep the prizes that they are first given. */
  createAwardtItems(details: readonly TLuckyTurnTableHighDetail[]): void {
    this.awardDetails = details;
    if (this.awardItemList.length) return;
    for (let place = 0; place < this.itemsLength; place++) {
      const home = this.node.getChild(`reward_${place}`);
      if (!home) return reporter.error('error here', `the wheel has no place ${place}`);
      if (!details[place]) return reporter.error('vDetail[index] null, error here', `place ${place}`);
      const node = this.prfbAward();
      home.addChild(node);
      const cell = node.getComponent<luadialawarditem>('luadialawarditem')!;
      cell.setItem(place, details[place]);
      this.awardItemList.push(cell);
    }
  }

  // ---- what the panel asks for

  setFinishCallback(run: () => void): void {
    this.onFinish = run;
  }
  gameIsRolling(): boolean {
    return this.isRolling;
  }
  startRoll(targetIndex: number): void {
    this.stopAllAwardEffect();
    // Without a cell at this place the light would go round for ever.
    if (!this.awardItemList[targetIndex]) return;
    Object.assign(this, { isRolling: true, rollSpeed: FIRST_DELAY, rollStatus: Phase.SpeedUp, cycleCount: 0 });
    Object.assign(this, { targetIndex, startIndex: this.curSelectIndex, maxRollSpeed: 2, minRollSpeed: 20 });
    this.frames.begin();
  }
  /** The rest of the roll goes by quickly. */
  hurry(): void {
    this.frames.hurry();
  }
  /** A panel that is put away in the middle of it all stands still when it is opened again. */
  override onDisable(): void {
    if (!this.isRolling) return;
    this.isRolling = false;
    this.light(this.targetIndex);
  }

  // ---- motion

  override update(dt: number): void {
    if (!this.isRolling) return;
    this.frames.run(dt, () => {
      if (++this.timerSlowr >= this.rollSpeed / 2) this.step();
      return this.isRolling;
    });
  }
  private light(index: number): void {
    this.awardItemList[this.curSelectIndex]?.setSelect(false);
    this.awardItemList[index]?.setSelect(true);
    this.curSelectIndex = index;
  }
  private step(): void {
    this.timerSlowr = 0;
    if (this.rollStatus === Phase.SpeedUp) {
      this.rollSpeed = this.rollSpeed >= 4 ? this.rollSpeed - SPEED_UP : this.maxRollSpeed;
      if (this.rollSpeed === this.maxRollSpeed) this.rollStatus = Phase.Full;
    } else if (this.rollStatus === Phase.SlowDown)
      this.rollSpeed = this.rollSpeed <= this.minRollSpeed ? this.rollSpeed + SLOW_DOWN : this.minRollSpeed;
    const { itemsLength } = this;
    this.light((this.curSelectIndex + 1) % itemsLength);
    this.onPass?.();
    if (this.curSelectIndex === this.startIndex) this.cycleCount++;
    if (this.cycleCount < this.minRollCycle) return;
    const slowFrom = (this.targetIndex - Math.min(this.slowRange, itemsLength - 1) + itemsLength) % itemsLength;
    if (this.rollStatus === Phase.Full && this.curSelectIndex === slowFrom) this.rollStatus = Phase.SlowDown;
    if (this.rollStatus === Phase.SlowDown && this.curSelectIndex === this.targetIndex) this.finishRoll();
  }
  private finishRoll(): void {
    this.isRolling = false;
    this.showAwardEffect(this.curSelectIndex);
    this.scheduleOnce(() => this.onFinish?.(), PAUSE);
  }

  // ---- the light on a won place

  showAwardEffect(index: number): void {
    if (index === 0) this.shine('crown', index);
    else if (this.awardDetails[index]?.bisfloor) this.showFloorEffect(index);
    else this.shine('prize', index);
  }
  showFloorEffect(index: number): void {
    this.shine('treasure', index);
  }
  private shine(kind: Kind, index: number): void {
    const cell = this.awardItemList[index];
    if (!cell) return;
    for (const { path, layer, clips } of glows[kind]) {
      const node = this.effectAt(path);
      if (!node) continue;
      node.removeFromParent();
      cell[layer]().addChild(node);
      const player = node.getComponent(ClipPlayer)!;
      player.onEvent = (event) => {
        if (event === 'onPlayEnd' && player.playing === clips[0]) player.play(clips[1]);
      };
      player.play(clips[0]);
    }
    this.scheduleOnce(() => this.stopEffect(kind), this.awardEffectKeepTime);
  }
  /** Undefined while its looks haven't come. */
  private effectAt(path: string): Node | undefined {
    const known = this.effects.get(path);
    if (known?.isValid) return known;
    const made = resmanager.loadPrefab(path)?.();
    if (made) this.effects.set(path, made);
    return made;
  }
  private stopEffect(kind: Kind): void {
    for (const { path } of glows[kind]) {
      const node = this.effects.get(path);
      node?.getComponent(ClipPlayer)?.stop();
      node?.removeFromParent();
    }
  }
  stopAllAwardEffect(): void {
    for (const kind of ['prize', 'treasure', 'crown'] as const) this.stopEffect(kind);
  }
}
