/*
 * Fills a row with the card of a player and sends the requests behind its buttons. `updateItem`
 * leads to `setHotDataInfo`, which stores the card that the other methods read, so nothing here
 * works before a card has been set. The talk calls `setHotDataInfo` directly for the card above
 * its lines. A request that succeeds doesn't redraw the row but posts a refresh event, and the
 * listeners draw anew from the lists. A tap is either a pick, one of the row's own buttons, or
 * passed on to the owner.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { secondToAgoString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  Component,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  type Toggle,
} from '../../engine';
import type { Won } from '../../net/ask';
import { reqFriendProcRequest, reqSendOrRecvFriendShipPoint } from '../../net/requestprotocol';
import { FRIEND_POINT_RECV, FRIEND_POINT_SEND, HOT_DATA_LAST_LOGIN_TIME, HOT_DATA_NICK, HOT_DATA_ONLINE_TIME } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { toOwner } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { closeness } from './closeness';
import { askToBeFriend, whenParted } from './company';
import { closenessOf, type Friend, isFriend, keyOf, mayGive, numberOf, pointsOf, powerOf, sentBy, TAKEN } from './friends';

/** Seconds for which somebody still counts as online, and the most days that the row shows for his absence. */
const HERE = 1800;
const LONG_AGO = 3;
const ONLINE = '#71A763';
const OFFLINE = '#23271E';
const LIT = '#FFFFFF';
const SHADED = '#AAAAAA';

/**
 * Lists without a choice, such as the suggestions, leave `isChosen` out, which counts as false.
 */
interface FriendEntry {
  readonly card: Friend;
  readonly isChosen?: boolean;
}

/**
 * Another player: a friend, somebody who would like to be one, or a stranger. Each kind of row has its own parts, and what
 * it lacks stays out.
 */
export class hotdatainfogoodfriends extends Component {
  index = -1;
  /**
   * The object from the list itself and no copy: a pick is written into it and is found there by
   * whoever owns the list.
   */
  hotDataInfo!: Friend;
  headImageItem!: playerhead;
  lblNickname!: Label;
  lblPower?: Label;
  lblOnlineStatus?: Label;
  closeness?: closeness;
  unreadMessageTipIcon?: Node;
  background?: Sprite;
  /**
   * The order counts: `setSelected` turns false into index 0 and true into index 1.
   */
  selectedFrames?: readonly [other: Picture, chosen: Picture];
  btnReceiveNode?: Button;
  btnSendNode?: Button;
  btnAdd?: Button;
  /** Only in lists where several friends are picked: there, friends who are online are bright, picked or not. */
  tglSelected?: Toggle;

  updateItem(_index: number, { card, isChosen = false }: FriendEntry): void {
    this.setHotDataInfo(card);
    if (this.tglSelected) this.showPick(this.tglSelected, Boolean(card.isOnline));
    else this.setSelected(isChosen);
  }
  private showPick(toggle: Toggle, here: boolean): void {
    // The pick is kept in the card, so it survives when the row is drawn again or gets another
    // card.
    toggle.checked = Boolean(this.hotDataInfo.isSelected);
    this.headImageItem.setBgAndIconColor(here ? LIT : SHADED);
    this.lblNickname.node.color = here ? LIT : SHADED;
    this.setSelected(here);
  }
  setSelected(chosen: boolean): void {
    if (this.background && this.selectedFrames) this.background.picture = this.selectedFrames[Number(chosen)];
  }

  setHotDataInfo(card: Friend): void {
    const { mhotdata: texts, izoneid, suin } = card;
    // Set before the calls below, as `showPresence` and `showPoints` take the card from here.
    this.hotDataInfo = card;
    this.headImageItem.createByHotData(texts);
    this.headImageItem.setPlayer(izoneid, suin);
    this.lblNickname.text = `${izoneid}${getTips('purezone')} ${texts[HOT_DATA_NICK] ?? ''}`;
    if (this.lblPower) this.lblPower.text = String(powerOf(card));
    this.closeness?.show(closenessOf(pointsOf(card)).level);
    if (this.unreadMessageTipIcon) this.unreadMessageTipIcon.active = Boolean(card.hasUnreadRecord);
    this.showPresence();
    this.showPoints();
    // What follows concerns only rows with an add button; somebody who is a friend already gets it
    // dull and with another label.
    if (!this.btnAdd) return;
    this.btnAdd.interactable = !isFriend(card);
    setButtonString(this.btnAdd, getTips(isFriend(card) ? 'goodfriends' : 'add'));
  }
  private showPresence(): void {
    const { lblOnlineStatus: status, hotDataInfo: card } = this;
    // Without an online time the last login counts; without either the status stays hidden.
    const seen = numberOf(card, HOT_DATA_ONLINE_TIME) || numberOf(card, HOT_DATA_LAST_LOGIN_TIME);
    if (!status) return;
    status.node.active = seen > 0;
    const away = getServerTime() - seen;
    // Somebody seen 1000 seconds ago is online. After 5400 seconds the text is made from 3600,
    // because absence is counted only from the end of the 1800 seconds; at exactly 1800 he is
    // already offline.
    status.text = away < HERE ? getTips('online') : secondToAgoString(away - HERE, LONG_AGO);
    status.node.color = away < HERE ? ONLINE : OFFLINE;
  }
  private showPoints(): void {
    const { btnReceiveNode: receive, btnSendNode: send, hotDataInfo: card } = this;
    // Both buttons are needed: a row with only one of them leaves it untouched.
    if (!receive || !send) return;
    // The button appears when the friend has sent something and turns dull when that is `TAKEN`.
    // Whether the player may give is decided apart from it.
    receive.node.active = sentBy(card) > 0;
    receive.interactable = sentBy(card) !== TAKEN;
    send.interactable = mayGive(card);
  }

  // ---- requests

  /** `request` and `value` are false and true to accept, true and false to reject, both false to end a friendship. */
  private command(request: boolean, value: boolean, onOk: () => void, card = this.hotDataInfo): void {
    // The request takes a map from a player's key to the answer; here it has one entry.
    reqFriendProcRequest(request, { [keyOf(card)]: value }, onOk);
  }
  private readonly cmdAccept = (): void => this.command(false, true, () => postEvent(userEvent.refresh));
  private readonly cmdReject = (): void => this.command(true, false, () => postEvent(userEvent.refresh));
  /**
   * The card is passed in, since this row may show somebody else by the time the player has
   * confirmed.
   */
  cmdDelete(card: Friend): void {
    this.command(false, false, () => postEvent(userEvent.refresh, { deleteInfo: card }), card);
  }

  private exchange(operation: number, onOk: (reply: Won) => void): void {
    // Taken at the tap, so the request stays with this player even if the row gets another card
    // meanwhile.
    const { izoneid, suin } = this.hotDataInfo;
    const done = (reply: Won) => {
      // The award or toast comes first, then the refresh, which may give this row a new card.
      onOk(reply);
      postEvent(userEvent.refresh);
    };
    reqSendOrRecvFriendShipPoint(done, operation, izoneid, suin, whenParted());
  }
  private readonly receive = (): void => this.exchange(FRIEND_POINT_RECV, ({ vawardlist }) => showAwardAction(vawardlist));
  private readonly send = (): void => this.exchange(FRIEND_POINT_SEND, () => showToast(getTips('sendsuccess')));

  /**
   * The keys are the names of the button nodes, so renaming a node cuts its button off. Fields are
   * set from top to bottom: above `cmdAccept`, `cmdReject`, `receive` and `send` this table would
   * hold undefined for them.
   */
  private readonly actions: Readonly<Record<string, () => void>> = {
    btnAdd: () => askToBeFriend(this.hotDataInfo),
    btnAccept: this.cmdAccept,
    btnReject: this.cmdReject,
    btnReceive: this.receive,
    btnSend: this.send,
  };
  /** A tap beside the buttons chooses the row, which is the owner's matter. */
  onBtnClick(event: ClickEvent): void {
    // In a list for picking, a tap anywhere on the row changes the pick and goes no further,
    // neither to the buttons nor to the owner.
    const { tglSelected: toggle, hotDataInfo: card } = this;
    if (toggle) {
      // A tap on the toggle itself has changed it already.
      if (event.target !== toggle.node) toggle.checked = !toggle.checked;
      card.isSelected = toggle.checked;
      return;
    }
    const act = this.actions[event.target.name];
    // Passed on from the parent, so the search for an owner starts above this row.
    if (!act) return toOwner(event, this.node.parent);
    act();
  }
}
