import { getItemSpriteFrame } from '../../data/datamanager';
import type { Label, Node, Sprite } from '../../engine';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { simpleani } from '../../shell/widgets/simpleani';
import { outputsOf, perMinute } from './outputs';

interface ProfitRow {
  readonly node: Node;
  readonly icon: Sprite;
  readonly lblBefore: Label;
  readonly lblNow: Label;
}

/** A new land has opened: what the last one sent in a minute, and what this one sends. */
export class pveprofitpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  rows!: readonly ProfitRow[];
  aninode!: simpleani;

  override onLoad(): void {
    super.onLoad();
    // What says that a tap beside the sheet closes it stands in the light around it, which belongs to the panel.
    this.node.listen('touchend', () => this.onClickPanelOut());
  }
  override show(father: PanelOwner | null, chapter: number): void {
    super.show(father);
    postEffect('systemunlock');
    this.aninode.playAni('sysunlock');
    const [before, now] = [outputsOf(chapter - 1), outputsOf(chapter)];
    for (const [i, { node, icon, lblBefore, lblNow }] of this.rows.entries()) {
      node.active = before[i].rate > 0 && now[i].rate > 0;
      icon.picture = getItemSpriteFrame(now[i].id);
      lblBefore.text = `${perMinute(before[i].rate)}/m`;
      lblNow.text = `${perMinute(now[i].rate)}/m`;
    }
  }
}
