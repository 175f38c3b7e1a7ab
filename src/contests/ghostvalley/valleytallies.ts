import { getCommConfInt } from '../../data/configdata';
import { getProfileDb, getSecrtTally, getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node } from '../../engine';
import { COMMCONF_SECRET_TALLY_RESUME_INTERVAL, COMMCONF_SECRET_TALLY_UP_LIMIT } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { strFormat } from '../../shell/numbers';

/** How many entries to the valley the player has, and when the next one comes. */
export class valleytallies extends Component {
  nodeItemLabelPos!: Node;
  lblCoinResumeTime!: Label;

  override start(): void {
    commonprefabmanager.createSecretTallyLabel(this.nodeItemLabelPos, { onBought: () => this.refresh(), small: true });
    this.refresh();
    this.schedule(() => this.refresh(), 1);
  }

  /** Counts by the server's clock: a page that nobody looks at stands still. */
  refresh(): void {
    const profile = getProfileDb();
    const isFull = !profile || getSecrtTally() >= getCommConfInt(COMMCONF_SECRET_TALLY_UP_LIMIT);
    this.lblCoinResumeTime.node.active = !isFull;
    if (isFull) return;
    const interval = getCommConfInt(COMMCONF_SECRET_TALLY_RESUME_INTERVAL);
    const left = profile.ilastwritesecrettallytime + interval - getServerTime();
    if (left > 0) return this.showTime(left);
    // The server reckons in the same way and tells with its next reply.
    profile.ilastwritesecrettallytime += interval;
    profile.isecrettally++;
    postEvent(userEvent.pulse);
  }
  private showTime(left: number): void {
    const parts = [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60];
    this.lblCoinResumeTime.text = strFormat('%02d:%02d:%02d', ...parts);
  }
}
