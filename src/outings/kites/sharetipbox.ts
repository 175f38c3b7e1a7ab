import { kitePicture } from '../../art/kites/kite';
import { getTips } from '../../data/configdata';
import { sessionState } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import {
  type Button,
  type ClickEvent,
  Component,
  call,
  type Label,
  moveTo,
  type Node,
  type ProgressBar,
  type Sprite,
  sequence,
} from '../../engine';
import { reqFriendGetList } from '../../net/requestprotocol';
import type { TFlyingKiteList } from '../../proto';
import { friendList } from '../../social/friends/friends';
import { lookOf, typeName } from './kites';

/** Seconds in which the box slides in or out, and for which it waits for an answer. */
const [SLIDE, WAITS] = [1, 10];
/** How wide the kite is drawn. */
const SIDE = 84;

/** Kites that have called the player already. */
const heard = sessionState(() => ({ kites: [] as string[] }));
const keyOf = ({ izoneid, suin }: TFlyingKiteList): string => `${izoneid}_${suin}`;

/** A friend calls from his kite: the player has ten seconds to come aboard. */
export class sharetipbox extends Component {
  ship!: Sprite;
  lblNum!: Label;
  lblName!: Label;
  lblTravelManner!: Label;
  btnAccept!: Button;
  btnReject!: Button;
  countDownProgressBar!: ProgressBar;
  /** Rides on the end of the bar. */
  whiteCircle!: Node;
  /** What follows when the player comes along. */
  onAccept: ((kite: TFlyingKiteList) => void) | null = null;

  private kite: TFlyingKiteList | null = null;
  private countDown = WAITS;
  private isCounting = false;

  override onLoad(): void {
    this.showCountDown();
  }

  /** Offers a place on the kites of friends, each of them once. */
  offer(kites: readonly TFlyingKiteList[]): void {
    const look = () => {
      const kite = kites.find(
        (entry) =>
          !heard.kites.includes(keyOf(entry)) &&
          friendList().some((friend) => friend.izoneid === entry.izoneid && friend.suin === entry.suin),
      );
      if (!kite || !this.isValid || this.kite) return;
      heard.kites.push(keyOf(kite));
      this.kite = kite;
      this.ship.picture = kitePicture(lookOf(kite.itype), SIDE);
      this.lblName.text = kite.snick;
      this.lblTravelManner.text = getTips('kitecalls', typeName(kite.itype));
      this.goIntoScreen();
    };
    if (getUserDb('friendHotDataList')) look();
    else reqFriendGetList(look);
  }

  goIntoScreen(): void {
    const { width, y } = this.node;
    this.node.active = true;
    this.setButtonInteractable(false);
    this.countDown = WAITS;
    this.isCounting = false;
    this.showCountDown();
    this.node.setPosition(-width / 2, y);
    const wait = () => {
      this.setButtonInteractable(true);
      this.isCounting = true;
    };
    this.node.runAction(sequence(moveTo(SLIDE, width / 2, y), call(wait)));
  }
  goOutFromScreen(): void {
    const { width, y } = this.node;
    this.kite = null;
    this.isCounting = false;
    this.setButtonInteractable(false);
    this.node.setPosition(width / 2, y);
    this.node.runAction(moveTo(SLIDE, -width / 2, y));
  }
  setButtonInteractable(isUsable: boolean): void {
    this.btnAccept.interactable = this.btnReject.interactable = isUsable;
  }

  override update(dt: number): void {
    if (!this.isCounting) return;
    this.countDown = Math.max(0, this.countDown - dt);
    this.showCountDown();
    if (!this.countDown) this.goOutFromScreen();
  }
  private showCountDown(): void {
    const { countDownProgressBar: bar, countDown } = this;
    bar.progress = countDown / WAITS;
    this.whiteCircle.x = bar.progress * bar.node.width;
    this.lblNum.text = String(Math.ceil(countDown));
  }

  onBtnClick(event: ClickEvent): void {
    const { kite } = this;
    this.goOutFromScreen();
    if (kite && event.target === this.btnAccept.node) this.onAccept?.(kite);
  }
}
