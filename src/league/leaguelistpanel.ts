/*
 * Asks the server for a sorted page of leagues and shows whatever then lies in the user data under
 * leaguehotData. Paging, sorting and searching differ only in the request: each ends in
 * showLeagues, which reads the shared list again. The panel keeps page number, sort type and one
 * direction flag per column between requests. Taps on a row's button go to enterLeague with what
 * the row has stored about its league.
 */
import { getUserDb } from '../data/userdata';
import type { ClickEvent, EditBox, Node } from '../engine';
import { ask } from '../net/ask';
import { reqGetSortList } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  SORT_LIST_LEAGUE_LVL_ASC,
  SORT_LIST_LEAGUE_LVL_DESC,
  SORT_LIST_LEAGUE_PLAYER_NUMS_ASC,
  SORT_LIST_LEAGUE_PLAYER_NUMS_DESC,
} from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import { showLeagueCommonPanel } from './leagueentrance';
import { leaguelistitem } from './leaguelistitem';
import { enterLeague, isMember } from './terms';

const PAGE = 6;

/** All leagues of the zone, a page at a time: to join one, to ask at its door, or to found one's own. */
export class leaguelistpanel extends panelbase {
  leagues!: listview;
  nobody!: Node;
  searchinput!: EditBox;
  createbtn!: Node;
  private page = 1;
  private sortType = SORT_LIST_LEAGUE_LVL_DESC;
  /** Whether the last list asked for by that column began with the greatest. */
  private levelFalls = true;
  private membersFall = false;

  override show(father: PanelOwner | null): void {
    super.show(father);
    // Each opening starts afresh: page 1, highest level first. The flags must match that order,
    // because a sort tap flips its flag before asking.
    Object.assign(this, { page: 1, sortType: SORT_LIST_LEAGUE_LVL_DESC, levelFalls: true, membersFall: false });
    this.createbtn.active = !isMember();
    this.fetch();
  }

  private fetch(): void {
    reqGetSortList(this.sortType, this.page, PAGE, () => this.showLeagues());
  }
  /**
   * Serves paged and searched lists alike; with no data at all it shows the empty notice instead
   * of rows.
   */
  private showLeagues(): void {
    const leagues = getUserDb('leaguehotData') ?? [];
    this.nobody.active = !leagues.length;
    this.leagues.show(leagues);
  }

  /**
   * levelFalls starts true, so the first tap asks for ascending levels and the second for
   * descending again.
   */
  private sortLevel(): void {
    this.levelFalls = !this.levelFalls;
    this.sort(this.levelFalls ? SORT_LIST_LEAGUE_LVL_DESC : SORT_LIST_LEAGUE_LVL_ASC);
  }
  /**
   * membersFall starts false, so here the first tap brings the fullest leagues to the top.
   */
  private sortMemberNum(): void {
    this.membersFall = !this.membersFall;
    this.sort(this.membersFall ? SORT_LIST_LEAGUE_PLAYER_NUMS_DESC : SORT_LIST_LEAGUE_PLAYER_NUMS_ASC);
  }
  private sort(type: number): void {
    this.sortType = type;
    this.fetch();
  }

  protected override readonly taps: Taps = {
    btnclose: () => this.hide(true),
    refreshbtn: () => {
      // Refreshing means turning to the next page in the current order, not asking for the same
      // one again.
      this.page++;
      this.fetch();
    },
    createbtn: () => showLeagueCommonPanel(this.father!),
    // A search leaves page and sortType alone, so the next refresh or sort goes on from the list
    // shown before it.
    searchbtn: () => ask(cmd.CMD_SEARCH_LEAGUE, { sleagueid: this.searchinput.text }, () => this.showLeagues()),
    sortlvbtn: () => this.sortLevel(),
    sortnumbtn: () => this.sortMemberNum(),
  };
  /**
   * The rows' buttons have no entry in taps. A row is recognised by the leaguelistitem on the
   * parent of the tapped node, and markApplied is handed along so that this row can change without
   * a new list.
   */
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const row = event.target.parent?.getComponent(leaguelistitem);
    if (row) enterLeague(this.father!, row.league, row.isOpen, () => row.markApplied());
  }
}
