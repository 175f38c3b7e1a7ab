/*
 * Announces a new level with a sound, a flare of light and a hint that fades in and out until the
 * panel is closed by a tap.
 */
import { type ClipPlayer, fadeTo, type Label, repeat, sequence } from '../../engine';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/**
 * Length of one fade; dimming to 100 and coming back to 255 takes two of them.
 */
const BREATH = 1;

/** The night watch has reached a new level. */
export class wartokenuptippanel extends panelbase {
  protected override readonly leavesAnimated = true;
  lblLevel!: Label;
  lblHint!: Label;
  /** Flares up, and then keeps turning. */
  light!: ClipPlayer;

  override onLoad(): void {
    super.onLoad();
    this.bHideClickOut = true;
  }
  override show(father: PanelOwner | null, level: number): void {
    super.show(father);
    this.lblLevel.text = String(level);
    postEffect('systemunlock');
    this.light.play('award');
    this.scheduleOnce(() => (this.light.onFinished = () => this.light.play('idle')));
    const hint = this.lblHint.node;
    // An earlier showing may have left its endless fade running, which would work against the new
    // one.
    hint.stopAllActions();
    hint.opacity = 255;
    hint.runAction(repeat(sequence(fadeTo(BREATH, 100), fadeTo(BREATH, 255))));
  }
  override onBtnClick(): void {
    this.hide();
  }
}
