/*
 * Shows one house with its effects, the bonus on its output and the contents of its store, and
 * lets the player harvest it or pull it down. The base class leads: its loadInfo calls showMore
 * and, if there is a next level, requirement; its reqSendMsg calls whenDone after an upgrade, a
 * hurried job or a removal. Harvesting takes its own path, because the panel stays open: it
 * redraws the bar and asks the scene for new data.
 */
import { getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import type { Button, Label, Node, ProgressBar, Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { showErrMsg } from '../../net/resultcodes';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_REMOVE,
  FAIRYLAND_BUILDING_UPGRADE,
  RET_FAIRYLAND_UPGRADE_BUILDING_LIMIT,
  RET_FAIRYLAND_UPGRADE_UP_BUILDING_LIMIT,
  type TCommAward,
  type TFairyLandBuildingDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { numbertoChange } from '../../shell/numbers';
import type { Taps } from '../../shell/taps';
import type { fairylandscene } from './fairylandscene';
import { type HouseRow, housepanel } from './housepanel';
import {
  effectsIn,
  houseAt,
  houses,
  isUnderWay,
  millBonus,
  missingMainLevel,
  producedIn,
  type Store,
  showGains,
  storeOf,
} from './isles';

/** Seconds from one look into the store to the next. */
const LOOK = 5;
/**
 * Bonuses count in ten thousandths, so 1500 stands for 15 percent.
 */
const TEN_THOUSANDTHS = 10_000;

/** One of the houses on the isles, with what lies in its store. */
export class fairylandbuildpanel extends housepanel {
  buildaddtipnode!: Node;
  buildaddtip!: Label;
  harvestnode!: Node;
  harvesticon!: Sprite;
  harvestbar!: ProgressBar & { label?: Label };
  harvestbtn!: Button;

  protected readonly hidden = [16];
  private store: Store | undefined;

  protected requirement(house: TFairyLandBuildingDb) {
    return ['fairylandupperlvtip', missingMainLevel(house)] as const;
  }
  protected override showMore(house: TFairyLandBuildingDb, row: HouseRow): void {
    // The bonus comes before the check for a store, so a house without one has its bonus line set
    // as well.
    this.showBonus(house, row);
    this.store = storeOf(house);
    this.harvestnode.active = this.store !== undefined;
    this.unschedule(this.refreshPross);
    if (!this.store) return;
    // Nothing can be harvested here while workmen are in the house.
    this.harvestbtn.interactable = !isUnderWay(house);
    this.harvesticon.picture = getItemSpriteFrame(this.store.thing);
    this.refreshPross();
    // The bar is drawn once in either case, but it is only kept up to date if the store has a rate
    // and no work is under way.
    if (this.store.rate && this.harvestbtn.interactable) this.schedule(this.refreshPross, LOOK);
  }
  private showBonus(house: TFairyLandBuildingDb, row: HouseRow): void {
    const bonus = millBonus(house.ibuildingtype);
    this.buildaddtipnode.active = bonus > 0;
    const daily = [FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT, FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT];
    // Takes the first effect of the row that is a daily limit of money or jade. If there is none,
    // the pair of zeros makes the extra output 0.
    const [kind, output] = effectsIn(row).find(([kind]) => daily.includes(kind)) ?? [0, 0];
    // With a bonus of 1500 and an output of 20000 this gives 3000, and the tip gets 1500 / 100 =
    // 15. Money is cut to a whole number below, while jade keeps its fraction.
    const more = (bonus * output) / TEN_THOUSANDTHS;
    const shown = numbertoChange(kind === FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT ? Math.trunc(more) : more);
    if (bonus) this.buildaddtip.text = `${getTips('currentoutputplustip', bonus / 100)}%(+${shown})`;
  }
  private readonly refreshPross = (): void => {
    const { store, harvestbar: bar } = this;
    const house = houseAt(this.place);
    if (!house || !store) return;
    const produced = producedIn(house, store, true);
    // A capacity of 0 would make the division give NaN or Infinity, so the bar is set to empty
    // instead.
    bar.progress = store.capacity ? produced / store.capacity : 0;
    if (bar.label) bar.label.text = `${numbertoChange(produced)}/${numbertoChange(store.capacity)}`;
  };

  /**
   * Called by reqSendMsg once the panel has been hidden. Gains are shown after each operation, but
   * the building sound belongs to the upgrade alone.
   */
  protected override whenDone(operation: number, awards: TCommAward[]): void {
    showGains(awards);
    if (operation === FAIRYLAND_BUILDING_UPGRADE) postEffect(GXMusic.BUILDING);
  }
  private reqSendHarvest(): void {
    const harvested = ({ vawardlist }: { vawardlist: TCommAward[] }) => {
      showGains(vawardlist);
      // The gains above need no panel; the bar and the request for new data do.
      if (!this.isValid) return;
      this.refreshPross();
      (this.father as fairylandscene | null)?.reqSendInfoFairyland();
    };
    ask(cmd.CMD_HARVEST_FAIRYLAND, { ibuildingpos: this.place }, harvested, { waiting: false });
  }
  /** Not while there are workmen anywhere on the isles. */
  private pullDown(): void {
    // The first house under way is enough to refuse. Its level picks the message: above 0 it is
    // being upgraded, at 0 it is being built for the first time.
    const busy = houses().find(isUnderWay);
    if (busy) return showErrMsg(busy.icurrlevel ? RET_FAIRYLAND_UPGRADE_UP_BUILDING_LIMIT : RET_FAIRYLAND_UPGRADE_BUILDING_LIMIT);
    // Sent only after the player has agreed; reqSendMsg then closes the panel on success.
    const agreed = () => this.reqSendMsg(FAIRYLAND_BUILDING_REMOVE);
    void commpanelmanager.showOkCancelPanel(this, getTips('fairylanddeletebuildtip'), agreed);
  }
  /**
   * The constructor of the base class has already filled taps when this line runs, so the spread
   * keeps its two buttons next to the ones added here.
   */
  protected override readonly taps: Taps = {
    ...this.taps,
    harvestbtn: () => this.reqSendHarvest(),
    deletebtn: () => this.pullDown(),
  };
}
