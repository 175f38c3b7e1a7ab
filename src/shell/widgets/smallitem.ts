import { getItemCF } from '../../data/configdata';
import { getItemPicUrl } from '../../data/datamanager';
import { Component, type Sprite } from '../../engine';
import { resmanager } from '../resmanager';

/** The bare picture of an item, as it stands before a price. */
export class smallitem extends Component {
  smallicon!: Sprite;

  setData(itemId: number): void {
    if (getItemCF(itemId)) this.setDataWithUrl(getItemPicUrl(itemId));
  }
  setDataWithUrl(name: string): void {
    const picture = resmanager.picture('items', name);
    if (picture) this.smallicon.picture = picture;
  }
}
