/*
 * Shows the player's isles, with a tile for each place and the main house, and handles the harvest
 * of all houses at once. On start it draws what is already known and then asks for new data; each
 * reply runs loadInfo again. That renews the countdowns, the main house and the tiles, and
 * tickCallback writes the remaining times into the labels. A tile is made once for its place, kept
 * in a map and from then on only updated.
 */
import { housePicture } from '../../art/fairyland/houses';
import { getCommConfInt, getFairyLandCf, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getCurrentLv, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import type { Button, Label, Node, Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL,
  ParamWrapper_SORP as cmd,
  FAIRYLAND_BUILDING_POS_0,
  FAIRYLAND_BUILDING_POS_9999,
  FAIRYLAND_BUILDING_STATUS_CAN,
  FAIRYLAND_HP_BUILDING,
  FAIRYLAND_MAINCITY_BUILDING,
  type TFairyLandBuildingDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { Prefab } from '../../shell/widgets/cells';
import { devicemotion } from '../../shell/widgets/devicemotion';
import { fairylandbuilditem } from './fairylandbuilditem';
import { houses, isles, isUnderWay, showGains } from './isles';
import { HELP, islescene } from './islescene';

/** Where each tile stands in its group, by the place of its house. */
const ANCHORS = [
  [0, 0],
  ...[
    [-60, -31],
    [-212, 25],
    [132, -121],
    [-338, -118],
    [-214, -176],
    [-115, -234],
    [-366, -308],
  ],
  ...[
    [-496, -76],
    [-400, 18],
  ],
  ...[
    [261, -161],
    [418, -57],
    [549, -165],
    [104, -262],
    [369, 122],
    [554, 195],
  ],
] as const;
/** The first places of the sanctum's island and of the floating isle. */
const [ISLAND, FLOATING] = [8, 10];

/** The purse covers part of the farthest house: its drop hangs lower, so that all of it can be tapped. */
const [FARTHEST, BELOW_PURSE] = [15, 16];

/**
 * Countdowns are stored and read under this tag, so loadInfo and tickCallback must both build it
 * here.
 */
const tagOf = (place: number | string): string => `tagBuildCDEnd${place}`;

/** The player's isles at sunrise: the hall before the sun, gardens with houses, and boats that nobody has asked. */
export class fairylandscene extends islescene {
  sanctumnode!: Node;
  sanctumislandnode!: Node;
  floatingislandnode!: Node;
  tilePrefab!: Prefab;
  lampstand!: readonly Sprite[];
  litLamp!: Sprite['picture'];
  /** The main house, its workmen, and how long they stay. */
  mainsprite!: Sprite;
  buildingnode!: Node;
  timelabel!: Label;
  onekeygetbtn!: Button;

  /**
   * By place. A tile stays here once it is made, so later reloads reuse its node.
   */
  private readonly tiles = new Map<number, fairylandbuilditem>();

  override start(): void {
    super.start();
    // Whichever way he came, the city has no need to point here any more.
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_FAIRYLAND_FIRST, true);
    // Draws the data at hand, if there is some, so that the isles needn't stay bare until the
    // reply to the request below arrives.
    this.loadInfo();
    this.reqSendInfoFairyland();
    this.getComponent(devicemotion)?.setDeviceMotionOpen({ x: -50, y: -100 }, { x: 50, y: 0 }, [0.8, 0.6]);
  }
  /**
   * The reply may come after the player has left, so it only redraws while the scene is still
   * valid. Tiles and panels call this too after a harvest or an operation.
   */
  readonly reqSendInfoFairyland = (): void =>
    ask(cmd.CMD_GET_INFO_FAIRYLAND, {}, () => this.isValid && this.loadInfo(), { waiting: false });

  // ---- what it shows

  loadInfo(): void {
    // Before the first reply there may be nothing to draw.
    if (!isles()) return;
    this.refreshHerbs();
    // Has to come before the countdowns are added again below.
    countdownmanager.reset();
    // Only the end times of running work are passed on here, while the loop below adds a countdown
    // for each house.
    this.countDownTo(
      houses()
        .filter(isUnderWay)
        .map(({ ilastupgradetime }) => ilastupgradetime),
    );
    for (const house of houses()) {
      const { ibuildingpos: place, ilastupgradetime } = house;
      countdownmanager.addCountDown(tagOf(place), ilastupgradetime);
      // The main house belongs to the scene itself and has no tile. A place beyond the anchors,
      // which end at 15, is passed over.
      if (place === FAIRYLAND_BUILDING_POS_0) this.showMainHouse(house);
      else if (ANCHORS[place]) this.tileOf(house).setData(this, place);
    }
    // Fills the time labels at once instead of leaving them until the next tick.
    this.tickCallback();
    this.onekeygetbtn.interactable = getCurrentLv() >= getCommConfInt(COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL);
  }
  private showMainHouse(house: TFairyLandBuildingDb): void {
    this.buildingnode.active = isUnderWay(house);
    const frame = getFairyLandCf(FAIRYLAND_MAINCITY_BUILDING, house.icurrlevel)?.pic_url;
    const picture = frame ? housePicture(frame) : null;
    if (picture) this.mainsprite.picture = picture;
  }
  /**
   * Finds the parent for a new tile and lights the lamp of its place on the way. Place 9 asks for
   * lamp 1 and goes to the sanctum's island, place 10 asks for lamp 2 and goes to the floating
   * isle. Place 3 would be index -5, which holds no lamp, so it goes to the sanctum.
   */
  private groupOf(place: number): Node {
    const lamp = this.lampstand[place - ISLAND];
    if (!lamp) return this.sanctumnode;
    lamp.picture = this.litLamp;
    return place < FLOATING ? this.sanctumislandnode : this.floatingislandnode;
  }
  private tileOf({ ibuildingpos: place, ibuildingtype, istatus }: TFairyLandBuildingDb): fairylandbuilditem {
    // A known tile is returned as it is; its position, parent and depth were settled when it was
    // made.
    const known = this.tiles.get(place);
    if (known) return known;
    const tile = this.tilePrefab().getComponent(fairylandbuilditem)!;
    const [x, y] = ANCHORS[place];
    const isFree = istatus === FAIRYLAND_BUILDING_STATUS_CAN;
    // A small shift that depends on what stands there. Free ground at place 1 moves from (-60,
    // -31) to (-56, -25). The depth below still goes by the unshifted anchor: y = -31 gives 31,
    // which lies above a tile at y = 18 with -18.
    const [right, up] = ibuildingtype === FAIRYLAND_HP_BUILDING ? [8, -14] : isFree ? [4, 6] : [4, -4];
    tile.node.name = `build_${place}`;
    tile.node.setPosition(x + right, y + up);
    if (place === FARTHEST) tile.harvestnode.y -= BELOW_PURSE;
    // Whoever stands nearer covers the others.
    this.groupOf(place).addChild(tile.node, -Math.round(y));
    this.tiles.set(place, tile);
    return tile;
  }

  protected askAgain(): void {
    this.reqSendInfoFairyland();
  }
  override tickCallback(): void {
    super.tickCallback();
    const main = countdownmanager.getCountDownString(tagOf(FAIRYLAND_BUILDING_POS_0));
    // Without a running countdown the label keeps its last text; loadInfo hides or shows the
    // workmen.
    if (main) this.timelabel.text = main;
    for (const [place, tile] of this.tiles) tile.setTimeLabel(countdownmanager.getCountDownString(tagOf(place)));
  }

  // ---- taps

  private oneKeyHandle(): void {
    const level = getCommConfInt(COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL);
    // The same level decides in loadInfo whether the button can be pressed; here a player below it
    // is told which level he needs.
    if (getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    const harvested = ({ vawardlist }: { vawardlist: Parameters<typeof showGains>[0] }) => {
      showGains(vawardlist);
      if (!this.isValid) return;
      this.reqSendInfoFairyland();
      // All tiles go back to the filling clip at once, before the new data has arrived.
      for (const tile of this.tiles.values()) tile.playHarvest();
    };
    // A single request with this special place stands for all houses, so the gains come back in
    // one list.
    ask(cmd.CMD_HARVEST_FAIRYLAND, { ibuildingpos: FAIRYLAND_BUILDING_POS_9999 }, harvested, { waiting: false });
  }
  protected override readonly taps: Taps = {
    backbtn: () => backScene(),
    // No place is given, so the panel falls back on 0, the default of its show method.
    build1btn: () => void openPanel(this, 'fairyland/fairylandmainpanel'),
    pveenterbtn: () => showScene('FairylandIntruderScene'),
    buiuldcavebtn: () => commpanelmanager.showFairyLandAppointPanel(this),
    helpbtn: () => void commpanelmanager.showHelpPanel(this, HELP),
    onekeygetbtn: () => this.oneKeyHandle(),
  };
}
