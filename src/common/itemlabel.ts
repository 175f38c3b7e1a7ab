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
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type Button, Component, type Label, type Picture, type Sprite, type TouchEvent } from '../engine';
import { COMMCONF_ENERGY_UP_LIMIT } from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { getCanvas } from '../shell/navigation';
import { numbertoChange, varIsNumber } from '../shell/numbers';
import type { Taps } from '../shell/taps';
import { answerTap } from '../shell/taps';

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
  private read: (() => readonly [count: number, limit?: number]) | null = null;

  override onLoad(): void {
    this.node.listen('touchend', this.onTouchEnd, this);
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }

  // ---- what it shows, and keeps showing as it changes

  private follow(read: itemlabel['read']): void {
    this.read = read;
    this.refresh();
  }
  private refresh(): void {
    if (this.read) this.write(...this.read());
  }
  /** What fills up by itself stands before its limit. */
  private write(count: number, limit?: number): void {
    this.lblValue.text = varIsNumber(limit) ? `${count}/${limit}` : numbertoChange(count);
  }

  /** The label bears the item's name, for the rules of red points: "itemlabel_1/btnAdd" is the plus beside the coins. */
  setItemID(id: number): void {
    this.itemID = id;
    this.node.name = `itemlabel_${id}`;
    const picture = getItemSpriteFrame(id);
    if (picture) this.icon.picture = picture;
    this.follow(() => [getItemCount(id)]);
  }
  setVit(): void {
    this.follow(() => [getCurrentVit(), getLimitUpVit()]);
  }
  setEnergy(): void {
    this.follow(() => [getCurrentEnergy(), getCommConfInt(COMMCONF_ENERGY_UP_LIMIT)]);
  }
  setSecrtTally(): void {
    this.follow(() => [getSecrtTally()]);
  }
  setMagicHerb(): void {
    this.follow(() => [getMagicHerb(), getLimitUpMagicHerb()]);
  }
  /** A number of the owner's, who keeps it up to date himself. */
  setValue(count: number, limit?: number): void {
    if (!varIsNumber(count)) return;
    this.read = null;
    this.write(count, limit);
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

  // ---- touch

  setBtnAddCallback(run: (() => void) | null): void {
    this.callbackBtnAdd = run;
  }
  readonly taps: Taps = {
    btnAdd: () => this.callbackBtnAdd?.(),
  };
  /** The whole label does what its button does; without one it tells about the item. */
  private onTouchEnd(event: TouchEvent): void {
    event.stopPropagation();
    answerTap({ touch: event });
    if (this.callbackBtnAdd) this.callbackBtnAdd();
    else this.onItemClick();
  }
  onItemClick(): void {
    if (this.itemID) commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.itemID);
  }
}
