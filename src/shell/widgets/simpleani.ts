import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Action, type Clip, ClipPlayer, Component, call, delay, fadeIn, sequence } from '../../engine';

const CLICK_EFFECT = 'clickeffect';

/** An effect that plays once and then hides, goes for good, or returns to the pool it came from. */
export class simpleani extends Component {
  /** The clip to play; "clickeffect" marks the ripples below the finger. */
  aniName = '1';
  bcleanup = false;
  bEndHide = false;

  private get player(): ClipPlayer | null {
    return this.getComponent(ClipPlayer);
  }
  override onLoad(): void {
    if (this.player) this.player.onFinished = () => this.onPlayEnd();
  }

  playAni(clip: string): void {
    this.player?.play(clip);
  }
  onPlayEnd(): void {
    if (this.bEndHide) this.node.active = false;
    else if (this.bcleanup) this.node.destroy();
    else {
      postEvent(this.aniName === CLICK_EFFECT ? userEvent.clickaddtopool : userEvent.aniaddtopool, this.node);
      this.node.removeFromParent();
    }
  }

  getAniClipByName(name: string): Clip | null {
    const clips = this.player?.clips ?? [];
    return clips.find((clip) => clip.name === name) ?? clips[0] ?? null;
  }
  /** Seconds until the effect hits, or until its end when it hits nobody. */
  getDurationTime(clip: Clip): number {
    const hit = clip.events?.find((event) => event.name === 'onAttack');
    return (hit?.time ?? clip.seconds) / (this.player?.speed || 1);
  }
  /** Plays the effect and lasts until it hits. */
  createTimeAnimation(name: string, noFade = false): Action {
    this.aniName = name;
    const clip = this.getAniClipByName(name);
    if (!clip) return delay(0.01);
    const start = noFade ? delay(0.01) : fadeIn(0.05);
    return sequence(
      start,
      call(() => {
        this.node.opacity = 255;
        this.playAni(clip.name);
      }),
      delay(this.getDurationTime(clip)),
    );
  }
}
