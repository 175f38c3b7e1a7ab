import { getConfigStruct } from '../data/configdata';
import { FontColor } from '../data/constants';
import { getNeedLengthSliceStr, getPetName } from '../data/datamanager';
import { Component, type Label } from '../engine';
import { ITEMTYPE_GENERAL } from '../proto';
import { createItemIcon } from '../shell/commonutils';
import type { ItemRecord, item } from './item';

const NAME_LENGTH = 5;

/** An award of the award panel: its cell, and its name below. */
export class commonawardpanelitem extends Component {
  lblName!: Label;
  private icon: item | null = null;

  /** The item cell, as large as a finger's tip. */
  private cell(): item {
    if (this.icon) return this.icon;
    this.icon = createItemIcon(this, 0, 20) as item;
    this.icon.setBgVisible(true);
    this.icon.node.scale = 0.72;
    return this.icon;
  }

  /** With a callback a tap chooses the award; it gets this cell's item. */
  setItemStruct(award: ItemRecord, target?: unknown, callback?: ((cell: item) => void) | null, noDetail = false): void {
    const item = this.cell();
    item.setItemStruct(award);
    item.setEnable(Boolean(callback));
    item.setCallBack(target, callback);
    item.setCanClickShowDetail(!noDetail);
    this.lblName.text = this.nameOf(item.getItemId());
    this.lblName.node.color = FontColor.WHITE;
  }
  private nameOf(id: number): string {
    const config = getConfigStruct('mitemcfMap', id);
    if (!config) return '';
    return getNeedLengthSliceStr(config.shitemtype === ITEMTYPE_GENERAL ? getPetName(id) : config.sitemname, NAME_LENGTH);
  }
}
