/*
 * Shows the contents of a packet and, for an award, either a line that tells its day or a button.
 * `setData` keeps the day and the callback before it draws; a tap hands that day back to the
 * owner, and nothing is requested here.
 */
import { fillCells, type item } from '../../common/item';
import { getConfigStruct, getTips } from '../../data/configdata';
import { extractPacketCF } from '../../data/datamanager';
import { type Button, Component, type Label, type Node } from '../../engine';
import { AWARD_GET_STATUS_COMPLETED, AWARD_GET_STATUS_INIT, AWARD_GET_STATUS_OVER } from '../../proto';
import { setButtonStringByCfgTips } from '../../shell/nodes';

/** What a packet holds, and its button where it is one to be fetched. */
export class superfirstchargeitem extends Component {
  cells!: readonly item[];
  btnGet!: Button;
  lblTips!: Label;
  nodeTips!: Node;
  private day = 0;
  private callback: ((day: number) => void) | undefined;

  /** `status` is that of an award; without one there is nothing to fetch. */
  setData(day: number, packet: number, status?: number, callback?: (day: number) => void): void {
    this.day = day;
    this.callback = callback;
    fillCells(this.cells, extractPacketCF(getConfigStruct('mpacketcfMap', packet)));
    this.showStatus(status);
  }

  /**
   * The line and the button exclude each other: an award that isn't ready shows the line, a ready
   * one a live button, a fetched one a dead button. With `undefined` both are hidden, and the text
   * set on the button isn't seen.
   */
  private showStatus(status: number | undefined): void {
    const isLater = status === AWARD_GET_STATUS_INIT;
    const isReady = status === AWARD_GET_STATUS_COMPLETED;
    this.nodeTips.active = isLater;
    this.btnGet.node.active = isReady || status === AWARD_GET_STATUS_OVER;
    this.btnGet.interactable = isReady;
    if (isLater) this.lblTips.text = getTips('dayxfreeget', this.day);
    else setButtonStringByCfgTips(this.btnGet, isReady ? 'getlab' : 'alreadyreceive');
  }

  onBtnClick(): void {
    this.callback?.(this.day);
  }
}
