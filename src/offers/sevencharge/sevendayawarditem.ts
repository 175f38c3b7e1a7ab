/*
 * Draws one day of the charge event and reports a tap to its owner. updateItem keeps the day with
 * a copy of its status and picks one of two buttons, collect or go to charge. The owner set by
 * setCallBack then reads getStatus and getAwardIndex to decide what the tap means.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getPacketCF, getTips } from '../../data/configdata';
import { itemsIn } from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label } from '../../engine';
import { AWARD_GET_STATUS_COMPLETED, AWARD_GET_STATUS_INIT, AWARD_GET_STATUS_OVER } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import type { ChargeDay } from './days';

type Heard = (row: sevendayawarditem) => void;

/** A day of charges: its packet, and the button that collects it or leads to where one charges. */
export class sevendayawarditem extends Component {
  index = 0;
  desdaylab!: Label;
  cells!: readonly item[];
  receivebtn!: Button;
  goshopbtn!: Button;
  private day: ChargeDay | null = null;
  private status = AWARD_GET_STATUS_INIT;
  private target: unknown = null;
  private callback: Heard | null = null;

  setCallBack(target: unknown, callback: Heard | null): void {
    Object.assign(this, { target, callback });
  }
  updateItem(index: number, day: ChargeDay): void {
    Object.assign(this, { index, day, status: day.status });
    // The text has a gap for the number.
    this.desdaylab.text = getTips('singlechargelabeltitle1').replace(/\s+/, ` ${day.chargeday} `);
    const isCharged = day.chargeday <= day.curcharge;
    // Both stay false for a day not yet reached, and then only the go button shows: with curcharge
    // 3, day 4 is not reached, while day 2 with the completed status gets a button that can be
    // pressed.
    const [waits, isOver] = [AWARD_GET_STATUS_COMPLETED, AWARD_GET_STATUS_OVER].map((state) => isCharged && day.status === state);
    this.receivebtn.node.active = waits || isOver;
    this.receivebtn.interactable = waits;
    setButtonString(this.receivebtn, getTips(isOver ? 'alreadyreceive' : 'receive_2'));
    this.goshopbtn.node.active = !this.receivebtn.node.active;
    const things = itemsIn(getPacketCF(day.giftid)).toSorted((a, b) => b.isortlvl - a.isortlvl);
    for (const cell of fillCells(this.cells, things)) cell.showSelectStatusNode(isOver);
  }
  getStatus(): number {
    return this.status;
  }
  getAwardIndex(): number {
    return this.day?.chargeday ?? 0;
  }

  onBtnClick({ target }: ClickEvent): void {
    // The go button drops the row's copy of the status to INIT, so that the owner takes the
    // charging path whatever the data said.
    if (target === this.goshopbtn.node) this.status = AWARD_GET_STATUS_INIT;
    // Owners pass the handler as a bare method, so its this has to be supplied here.
    this.callback?.call(this.target, this);
  }
}
