/*
 * Common ground of the panels for a house that stands: it lists the effects, shows the cost of the
 * next level or the price for hurrying the work, and sends the operations. loadInfo draws
 * everything in a fixed order, and subclasses join in through hidden, requirement, showMore and
 * whenDone. All operations pass through reqSendMsg, which on success asks the scene for new data
 * and closes the panel, so the panel never redraws itself after one.
 */
import buildRow from '../../../assets/prefabs/fairyland/fairylandupgradeitem';
import { housePicture } from '../../art/fairyland/houses';
import { setPanelTitle } from '../../common/panelframe';
import { getFairyLandCf, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { type Label, Layout, type Node, type RichText, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_BUILDING_SPEED_UPGRADE,
  FAIRYLAND_BUILDING_UPGRADE,
  ITEMID_FAIRYLAND_BUILDING_UP,
  ITEMID_MONEY,
  type TCommAward,
  type TFairyLandBuildingDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { numbertoChange } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { fairylandupgradeitem } from './fairylandupgradeitem';
import { effectsIn, houseAt, houseName, hurryPrice, isUnderWay, typeOf } from './isles';

/**
 * The configuration row without the undefined that getFairyLandCf gives for an unknown kind or
 * level.
 */
export type HouseRow = NonNullable<ReturnType<typeof getFairyLandCf>>;

/** Numbers on dark pills: what the player has, and what he lacks. */
export const costColor = (isThere: boolean): string => (isThere ? '#FFF0CC' : '#FF9A84');

/** The scene that draws the isles anew. */
interface Isles extends PanelOwner {
  /**
   * All that the panel needs from its father beyond being an owner.
   */
  reqSendInfoFairyland(): void;
}

/** A house that stands: what it is good for now and after its next level, what that costs, and the workmen while they are in it. */
export abstract class housepanel extends panelbase<Isles> {
  infolayout!: Node;
  /** All that stands below each other. */
  right!: Node;
  buildsprite!: Sprite;
  bottomnode!: Node;
  maxtipnode!: Node;
  /** What the next level takes, or how the present work may be hurried. */
  nobuildingnode!: Node;
  buildingnode!: Node;
  ybLabel!: Label;
  timeLabel!: Label;
  buildlvtip!: RichText;
  costlabels!: readonly [money: Label, wood: Label];

  protected place = 0;
  /**
   * As it was at the last loadInfo. The kind in a request and the price for hurrying are taken
   * from it.
   */
  protected house: TFairyLandBuildingDb | undefined;
  /** Effects that the panel doesn't list. */
  protected abstract readonly hidden: readonly number[];

  override show(father: PanelOwner | null, place = 0): void {
    super.show(father);
    this.place = place;
    this.loadInfo();
  }
  protected loadInfo(): void {
    this.house = houseAt(this.place);
    const { house } = this;
    const row = house && getFairyLandCf(typeOf(house), house.icurrlevel);
    // Without a house or a row for its level the panel is left as it is.
    if (!house || !row) return;
    // No row for the next level means that the house is at the top: the tip for that appears and
    // the lower part with costs and buttons goes.
    const next = getFairyLandCf(typeOf(house), house.icurrlevel + 1);
    setPanelTitle(this.node, houseName(typeOf(house)));
    this.buildsprite.picture = housePicture(row.pic_url) ?? this.buildsprite.picture;
    this.showEffects(house.icurrlevel, row, next);
    this.maxtipnode.active = !next;
    this.bottomnode.active = next !== undefined;
    this.setBtnInfo(house);
    if (next) this.setItemInfo(house, next);
    this.showMore(house, row);
    // Comes last, because the steps before it switch parts on and off and change how much room
    // they need.
    this.right.getComponent(Layout)!.refresh();
  }
  private showEffects(level: number, row: HouseRow, next: HouseRow | undefined): void {
    // Rows of an earlier loadInfo would otherwise stay above the new ones.
    this.infolayout.destroyAllChildren();
    const isTop = !next;
    // At the top the row is compared with itself, so no effect seems to grow.
    const then = effectsIn(next ?? row);
    // Now and later are matched by their position in the rows, not by kind, so both levels must
    // name their effects in the same order. If 100 stands at a position now and 120 in the next
    // row, the result is 100 and 120; if the next row has nothing there, the present value is used
    // twice.
    const effects = effectsIn(row).map(([kind, value], i) => [kind, value, then[i]?.[1] ?? value] as const);
    // The level itself goes in front as kind 0: a house at level 3 begins with 0, 3, 4.
    for (const [i, [kind, value, later]] of [[0, level, level + 1] as const, ...effects].entries()) {
      if (this.hidden.includes(kind)) continue;
      const item = buildRow().getComponent(fairylandupgradeitem)!;
      item.setData(i, kind, value, later, isTop);
      this.infolayout.addChild(item.node);
    }
    this.infolayout.getComponent(Layout)!.refresh();
  }
  private setBtnInfo(house: TFairyLandBuildingDb): void {
    const isBusy = isUnderWay(house);
    this.buildingnode.active = isBusy;
    this.nobuildingnode.active = !isBusy;
    // Only asked for while work is under way.
    if (isBusy) this.ybLabel.text = String(hurryPrice(house));
  }
  private setItemInfo(house: TFairyLandBuildingDb, next: HouseRow): void {
    // Time and costs stand in the row of the level to be reached, not in that of the present one.
    this.timeLabel.text = secondToString(Number(next.up_cd_time));
    const costs = [
      [ITEMID_MONEY, Number(next.cost_money_nums)],
      [ITEMID_FAIRYLAND_BUILDING_UP, Number(next.cost_building_nums)],
    ];
    // Must keep the order of costlabels, money first.
    for (const [i, [thing, cost]] of costs.entries()) {
      const label = this.costlabels[i];
      label.text = numbertoChange(cost);
      // Having exactly the cost is enough.
      label.node.color = costColor(getItemCount(thing) >= cost);
    }
    // The subclass names the tip and how much is missing. With 0 missing the tip is hidden and its
    // text left alone.
    const [tip, missing] = this.requirement(house, next);
    this.buildlvtip.node.active = missing > 0;
    if (missing) this.buildlvtip.text = getTips(tip, missing);
  }
  /** What other houses still lack for the next level. */
  protected abstract requirement(house: TFairyLandBuildingDb, next: HouseRow): readonly [tip: string, missing: number];
  /**
   * Called near the end of loadInfo but before the last layout, so a subclass may still show or
   * hide parts here.
   */
  protected showMore(_house: TFairyLandBuildingDb, _row: HouseRow): void {}

  protected reqSendMsg(ibuildingop: number): void {
    const { house, place } = this;
    if (!house) return;
    const done = ({ vawardlist }: { vawardlist: TCommAward[] }) => {
      // Once the panel is gone, nothing that follows is done, whenDone included.
      if (!this.isValid) return;
      this.father?.reqSendInfoFairyland();
      this.hide(true);
      this.whenDone(ibuildingop, vawardlist);
    };
    const request = { ibuildingpos: place, ibuildingop, ibuildingtype: typeOf(house) };
    ask(cmd.CMD_OP_FAIRYLAND, request, done, { waiting: false });
  }
  /**
   * Runs after the panel has been hidden, so an override shouldn't count on it being visible.
   */
  protected whenDone(_operation: number, _awards: TCommAward[]): void {}

  protected override readonly taps: Taps = {
    buildbtn: () => this.reqSendMsg(FAIRYLAND_BUILDING_UPGRADE),
    quickenbtn: () => this.askToQuicken(),
  };
  private askToQuicken(): void {
    if (!this.house) return;
    // Sent only if the player confirms. The price is worked out again at the tap instead of being
    // read from the label.
    const hurry = () => this.reqSendMsg(FAIRYLAND_BUILDING_SPEED_UPGRADE);
    void commpanelmanager.showShellMoneyxchangeConfirm(
      this.father,
      `${getTips('completesoon')}？`,
      hurryPrice(this.house),
      hurry,
    );
  }
}
