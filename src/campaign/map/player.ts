import { generalFigure } from '../../art/puppet';
import { getTips } from '../../data/configdata';
import { MoveDir } from '../../data/constants';
import { Component, call, type Label, moveTo, type Node, type Point, sequence, stage } from '../../engine';
import type { spinectrl } from '../../shell/widgets/spinectrl';

const SPEED = { normal: 100, high: 250 };
/** Seconds, through however many lands the way leads. */
const LONGEST_WALK = 2.5;
const HEIGHT = 180;
/** Nobody strolls closer to the edge of the map. */
const EDGE = 130;
const GAP = 50;
const WANDER = { seconds: 10, legs: 10 };
const STATUS = { idle: 0, moving: 4 } as const;

type Arrival = (params: readonly unknown[]) => void;
interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}
const clamp = (value: number, from: number, length: number): number => Math.max(from, Math.min(from + length, value));

/** Somebody who walks the map: the player's own avatar, other travellers, and the bandit. */
export class player extends Component {
  playerani!: spinectrl;
  nodeName?: Node;
  lblNickName?: Label;
  lblPlayerLevel?: Label;

  dir: number = -1;
  moveSpeed = SPEED.normal;
  playerUin = '';
  enableMove = true;
  private status: number = STATUS.idle;
  private land: Node | null = null;
  private moveRect: Rect = { x: EDGE, y: EDGE, width: 2450, height: 1340 };
  private way: Point[] = [];
  /** Where it walks to just now. */
  private leg: Point | null = null;
  private walking = false;
  private isAutoMoving = false;
  private arrival: { target: unknown; run: Arrival | null; params: readonly unknown[] } = { target: null, run: null, params: [] };
  private bCallBack = false;
  private tapped: { target: unknown; run: ((playerUin: string) => void) | null } = { target: null, run: null };

  setSpeed(speed: number): void {
    this.moveSpeed = speed;
  }
  setSpeedToHigh(): void {
    this.moveSpeed = SPEED.high;
  }
  resetSpeedToNormal(): void {
    this.moveSpeed = SPEED.normal;
  }
  getPlayerHeight(): number {
    return HEIGHT;
  }
  isIdle(): boolean {
    return this.status === STATUS.idle;
  }
  isMoving(): boolean {
    return this.walking;
  }
  setIdle(): void {
    this.status = STATUS.idle;
  }

  /** Called once on arrival, if it is armed then. */
  setCallBack(target: unknown, run: Arrival | null, params: readonly unknown[] = []): void {
    this.arrival = { target, run, params };
  }
  setNeedCallBack(needed: boolean): void {
    this.bCallBack = needed;
  }

  // ---- places

  setBackGround(land: Node): void {
    this.land = land;
  }
  setMapSize({ width, height }: { width: number; height: number }): void {
    Object.assign(this.moveRect, { width: width - 2 * EDGE, height: height - 2 * EDGE });
  }
  setCurChapterPosition({ x, y }: Point): void {
    this.node.setPosition(x, y);
  }
  clampPos({ x, y }: Point): Point {
    const { moveRect } = this;
    return { x: clamp(x, moveRect.x, moveRect.width), y: clamp(y, moveRect.y, moveRect.height) };
  }
  makeRandomPos({ x, y }: Point, radius: number): Point {
    const angle = Math.random() * 2 * Math.PI;
    return this.clampPos({ x: x + radius * Math.cos(angle), y: y + radius * Math.sin(angle) });
  }

  // ---- walks

  /** Walks through the points. A stroll (`auto`) never breaks off a walk that has an aim. */
  moveToDest(points: readonly Point[] | null, auto: boolean): void {
    if (!points || (auto && this.walking && !this.isAutoMoving)) return;
    this.isAutoMoving = auto;
    this.way = points.map(({ x, y }) => ({ x, y }));
    this.status = STATUS.moving;
    this.node.stopAllActions();
    this.doMove();
  }
  /** At its high speed, and faster where the way leads through whole lands. Whoever is sent on again doesn't slow down. */
  rushTo(at: Point): void {
    const pace = Math.max(SPEED.high, this.walking ? this.moveSpeed : 0);
    this.setSpeed(Math.max(pace, Math.hypot(this.node.x - at.x, this.node.y - at.y) / LONGEST_WALK));
    this.moveToDest([at], false);
  }
  private doMove(): void {
    const { node } = this;
    const highest = (this.land?.height ?? Number.POSITIVE_INFINITY) - HEIGHT;
    for (let next = this.way.shift(); next; next = this.way.shift()) {
      const to = { x: next.x, y: Math.max(0, Math.min(highest, next.y)) };
      const [dx, dy] = [to.x - node.x, to.y - node.y];
      if (!dx && !dy) continue;
      const across = dx > 0 ? MoveDir.RIGHT : MoveDir.LEFT;
      const direction = Math.abs(dx) >= Math.abs(dy) ? across : dy > 0 ? MoveDir.UP : MoveDir.DOWN;
      this.walking = true;
      this.leg = next;
      this.setPlayerDir(direction);
      const arrive = () => {
        this.playerani.stopWalk(direction);
        this.doMove();
      };
      node.runAction(sequence(moveTo(Math.hypot(dx, dy) / this.moveSpeed, to.x, to.y), call(arrive)));
      return;
    }
    this.walking = false;
    this.leg = null;
    this.status = STATUS.idle;
    const { target, run, params } = this.arrival;
    if (!this.bCallBack || !run) return;
    this.bCallBack = false;
    run.call(target, params);
  }
  private setPlayerDir(direction: number): void {
    this.dir = direction;
    this.playerani.walk(direction);
  }
  /** Stops where it is, and nobody is told. */
  stopMove(direction: number = MoveDir.DOWN): void {
    this.node.stopAllActions();
    this.way = [];
    this.leg = null;
    this.walking = false;
    this.bCallBack = false;
    this.status = STATUS.idle;
    this.playerani.stopWalk(direction);
  }
  /** Stands still in the middle of a walk, until `resumeMove`. */
  pauseMove(): void {
    if (!this.leg) return;
    this.way.unshift(this.leg);
    this.leg = null;
    this.node.stopAllActions();
    this.playerani.stopWalk(this.dir);
  }
  resumeMove(): void {
    if (this.walking && !this.leg) this.doMove();
  }
  /** Steps, while the ground moves. */
  walkInPlace(): void {
    this.playerani.walk(MoveDir.RIGHT);
  }

  /** A stroll of about so many seconds, in so many legs. */
  startAutoMove(seconds: number, legs: number): void {
    let left = seconds * this.moveSpeed;
    const leg = left / legs;
    const points: Point[] = [{ x: this.node.x, y: this.node.y }];
    while (points.length < legs && left > 0) {
      const length = Math.min(left, leg * (0.5 + Math.random()));
      left -= length;
      points.push(this.makeRandomPos(points.at(-1)!, length));
    }
    this.moveToDest(points, true);
  }
  startAutoMoveBetweenPoints(count: number, points: readonly Point[]): void {
    const pick = () => points[Math.floor(Math.random() * points.length)];
    this.moveToDest(Array.from({ length: count }, pick), true);
  }
  /** Strolls on and on; between the given points, if there are any. */
  startFakePlayerAutoMove(points?: readonly Point[]): void {
    if (points) this.startAutoMoveBetweenPoints(WANDER.legs, points);
    else this.startAutoMove(WANDER.seconds, WANDER.legs);
    this.setCallBack(this, () => this.startFakePlayerAutoMove(points));
    this.setNeedCallBack(true);
  }
  startRealPlayerAutoMove(done: () => void): void {
    this.startAutoMove(WANDER.seconds, WANDER.legs);
    this.setCallBack(null, done);
    this.setNeedCallBack(true);
  }
  /** Walks straight to somebody, and stops short of him. */
  moveToTarget(target: Node | Component, speed?: number, gap = GAP): void {
    const { x, y } = target instanceof Component ? target.node : target;
    if (speed) this.moveSpeed = speed;
    const [dx, dy] = [x - this.node.x, y - this.node.y];
    const distance = Math.hypot(dx, dy);
    const share = distance ? (distance - gap) / distance : 0;
    this.moveToDest([{ x: this.node.x + dx * share, y: this.node.y + dy * share }], false);
  }

  /** Where the land lies once a finger has moved it by so much: its edge stays outside the window, and the figure at `at` inside. */
  getBgMovePos(delta: Point, at: Point): Point {
    const land = this.land!;
    const axis = (from: number, by: number, place: number, length: number, seen: number) => {
      const [whole, half] = [length * land.scale, seen / 2];
      const isAtEdge = (by > 0 && place * land.scale < half) || (by < 0 && place * land.scale > whole - half);
      return Math.min(0, Math.max(seen - whole, isAtEdge ? from : from - by * land.scale));
    };
    const { width, height } = stage.size;
    return { x: axis(land.x, delta.x, at.x, land.width, width), y: axis(land.y, delta.y, at.y, land.height, height) };
  }

  // ---- a rest from walking

  canMove(): boolean {
    return this.enableMove;
  }
  /** Nothing is to send it off for so many seconds. */
  resetStopMoveTimer(seconds: number): void {
    this.enableMove = false;
    this.unschedule(this.moveAbleTimer);
    this.scheduleOnce(this.moveAbleTimer, seconds);
  }
  readonly moveAbleTimer = (): void => {
    this.enableMove = true;
  };

  // ---- who it is

  setLook(general: number): void {
    this.playerani.getSpine().data = generalFigure(general, 0, 'tiny');
    this.playerani.idle();
  }

  showNickName(nickname: string, playerUin: string): void {
    this.playerUin = playerUin;
    if (!this.lblNickName) return;
    this.lblNickName.text = nickname;
    if (this.nodeName) this.nodeName.active = true;
  }
  showLevel(level: number | string): void {
    if (this.lblPlayerLevel) this.lblPlayerLevel.text = getTips('lvtips', level);
  }
  setClickCallback(run: (playerUin: string) => void, target: unknown): void {
    this.tapped = { target, run };
  }
  onBtnClick(): void {
    this.tapped.run?.call(this.tapped.target, this.playerUin);
  }

  // ---- blows

  doAttack(): void {
    this.playerani.playSeriesAni('attack_left');
  }
  doHit(): void {
    this.playerani.playSeriesAni('hit_left');
  }
  /** Three blows and two hits, towards the one who stands there. */
  doAttackList(direction: number): void {
    const side = direction > 0 ? 'right' : 'left';
    this.exchange([`attack_${side}`, `hit_${side}`, `attack_${side}`, `hit_${side}`, `attack_${side}`]);
  }
  protected exchange([first, ...others]: readonly string[]): void {
    this.playerani.playAnimation(first, false);
    const figure = this.playerani.getSpine();
    for (const name of others) figure.queue(name, false, 0);
    figure.queue('idle', true, 0);
  }
}
