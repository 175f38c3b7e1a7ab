/*
 * Draws one guest at his berth and answers a tap on him: a chest is collected at once, anyone else
 * opens the scene's info panel. The scene hands over guest and place through setData, at each load
 * anew, and the times through setTimeLabel.
 */
import { type ClipPlayer, Component, type Label, type Node, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_MONSTER_PK_TYPE_GET_BOX,
  FAIRYLAND_MONSTER_TYPE_BOSS,
  FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
  FAIRYLAND_MONSTER_TYPE_TREASURE_BOX,
  type TFairyLandBossInfo,
} from '../../proto';
import type { fairylandIntruderscene } from './fairylandIntruderscene';
import { showGains } from './isles';

/** Seconds by which no two boats roll alike. */
const APART = 2;
/**
 * The order matters: the pair is indexed with 0 for whole and 1 for beaten.
 */
type Looks = readonly [whole: Sprite['picture'], beaten: Sprite['picture']];

/** Somebody who lies off the isles: a raider's boat, their great ship, or a chest on a raft. */
export class fairylandboatitem extends Component {
  /** Scaled with the distance. */
  itemnode!: Node;
  boatnode!: Sprite;
  boosboatnode!: Sprite;
  boxnode!: Sprite;
  boatlooks!: Looks;
  shiplooks!: Looks;
  ani!: ClipPlayer;
  cdtimenode!: Node;
  cdtime!: Label;

  /**
   * Null until the first setData; until then a tap leads nowhere.
   */
  private owner: fairylandIntruderscene | null = null;
  private place = 0;
  private kind = 0;

  setData(owner: fairylandIntruderscene, place: number, guest: TFairyLandBossInfo | undefined): void {
    if (!guest) return;
    const { ibosstype: kind, icurhp } = guest;
    const isChest = kind === FAIRYLAND_MONSTER_TYPE_TREASURE_BOX;
    const [isShip, isBoat] = [kind === FAIRYLAND_MONSTER_TYPE_BOSS, kind === FAIRYLAND_MONSTER_TYPE_MINI_BOSS];
    Object.assign(this, { owner, place, kind });
    // An empty berth has nothing to show or to touch.
    this.node.active = isChest || isShip || isBoat;
    this.boosboatnode.node.active = isShip;
    this.boatnode.node.active = isBoat;
    this.boxnode.node.active = isChest;
    // The great ship carries no time here; the info panel shows it.
    this.cdtimenode.active = !isShip;
    const isBeaten = Number(icurhp <= 0);
    this.boosboatnode.picture = this.shiplooks[isBeaten];
    this.boatnode.picture = this.boatlooks[isBeaten];
    const [clip, x, y] = isShip ? ['pl_big_airship', -31, -118] : isBoat ? ['pl_airship', 0, -80] : ['pl_box', 3, -104];
    // A chest has no second clip. A beaten great ship plays 'pl_big_airship01', a beaten boat
    // 'pl_airship01'.
    this.ani.play(isChest || !isBeaten ? clip : `${clip}01`);
    // After play, since it moves the clip just started forward by up to two seconds.
    this.ani.update(Math.random() * APART);
    this.cdtimenode.setPosition(x, y);
  }
  setTimeLabel(text: string | null): void {
    // Without a text, as when the countdown is gone, the last time stays.
    if (text) this.cdtime.text = text;
  }
  setScale(scale: number | undefined): void {
    if (scale) this.itemnode.scale = scale;
  }

  onBtnClick(): void {
    if (this.kind === FAIRYLAND_MONSTER_TYPE_TREASURE_BOX) this.reqSendGetAward();
    else this.owner?.showBossInfoPanel(this.place);
  }
  private reqSendGetAward(): void {
    // Held from the moment of sending, since setData may change the fields before the answer
    // comes.
    const { owner, place } = this;
    ask(cmd.CMD_PK_BOSS_FAIRYLAND, { iidx: place, ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_GET_BOX }, ({ vawardlist }) => {
      // The gains are shown even if the scene has been left meanwhile; just the redrawing needs
      // it.
      if (owner?.isValid) owner.loadInfo();
      showGains(vawardlist);
    });
  }
}
