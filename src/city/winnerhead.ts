import type { playerhead } from '../common/playerhead';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component } from '../engine';
import { lastWinner } from './offers';

const PLAIN_FACE = 20001;

/** On the way to the bride tournament: the face of him who won, while he is celebrated. */
export class winnerhead extends Component {
  head!: playerhead;
  private shown = -1;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
    this.refresh();
  }
  private refresh(): void {
    const headpic = lastWinner()?.iheadpic ?? -1;
    if (headpic === this.shown) return;
    this.shown = headpic;
    if (headpic >= 0) this.head.setCreateRoleImage(headpic || PLAIN_FACE);
  }
}
