/*
 * Shows the device's sound and battle settings as toggles and passes each change straight on, so
 * there is nothing to confirm. Sound goes through the audio manager, battle display directly into
 * local storage.
 */
import { getMutiFightFlag } from '../../data/localrecords';
import { services, type Toggle } from '../../engine';
import { audiomanager } from '../../shell/music';
import { panelbase } from '../../shell/panelbase';

/** What this device remembers of the player's taste: music, sound effects, and how battles are shown. */
export class settingspanel extends panelbase {
  toggleMusic!: Toggle;
  toggleEffect!: Toggle;
  toggle1v1!: Toggle;
  toggle5v5!: Toggle;

  override onLoad(): void {
    super.onLoad();
    this.toggleMusic.checked = audiomanager.musicIsEnable;
    this.toggleEffect.checked = audiomanager.effectIsEnable;
    this.initFightToggle();
    // Attached last, so that setting the initial state above can't call the handler and store it
    // again.
    for (const toggle of [this.toggleMusic, this.toggleEffect, this.toggle1v1, this.toggle5v5])
      toggle.onChange = (changed) => this.onToggleClick(changed);
  }
  private initFightToggle(): void {
    (getMutiFightFlag() ? this.toggle5v5 : this.toggle1v1).checked = true;
  }

  /** Takes effect at once. */
  onToggleClick(toggle: Toggle): void {
    // Whatever isn't a sound toggle is one of the battle pair: a tap on 5v5 stores 'true', on 1v1
    // 'false'.
    if (toggle === this.toggleMusic) audiomanager.enableMusic(toggle.checked);
    else if (toggle === this.toggleEffect) audiomanager.enableEffect(toggle.checked);
    else services.storage.set('mutifight', String(toggle === this.toggle5v5));
  }
}
