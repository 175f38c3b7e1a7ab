/*
 * Draws one place on the isles as a tile and turns taps on it into panels, toasts or a harvest
 * request. The scene calls setData whenever it reloads; that reads the house by its place,
 * switches the parts of the tile by status and, if there is a store, starts a repeated look into
 * it. Only the place is kept, not the house: taps and the timer look the house up again through
 * houseAt. After a harvest the tile asks the scene for new data, which comes back through setData.
 */
import { housePicture, millSails } from '../../art/fairyland/houses';
import { getFairyLandCf, getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { type ClipPlayer, Component, type Label, type Node, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_BUILDING_STATUS_ALREADY,
  FAIRYLAND_BUILDING_STATUS_CAN,
  FAIRYLAND_BUILDING_STATUS_INIT,
  FAIRYLAND_PRODUCE_BUILDING,
} from '../../proto';
import { openPanel } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import type { fairylandbuildpanel } from './fairylandbuildpanel';
import type { fairylandscene } from './fairylandscene';
import type { fairylandselectpanel } from './fairylandselectpanel';
import { houseAt, isStoreFull, isUnderWay, type Store, showGains, storeOf } from './isles';

/** Seconds from one look into the store to the next. */
const LOOK = 5;
const [FILLING, FULL] = ['build_circle01', 'build_circle02'];
/** Degrees a second. */
const TURN = 24;

/** A place on the isles: closed ground, free ground, workmen, or a house with a drop above it that shows what it holds. */
export class fairylandbuilditem extends Component {
  /** Ground without a house. */
  buildtipnode!: Node;
  basetipnode!: Sprite;
  /** Closed, and free. */
  plotlooks!: readonly [Sprite['picture'], Sprite['picture']];
  arrownode!: Node;
  buildsprite!: Sprite;
  /** Of a mill. */
  sails!: Sprite;
  buildingnode!: Node;
  timenode!: Node;
  timelabel!: Label;
  harvestnode!: Node;
  bubble!: ClipPlayer;
  bubblesprite!: Sprite;
  bubblelooks!: readonly [Sprite['picture'], Sprite['picture']];
  icon!: Sprite;

  /**
   * Stays null until setData has found a house; until then a tap does nothing.
   */
  private owner: fairylandscene | null = null;
  private place = 0;
  private store: Store | undefined;

  /**
   * Runs again on the same tile with each reload, so it sets the parts both on and off. Without a
   * house at the place it returns before it changes anything.
   */
  setData(owner: fairylandscene, place: number): void {
    const house = houseAt(place);
    if (!house) return;
    const { istatus } = house;
    Object.assign(this, { owner, place });
    const isBuilt = istatus === FAIRYLAND_BUILDING_STATUS_ALREADY;
    const isFree = istatus === FAIRYLAND_BUILDING_STATUS_CAN;
    this.buildtipnode.active = isFree || istatus === FAIRYLAND_BUILDING_STATUS_INIT;
    this.arrownode.active = isFree;
    // False picks entry 0, the closed look, and true picks entry 1, the free one.
    this.basetipnode.picture = this.plotlooks[Number(isFree)];
    this.buildingnode.active = this.timenode.active = isUnderWay(house);
    this.buildsprite.node.active = isBuilt;
    if (isBuilt) this.showHouse(house.ibuildingtype, house.icurrlevel);
    // Only a house with the status ALREADY is asked for its store. If storeOf finds none, the drop
    // stays hidden and no timer runs.
    this.store = isBuilt ? storeOf(house) : undefined;
    this.harvestnode.active = this.store !== undefined;
    // Stopped before the early return below, so that a tile whose store is gone doesn't keep the
    // timer of an earlier call.
    this.unschedule(this.refreshPross);
    if (!this.store) return;
    this.icon.picture = getItemSpriteFrame(this.store.thing);
    // The first look comes at once, otherwise the drop would show an old state until the timer
    // fires.
    this.refreshPross();
    this.schedule(this.refreshPross, LOOK);
  }
  private showHouse(type: number, level: number): void {
    const frame = getFairyLandCf(type, level)?.pic_url;
    const isMill = type === FAIRYLAND_PRODUCE_BUILDING;
    // Without a row or a picture the sprite keeps what it showed before.
    const picture = frame ? housePicture(frame, isMill) : null;
    if (picture) this.buildsprite.picture = picture;
    this.sails.node.active = isMill;
    if (!isMill) return;
    // The last digit of the frame picks the sails: 1203 gives 3, which is above 1, while 1201
    // gives 1, which isn't. A frame that isn't a number becomes NaN, and that compares as false.
    const { picture: sails, axle } = millSails(Number(frame) % 10 > 1);
    this.sails.picture = sails;
    this.sails.node.y = axle;
  }
  /**
   * An arrow function in a field, so that schedule and unschedule get the very same function and
   * this stays bound.
   */
  private readonly refreshPross = (): void => {
    const house = houseAt(this.place);
    if (!house || !this.store) return;
    const isFull = isStoreFull(house, this.store);
    const clip = isFull ? FULL : FILLING;
    this.bubblesprite.picture = this.bubblelooks[Number(isFull)];
    // The clip is started only on a change; without the check each look would call play on a clip
    // that already runs.
    if (this.bubble.playing !== clip) this.bubble.play(clip);
  };
  override update(dt: number): void {
    // At 24 degrees a second a full turn takes 15 seconds, whatever the frame rate.
    if (this.sails.node.active) this.sails.node.angle -= TURN * dt;
  }

  /** Until the workmen are done; nothing once they are. */
  setTimeLabel(text: string | null): void {
    // A null leaves the last text in place; whether the time is shown at all is decided by setData
    // through timenode.
    if (text) this.timelabel.text = text;
  }
  playHarvest(): void {
    // Goes back to the filling clip without waiting for new data. If the store still counts as
    // full, the next refreshPross starts the other clip again.
    this.bubble.play(FILLING);
  }

  // ---- taps

  onBtnClick(): void {
    const { owner, place } = this;
    const house = houseAt(place);
    if (!owner || !house) return;
    const { istatus, icurrlevel } = house;
    // The order of the cases matters, as the level is only looked at once closed and free ground
    // are ruled out. A house at level 3 opens its panel, even during an upgrade; one at level 0,
    // still being built for the first time, only gives a tip.
    if (istatus === FAIRYLAND_BUILDING_STATUS_INIT) showToast(getTips('buildingposnotopen'));
    else if (istatus === FAIRYLAND_BUILDING_STATUS_CAN)
      void openPanel<fairylandselectpanel>(owner, 'fairyland/fairylandselectpanel', place);
    else if (icurrlevel) void openPanel<fairylandbuildpanel>(owner, 'fairyland/fairylandbuildpanel', place);
    else showToast(getTips('buildingtip'));
  }
  onBtnHarvestClick(): void {
    this.reqSendHarvest();
  }
  private reqSendHarvest(): void {
    const { owner, place } = this;
    // The gains are shown even if the tile was destroyed before the reply came; only what touches
    // the tile and its scene is skipped then.
    const harvested = ({ vawardlist }: { vawardlist: Parameters<typeof showGains>[0] }) => {
      showGains(vawardlist);
      if (!this.isValid) return;
      owner?.reqSendInfoFairyland();
      this.playHarvest();
    };
    ask(cmd.CMD_HARVEST_FAIRYLAND, { ibuildingpos: place }, harvested, { waiting: false });
  }
}
