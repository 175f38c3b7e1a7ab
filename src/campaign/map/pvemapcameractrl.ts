import { Component, type Node, over, type Point, stage } from '../../engine';

/** Units a second. */
const FLIGHT = 800;
const RETURN = 700;
/** The camera never shows the first units of the map. */
const MARGIN = 80;
const SHAKE = { reach: 8, seconds: 0.5 };

/** Follows somebody over the map, and lets go when the player drags it. A position is what lies at the screen's lower left. */
export class pvemapcameractrl extends Component {
  /** What is looked at: it moves and grows against the camera. */
  view!: Node;
  zoomRatio = 1;
  canShake = true;
  shakeDuration = SHAKE.seconds;
  private at: Point = { x: 0, y: 0 };
  /** What is in the middle of the screen, which another size of it doesn't change. */
  private seen: Point | null = null;
  private size = { width: 0, height: 0 };
  private target: Node | null = null;
  private stopFollow = false;

  init(): void {
    this.setZoom(1);
  }
  setTarget(target: Node): void {
    this.target = target;
  }
  setMapSize({ width, height }: { width: number; height: number }): void {
    this.size = { width, height };
  }
  setZoom(zoom: number): void {
    const middle = this.middle();
    this.zoomRatio = zoom;
    this.setPos(this.toShow(middle));
  }

  private get window(): { width: number; height: number } {
    const { width, height } = stage.size;
    return { width: width / this.zoomRatio, height: height / this.zoomRatio };
  }
  private middle(): Point {
    const { width, height } = this.window;
    return { x: this.at.x + width / 2, y: this.at.y + height / 2 };
  }
  /** The position that has the place in the middle of the screen. */
  private toShow({ x, y }: Point): Point {
    const { width, height } = this.window;
    return { x: x - width / 2, y: y - height / 2 };
  }
  clampPos({ x, y }: Point): Point {
    const { width, height } = this.window;
    const limit = (value: number, from: number, to: number) => Math.max(from, Math.min(Math.max(from, to), value));
    return { x: limit(x, MARGIN, this.size.width - width), y: limit(y, 0, this.size.height - height) };
  }
  setPos(position: Point): void {
    this.at = this.clampPos(position);
    this.seen = this.middle();
    const { width, height } = stage.size;
    this.view.scale = this.zoomRatio;
    this.view.setPosition(-this.at.x * this.zoomRatio - width / 2, -this.at.y * this.zoomRatio - height / 2);
  }
  override onResize(): void {
    if (this.seen) this.setPos(this.toShow(this.seen));
  }
  getPos(): Point {
    return { ...this.at };
  }

  setStopFollow(stopped: boolean): void {
    this.stopFollow = stopped;
  }
  isFollow(): boolean {
    return !this.stopFollow;
  }
  override lateUpdate(): void {
    if (this.target && !this.stopFollow) this.setPos(this.toShow(this.target));
  }

  /** The map moves with the finger. */
  moveOffset({ x, y }: Point): void {
    this.setPos({ x: this.at.x - x / this.zoomRatio, y: this.at.y - y / this.zoomRatio });
  }
  /** Glides until the place is seen. */
  moveOffsetAni(place: Point, done: () => void): void {
    this.glide(this.toShow(place), FLIGHT, done);
  }
  /** Glides back to the one it follows. */
  refollow(done: () => void): void {
    const to = this.target ? this.toShow(this.target) : this.at;
    this.glide(to, RETURN, () => {
      this.stopFollow = false;
      done();
    });
  }
  private glide(position: Point, speed: number, done: () => void): void {
    const [from, to] = [this.at, this.clampPos(position)];
    const seconds = Math.hypot(to.x - from.x, to.y - from.y) / speed;
    const fly = over(
      Math.max(0.01, seconds),
      () => (share) => this.setPos({ x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }),
      'quadOut',
    );
    this.node.stopAllActions();
    this.node.runAction(fly);
    this.unschedule(this.landed);
    this.landed = done;
    this.scheduleOnce(this.landed, Math.max(0.01, seconds) + 0.02);
  }
  private landed: () => void = () => {};

  shakeCamera(): void {
    if (!this.canShake) return;
    const begin = () => (share: number) => {
      const strength = SHAKE.reach * (1 - share);
      const { x, y } = this.at;
      this.view.setPosition(
        -x * this.zoomRatio - stage.size.width / 2 + Math.sin(share * 60) * strength,
        -y * this.zoomRatio - stage.size.height / 2 + Math.cos(share * 47) * strength,
      );
    };
    this.view.runAction(over(this.shakeDuration, begin));
  }
  stopShake(): void {
    this.view.stopAllActions();
    this.setPos(this.at);
  }
}
