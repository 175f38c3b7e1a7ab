/*
 * Lists the kinds of house that may be built on a free place, shows what the chosen one costs and
 * sends the request to build it. The place passed to show decides which list of kinds is used. A
 * tap on a card comes back through callBack, which moves the mark and redraws the costs. Once the
 * house is accepted, the scene is redrawn and the panel closes.
 */
import { fitList, setPanelTitle } from '../../common/panelframe';
import { getFairyLandCf, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import type { Label } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_ATTACK_BUILDING,
  FAIRYLAND_BUILDING_MAKE,
  FAIRYLAND_MONEY_BUILDING,
  FAIRYLAND_PRODUCE_BUILDING,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
} from '../../proto';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import { fairylandbuildselectitem, type HouseChoice } from './fairylandbuildselectitem';
import type { fairylandscene } from './fairylandscene';
import { costColor } from './housepanel';
import { isles } from './isles';

/** The first place of the floating isle: other houses stand there. */
const FLOATING = 10;
/**
 * The order here is the order of the cards, and the chosen index points into it.
 */
const onFloating = [FAIRYLAND_MONEY_BUILDING, FAIRYLAND_MONEY_BUILDING + 1];
const inSanctum = [
  FAIRYLAND_PRODUCE_BUILDING,
  FAIRYLAND_PRODUCE_BUILDING + 1,
  FAIRYLAND_ATTACK_BUILDING,
  FAIRYLAND_ATTACK_BUILDING + 1,
  FAIRYLAND_ATTACK_BUILDING + 2,
];

/** What may be built on a free piece of ground. */
export class fairylandselectpanel extends panelbase<fairylandscene> {
  list!: scrollview;
  costlabels!: readonly [money: Label, jade: Label];

  private place = 0;
  /**
   * An index into types, not a kind of house.
   */
  private chosen = 0;

  override show(father: PanelOwner | null, place = 0): void {
    super.show(father);
    this.place = place;
    this.loadInfo();
  }
  private get types(): number[] {
    // Place 9 still gets the kinds of the sanctum, place 10 the first of the floating isle.
    return this.place >= FLOATING ? onFloating : inSanctum;
  }
  private loadInfo(): void {
    // Each opening starts with the first card, even if another was chosen last time.
    this.chosen = 0;
    if (!isles()) return;
    setPanelTitle(this.node, getTips(this.place >= FLOATING ? 'floatingisland' : 'sanctum'));
    const choose = (index: number) => this.callBack(index);
    this.list.show(this.types.map((type, index): HouseChoice => ({ type, index, isChosen: index === this.chosen, choose })));
    fitList(this.list, 1);
    this.setItemInfo();
  }
  private callBack(index: number): void {
    if (index === this.chosen) return;
    this.chosen = index;
    // Cards are counted in the order in which the node tree returns them, so that order has to
    // match the list for the mark to land on the right card.
    for (const [i, card] of this.node.getComponentsInChildren(fairylandbuildselectitem).entries()) card.setSelect(i === index);
    this.setItemInfo();
  }
  private setItemInfo(): void {
    // Building costs are those of the row for level 1.
    const row = getFairyLandCf(this.types[this.chosen], 1);
    const costs = [
      [ITEMID_MONEY, row?.cost_money_nums],
      [ITEMID_SHELL_MONEY, row?.cost_building_nums],
    ] as const;
    for (const [i, [thing, cost]] of costs.entries()) {
      const label = this.costlabels[i];
      // Without a row the cost is undefined: the old text stays, and the comparison below is with
      // NaN, which is false and gives the colour for something lacking.
      if (cost !== undefined) label.text = String(cost);
      label.node.color = costColor(getItemCount(thing) >= Number(cost));
    }
  }
  private reqSendBuild(): void {
    // The sound is played even if the panel has been closed in the meantime. The scene's loadInfo
    // redraws from the data at hand and sends no request of its own.
    const built = () => {
      postEffect(GXMusic.BUILDING);
      if (!this.isValid) return;
      this.father?.loadInfo();
      this.hide(true);
    };
    // The index is turned into a kind only now, so the request carries the card that is marked at
    // the tap.
    const request = { ibuildingpos: this.place, ibuildingop: FAIRYLAND_BUILDING_MAKE, ibuildingtype: this.types[this.chosen] };
    ask(cmd.CMD_OP_FAIRYLAND, request, built, { waiting: false });
  }
  protected override readonly taps: Taps = { buildbtn: () => this.reqSendBuild() };
}
