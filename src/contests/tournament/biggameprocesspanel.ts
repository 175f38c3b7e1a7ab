/*
 * Lists the rounds of the knockout with their state and lets the player enter those that have
 * come. `show` works out the current round once and keeps it in `current`, which colours the rows
 * and later limits what `enter` allows.
 */
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { clockOf, dateToString } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { roundAt, roundOpens, tournamentTimes, turnBegins } from './phases';

const COLOURS = { past: '#C2B69E', ahead: '#FFFFFF', current: '#FFE6A8' };

/** A round of the knockout: over, running or to come. */
export class biggameprocessitem extends Component {
  titlelab!: Label;
  current!: Node;
  private round = 0;
  private enter: (round: number) => void = () => {};

  setData(round: number, current: number, begins: number, enter: (round: number) => void): void {
    Object.assign(this, { round, enter });
    // The first three rounds have names of their own here; from the fourth on the common round
    // names serve.
    const name = getTips(round <= 3 ? `pktournamentprocess${round}` : `pktournament${round}`);
    // A beginning of 0 means that no times are known, and the name stands alone.
    this.titlelab.text = begins ? `${name}  ${clockOf(begins)}` : name;
    this.current.active = round === current;
    this.titlelab.node.color = round === current ? COLOURS.current : round < current ? COLOURS.past : COLOURS.ahead;
  }
  onBtnClick(): void {
    this.enter(this.round);
  }
}

/** How far the knockout has come; the round that is running lets the player in, and so do those that have been fought. */
export class biggameprocesspanel extends panelbase {
  override bHideClickOut = true;
  items!: readonly biggameprocessitem[];
  private current = 0;

  override show(father: PanelOwner): void {
    super.show(father, true, true);
    const times = tournamentTimes();
    const now = getServerTime();
    // Before the stakes begin `current` is 0, so no row is marked and all count as ahead.
    this.current = times && now >= times.istakebegintime ? roundAt(times, now) : 0;
    for (const [i, item] of this.items.entries())
      item.setData(i + 1, this.current, times ? turnBegins(times, i + 1, 1) : 0, this.enter);
  }
  private getRoundBeginTime(round: number): number {
    const times = tournamentTimes();
    return times ? roundOpens(times, round) : 0;
  }
  private readonly enter = (round: number): void => {
    const begins = this.getRoundBeginTime(round);
    // A round that isn't open yet gets a toast with its opening time.
    if (begins > getServerTime()) return showToast(getTips('openaftertime', dateToString(begins)));
    // With `current` at 3, round 2 can be entered. Without times the opening is 0 and passes the
    // check above, but `current` is 0 as well, so a tap does nothing.
    if (round <= this.current) showScene('BattleMarryScene', { type: 1, result: round });
  };
}
