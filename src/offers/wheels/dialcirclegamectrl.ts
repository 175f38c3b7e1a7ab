import { wheelRing } from '../../art/wheels';
import { Component, type Node, type Sprite } from '../../engine';
import type { TLuckyTurnTableItemDb } from '../../proto';
import { angleDistance, getAngle2_side } from '../../shell/nodes';
import type { Prefab } from '../../shell/widgets/cells';
import { Frames } from './frames';
import type { luadialcircleawarditem } from './luadialcircleawarditem';

const Phase = { SpeedUp: 0, Full: 1, SlowDown: 2 } as const;

/** The pointer turns against the ring and twice as fast: seen from the ring, it has three times the ring's speed. */
const OVER = 3;
const [FIRST_SPEED, SPEED_UP] = [1, 0.5];
/** If the right moment to slow down hasn't come after so many rounds, the wheel slows down anyway. */
const MOST_ROUNDS = 7;
/** The pointer comes to rest behind this share of a cell, and only when it is slow. */
const [REST, SLOW] = [0.49, 0.2];
const REFRESH = { speed: 8, seconds: 1 };
/** After a roll: time to see where it has stopped. */
const PAUSE = 0.5;
const DRIFT = { speed: 0.1, change: 0.001, push: 0.03, turn: 0.02, every: 5 };

/** How far the pointer goes over the ring while the ring slows from one speed to the other. */
function wayToStop(from: number, to: number, step: number): number {
  let way = 0;
  for (let n = 0; from - step * n > to; n++) way += OVER * (from - step * n);
  return way;
}

/** The round wheel: its prizes, and how ring and pointer run until the pointer stands on the prize that the server has drawn. */
export class dialcirclegamectrl extends Component {
  nodeSoup!: Node;
  nodeItems!: Node;
  face!: Sprite;
  prfbAwardItem!: Prefab;
  /** Told each time the pointer has gone over a line. */
  onPass: (() => void) | null = null;

  readonly awardItemList: luadialcircleawarditem[] = [];
  /** Angles of the ring and of the pointer on the screen. */
  curItemsAngle = 0;
  curSoupAngle = 0;
  /** Angle of the pointer as seen from the ring, clockwise from the first cell. */
  curTotalAngle = 0;
  curIndex = 0;
  onePieceAngle = 45;
  isRolling = false;
  isRefreshing = false;
  rollStatus: number = Phase.SpeedUp;
  rollSpeed = 0;
  maxRollSpeed = 7;
  minRollSpeed = 0.1;
  slowDownStep = 0.05;
  minRollCycle = 4;
  endIndex = 0;
  startIndex = 0;
  curSelectIndex = 0;
  cycleCount = 0;
  passOne = false;
  rangeToSlowDown = 0;
  peaceItemAngle = 0;
  autoMovAcc = 0;
  autoMovDir = true;
  private readonly frames = new Frames();
  private onFinish: (() => void) | null = null;

  override start(): void {
    this.schedule(this.remakeAutoMoveAcc, DRIFT.every);
  }

  // ---- prizes

  createAwardtItems(list: readonly TLuckyTurnTableItemDb[]): void {
    if (!list.length) return;
    this.onePieceAngle = 360 / list.length;
    this.face.picture = wheelRing(list.length);
    for (const surplus of this.awardItemList.splice(list.length)) surplus.node.destroy();
    for (const [place, { iitemid, iitemnum, istatus }] of list.entries()) {
      const cell = (this.awardItemList[place] ??= this.addCell());
      cell.setPlace(place, list.length);
      cell.setItem(iitemid, iitemnum, istatus);
    }
    this.turnTo(this.curItemsAngle, this.curSoupAngle);
  }
  private addCell(): luadialcircleawarditem {
    const node = this.prfbAwardItem();
    this.nodeItems.addChild(node);
    return node.getComponent<luadialcircleawarditem>('luadialcircleawarditem')!;
  }
  selectItem(index: number): void {
    this.awardItemList[this.curSelectIndex]?.setLight(false);
    this.awardItemList[index]?.setLight(true);
    this.curSelectIndex = index;
  }

  // ---- what the panel asks for

  setFinishCallback(run: () => void): void {
    this.onFinish = run;
  }
  gameIsRolling(): boolean {
    return this.isRolling;
  }
  startRoll(endIndex: number): void {
    if (this.isRefreshing) return;
    this.awardItemList[this.curSelectIndex]?.setLight(false);
    // Without a cell at this place the light would go round for ever.
    if (!this.awardItemList[endIndex]) return;
    Object.assign(this, { isRolling: true, rollSpeed: FIRST_SPEED, rollStatus: Phase.SpeedUp, cycleCount: 0 });
    Object.assign(this, { endIndex, startIndex: this.curSelectIndex, maxRollSpeed: 7, minRollSpeed: 0.1 });
    this.rangeToSlowDown = wayToStop(this.maxRollSpeed, this.minRollSpeed, this.slowDownStep);
    this.frames.begin();
  }
  /** The rest of the roll goes by quickly. */
  hurry(): void {
    this.frames.hurry();
  }
  startRefresh(): void {
    if (this.isRolling) return;
    this.awardItemList[this.curSelectIndex]?.setLight(false);
    this.isRefreshing = true;
    this.rollSpeed = REFRESH.speed;
    this.scheduleOnce(this.endRefresh, REFRESH.seconds);
  }
  private readonly endRefresh = (): void => {
    this.rollSpeed = 0;
    this.isRefreshing = false;
    this.peaceItemAngle = this.curItemsAngle;
  };
  /** A panel that is put away in the middle of it all stands still when it is opened again. */
  override onDisable(): void {
    if (this.isRefreshing) this.endRefresh();
    if (this.isRolling) this.stop(this.endIndex);
  }

  // ---- motion

  override update(dt: number): void {
    if (this.isRolling) return this.frames.run(dt, () => this.rollOn());
    if (!this.isRefreshing) this.drift();
    this.turnTo(this.curItemsAngle + this.rollSpeed * dt * 60, this.curSoupAngle);
  }
  private turnTo(ring: number, pointer: number): void {
    this.curItemsAngle = ring % 360;
    this.curSoupAngle = pointer % 360;
    this.node.angle = this.curItemsAngle;
    this.nodeSoup.angle = this.curSoupAngle - this.curItemsAngle;
    for (const cell of this.awardItemList) cell.hang(this.curItemsAngle);
  }

  /** A sixtieth of a second of a roll; false once it is over. */
  private rollOn(): boolean {
    this.rollingUpdate();
    this.turnTo(this.curItemsAngle + this.rollSpeed, this.curSoupAngle - 2 * this.rollSpeed);
    const angle = -((this.curSoupAngle - this.curItemsAngle) % 360);
    this.curTotalAngle = angle < 0 ? angle + 360 : angle;
    const index = Math.floor(this.curTotalAngle / this.onePieceAngle);
    if (index !== this.curIndex) this.onPass?.();
    this.curIndex = index;
    return this.isRolling;
  }
  private rollingUpdate(): void {
    const isAtStart = this.curIndex === this.startIndex;
    if (isAtStart && !this.passOne) this.cycleCount++;
    this.passOne = isAtStart;
    this.changeSpeed();
    if (this.rollStatus === Phase.Full && this.cycleCount >= this.minRollCycle && this.isSlowDownTiming()) {
      this.rollSpeed = this.maxRollSpeed;
      this.rollStatus = Phase.SlowDown;
    }
    if (this.rollStatus === Phase.Full && this.cycleCount > MOST_ROUNDS) this.rollStatus = Phase.SlowDown;
    if (this.rollStatus !== Phase.SlowDown || this.rollSpeed > SLOW || this.curIndex !== this.endIndex) return;
    if (this.curTotalAngle % this.onePieceAngle > REST * this.onePieceAngle) this.finishRoll();
  }
  private changeSpeed(): void {
    if (this.rollStatus === Phase.SpeedUp) {
      this.rollSpeed = this.rollSpeed >= this.maxRollSpeed ? this.maxRollSpeed : this.rollSpeed + SPEED_UP;
      if (this.rollSpeed >= this.maxRollSpeed) this.rollStatus = Phase.Full;
    } else if (this.rollStatus === Phase.SlowDown)
      this.rollSpeed = this.rollSpeed <= this.minRollSpeed ? this.minRollSpeed : this.rollSpeed - this.slowDownStep;
  }
  /** Whether slowing down now would end at the target; the pointer is moved on by what is still missing. */
  private isSlowDownTiming(): boolean {
    const target = (this.endIndex + 0.5) * this.onePieceAngle;
    this.rangeToSlowDown %= 360;
    const reach = OVER * this.maxRollSpeed;
    const stop = (this.curTotalAngle + this.rangeToSlowDown) % 360;
    if (stop >= target) {
      const gap = target + 360 - stop;
      return stop + reach > 360 && gap > 0 && gap < reach;
    }
    if (target - stop >= reach) return false;
    this.curSoupAngle -= target - stop;
    return true;
  }
  private finishRoll(): void {
    this.stop(this.curIndex);
    this.scheduleOnce(() => this.onFinish?.(), PAUSE);
  }
  private stop(index: number): void {
    this.selectItem(index);
    this.isRolling = false;
    this.peaceItemAngle = this.curItemsAngle;
  }

  /** At rest the ring sways a little. */
  private drift(): void {
    const { peaceItemAngle, curItemsAngle } = this;
    if (angleDistance(peaceItemAngle, curItemsAngle) > this.onePieceAngle / 2)
      this.push(DRIFT.push, getAngle2_side(peaceItemAngle, curItemsAngle) !== 0);
    this.autoMovAcc = this.autoMovDir ? Math.min(0, this.autoMovAcc + DRIFT.change) : Math.max(0, this.autoMovAcc - DRIFT.change);
    this.rollSpeed = Math.min(DRIFT.speed, Math.max(-DRIFT.speed, this.rollSpeed + this.autoMovAcc));
  }
  private push(strength: number, back: boolean): void {
    this.autoMovDir = back;
    this.autoMovAcc = (back ? -1 : 1) * strength * Math.random();
  }
  private readonly remakeAutoMoveAcc = (): void => this.push(DRIFT.turn, !this.autoMovDir);
}
