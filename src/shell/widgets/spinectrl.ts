import { MoveDir } from '../../data/constants';
import { Component, Figure, type FigureData, stage } from '../../engine';

const ACTION = 0;
const STEPS = 1;
const names: Record<number, string> = {
  [MoveDir.UP]: 'up',
  [MoveDir.DOWN]: 'down',
  [MoveDir.LEFT]: 'left',
  [MoveDir.RIGHT]: 'right',
};
const wayOf = (direction: number): string => names[direction] ?? 'down';

/** What every character can do: stand, fight, be hit, walk, and change clothes. */
export class spinectrl extends Component {
  /** How he stands when nothing happens. */
  stance = 'idle';
  private aniname = '';
  private playother = false;
  private speed = 1;

  override onLoad(): void {
    this.node.listen('complete', this.onComplete, this);
  }

  getSpine(): Figure {
    return this.getComponent(Figure)!;
  }
  /** The stage's own pace when no speed is given. */
  setPlaySpeed(speed = 0): void {
    this.speed = speed || stage.timeScale || 1;
    // The stage hurries its figures along already.
    this.getSpine().timeScale = this.speed / (stage.timeScale || 1);
  }

  /** Somebody takes his place, and stands there; who knows no motion is a picture. */
  enter(data: FigureData, moves: boolean): void {
    this.getSpine().data = moves ? data : { ...data, animations: {} };
    this.idle();
  }
  idle(): void {
    this.setPlaySpeed();
    this.playAnimation(this.stance, true);
  }
  isIdle(): boolean {
    return this.getPlayingName() === this.stance;
  }
  attack(name: string): void {
    this.setPlaySpeed();
    this.playSeriesAni(name);
  }
  attackBig(): void {
    this.attack('attack02');
  }
  beAttack(): void {
    this.attack('beattack');
  }
  beAttack01(): void {
    this.attack(this.getSpine().has('beattack01') ? 'beattack01' : 'beattack');
  }
  /** Once, then back to standing. */
  playSeriesAni(name: string): void {
    this.playAnimation(name, false);
    this.getSpine().queue(this.stance, true, ACTION);
  }
  playAnimation(name: string, loop: boolean): void {
    this.getSpine().play(name, loop, ACTION);
  }

  /** Plays now, or `deferred`: hurries what plays now to its end first. */
  playAni(name: string, deferred = false, skipIfPlaying = false): void {
    if (skipIfPlaying && name === this.getPlayingName()) return;
    this.aniname = name;
    this.playother = deferred;
    if (deferred) this.setPlaySpeed(2);
    else this.playRemembered();
  }
  private playRemembered(): void {
    this.playother = false;
    this.setPlaySpeed(1);
    this.playSeriesAni(this.aniname);
  }
  private onComplete(): void {
    if (this.playother) this.playRemembered();
  }

  walk(direction: number): void {
    this.getSpine().play(`run_${wayOf(direction)}_loop`, true, STEPS);
  }
  stopWalk(direction: number): void {
    this.getSpine().play(`idle_${wayOf(direction)}`, true, STEPS);
  }

  hasSkin(name: string): boolean {
    return Boolean(this.getSpine().data?.skins[name]);
  }
  setSkin(name: string): void {
    if (this.hasSkin(name)) this.getSpine().skin = name;
    else console.debug('spinectrl hasnot skin :', name);
  }

  getPlayingName(): string {
    return this.getSpine().animation;
  }
  /** Seconds that an animation takes at the present speed. */
  getAniDurationTime(name: string): number {
    return (this.getSpine().data?.animations[name]?.duration ?? 0) / this.speed;
  }
  /** When in an animation the event comes, such as the hit of an attack. */
  getOnEventTime(animation: string, event: string): number {
    const time = this.getSpine().eventTime(animation, event);
    return time < 0 ? 0.1 : time;
  }
  /** One animation melts into the other over so many seconds. */
  changeAni(from: string, to: string, seconds: number): void {
    this.getSpine().setFade(from, to, seconds);
  }
}
