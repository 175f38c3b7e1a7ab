/*
 * Draws the knockout from match data held elsewhere: refresh fills the fixed places with what
 * matchesOf knows by now, and can be called again when more has been fought. The view, 0 for the
 * first round and 1 for the later ones, is kept in mirror together with an open flag, so a panel
 * that went away without hide comes back to the same view. Tapping a known match puts a card
 * beside it, and told remembers which match that card follows.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getServerTime, mirror } from '../../data/datamanager';
import { dateToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { type ClickEvent, Component, type Label, type Node, type Toggle } from '../../engine';
import type { TPkTournamentPlayer } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { fullName, leftOf, matchesOf, rightOf, turnsOf, winnerOf } from './matches';
import { isMe, TURNS, tournamentTimes, turnBegins } from './phases';

/** A player's place in the bracket; nobody knows yet who will stand in some. */
export class battleinfoitem2 extends Component {
  head!: playerhead;
  namelab!: Label;
  winmark!: Node;
  unknown!: Node;

  /** Who has lost turns pale. */
  setData(drawn: TPkTournamentPlayer | undefined, hasWon: boolean, hasLost = false): void {
    // A record without suid counts as unknown too, so such a place looks the same as one with no
    // record.
    const player = drawn?.suid ? drawn : undefined;
    this.unknown.active = !player;
    this.head.node.active = player !== undefined;
    this.winmark.active = hasWon;
    this.namelab.text = fullName(player);
    this.head.node.opacity = this.namelab.node.opacity = hasLost ? 130 : 255;
    if (!player) return;
    this.head.setCreateRoleImage(player.ivisualid, undefined, player.iheadframe);
    this.head.setPlayer(player.izoneid, player.suid);
    this.head.showFramEffect(isMe(player));
  }
}

/** A match of the bracket: its two players, and the card that tells of its turns. */
export interface MatchPlace {
  readonly round: number;
  readonly match: number;
  readonly sides: readonly [battleinfoitem2, battleinfoitem2];
  readonly playrecord: Node;
  readonly sign: Node;
}

/** The whole knockout at a glance: its first round, and the way from the last sixteen to the champion. */
export class battleinfopanel extends panelbase {
  /** The first round, and all others. */
  views!: readonly [Node, Node];
  toggles!: readonly [Toggle, Toggle];
  places!: readonly MatchPlace[];
  champion!: battleinfoitem2;
  playrecordnode!: Node;
  records!: scrollview;
  /** The match whose turns lie beside it. */
  private told: MatchPlace | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.hideRecords());
  }
  override show(father: PanelOwner): void {
    super.show(father);
    // Has to be read before the flag is set below. On a first visit the comparison gives 1 once
    // the first round is over, and 0 before.
    const isBack = mirror.bShowBattleninfo;
    mirror.bShowBattleninfo = true;
    this.loadInfo(isBack ? mirror.battleninfoType : Number(getServerTime() >= this.firstRoundEnds));
  }
  override hide(): void {
    mirror.bShowBattleninfo = false;
    mirror.battleninfoType = 0;
    super.hide(true);
  }
  private get firstRoundEnds(): number {
    const times = tournamentTimes();
    // Turn TURNS + 1 of round 1 would begin when the round's last turn is over. Without times the
    // result is 0, so the first round counts as finished.
    return times ? turnBegins(times, 1, TURNS + 1) : 0;
  }

  private loadInfo(view: number): void {
    mirror.battleninfoType = view;
    this.hideRecords();
    for (const [i, node] of this.views.entries()) {
      node.active = i === view;
      this.toggles[i].checked = i === view;
    }
    this.refresh();
  }
  /** What has been fought meanwhile. */
  refresh(): void {
    for (const { round, match, sides, sign } of this.places) {
      const known = matchesOf(round)[match];
      // 0 leaves both sides unmarked; 1 marks the left side and pales the right, and 2 does the
      // reverse.
      const winner = known ? winnerOf(known) : 0;
      sides[0].setData(known && leftOf(known), winner === 1, winner === 2);
      sides[1].setData(known && rightOf(known), winner === 2, winner === 1);
      sign.active = known !== undefined;
    }
    this.champion.setData(getUserDb('winnerDB')?.stlastwinner, false);
    if (this.playrecordnode.active) this.showTurns();
  }

  private showPlayrecordPanel(place: MatchPlace): void {
    this.told = place;
    const { x, y } = this.node.toNode(place.playrecord.toWorld({ x: 0, y: 0 }));
    const reach = {
      x: (this.node.width - this.playrecordnode.width) / 2,
      y: (this.node.height - this.playrecordnode.height) / 2,
    };
    // The card goes towards the middle. With a panel 1000 wide and a card 300 wide, a place at x =
    // 200 gives 200 - 180 = 20, and one at x = -400 gives -220; within then keeps the result
    // between -350 and 350, so the card stays inside the panel.
    const aside = (x > 0 ? -1 : 1) * (this.playrecordnode.width / 2 + 30);
    const within = (value: number, most: number) => Math.max(-most, Math.min(most, value));
    this.playrecordnode.setPosition(within(x + aside, reach.x), within(y, reach.y));
    this.playrecordnode.active = true;
    this.showTurns();
  }
  private showTurns(): void {
    // Looked up anew each time, so an open card gains the turns fought since.
    const match = this.told && matchesOf(this.told.round)[this.told.match];
    if (match) this.records.show(turnsOf(match, this.told!.round));
  }
  private hideRecords(): void {
    this.playrecordnode.active = false;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    const place = this.places.find(({ playrecord }) => playrecord === event.target);
    if (place && matchesOf(place.round)[place.match]) this.showPlayrecordPanel(place);
    else if (name === 'btnclose') this.hide();
    else if (name === 'toggle_32') this.loadInfo(0);
    else if (name === 'toggle_16') this.showLaterRounds();
  }
  /** Nobody has come so far before the first round is over. */
  private showLaterRounds(): void {
    if (getServerTime() >= this.firstRoundEnds) return this.loadInfo(1);
    showToast(getTips('openaftertime', dateToString(this.firstRoundEnds)));
    // Puts the toggles back, since the tap may have checked the one for the later rounds.
    this.loadInfo(0);
  }
}
