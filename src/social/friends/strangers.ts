import { getTips } from '../../data/configdata';
import { getUserDb, setUserDb } from '../../data/userdata';
import { Component, type EditBox, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetSortList } from '../../net/requestprotocol';
import { ParamWrapper_SORP as cmd, SORT_LIST_FRIEND_RECOMMEND, type THotDataInfo } from '../../proto';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { isFriend, isSame, type Person } from './friends';

const PAGE = 10;
const entriesOf = (cards: readonly THotDataInfo[] | null) => (cards ?? []).map((card) => ({ card }));

/** Those who are no friends yet: some whom the server suggests, some who have asked, and whoever is searched for. */
export class strangers extends Component {
  /** Suggestions and requests, or what a search has found. */
  nodeAdd!: Node;
  nodeSearch!: Node;
  recommended!: listview;
  applied!: listview;
  found!: listview;
  /** Stands where nobody has asked. */
  nobody!: Node;
  input!: EditBox;
  /** The page of suggestions that was asked for last. */
  private currentPage = 0;
  private hits: readonly THotDataInfo[] = [];

  /** Back from a search. */
  showAddFriend(): void {
    this.showSearch(false);
    this.refresh();
  }
  private showSearch(visible: boolean): void {
    this.nodeSearch.active = visible;
    this.nodeAdd.active = !visible;
  }

  refresh(): void {
    const requests = getUserDb('requestHotDataList');
    const suggested = getUserDb('recommendfriendhotData') ?? [];
    this.recommended.show(entriesOf(suggested.filter((card) => !isFriend(card))));
    this.applied.show(entriesOf(requests));
    this.nobody.active = !requests?.length;
    this.found.show(entriesOf(this.hits));
  }
  /** The player has asked one of them to be his friend. */
  forget(card: Person): void {
    const others = (getUserDb('recommendfriendhotData') ?? []).filter((other) => !isSame(other, card));
    setUserDb('recommendfriendhotData', others);
  }

  /** Others, page by page. */
  recommend(): void {
    this.currentPage++;
    reqGetSortList(SORT_LIST_FRIEND_RECOMMEND, this.currentPage, PAGE, () => this.refresh());
  }
  search(): void {
    ask(cmd.CMD_SEARCH_FRIEND, { ssearchuin: this.input.text }, () => {
      this.hits = getUserDb('leaguehotData') ?? [];
      this.found.show(entriesOf(this.hits), { at: 0 });
      this.showSearch(this.hits.length > 0);
      if (!this.hits.length) showToast(getTips('noresult'));
    });
  }
}
