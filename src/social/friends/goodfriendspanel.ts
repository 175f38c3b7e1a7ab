/*
 * Shows the friends on one page, beside the talk with a chosen one, and on the other page those
 * who may become friends. The choice itself lives in `talk.friend`; the panel keeps only his
 * index, so that somebody can follow him when he leaves the list. Answers from the server and
 * events of the bus end in a refresh that sorts the friends, finds the newer card of the chosen
 * one, hands it to the talk and draws the rows. New lines are asked for on the pulse, but not
 * before `requestPerPeroid` has run once.
 */
import { getCommConf, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getServerTime } from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, type Label, type Node, stage, type Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqFriendGetList, reqPrivateChatRecv, reqSendAndRecvFriendShipPoint } from '../../net/requestprotocol';
import {
  COMMCONF_FRIEND_NUMS_LIMIT,
  ParamWrapper_SORP as cmd,
  LINEUP_GENERAL_TEAM_FRIEND_PK,
  type THotDataInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { type Friend, friendList, isSame, keyOf, mayGive, type Person, sortFriends } from './friends';
import type { friendtalk } from './friendtalk';
import { hotdatainfogoodfriends } from './hotdatainfogoodfriends';
import type { strangers } from './strangers';

/** Seconds between two looks for new lines; they go on while the scene lasts, also behind a closed panel. */
const LISTEN = 30;
const RULES = 14;

/**
 * Both are indexes into `toggles` and `pages`, so these two arrays must keep the same order.
 */
const FRIENDS = 0;
const OTHERS = 1;

/**
 * What a refresh event may carry. Rows also post it with nothing or with a `deleteInfo`; here only
 * `applyInfo` makes a difference.
 */
type Change = { readonly applyInfo?: Person } | undefined;

/** The player's friends and the talk with one of them; on the other tab, those who may become friends. */
export class goodfriendspanel extends panelbase {
  toggles!: readonly Toggle[];
  pages!: readonly Node[];
  friends!: listview;
  lblFriendCount!: Label;
  talk!: friendtalk;
  others!: strangers;

  /** When the talk was last asked for; never before the panel has been opened. */
  private heard = Number.POSITIVE_INFINITY;
  /** The chosen friend's place in the list. */
  private place = 0;

  protected override readonly eachMorning = (): void => this.lookAgain();

  override onLoad(): void {
    super.onLoad();
    // Draws the rows and leaves the talk alone: `refreshFriends` would refresh the talk too, which
    // may ask again to mark the same lines as read.
    this.talk.onRead = () => {
      sortFriends();
      this.showFriends();
    };
    registeNotificationCenter(userEvent.refresh, this.onRefresh, this);
    registeNotificationCenter(userEvent.friendPk, this.onFight, this);
    registeNotificationCenter(userEvent.pulse, this.onPulse, this);
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    this.turnTo(FRIENDS);
  }

  // ---- what the openers call once the friends are known

  refreshFriendsListAndApplyFriendsList(): void {
    this.refreshFriends();
    this.others.refresh();
    // Without friends the first page has nothing to show. The test for the active page matters,
    // because `turnTo(OTHERS)` closes a search that the player may be looking at.
    if (!friendList().length && this.pages[FRIENDS].active) this.turnTo(OTHERS);
  }
  /** Fetches what friends have written; at the opening the first of them is chosen, unless the player reads or writes already. */
  requestPerPeroid(isOpen = false): void {
    // Noted when asking and not when the answer comes, so a slow or lost answer doesn't make the
    // next pulse ask again at once.
    this.heard = getServerTime();
    const { friend, input } = this.talk;
    const stays = isOpen || friend?.hasUnreadRecord;
    reqPrivateChatRecv(() => {
      // The answer may come late. `choose` empties the input, so a line begun or another friend
      // chosen in the meantime keeps things as they are, and only the cards are renewed.
      if (stays || input.text || this.talk.friend !== friend) return this.refreshFriends();
      sortFriends();
      this.choose(friendList()[0]);
    });
  }
  private onPulse(): void {
    // `heard` starts at infinity, which makes the difference minus infinity and stops here until
    // the first request. After one at second 1000, a pulse at 1029 is let go and one at 1030 asks.
    if (getServerTime() - this.heard < LISTEN) return;
    // With true the choice stays, whatever has come in.
    this.requestPerPeroid(true);
    // Somebody may ask to become a friend.
    if (this.isShowing()) this.lookAgain();
  }
  private lookAgain(): void {
    reqFriendGetList(() => this.refreshFriendsListAndApplyFriendsList());
  }

  // ---- friends

  private refreshFriends(): void {
    const friends = sortFriends();
    const { friend } = this.talk;
    // The talk may hold an older card object, so the person is compared and not the object. With
    // nobody chosen this is null, and the lines below choose somebody as soon as there is a
    // friend. If place 2 was the last of three, `friends[2]` is now undefined and the new last one
    // is taken; an empty list empties the table.
    const chosen = friend && friends.find((other) => isSame(other, friend));
    // The chosen friend has left the list: the one who has moved up to his place is chosen.
    if (!chosen) return this.choose(friends[this.place] ?? friends.at(-1));
    // Unlike `select`, this keeps what the player has begun to write and where he has scrolled to.
    this.talk.refresh(chosen);
    this.showFriends();
  }
  private choose(friend: Friend | undefined): void {
    // Comes first, since `showFriends` reads the choice from the talk.
    this.talk.select(friend ?? null);
    this.showFriends();
  }
  private showFriends(): void {
    const { friend } = this.talk;
    const friends = friendList();
    // `findIndex` gives -1 when nobody is chosen, which becomes 0, a place that `refreshFriends`
    // can use. The rows test `friend` separately, or the first would look chosen then.
    this.place = Math.max(
      0,
      friends.findIndex((card) => friend && isSame(card, friend)),
    );
    this.friends.show(friends.map((card, i) => ({ card, isChosen: friend !== null && i === this.place })));
    const count = `${friends.length}/${getCommConf(COMMCONF_FRIEND_NUMS_LIMIT)}`;
    this.lblFriendCount.text = getTips('mygoodfriends') + getTips('colon') + count;
  }

  private onRefresh({ data }: BusEvent<Change>): void {
    // Must come before the refresh, which draws the suggestions from the very store that `forget`
    // changes.
    if (data?.applyInfo) this.others.forget(data.applyInfo);
    this.refreshFriendsListAndApplyFriendsList();
  }

  private exchangeAll(): void {
    // Asked before the request, because the answer may change whom the player can still give to.
    // It decides the toast when nothing was received.
    const gives = friendList().some(mayGive);
    reqSendAndRecvFriendShipPoint(({ vawardlist }) => {
      this.refreshFriends();
      if (vawardlist.length) showAwardAction(vawardlist);
      else showToast(getTips(gives ? 'sendsuccess' : 'countnotenough'));
    });
  }
  /**
   * Nothing is redrawn here. When the friendship has ended, `cmdDelete` posts the refresh event,
   * and `onRefresh` takes care of list and choice.
   */
  private askToPart(): void {
    const { friend } = this.talk;
    if (!friend) return;
    // Another one may be chosen by the time the player has made up his mind.
    const onOk = () => this.talk.card.cmdDelete(friend);
    const question = { title: getTips('deletefriend') };
    void commpanelmanager.showOkCancelPanel(this, getTips('confirmdeletethisfriend'), onOk, question);
  }

  // ---- a friendly fight: the line-up first

  private async lineUp(): Promise<void> {
    // Read before the wait, so the line-up is for the friend who was chosen at the tap, even if
    // the choice changes while the panel loads.
    const { friend } = this.talk;
    const panel = await commpanelmanager.showPveLinePanel(this.father, LINEUP_GENERAL_TEAM_FRIEND_PK);
    panel?.setFriendPKHotData(friend);
    if (friend) panel?.showFoe(friend);
  }
  private onFight({ data: card }: BusEvent<THotDataInfo | null>): void {
    if (!card) return;
    const { izoneid, suin, mhotdata } = card;
    ask(cmd.CMD_FRIEND_PK, { ipkzoneid: izoneid, spkuin: suin }, () => {
      // The foe's data has to be in the store before the scene changes.
      setUserDb('pkingPlayerHotDataMap', mhotdata);
      showScene('FightScene', { fromscene: stage.sceneName, data: { fighttype: FightType.PvpFriend } }, true);
    });
  }

  // ---- taps

  private turnTo(page: number): void {
    this.toggles[page].checked = true;
    for (const [i, node] of this.pages.entries()) node.active = i === page;
    if (page === OTHERS) this.others.showAddFriend();
  }
  private turnToFriends(): void {
    if (friendList().length) {
      this.turnTo(FRIENDS);
      // Lines that came while the page was hidden weren't counted as read, since the talk must be
      // visible for that. So the page is turned first and the talk refreshed after it.
      return this.talk.refresh();
    }
    showToast(getTips('comeherewhenyouaddafriend'));
    // The pages haven't been turned, so only the toggle has to go back.
    this.toggles[OTHERS].checked = true;
  }

  protected override readonly taps: Taps = {
    btnclose: () => this.hide(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, RULES),
    toggleFriends: () => this.turnToFriends(),
    toggleAdd: () => this.turnTo(OTHERS),
    btnFriendShipGiveAndReceive: () => this.exchangeAll(),
    btnpk: () => void this.lineUp(),
    btnDelete: () => this.askToPart(),
    btnSendMsg: () => this.talk.send(),
    btnNewMessage: () => this.talk.readOn(),
    btnRefresh: () => this.others.recommend(),
    btnSearch: () => this.others.search(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { target } = event;
    const row = target.getComponent(hotdatainfogoodfriends);
    if (!row) return;
    const { friend } = this.talk;
    // The row's card serves only to find the current one. Rows of people who aren't friends find
    // nothing and choose nobody.
    const card = friendList().find((other) => isSame(other, row.hotDataInfo));
    // Choosing the same friend again would wipe the line he is being written.
    if (card && (!friend || keyOf(friend) !== keyOf(card))) this.choose(card);
  }
}
