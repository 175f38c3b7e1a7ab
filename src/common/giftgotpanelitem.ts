/*
 * Draws one row of the list of gains. `setItem` replaces the old icon with a general's head for
 * chips or an item cell for other things. The two builders store the new node in `icon` and return
 * the colour for the name, so they must run before the icon is attached and the text is written.
 */
import { getConfigStruct } from '../data/configdata';
import { FontColor } from '../data/constants';
import { getBasePetId, getColorByLv, getItemLight } from '../data/datamanager';
import { Component, type Node, type RichText } from '../engine';
import type { pethead } from '../generals/pethead';
import { ITEMTYPE_EQUIP, ITEMTYPE_GENERALCHIP } from '../proto';
import { colorString } from '../shell/nodes';
import { resmanager } from '../shell/resmanager';
import { itemCell } from './cells';

const ICON_X = -92;
const ICON_SCALE = 0.64;
/** From this class on, pieces of equipment are gold. */
const GOLD_CLASS = 6;

/** A thing acquired: icon, name in its colour, and count. */
export class giftgotpanelitem extends Component {
  rchTxtName!: RichText;
  splitLine!: Node;

  index = 0;
  private icon: Node | null = null;

  updateItem(index: number, { id, count }: { id: number; count: number }): void {
    this.index = index;
    // The line separates a row from the one above, so the first row has none.
    this.splitLine.active = index > 0;
    this.setItem(id, count);
  }
  setItem(id: number, count: number): void {
    const config = getConfigStruct('mitemcfMap', id);
    if (!config) return;
    // The row can be filled again, and the former icon would otherwise stay beneath the new one.
    this.icon?.destroy();
    const isChip = config.shitemtype === ITEMTYPE_GENERALCHIP;
    const color = isChip ? this.showHead(id) : this.showCell(id, config.shitemtype === ITEMTYPE_EQUIP);
    if (this.icon) this.node.addChild(this.icon);
    this.rchTxtName.text = colorString(color, config.sitemname) + colorString(FontColor.WHITE, ` x${count}`);
  }
  private showHead(id: number): string {
    const head = resmanager.instantiate('pet', 1)?.getComponent<pethead>('pethead');
    // Set to null when no head could be made, so that the destroyed icon isn't attached again;
    // name and count still appear.
    this.icon = head?.node ?? null;
    if (!head) return getItemLight(id);
    head.node.setPosition(ICON_X, 0).scale = ICON_SCALE;
    head.setItem(-1, getBasePetId(id), 0);
    for (const part of [head.numlab.node, head.progressnode]) part.active = false;
    return getItemLight(id);
  }
  private showCell(id: number, isEquipment: boolean): string {
    const cell = itemCell({ x: ICON_X, size: 104 * ICON_SCALE });
    this.icon = cell.node;
    cell.setItem(id);
    if (!isEquipment) return FontColor.WHITE;
    // Read after `setItem`, once the cell has its item. Class 6 gives gold, class 5 the colour
    // from `getColorByLv`.
    const grade = cell.getClassLv();
    return grade >= GOLD_CLASS ? FontColor.GOLD : getColorByLv(grade);
  }
}
