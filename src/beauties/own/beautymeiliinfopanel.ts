import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getBeautyName, getItemColor, getMeiliValue } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** A note beside the finger: how strong a beauty's four charms are. */
export class beautymeiliinfopanel extends panelbase {
  /** A finger that was lifted while the note still loaded can't take it away any more. */
  override bHideClickOut = true;
  typelab!: Label[];
  attlab!: Label[];
  namelab!: Label;
  headnode!: Node;
  private head!: item;

  override onLoad(): void {
    super.onLoad();
    this.head = createItemIcon(this.headnode);
    for (const [i, type] of this.typelab.entries()) type.text = `${getTips(`beautyatt${i + 1}`)}：`;
  }
  override show(father: PanelOwner | null, beauty = 0): void {
    super.show(father, false, true);
    this.loadInfo(beauty);
  }
  private loadInfo(beauty: number): void {
    this.namelab.text = getBeautyName(beauty);
    this.namelab.node.color = getItemColor(beauty);
    this.head.setItem(beauty);
    this.head.setBgVisible(true);
    this.head.setCanClickShowDetail(false);
    for (const [i, charm] of this.attlab.entries()) charm.text = String(getMeiliValue(beauty, i + 1));
  }
}
