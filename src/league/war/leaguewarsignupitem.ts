/*
 * Shows one candidate for the war with his line-up and a toggle, and reports each change of the
 * toggle on the event bus, leaving it to the listener to accept or undo it.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { playerhead } from '../../common/playerhead';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Toggle } from '../../engine';
import type { TPositionInfo } from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';
import { showLine } from './war';

interface Candidate {
  readonly info: TPositionInfo;
  /** Keys of those who have been chosen. */
  readonly vJoinInfolist: readonly string[];
}

/** Somebody who may go to war, and whether he goes. */
export class leaguewarsignupitem extends Component {
  itemHeadImage!: playerhead;
  lblName!: Label;
  lblPower!: Label;
  heads!: readonly pvelinehead[];
  toggle!: Toggle;
  positionInfo: TPositionInfo | null = null;

  override onLoad(): void {
    // The item passes itself along so that the listener can set the toggle back.
    this.toggle.onChange = ({ checked }) =>
      postEvent(userEvent.enterwar, { positionInfo: this.positionInfo, enterwar: checked, thisitem: this });
  }
  updateItem(_index: number, { info, vJoinInfolist }: Candidate): void {
    this.positionInfo = info;
    this.itemHeadImage.createByServerData(info);
    this.itemHeadImage.setPlayer(info.izoneid, info.suin);
    this.lblName.text = info.snick;
    this.lblPower.text = String(info.iscore);
    showLine(this.heads, info);
    // Uses the same form of key as the panel's list of chosen members, so the tick follows the
    // current choice.
    this.toggle.checked = vJoinInfolist.includes(zoneIDuin(info.izoneid, info.suin)!);
  }
}
