import { getTips } from '../../data/configdata';
import { type Button, Component, type EditBox, type Label, type Node, type ProgressBar, ScrollView } from '../../engine';
import { reqLookRedDot, reqPrivateChatSend } from '../../net/requestprotocol';
import { RED_DOT_TYPE_PRIVATE_CHAT } from '../../proto';
import { showToast } from '../../shell/toasts';
import { checkWord } from '../../shell/webpage';
import type { talklist } from '../chat/talklist';
import { whenParted } from './company';
import { closenessOf, type Friend, keyOf, pointsOf, talkWith } from './friends';
import type { hotdatainfogoodfriends } from './hotdatainfogoodfriends';

/** Seconds in which the talk rolls down to what is new. */
const ROLL = 0.5;

/** The table for two: the chosen friend's card, what has been said, and a line to write. */
export class friendtalk extends Component {
  nodeFriendInfo!: Node;
  card!: hotdatainfogoodfriends;
  lblPoints!: Label;
  bar!: ProgressBar;
  chat!: talklist;
  input!: EditBox;
  btnSend!: Button;
  btnNewMessage!: Button;

  friend: Friend | null = null;
  /** Nothing of this friend is new any more. */
  onRead = (): void => {};

  override onLoad(): void {
    for (const event of ['bouncebottom', 'scrolltobottom']) this.chat.node.listen(event, this.read, this);
  }

  /** Sits down with somebody, or leaves the table empty. */
  select(friend: Friend | null): void {
    this.friend = friend;
    this.nodeFriendInfo.active = friend !== null;
    this.input.text = '';
    this.btnSend.interactable = true;
    this.btnNewMessage.node.active = false;
    this.chat.clear();
    this.refresh(friend, true);
    this.read();
  }
  /** `friend` may be a newer card of the same friend. The list scrolls to new lines only if the player was at its end. */
  refresh(friend: Friend | null = this.friend, toEnd = this.chat.isAtEnd()): void {
    this.friend = friend;
    if (!friend) return;
    const points = pointsOf(friend);
    const { most } = closenessOf(points);
    this.card.setHotDataInfo(friend);
    this.lblPoints.text = most ? `${points}/${most}` : String(points);
    this.bar.progress = most ? Math.min(1, points / most) : 0;
    this.chat.show(talkWith(friend), toEnd);
    if (toEnd) this.read();
    else if (friend.hasUnreadRecord) this.btnNewMessage.node.active = true;
  }
  /** Only what the player has before his eyes counts as read. */
  private read(): void {
    this.btnNewMessage.node.active = false;
    const { friend } = this;
    if (!friend?.hasUnreadRecord || !this.node.activeInHierarchy) return;
    reqLookRedDot(RED_DOT_TYPE_PRIVATE_CHAT, [keyOf(friend)], () => this.onRead(), { waiting: false });
  }
  readOn(): void {
    this.chat.getComponent(ScrollView)!.scrollToBottom(ROLL);
    this.btnNewMessage.node.active = false;
    this.scheduleOnce(() => this.read(), ROLL);
  }

  send(): void {
    const { friend, input, btnSend } = this;
    const { text } = input;
    if (!text.trim() || !friend) return;
    btnSend.interactable = false;
    const isStillHere = () => this.friend !== null && keyOf(this.friend) === keyOf(friend);
    const onDone = () => {
      btnSend.interactable = true;
    };
    checkWord(text, (allowed) => {
      if (!allowed) {
        showToast(getTips('notvalidstring'));
        return onDone();
      }
      input.text = '';
      let isSent = false;
      const onOk = () => {
        isSent = true;
        if (isStillHere()) this.refresh(this.friend, true);
      };
      const onAnswer = () => {
        onDone();
        // If the message wasn't sent, its text goes back into the field.
        if (!isSent && !input.text && isStillHere()) input.text = text;
      };
      reqPrivateChatSend(text, friend.izoneid, friend.suin, onOk, { ...whenParted(), onDone: onAnswer });
    });
  }
}
