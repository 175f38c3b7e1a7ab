/*
 * Shows the name, the picture and the effects of a kind of house at level 1. All of it is read
 * from the configuration by kind when show is called; nothing is sent, and no house has to exist.
 * Effects fill the lines in the order of the row.
 */
import { housePicture } from '../../art/fairyland/houses';
import { setPanelTitle } from '../../common/panelframe';
import { getFairyLandCf } from '../../data/configdata';
import type { Label, Sprite } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { effectName, effectsIn, effectText, houseName } from './isles';

/** What a house will be good for, before it is built. */
export class fairylandpreviewpanel extends panelbase {
  override bHideClickOut = true;
  buildsprite!: Sprite;
  /** Two lines: what, and how much of it. */
  lines!: readonly (readonly [name: Label, value: Label])[];

  override show(father: PanelOwner | null, type = 0): void {
    super.show(father);
    const row = getFairyLandCf(type, 1);
    setPanelTitle(this.node, houseName(type));
    if (row) this.buildsprite.picture = housePicture(row.pic_url) ?? this.buildsprite.picture;
    const effects = effectsIn(row);
    // Goes by the lines and not by the effects: a line without an effect is hidden, and effects
    // beyond the last line aren't shown.
    for (const [i, [name, value]] of this.lines.entries()) {
      const effect = effects[i];
      name.node.active = value.node.active = effect !== undefined;
      if (!effect) continue;
      name.text = `${effectName(effect[0], true)}：`;
      value.text = effectText(...effect, true);
    }
  }
}
