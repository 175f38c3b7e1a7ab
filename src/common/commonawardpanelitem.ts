import { getConfigStruct } from '../data/configdata';
import { FontColor } from '../data/constants';
import { getNeedLengthSliceStr, getPetName } from '../data/datamanager';
import { Component, type Label } from '../engine';
import { ITEMTYPE_GENERAL } from '../proto';
import type { ItemRecord, item } from './item';

const NAME_LENGTH = 5;

export interface AwardEntry {
  readonly award: ItemRecord;
  /** A tap tells about the thing. */
  readonly tells?: boolean;
  /** A tap chooses it. */
  readonly onChosen?: (cell: item, id: number) => void;
}

/** An award of the award panel: its cell, and its name below. */
export class commonawardpanelitem extends Component {
  icon!: item;
  lblName!: Label;
  index = 0;

  updateItem(index: number, { award, tells = true, onChosen }: AwardEntry): void {
    const { icon } = this;
    this.index = index;
    icon.setItemStruct(award);
    icon.setCallBack(null, onChosen && ((cell: item) => onChosen(cell, award.iitemid || award.iawardid || 0)));
    // If a tap chooses the award, it doesn't open the packet's details as well.
    icon.setCanClickShowDetail(tells && !onChosen);
    this.lblName.text = this.nameOf(icon.getItemId());
    this.lblName.node.color = FontColor.WHITE;
  }
  private nameOf(id: number): string {
    const config = getConfigStruct('mitemcfMap', id);
    if (!config) return '';
    return getNeedLengthSliceStr(config.shitemtype === ITEMTYPE_GENERAL ? getPetName(id) : config.sitemname, NAME_LENGTH);
  }
}
