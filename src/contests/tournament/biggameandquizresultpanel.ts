/*
 * Shows either the player's guesses or his own matches in one list, chosen by the kind given to
 * `show`. Guesses are asked of the server first and then read from the tournament data; for
 * matches the list just gets the round numbers, and each row looks up its own match. The row tells
 * the two apart by the type of its entry.
 */
import { setPanelTitle } from '../../common/panelframe';
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { momentText } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import { reqStakeRecord } from '../../net/requestprotocol';
import type { TStakeRecordInfo } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { isMine, leftOf, matchesOf, rightOf, winnerOf } from './matches';
import { ownTournament, ROUNDS, roundOpens, tournamentTimes, turnBegins } from './phases';

/** The rounds of a player's own matches, warmer with each. */
const HEAT = ['#7A5A38', '#A5681C', '#B8502E', '#B8301E', '#8A1E14'];
const WON = { something: '#2F7A34', nothing: '#B8200F' };

/** A guess of the player's, or with a round alone his match in it. */
export class biggameandquizresultitem extends Component {
  roundlab!: Label;
  /** Of a guess: who, how it ended, what it has paid. */
  stake!: Node;
  objectlab!: Label;
  resultlab!: Label;
  awardlab!: Label;
  /** Of a match. */
  match!: Node;
  heads!: readonly [playerhead, playerhead];
  namelabs!: readonly [Label, Label];
  wins!: readonly [Node, Node];
  absent!: Node;

  updateItem(index: number, entry: TStakeRecordInfo | number): void {
    // A bare number is a round of the player's own; a record is a guess.
    const isMatch = typeof entry === 'number';
    this.stake.active = !isMatch;
    // Both go dark first, and `showMatch` lights one of them again. A row that is reused for a
    // guess therefore keeps nothing of a match.
    this.match.active = this.absent.active = false;
    this.roundlab.text = getTips(`pktournament${isMatch ? entry : entry.intop}`);
    if (isMatch) {
      // A row beyond the last colour falls back to the first one.
      this.roundlab.node.color = HEAT[index] ?? HEAT[0];
      this.showMatch(entry);
    } else this.showStake(entry);
  }
  private showStake({ snick, istakeret, iwinnums }: TStakeRecordInfo): void {
    this.objectlab.text = snick;
    this.resultlab.text = getTips(`pkresulttip${istakeret}`);
    this.awardlab.text = String(iwinnums);
    this.awardlab.node.color = iwinnums ? WON.something : WON.nothing;
  }
  private showMatch(round: number): void {
    // A round in which the player has no match shows the `absent` node and leaves heads and names
    // untouched, since `match` is hidden then.
    const match = matchesOf(round).find(isMine);
    this.match.active = match !== undefined;
    this.absent.active = !match;
    if (!match) return;
    const winner = winnerOf(match);
    for (const [i, player] of [leftOf(match), rightOf(match)].entries()) {
      // One side may be empty: it gets visual id 0 and a blank name.
      this.heads[i].setCreateRoleImage(player?.ivisualid ?? 0, undefined, player?.iheadframe);
      this.heads[i].setPlayer(player?.izoneid, player?.suid);
      this.namelabs[i].text = player?.snick ?? '';
      // The winner is 1 for the left and 2 for the right, hence `i + 1`; any other value marks
      // neither.
      this.wins[i].active = winner === i + 1;
    }
  }
}

/** When somebody without a guess can make one: a round is open until its first turn. */
function nextChance(): string {
  // The first round that still lies ahead decides the text. If round 1 opens at 10:00 and its
  // first turn begins at 20:00, 09:00 names the opening and 12:00 names 20:00 as the end; at 20:00
  // sharp the loop moves on to round 2. Without times, or after the last round, the closing text
  // remains.
  const times = tournamentTimes();
  const now = getServerTime();
  for (let round = 1; times && round <= ROUNDS; round++) {
    const opens = roundOpens(times, round);
    const closes = turnBegins(times, round, 1);
    if (now < opens) return `${momentText(opens)}开始竞猜`;
    if (now < closes) return `还没猜过，${momentText(closes)}前都能猜`;
  }
  return '这一回没有猜过';
}

/** What has come of the player's guesses, or of his own matches. */
export class biggameandquizresultpanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;
  nodata!: Label;

  /** 1 guesses, 2 matches. */
  override show(father: PanelOwner, kind: number): void {
    super.show(father, true, true);
    this.nodata.node.active = false;
    // Emptied before the request, so no rows of an earlier opening stand there while the reply is
    // out.
    this.list.show([]);
    setPanelTitle(this.node, getTips(kind === 1 ? 'myquiztitle' : 'mygametitle'));
    if (kind === 1) reqStakeRecord(() => this.showStakes());
    else this.list.show(Array.from({ length: ROUNDS }, (_, i) => i + 1));
  }
  private showStakes(): void {
    const guesses = ownTournament()?.vstake ?? [];
    this.nodata.node.active = !guesses.length;
    if (!guesses.length) this.nodata.text = nextChance();
    this.list.show(guesses);
  }
}
