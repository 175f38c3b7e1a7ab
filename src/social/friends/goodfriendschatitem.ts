import { speechSheet } from '../../art/tavern';
import type { playerhead } from '../../common/playerhead';
import { Component, type RichText, type Sprite } from '../../engine';
import { FRIEND_MSG_TYPE_SEND, HOT_DATA_ALL_HEAD_PIC, type TPrivateMsg } from '../../proto';
import type { TalkRow } from '../chat/talklist';
import { friendList } from './friends';

/** Distances from the middle of the row; the player's own lines are the mirror image. */
const X = { head: 214, bubble: 172 };
/** What the bubble has beside its text, at the tip and at the other end. */
const MARGIN = { tip: 24, end: 15, height: 16 };
const LEAST = 74;

/** A line of private talk: the friend's from the left, the player's own from the right. */
export class goodfriendschatitem extends Component implements TalkRow {
  index = -1;
  head!: playerhead;
  bubble!: Sprite;
  lblContent!: RichText;

  heightOf({ scontext }: TPrivateMsg): number {
    this.lblContent.text = scontext;
    return Math.max(LEAST, this.lblContent.node.height + MARGIN.height + 6);
  }

  updateItem(_index: number, message: TPrivateMsg): void {
    const { bubble, lblContent: content, head } = this;
    const own = message.itype === FRIEND_MSG_TYPE_SEND;
    const side = own ? 1 : -1;
    this.node.height = this.heightOf(message);
    const friend = friendList().find(({ izoneid, suin }) => izoneid === message.izoneid && suin === message.suin);
    const isKnown = own || Boolean(friend?.mhotdata[HOT_DATA_ALL_HEAD_PIC]);
    head.node.active = isKnown;
    head.node.x = X.head * side;
    if (own) head.createMyself();
    else if (friend && isKnown) head.createByHotData(friend.mhotdata);
    head.setPlayer(message.izoneid, own ? '' : message.suin);
    head.showNum(false);
    head.showLineLight(false);

    bubble.picture = speechSheet(own);
    const width = Math.max(64, content.node.width + MARGIN.tip + MARGIN.end);
    const height = Math.max(44, content.node.height + MARGIN.height);
    bubble.node.setSize(width, height).setPosition(X.bubble * side, -4);
    bubble.node.scaleX = -side;
    content.node.setPosition(own ? X.bubble - width + MARGIN.end : MARGIN.tip - X.bubble, -4 - height / 2 + 1);
  }
}
