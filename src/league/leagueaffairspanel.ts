/*
 * Draws one league from the shared user data, either the player's own or one picked from a
 * ranking; `ranked` tells the two apart throughout. `show` sets that field and asks for data, and
 * the answers lead through `reqLeagueMemberHotData` to `refresh`, which repaints the panel. The
 * league has to be stored before the members' cards are asked for, because the keys of the cards
 * come from its player list. Meanwhile `update` runs the countdown of a league that is being
 * dissolved, and the taps mostly hand over to other panels.
 */
import { getNumberValue, getTips } from '../data/configdata';
import { forgetLeague, getIdentityInLeague, getServerTime } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { getCountDownTime } from '../data/times';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Button, Label, Node } from '../engine';
import { ask } from '../net/ask';
import { reqGetHotData, reqLeagueMine } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  HOT_DATA_NICK,
  LEAGUE_KING_PLAYER,
  LEAGUE_NORMAL_PLAYER,
  type TLeagueDataDb,
  type TScoreRankPlayer,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { zoneIDuin } from '../shell/gamerules';
import { showScene } from '../shell/navigation';
import { setButtonString } from '../shell/nodes';
import { openPanel } from '../shell/openpanel';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import type { listview } from '../shell/widgets/listview';
import type { progressbar } from '../shell/widgets/progressbar';
import type { leaguememberitem } from './leaguememberitem';
import { postOf, sortMembers } from './member';
import { dissolve, type LeagueMatter } from './questions';
import { enterLeague, hasApplied, isMember, letsIn, roomAt } from './terms';

const RULES = 12;
/** The bar of luck is full at this value, since luck is counted in hundredths of a percent. */
const WHOLE = 10_000;

/**
 * Read anew at each use rather than kept, because requests can change what is stored. A league
 * from a ranking is read from here too, once its query is answered.
 */
const league = (): TLeagueDataDb | null => getUserDb('leagueDataDB');

/** The assembly hall: the league's card, its members, and what its officers decide. Other leagues are only looked at. */
export class leagueaffairspanel extends panelbase {
  lblName!: Label;
  lblId!: Label;
  lblMembers!: Label;
  lblOil!: Label;
  lblLevel!: Label;
  /** The announcement, or how long the league still lasts. */
  announcement!: Label;
  lblDissolution!: Label;
  members!: listview;
  /** Heads of the columns that only the own league has. */
  ownColumns!: readonly Node[];
  destiny!: Node;
  destinyBar!: progressbar;
  lblDestinyLevel!: Label;
  lblDestiny!: Label;
  /** At the foot, in this order from the left. */
  buttons!: { readonly [name: string]: Node };
  dismissbtn!: Button;
  btn!: Button;
  /** The league of a ranking that is looked at; null for the player's own. */
  private ranked: TScoreRankPlayer | null = null;
  /**
   * Keeps `update` from leaving an ended league a second time; `show` resets it.
   */
  private hasEnded = false;

  protected override readonly eachMorning = (): void => {
    // Other screens have asked for cards meanwhile.
    if (!this.ranked) reqLeagueMine(() => this.reqLeagueMemberHotData(), { waiting: false });
  };

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.leaguememberupdate, this.reqLeagueMemberHotData, this);
    registeNotificationCenter(userEvent.leaguedismiss, this.setDissolutionStatus, this);
  }

  override show(father: PanelOwner | null, isFromRank = false, ranked?: TScoreRankPlayer): void {
    if (isFromRank && !ranked) return showToast(getTips('nodata'));
    super.show(father, true, true);
    // Has to be set before `showButtons`, which hides the whole foot for a ranked league.
    this.ranked = ranked ?? null;
    this.hasEnded = false;
    this.showButtons();
    if (!ranked) return this.reqLeagueMemberHotData();
    this.showRanked(ranked);
    const { izoneid, ileaguezoneid, sleagueid } = ranked;
    // Compares the very object: if the panel was shown for another league before the answer came,
    // the late answer is dropped instead of painting over the new one.
    const heard = () => this.ranked === ranked && this.reqLeagueMemberHotData();
    // A league zone of 0 falls back to the entry's own zone: ileaguezoneid 0 with izoneid 7 asks
    // in zone 7. `key` chooses the zone in the same way.
    ask(cmd.CMD_QUERY_LEAGUE_INFO, { ileaguezoneid: ileaguezoneid || izoneid, sleagueid }, heard);
  }
  /** What a ranking tells of a league; nothing stays of the one that was looked at before. */
  private showRanked({ sleaguename, icurval, imaxval }: TScoreRankPlayer): void {
    for (const label of [this.lblId, this.lblOil, this.lblLevel]) label.text = '';
    this.lblName.text = sleaguename;
    this.lblMembers.text = `${icurval}/${imaxval}`;
    this.members.show([]);
    const { announcement, lblDissolution, destiny, btn, ownColumns } = this;
    // Hidden until `refresh` has the league itself and can decide about them; the own columns stay
    // hidden for as long as a ranked league is shown.
    for (const node of [announcement.node, lblDissolution.node, destiny, btn.node, ...ownColumns]) node.active = false;
  }

  /** Asks for the latest data of all members, and then refreshes the panel. */
  reqLeagueMemberHotData(): void {
    const keys = league()?.vplayers.map(({ izoneid, suin }) => zoneIDuin(izoneid, suin)!) ?? [];
    const { ranked } = this;
    // `ranked` was noted before the request, so cards that arrive after a switch to another league
    // aren't painted.
    if (this.isShowing()) reqGetHotData(keys, () => this.ranked === ranked && this.refresh());
  }

  private refresh(): void {
    const held = league();
    if (!held) return;
    const room = roomAt(held.ileaguelevel);
    this.lblName.text = held.sleaguename;
    this.lblId.text = String(held.ileagueid);
    // Counts the player list, not the cards, so it can be higher than the number of rows:
    // `showMembers` leaves out cards without a nickname.
    this.lblMembers.text = `${held.vplayers.length}/${room}`;
    this.lblOil.text = String(held.ibuildingnums);
    this.lblLevel.text = String(held.ileaguelevel);
    this.announcement.text = held.sannouncement || getTips('leagueannouncetip');
    this.showMembers();
    this.showButtons();
    this.setDissolutionStatus();
    this.showDestiny(held);
    this.showDoor(held);
  }
  private showMembers(): void {
    const isForeign = this.ranked !== null;
    const cards = (getUserDb('leaguehotData') ?? []).filter(({ mhotdata }) => mhotdata[HOT_DATA_NICK]);
    const myPost = getIdentityInLeague();
    // The own league is sorted by `sortMembers`, a foreign one keeps the order in which its cards
    // are stored. Rows also get the player's own post and whether the league is foreign.
    this.members.show((isForeign ? cards : sortMembers(cards)).map((card) => ({ card, myPost, isForeign })));
    for (const column of this.ownColumns) column.active = !isForeign;
  }
  /**
   * Chooses the foot by the player's post: a normal member gets checkbtn, upbtn and cancelbtn,
   * while the king gets dismissbtn in place of cancelbtn. The announcement can't be edited while a
   * dissolution is running, as its label is hidden then.
   */
  private showButtons(): void {
    const post = getIdentityInLeague();
    const rules = post !== LEAGUE_NORMAL_PLAYER;
    const shown: Readonly<Record<string, boolean>> = {
      checkbtn: true,
      upbtn: true,
      settingbtn: rules,
      declarationbtn: rules,
      announcementbtn: rules && !league()?.idismisstime,
      applylistbtn: rules,
      cancelbtn: post !== LEAGUE_KING_PLAYER,
      dismissbtn: post === LEAGUE_KING_PLAYER,
    };
    // A button whose name is missing from `shown` is hidden, so a new one needs an entry there as
    // well.
    for (const [name, button] of Object.entries(this.buttons)) button.active = !this.ranked && Boolean(shown[name]);
  }

  // ---- the end of a league

  private setDissolutionStatus(): void {
    // A dissolution time of 0 or a missing league counts as not ending.
    const ends = Boolean(league()?.idismisstime);
    this.announcement.node.active = !ends && !this.ranked;
    this.lblDissolution.node.active = ends;
    // One button serves both ways: it starts a dissolution or, while one is running, calls it off.
    setButtonString(this.dismissbtn, getTips(ends ? 'canceldissolution' : 'dissolution'));
    if (!this.ranked) this.showButtons();
  }
  override update(): void {
    const end = league()?.idismisstime;
    if (!end || !this.isShowing()) return;
    // Both the countdown and the check below use one less than the stored time, so they agree:
    // with idismisstime 1000 the player still stays at 998 and leaves at 999.
    this.lblDissolution.text = getTips('dissolutiontip', getCountDownTime(end - 1).countdown);
    // A ranked league only shows its countdown; running out must not throw the player out of their
    // own league.
    if (getServerTime() < end - 1 || this.ranked || this.hasEnded) return;
    this.hasEnded = true;
    forgetLeague();
    showScene('MainScene');
  }
  /**
   * Starting a dissolution goes through a question panel first, whereas calling it off is sent
   * directly and then repaints the status.
   */
  private dismiss(): void {
    if (!league()?.idismisstime) return this.askFor({ isLeagueDissolution: true });
    dissolve(false, () => this.setDissolutionStatus());
  }

  // ---- the shared bowl

  private showDestiny({ ileaguelevel, stcornucopiainfo }: TLeagueDataDb): void {
    this.destiny.active = !this.ranked;
    const rate = stcornucopiainfo?.ifaterate ?? 0;
    this.lblDestinyLevel.text = `Lv.${getNumberValue('leaguebase', ileaguelevel, 'cornucopia_lvl')}`;
    // The rate is in hundredths of a percent: 2550 reads 25.5% and fills the bar to 2550 of 10000.
    // Without any bowl data it counts as 0.
    this.lblDestiny.text = `${getTips('destinylvalue')}${rate / 100}%`;
    this.destinyBar.setMaxAndCurrent(WHOLE, rate, true);
  }

  // ---- the door of a league that is only looked at

  private get isOpen(): boolean {
    // A league without stored settings is judged with quick entry off and all minimums at 0.
    const { busequickapply = false, iminlv = 0, iminscore = 0, iminviplv = 0 } = league()?.stqasetting ?? {};
    return letsIn(busequickapply, iminlv, iminscore, iminviplv);
  }
  private get key() {
    return { izoneid: this.ranked?.ileaguezoneid || (this.ranked?.izoneid ?? 0), ileagueid: league()?.ileagueid ?? 0 };
  }
  /**
   * Sets the one button by which a player without a league can enter a ranked one. With room for
   * 30, an open league of 29 offers 'join' and one of 30 offers 'apply'; a league that isn't open
   * offers 'apply' until the player has applied, and then the button is locked.
   */
  private showDoor(held: TLeagueDataDb): void {
    this.btn.node.active = this.ranked !== null && !isMember();
    const applied = !this.isOpen && hasApplied(this.key);
    const canJoin = this.isOpen && held.vplayers.length < roomAt(held.ileaguelevel);
    this.btn.interactable = !applied;
    setButtonString(this.btn, getTips(applied ? 'alreadyapply' : canJoin ? 'join' : 'apply'));
  }
  private knock(): void {
    enterLeague(this.father!, this.key, this.isOpen, () => {
      showToast(getTips('alreadyapply'));
      // Drawn again so that the new application shows on the button.
      this.showDoor(league()!);
    });
  }

  // ---- taps

  private askFor(matter: LeagueMatter): void {
    void commpanelmanager.showLeagueSetMessagePanel(this.father, matter);
  }
  protected override readonly taps: Taps = {
    btnclose: () => this.hide(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, RULES),
    checkbtn: () => void commpanelmanager.showLeagueListPanel(this.father),
    settingbtn: () => void openPanel(this.father, 'league/leaguesettingpanel'),
    declarationbtn: () => this.askFor({ isDeclaration: true }),
    announcementbtn: () => this.askFor({ isAnnouncement: true }),
    upbtn: () => void openPanel(this.father, 'league/leagueupbuildingpanel'),
    applylistbtn: () => void openPanel(this.father, 'league/leagueapplylistpanel'),
    cancelbtn: () => this.askFor({ isLeagueCancel: true }),
    dismissbtn: () => this.dismiss(),
    // The bowl gets this panel as its father, not `this.father`, because after a draw it calls the
    // father's `reqLeagueMemberHotData` to bring the hall up to date.
    lucklybtn: () => void openPanel(this, 'league/leaguedestinypanel'),
    btn: () => this.knock(),
    // This tap and the next two come from buttons inside the member rows, so the member is found
    // through the tapped node.
    kickbtn: ({ target }) => this.askFor({ isLeagueKick: true, ...this.memberBeside(target).member }),
    impeachbtn: ({ target }) => {
      const { izoneid: kingZoneid, suin: kingUin } = this.memberBeside(target).card;
      this.askFor({ isLeagueImpeach: true, kingZoneid, kingUin });
    },
    nominatebtn: ({ target, touch }) => {
      const { card, member } = this.memberBeside(target);
      void openPanel(this.father, 'league/leaguenominate', { ...member, operatetype: postOf(card) }, touch?.point);
    },
  };
  /** What is to be decided about the member in whose row a button was tapped. */
  private memberBeside(button: Node) {
    // The button has to be a direct child of the node that carries the row's component; nested any
    // deeper, the lookup misses the row.
    const { card } = button.parent!.getComponent<leaguememberitem>('leaguememberitem')!;
    return { card, member: { zoneid: card.izoneid, uin: card.suin, namestr: card.mhotdata[HOT_DATA_NICK] ?? '' } };
  }
}
