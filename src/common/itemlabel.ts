import { getCommConfInt } from '../data/configdata';
import {
  getCurrentEnergy,
  getCurrentVit,
  getItemCount,
  getItemSpriteFrame,
  getLimitUpMagicHerb,
  getLimitUpVit,
  getMagicHerb,
  getSecrtTally,
} from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { userEvent } from '../data/userevent';
import {
  type Button,
  type ClickEvent,
  Component,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  type TouchEvent,
} from '../engine';
import { COMMCONF_ENERGY_UP_LIMIT, ITEMID_MONEY, ITEMID_TREASURE_MAP } from '../proto';
import {
  createClickEffect,
  createRedPoint,
  getCanvas,
  numbertoChange,
  registeNotificationCenter,
  removeNotificationCenterEvent,
  varIsNumber,
} from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import { postEffect } from '../shell/music';
import { reddots } from '../shell/reddots';

/** How much the player has of a currency, and a plus that leads to more of it. */
export class itemlabel extends Component {
  icon!: Sprite;
  lblValue!: Label;
  btnAdd!: Button;
  nodeBg!: Sprite;
  /** Looks of the add button, by model. */
  sprfButton: readonly Picture[] = [];
  callbackBtnAdd: (() => void) | null = null;
  itemID = 0;
  private redpoint: Node | null = null;

  override onLoad(): void {
    this.node.listen('touchend', this.onTouchEnd, this);
    this.createDot();
    registeNotificationCenter(userEvent.refreshGoldFingerRedPoint, this.refreshGoldFingerRedPoint, this);
    this.refreshGoldFingerRedPoint();
  }
  override onDestroy(): void {
    removeNotificationCenterEvent(userEvent.refreshGoldFingerRedPoint, this.refreshGoldFingerRedPoint, this);
  }

  setItemID(id: number): void {
    this.itemID = id;
    const picture = getItemSpriteFrame(id);
    if (picture) this.icon.picture = picture;
    this.setValue(getItemCount(id));
    this.refreshGoldFingerRedPoint();
  }
  setValue(count: number, limit?: number): void {
    if (!varIsNumber(count)) return;
    this.lblValue.text = varIsNumber(limit) ? `${count}/${limit}` : numbertoChange(count);
  }
  setVit(): void {
    this.setValue(getCurrentVit(), getLimitUpVit());
  }
  setEnergy(): void {
    this.setValue(getCurrentEnergy(), getCommConfInt(COMMCONF_ENERGY_UP_LIMIT));
  }
  setSecrtTally(): void {
    this.setValue(getSecrtTally());
  }
  setMagicHerb(): void {
    this.setValue(getMagicHerb(), getLimitUpMagicHerb());
  }

  // ---- looks

  setButtonModel(index: number): void {
    const picture = this.sprfButton[index];
    if (picture && this.btnAdd.sprite) this.btnAdd.sprite.picture = picture;
  }
  setItemSmall(scale = 0.9): void {
    this.icon.node.scale = scale;
  }
  setBgVisible(visible: boolean): void {
    this.nodeBg.node.active = visible;
  }
  setBgSize(width: number, height: number): void {
    this.nodeBg.node.setSize(width, height);
  }
  replaceBg(picture: Picture): void {
    this.nodeBg.picture = picture;
  }
  setBtnAddVisible(visible: boolean): void {
    this.btnAdd.node.active = visible;
  }
  resetAddPos(x?: number, y?: number): void {
    const { node } = this.btnAdd;
    node.setPosition(x ?? node.x, y ?? node.y);
  }
  getLabel(): Label {
    return this.lblValue;
  }
  getIcon(): Sprite {
    return this.icon;
  }
  getBg(): Sprite {
    return this.nodeBg;
  }

  // ---- red dot

  private createDot(): void {
    if (this.redpoint) return;
    this.redpoint = createRedPoint(this.btnAdd.node, 14, 14);
    if (this.redpoint) this.redpoint.active = false;
  }
  setBtnAddRedPointVisible(visible: boolean): void {
    this.createDot();
    if (this.redpoint) this.redpoint.active = visible;
  }
  refreshGoldFingerRedPoint(): void {
    if (this.itemID === ITEMID_MONEY) this.setBtnAddRedPointVisible(reddots.goldFinger());
    else if (this.itemID === ITEMID_TREASURE_MAP) this.setBtnAddRedPointVisible(reddots.treasureMap());
  }

  // ---- touch

  setBtnAddCallback(run: (() => void) | null): void {
    this.callbackBtnAdd = run;
  }
  onBtnClick(event: ClickEvent): void {
    if (event.touch) createClickEffect(event.touch.point.x, event.touch.point.y);
    postEffect(GXMusic.Tap);
    if (event.target.name === 'btnAdd') this.callbackBtnAdd?.();
  }
  /** The whole label does what its button does; without one it tells about the item. */
  private onTouchEnd(event: TouchEvent): void {
    event.stopPropagation();
    createClickEffect(event.point.x, event.point.y);
    if (this.callbackBtnAdd) this.callbackBtnAdd();
    else this.onItemClick();
  }
  onItemClick(): void {
    if (this.itemID) commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.itemID);
  }
}
