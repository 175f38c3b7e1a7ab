/*
 * Draws one chat row, either a broadcast or a player's line with head, bubble and names.
 * updateItem switches between the two nodes, sets the row's height and hands a player's line to
 * showTalk, which finishes with showNames. Heights come from heightOf, which writes the text into
 * a label before measuring it, so asking for a height also changes the item. Horizontal places are
 * mirrored by a side factor, 1 for the player's own lines and -1 for others.
 */
import { speechSheet } from '../../art/tavern';
import type { playerhead } from '../../common/playerhead';
import { titleIcon } from '../../common/titleicon';
import type { kingpeakflag } from '../../contests/kingspeak/kingpeakflag';
import { getConfigStruct, getTips } from '../../data/configdata';
import { isOwnZoneIdUin } from '../../data/datamanager';
import { Component, type Node, type RichText, type Sprite } from '../../engine';
import type { vipitem } from '../../offers/payments/vipitem';
import type { MsgCont } from '../../proto';
import * as proto from '../../proto';
import { fillPlaces } from '../../shell/widgets/runhorselab';
import type { TalkRow } from './talklist';

/** Distances from the middle of the row; the player's own lines are the mirror image. */
const X = { head: 242, name: 194, bubble: 200, text: 25 };
const NAMES = 26;
const LEAST = 82;

/**
 * Keyed by the league position sent with the line; the value is the key of the tip put in brackets
 * before the name. Other positions get no prefix.
 */
const offices: Readonly<Record<string, string>> = {
  [proto.LEAGUE_KING_PLAYER]: 'leagueking',
  [proto.LEAGUE_KINGASSIST_PLAYER]: 'leaguekingassist',
};

const isBroadcast = ({ mextend }: MsgCont): boolean =>
  mextend[proto.CHAT_SYSTEM] !== undefined || mextend[proto.CHAT_WORLD] !== undefined;

/** Whether the player has written the line himself, in this zone. */
const isOwnLine = ({ uin, mextend }: MsgCont): boolean =>
  mextend[proto.CHAT_ZONEID] !== undefined && isOwnZoneIdUin(Number(mextend[proto.CHAT_ZONEID]), String(uin));

/** One line of the chat: a head and what it says, the player's own from the right; or news for everybody. */
export class chatitem extends Component implements TalkRow {
  index = 0;
  chatroot!: Node;
  head!: playerhead;
  names!: Node;
  namelab!: RichText;
  vip!: vipitem;
  flag!: kingpeakflag;
  designation!: Sprite;
  bubble!: Sprite;
  chatlab!: RichText;
  /** News for everybody. */
  broadcast!: Node;
  broadcastlab!: RichText;

  /**
   * The label keeps this line's text afterwards. With a text 40 high and a picture 50 high, the
   * bubble is 54 and the row 54 + 26 + 4 = 84; a bubble of 52 or less gives the minimum of 82.
   */
  heightOf(line: MsgCont): number {
    if (isBroadcast(line)) {
      // A line that carries both marks counts as world news.
      const tip = line.mextend[proto.CHAT_WORLD] === undefined ? 'sysinfotip' : 'worldinfotip';
      this.broadcastlab.text = getTips(tip, fillPlaces(line.cont, line.mextend));
      return this.broadcastlab.node.height + 20;
    }
    this.chatlab.text = line.cont;
    return Math.max(LEAST, this.bubbleHeight + NAMES + 4);
  }
  private get bubbleHeight(): number {
    return Math.max(this.bubble.picture!.height, this.chatlab.node.height + 14);
  }

  updateItem(_index: number, line: MsgCont): void {
    const told = isBroadcast(line);
    this.broadcast.active = told;
    this.chatroot.active = !told;
    // Must run before showTalk, which only measures chatlab and relies on the text having been put
    // there by heightOf.
    this.node.height = this.heightOf(line);
    if (!told) return this.showTalk(line, isOwnLine(line));
    this.broadcast.height = this.node.height;
    this.broadcast.y = -this.node.height / 2;
  }

  private showTalk(line: MsgCont, own: boolean): void {
    const side = own ? 1 : -1;
    this.head.node.x = X.head * side;
    this.head.createByMsgCont(line.mextend);
    this.head.showNum(false);
    this.head.setBgVisible(true);
    this.head.setPlayer(Number(line.mextend[proto.CHAT_ZONEID]), own ? '' : String(line.uin));

    const { bubble, chatlab } = this;
    bubble.picture = speechSheet(own);
    const width = Math.max(bubble.picture.width, chatlab.node.width + 45);
    bubble.node.setSize(width, this.bubbleHeight).setPosition(X.bubble * side, -NAMES);
    bubble.node.scaleX = -side;
    // The player's own text moves left as the bubble widens: at width 245 its x is 200 - 245 + 18
    // = -27. Other players' text stays at 25 - 200 = -175.
    chatlab.node.setPosition(own ? X.bubble - width + 18 : X.text - X.bubble, -NAMES - this.bubbleHeight / 2 + 1);
    this.showNames(line, side);
  }

  /** Name, VIP level and titles side by side, beginning at the head. */
  private showNames({ mextend }: MsgCont, side: number): void {
    const office = offices[mextend[proto.CHAT_LEAGUE_POS]];
    const name = mextend[proto.CHAT_NICK] ?? '';
    this.namelab.text = office ? `<color=#D17627>[${getTips(office)}]${name}</color>` : name;
    const vip = mextend[proto.CHAT_VIP];
    this.vip.node.active = vip !== undefined;
    if (vip !== undefined) this.vip.setVipData(Number(vip));
    const peak = mextend[proto.CHAT_KINGS_JUE];
    this.flag.node.active = peak !== undefined;
    if (peak !== undefined) this.flag.setLevel(peak);
    // A missing designation turns into NaN and then 0, so the lookup gets a number; the sprite is
    // hidden when no record is found.
    const title = getConfigStruct('mitemcfMap', Number(mextend[proto.CHAT_DESIGNATION]) || 0);
    this.designation.node.active = Boolean(title);
    if (title) this.designation.picture = titleIcon(title);
    // Texts and visibility must be settled by now, since the loop reads widths and skips inactive
    // parts. For another player, a first part 60 wide is centred at -194 + 30 = -164, and the next
    // begins at -194 + 68 = -126.
    let x = X.name * side;
    for (const part of this.names.children.filter(({ active }) => active)) {
      const width = part.width * part.scaleX;
      part.x = x - (side * width) / 2;
      x -= side * (width + 8);
    }
  }
}
