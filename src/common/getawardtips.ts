/*
 * Plays a short notice of something won, then removes it from the screen. `showToast` fills in
 * either a free text or an item's icon, name and count, has them centred, and starts one of two
 * animations that share their beginning and end. The width of the text can change later, so the
 * centring runs again on each resize and relies on the icon room stored here.
 */
import { getConfigStruct } from '../data/configdata';
import { GXMusic } from '../data/gxmusic';
import {
  type Action,
  Component,
  call,
  delay,
  fadeIn,
  fadeOut,
  moveBy,
  type Node,
  type RichText,
  remove,
  Sprite,
  sequence,
  together,
} from '../engine';
import { postEffect } from '../shell/music';
import { colorString } from '../shell/nodes';
import type { Atlas } from '../shell/pictures';
import { resmanager } from '../shell/resmanager';
import { item } from './item';
import { splitQuality } from './itemids';

const ICON = 52;
const GAP = 12;

/** What has just been won: it rises over the middle of the screen and fades. */
export class getawardtips extends Component {
  /** Backgrounds by name. */
  spraCommon!: Atlas;
  numlab!: RichText;
  itempos!: Node;

  /**
   * Width kept for icon and gap: 64 with an item, 0 for a text alone.
   */
  private iconRoom = 0;

  override onLoad(): void {
    // Letters that arrive late need more room.
    this.numlab.node.listen('resize', this.arrange, this);
  }
  setBgImg(name: string): void {
    const ground = this.getComponent(Sprite);
    if (ground) ground.picture = this.spraCommon.getSpriteFrame(name);
  }

  /** A text of one's own takes the place of the item. */
  showToast(id: number, count: number, awardStyle = false, text?: string, suffix = ''): void {
    if (text) {
      this.numlab.text = text;
      this.arrange();
      return this.playAwardAction();
    }
    const config = getConfigStruct('mitemcfMap', splitQuality(id).id);
    // Written as a negation so that a count of NaN is turned away along with zero and negative
    // ones.
    if (!config || !(count > 0)) return this.removeSelf();
    this.numlab.text = colorString('#FFEDD0', `${config.sitemname}x${count}${suffix}`);
    this.showIcon(id);
    this.iconRoom = ICON + GAP;
    this.arrange();
    if (awardStyle) this.playAwardAction();
    else this.playToastAction();
  }
  private showIcon(id: number): void {
    const cell = resmanager.instantiate('item', 0)?.getComponent(item);
    if (!cell) return;
    this.itempos.addChild(cell.node);
    cell.setItem(id);
    cell.setCanClickShowDetail(false);
    // Here the cell is just a picture: a tap should open no details.
    cell.setEnable(false);
    cell.setSize(ICON);
  }
  /** Icon and text together stand in the middle. */
  private arrange(): void {
    const { iconRoom } = this;
    const text = this.numlab.node;
    const total = iconRoom + text.width;
    // With an icon and a text 100 wide, total is 164: the icon's middle lies at -56 and the text
    // starts at -18, which leaves the gap of 12 between them.
    this.itempos.x = (ICON - total) / 2;
    text.x = iconRoom - total / 2;
    // The ground grows with the text but doesn't shrink again.
    this.node.width = Math.max(this.node.width, total + 140);
  }

  removeSelf(): void {
    this.node.destroy();
  }
  playToastAction(): void {
    this.play(delay(1), together(moveBy(0.5, 0, 150), fadeOut(0.5)));
  }
  playAwardAction(): void {
    this.play(moveBy(0.5, 0, 120), delay(0.7), fadeOut(0.5));
  }
  private play(...way: Action[]): void {
    // Starts invisible, since the sequence opens with a fade-in.
    this.node.opacity = 0;
    const sound = call(() => postEffect(GXMusic.GetAward));
    this.node.runAction(sequence(fadeIn(0.15), sound, ...way, remove()));
  }
}
