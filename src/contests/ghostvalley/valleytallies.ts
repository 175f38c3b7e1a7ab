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
  private left = 0;

  override start(): void {
    commonprefabmanager.createSecretTallyLabel(this.nodeItemLabelPos, { onBought: () => this.refresh(), small: true });
    this.refresh();
  }

  /** Begins to count down anew, if any are missing. */
  refresh(): void {
    this.unschedule(this.countDown);
    const isFull = getSecrtTally() >= getCommConfInt(COMMCONF_SECRET_TALLY_UP_LIMIT);
    this.lblCoinResumeTime.node.active = !isFull;
    if (isFull) return;
    const since = getProfileDb()?.ilastwritesecrettallytime ?? 0;
    this.left = since + getCommConfInt(COMMCONF_SECRET_TALLY_RESUME_INTERVAL) - getServerTime();
    this.showTime();
    this.schedule(this.countDown, 1);
  }
  private readonly countDown = (): void => {
    this.left--;
    this.showTime();
    const profile = getProfileDb();
    if (this.left > 0 || !profile) return;
    // The server reckons in the same way and tells with its next reply.
    profile.ilastwritesecrettallytime = getServerTime();
    profile.isecrettally++;
    postEvent(userEvent.pulse);
    this.refresh();
  };
  private showTime(): void {
    if (this.left <= 0) return;
    const parts = [Math.floor(this.left / 3600), Math.floor(this.left / 60) % 60, this.left % 60];
    this.lblCoinResumeTime.text = strFormat('%02d:%02d:%02d', ...parts);
  }
}
