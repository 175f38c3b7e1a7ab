/*
 * Lists the kites that are still in the air, ten to a page, from the hot data already held for the
 * user. `show` turns the cards into rows once; paging then only cuts pieces out of them, so new
 * cards appear when the panel is shown again.
 */
import { getServerTime } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, EditBox, Label, Node } from '../../engine';
import {
  HOT_DATA_FLYING_KITE_JOIN_TIP,
  HOT_DATA_FLYING_KITE_LEAGUE_TIP,
  HOT_DATA_FLYING_KITE_MEMBER_CNT,
  HOT_DATA_FLYING_KITE_OVER_TIME,
  HOT_DATA_FLYING_KITE_PLAYER_ID,
  HOT_DATA_FLYING_KITE_PLAYER_NAME,
  HOT_DATA_FLYING_KITE_PLAYER_ZONE,
  HOT_DATA_FLYING_KITE_TOTAL_CNT,
  HOT_DATA_FLYING_KITE_TYPE,
  SHOW_YES,
  type THotDataInfo,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { type Harbour, searchKite } from './search';

/** A kite in the air as the list shows it. */
export interface KiteRow {
  readonly name: string;
  readonly type: number;
  readonly numPerpeo: number;
  readonly totalPerpeo: number;
  readonly time: number;
  readonly zoneId: number;
  readonly uid: string;
  readonly isJoin: boolean;
  readonly isleague: boolean;
  /**
   * The panel's owner, the same in every row.
   */
  readonly father: Harbour | null;
}

const PAGE = 10;

function rowOf({ mhotdata: data }: THotDataInfo, father: Harbour | null): KiteRow {
  // Missing or unreadable values become 0: both `undefined` and 'abc' give NaN, which falls back
  // to 0.
  const number = (key: number) => Number(data[key]) || 0;
  return {
    name: data[HOT_DATA_FLYING_KITE_PLAYER_NAME] ?? '',
    type: number(HOT_DATA_FLYING_KITE_TYPE),
    numPerpeo: number(HOT_DATA_FLYING_KITE_MEMBER_CNT),
    totalPerpeo: number(HOT_DATA_FLYING_KITE_TOTAL_CNT),
    time: number(HOT_DATA_FLYING_KITE_OVER_TIME),
    zoneId: number(HOT_DATA_FLYING_KITE_PLAYER_ZONE),
    uid: data[HOT_DATA_FLYING_KITE_PLAYER_ID] ?? '',
    isJoin: number(HOT_DATA_FLYING_KITE_JOIN_TIP) === SHOW_YES,
    isleague: number(HOT_DATA_FLYING_KITE_LEAGUE_TIP) === SHOW_YES,
    father,
  };
}

/** Kites that can be boarded now. */
export class flygledeplatformActionslistpanel extends panelbase {
  override bHideClickOut = true;
  kites!: listview;
  nodeTitle!: Node;
  lblNoInfo!: Node;
  curPage!: Label;
  btnlast!: Button;
  btnnext!: Button;
  editBoxAccount!: EditBox;
  private rows: readonly KiteRow[] = [];
  private page = 1;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const now = getServerTime();
    // A kite without a readable end has time 0 and drops out with those that are over. The filter
    // runs only here, so a kite that ends while the panel is open stays in the list.
    this.rows = (getUserDb('leaguehotData') ?? []).map((card) => rowOf(card, father)).filter(({ time }) => time > now);
    this.showPage(1);
  }
  private get pages(): number {
    // At least 1, so an empty list reads 1/1 instead of 0/0.
    return Math.max(1, Math.ceil(this.rows.length / PAGE));
  }
  private showPage(page: number): void {
    // Holds the page between 1 and the last. With 23 rows there are 3 pages; asking for 4 gives 3,
    // whose slice from 20 to 30 holds the last 3 rows.
    this.page = Math.min(this.pages, Math.max(1, page));
    const shown = this.rows.slice((this.page - 1) * PAGE, this.page * PAGE);
    this.btnlast.interactable = this.page > 1;
    this.btnnext.interactable = this.page < this.pages;
    this.curPage.text = `${this.page}/${this.pages}`;
    this.kites.show(shown, { at: 0 });
    this.nodeTitle.active = shown.length > 0;
    this.lblNoInfo.active = !shown.length;
  }

  protected override readonly taps: Taps = {
    btnseach: () => searchKite(this.editBoxAccount.text, this.father),
    btnlast: () => this.showPage(this.page - 1),
    btnnext: () => this.showPage(this.page + 1),
  };
}
