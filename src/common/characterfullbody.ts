import { getItemCF, getStringValue } from '../data/configdata';
import { getBasePetId, getCharacterFullBody } from '../data/datamanager';
import { Component, type Node } from '../engine';
import { ITEMTYPE_BEAUTY, type TItemCF } from '../proto';

const bodyOf = ({ iitemid, shitemtype }: TItemCF): string =>
  getStringValue(shitemtype === ITEMTYPE_BEAUTY ? 'beautybase' : 'petbase', iitemid, 'isspine');

/** A general or a beauty in full height; the same body is kept for the next one where it can be. */
export class characterfullbody extends Component {
  fullBody: ReturnType<typeof getCharacterFullBody> = null;
  private shown: TItemCF | null = null;

  /** A general's id may carry his form. */
  setCharacterID(id: number, parent: Node): void {
    const config = getItemCF(getBasePetId(id));
    if (!config) return;
    const last = this.shown;
    const isOther = last !== null && (last.shitemtype !== config.shitemtype || bodyOf(last) !== bodyOf(config));
    if (!this.fullBody || isOther) {
      this.fullBody?.node.destroy();
      this.fullBody = getCharacterFullBody(id, parent);
    } else this.fullBody.setData(id);
    this.shown = config;
  }
}
