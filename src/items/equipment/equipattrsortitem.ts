/*
 * Shows one entry of the sort list and, when tapped, hands its index, key and shown name to the
 * callback.
 */
import { getTips } from '../../data/configdata';
import { EQUIP_SORT_SPEC_MODE } from '../../data/constants';
import { getAttName } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';

type OnTap = (index: number, key: number, name: string) => void;

const ON_WOOD = '#FCFCD4';

/** One way to look through the store. */
export class equipattrsortitem extends Component {
  background!: Sprite;
  lblName!: Label;
  specialFrame?: Picture;

  private index = 0;
  private key = 0;
  private callback: OnTap | null = null;

  setData(index: number, key: number): void {
    Object.assign(this, { index, key });
    // Orders and attributes share one key: an id found among the orders takes its text from the
    // tips, any other is named as an attribute type.
    const order = Object.values(EQUIP_SORT_SPEC_MODE).find(([, id]) => id === key);
    this.lblName.text = order ? getTips(order[0]) : getAttName(key);
  }
  /** An order that filters nothing. */
  setSpecBg(): void {
    // Without a special frame only the text colour changes.
    if (this.specialFrame) this.background.picture = this.specialFrame;
    this.lblName.node.color = ON_WOOD;
  }
  setCallback(callback: OnTap): void {
    this.callback = callback;
  }
  onTap(): void {
    this.callback?.(this.index, this.key, this.lblName.text);
  }
}
