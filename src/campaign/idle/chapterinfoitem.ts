/*
 * Fills a card for one land and answers taps on it. setData shows a given land, while
 * setCurLevelData shows the one the player has got to; both store the chapter first, because
 * showView and the idle request read it from the field. A tap on an outside card goes straight to
 * the callback. On other cards it first asks for the income to move here, and the callback follows
 * the reply.
 */
import { getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb, getchnNumFromNum, getPveCurrentLevelData, getPveCurrentLevelName } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, Component, type Label, type Node, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import type { beautycangetitem } from '../map/beautycangetitem';
import { landNow } from '../map/places';

const LARGE = 1.6;

/** A land on a card: its view, its name, and the beauty who can be won there. */
export class chapterinfoitem extends Component {
  view!: Sprite;
  lblTitle!: Label;
  lblLevel!: Label;
  lblName!: Label;
  beauty!: beautycangetitem;
  curIdleIcon!: Node;
  touch!: Button;
  chapter = 0;
  private isOutside = false;
  private size = 0;
  private callback: (card: chapterinfoitem) => void = () => {};

  setData(chapter: number, beauty: number, isOutside = false): void {
    this.chapter = chapter;
    this.isOutside = isOutside;
    this.showCurIdleIcon(false);
    this.showView();
    // The label's own size is kept from the first call only, so a card that is filled again
    // doesn't grow: from 20 an outside card shows 32 each time, not 51.2 on the second.
    this.size ||= this.lblTitle.style.size;
    this.lblTitle.setStyle({ size: this.size * (isOutside ? LARGE : 1) });
    this.lblTitle.text = getTips('chaptertitle', getchnNumFromNum(chapter), getStringValue('pvemap', chapter, 'map_name'));
    this.setBeautyNode(beauty);
  }
  /** Where the player is now. */
  setCurLevelData(beauty: number, isOutside: boolean): void {
    this.chapter = getPveCurrentLevelData().chapter;
    this.isOutside = isOutside;
    this.showView();
    this.lblLevel.text = getPveCurrentLevelName();
    this.lblName.text = getStringValue('pvemap', this.chapter, 'map_name');
    this.setBeautyNode(beauty);
  }
  private showView(): void {
    // A land without a scene_id falls back to 1 before landNow picks the number for the frame's
    // name.
    const name = `chapterbg${landNow(getNumberValue('pvemap', this.chapter, 'scene_id') || 1)}`;
    resmanager.getAtlasCacheAsyn('chapterbg', 0, (atlas) => (this.view.picture = atlas.getSpriteFrame(name)));
  }
  setBeautyNode(beauty: number): void {
    this.beauty.node.active = beauty > 0;
    if (beauty) this.beauty.setItem(beauty, false, getBeautyDb(beauty) !== null);
  }
  showCurIdleIcon(visible: boolean): void {
    this.curIdleIcon.active = visible;
  }
  setTouchEnable(enabled: boolean): void {
    this.touch.interactable = enabled;
  }
  setCallBack(callback: (card: chapterinfoitem) => void): void {
    this.callback = callback;
  }

  onClickEvent(): void {
    if (this.isOutside) this.callback(this);
    else this.chooseGuaji();
  }
  /** From now on the income comes from here. */
  private chooseGuaji(): void {
    // The event, the icon and the callback wait for the reply, so the mark stays where it was when
    // the request fails.
    ask(cmd.CMD_SET_PVE_IDLE_MAP, { imapid: this.chapter }, () => {
      postEvent(userEvent.changeidlechapter);
      this.showCurIdleIcon(true);
      this.callback(this);
    });
  }
}
