import { GXMusic } from '../data/gxmusic';
import { type ClipPlayer, Component, DESIGN, Figure, type Node, stage, type TouchEvent } from '../engine';
import { backdrop } from './backdrop';
import { audiomanager } from './music';

/** From the right edge to the middle of the hint. */
const HINT_RIGHT = 90;
/** Room that the longest line and the title take. */
const WIDEST = 600;
/** Seconds that it waits at most for its pictures, behind the logo. */
const PATIENCE = 4;

/** The film of the first run, played by the game's own puppets. It is used like a video: play, pause, resume, stop. */
export class introfilm extends Component {
  film!: ClipPlayer;
  hint!: Node;
  /** The lines and the title, which get smaller where a narrow screen would cut them. */
  writings!: Node[];
  playing = false;
  /** Seconds. */
  currentTime = 0;
  private waited = 0;
  onCompleted: (() => void) | null = null;
  /** `time` in milliseconds. */
  onClicked: ((time: number) => void) | null = null;

  override onLoad(): void {
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      if (this.node.opacity) this.onClicked?.(event.time);
    });
    this.film.onEvent = (event) => this.cue(event);
    this.film.onFinished = () => this.onCompleted?.();
  }

  /** The whole stage is seen from top to bottom, whatever the screen's height; the hint keeps to its corner. */
  override onResize(): void {
    const { width, height } = stage.size;
    this.node.scale = height / DESIGN.height;
    this.hint.x = (width / 2 - stage.margin) / this.node.scale - HINT_RIGHT;
    for (const writing of this.writings) writing.scale = Math.min(1, width / this.node.scale / WIDEST);
    for (const scenery of this.node.getComponentsInChildren(backdrop)) scenery.fitInto(this.node.scale);
  }

  play(): void {
    this.playing = true;
    this.node.opacity = 0;
    this.currentTime = this.waited = 0;
    this.film.enabled = true;
    this.film.play('film');
    audiomanager.playSound(GXMusic.GuideBgMusic, true, 0.8, true);
  }
  pause(): void {
    if (this.playing) this.film.enabled = false;
  }
  resume(): void {
    if (this.playing) this.film.enabled = true;
  }
  stop(): void {
    this.playing = false;
    this.film.enabled = false;
    audiomanager.stopMusic();
  }

  override update(dt: number): void {
    if (stage.awaitsTurn) this.film.speed = 0;
    if (!this.playing || !this.film.enabled || stage.awaitsTurn) return;
    // Pictures are asked for by the first frame, so only then it is known whether some are missing.
    const isBeginning = this.currentTime > 0 && this.node.opacity === 0;
    const waits = isBeginning && this.waited < PATIENCE && Boolean(stage.screen?.isPainting);
    if (isBeginning && !waits) this.node.opacity = 255;
    this.film.speed = waits ? 0 : 1;
    if (waits) this.waited += dt;
    else this.currentTime += dt;
  }

  /** "regent walk" lets a puppet do something. */
  private cue(event: string): void {
    const [who, what] = event.split(' ');
    const puppet = this.node.find(who)?.getComponent(Figure);
    puppet?.play(what, what === 'walk' || what === 'idle');
  }
}
