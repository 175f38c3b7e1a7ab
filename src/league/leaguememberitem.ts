/*
 * Draws one member's row from their hot data and decides which of the three office buttons the
 * viewer gets. Everything happens in updateItem, which combines three facts: the office of the
 * member shown, the office of the viewer, and whether the row is the viewer's own. Rows of a
 * foreign league are for reading only and hide luck and presence.
 */
import type { playerhead } from '../common/playerhead';
import { getTips } from '../data/configdata';
import { isOwnZoneIdUin } from '../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../engine';
import {
  HOT_DATA_LEAGUE_BUILDING_NUMS,
  HOT_DATA_LEAGUE_FATE_VAL,
  HOT_DATA_NICK,
  LEAGUE_KING_PLAYER,
  LEAGUE_KINGASSIST_PLAYER,
  LEAGUE_NORMAL_PLAYER,
  type THotDataInfo,
} from '../proto';
import { isHere, mayImpeach, numberOf, postOf, powerOf, presenceOf } from './member';
import { nameOfPost } from './posts';

/**
 * What updateItem needs for one row. myPost belongs to the viewer, while the office of the member
 * shown is read from the card.
 */
interface MemberEntry {
  readonly card: THotDataInfo;
  /** The office of whoever looks. */
  readonly myPost: number;
  /** A league that is only looked at. */
  readonly isForeign: boolean;
}

/**
 * The first three colours go with the office, the next two with the name, the last two with the
 * presence text.
 */
const CHIEF = '#B8200F';
const OFFICER = '#8A5A18';
const PLAIN = '#6A5E50';
const SELF = '#2F7A34';
const NAME = '#3E2415';
const HERE = '#2F7A34';
const AWAY = '#7A5A38';

/** Somebody of the league: office, what they have brought, when they were last here, and what may be done about them. */
export class leaguememberitem extends Component {
  bg!: Sprite;
  backgrounds!: readonly Picture[];
  head!: playerhead;
  lblName!: Label;
  lblPost!: Label;
  lblOil!: Label;
  lblPower!: Label;
  lblLuck!: Label;
  lblStatus!: Label;
  nominatebtn!: Node;
  kickbtn!: Node;
  impeachbtn!: Node;
  card!: THotDataInfo;

  updateItem(index: number, { card, myPost, isForeign }: MemberEntry): void {
    this.card = card;
    const { mhotdata: texts } = card;
    const post = postOf(card);
    const isMe = isOwnZoneIdUin(card.izoneid, card.suin);
    this.bg.picture = this.backgrounds[index % 2];
    this.head.createByHotData(texts);
    this.head.setPlayer(card.izoneid, isMe ? '' : card.suin);
    this.lblName.text = texts[HOT_DATA_NICK] ?? '';
    // The player's own name stands out only in their own league's list.
    this.lblName.node.color = isMe && !isForeign ? SELF : NAME;
    this.lblPost.text = nameOfPost(post);
    this.lblPost.node.color = post === LEAGUE_KING_PLAYER ? CHIEF : post === LEAGUE_KINGASSIST_PLAYER ? OFFICER : PLAIN;
    this.lblOil.text = String(numberOf(card, HOT_DATA_LEAGUE_BUILDING_NUMS));
    this.lblPower.text = String(powerOf(card));
    this.lblLuck.text = String(numberOf(card, HOT_DATA_LEAGUE_FATE_VAL));
    // The viewer is plainly here, so their own row reads online whatever the card says.
    this.lblStatus.text = isMe ? getTips('online') : presenceOf(card);
    this.lblStatus.node.color = isMe || isHere(card) ? HERE : AWAY;
    this.lblLuck.node.active = this.lblStatus.node.active = !isForeign;
    // Nobody acts on themselves or on members of a foreign league; the three buttons below all
    // depend on this.
    const rules = !isForeign && !isMe;
    this.nominatebtn.active = rules && myPost === LEAGUE_KING_PLAYER;
    // The holder of LEAGUE_KING_PLAYER may remove anybody else, an assistant only ordinary
    // members: an assistant looking at another assistant sees no button.
    this.kickbtn.active =
      rules && (myPost === LEAGUE_KING_PLAYER || (myPost === LEAGUE_KINGASSIST_PLAYER && post === LEAGUE_NORMAL_PLAYER));
    // Shown on the chief's row alone, and there only if mayImpeach agrees for this card and the
    // viewer's office.
    this.impeachbtn.active = rules && post === LEAGUE_KING_PLAYER && mayImpeach(card, myPost);
  }
}
