/*
 * Lists the boxes of one class, with the player's purse above them. Opening the panel picks the
 * class, and loadInfo builds the rows from the stored role info. Each row gets an entry that
 * points back here, so that a box once opened can call refresh. That redraws the parent's counts
 * as well as this list.
 */
import { setPanelTitle } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import type { Label, Node } from '../../engine';
import { reqPrisonGetInfo } from '../../net/requestprotocol';
import { ITEMID_MONEY, ITEMID_PRISON_COIN, ITEMID_SHELL_MONEY, PRISON_BOX_COIN, type TPrisonBoxInfo } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { boxesOf, type boxpanel } from './boxpanel';

const CURRENCIES = [ITEMID_SHELL_MONEY, ITEMID_MONEY, ITEMID_PRISON_COIN];
/**
 * Horizontal step between the purse labels, which stand at 0, 190 and 380.
 */
const APART = 190;
/** Boxes for the tower's own coins come first. */
const COINS_FIRST = 4;
/**
 * Sorted from heavy to light, a coin box weighs 4 and the others weigh their open type. Coin boxes
 * lead as long as the other types stay below 4.
 */
const weightOf = ({ iopentype }: TPrisonBoxInfo): number => (iopentype === PRISON_BOX_COIN ? COINS_FIRST : iopentype);

/** A box, with its place in the server's list. */
export interface BoxEntry {
  readonly owner: boxdescpanel;
  readonly kind: number;
  readonly info: TPrisonBoxInfo;
  readonly place: number;
}

/** The boxes of one class: what lies in each, and what it costs to open it. */
export class boxdescpanel extends panelbase<boxpanel> {
  override bHideClickOut = true;
  list!: listview;
  lblTotal!: Label;
  purse!: Node;
  private kind = 1;

  /**
   * The answer may come after the panel has been closed, hence the check before redrawing.
   */
  protected override readonly eachMorning = (): void =>
    reqPrisonGetInfo(() => this.isShowing() && this.refresh(), { waiting: false });

  override onLoad(): void {
    super.onLoad();
    for (const [i, id] of CURRENCIES.entries())
      commonprefabmanager.createItemLabel(id, this.purse, { x: i * APART })?.setBtnAddVisible(false);
  }
  override show(father: PanelOwner | null, kind = 1): void {
    super.show(father);
    this.kind = kind;
    // Opening asks the list for position 0, while a refresh passes no position.
    this.loadInfo(0);
  }
  /** A box has been opened. */
  refresh(): void {
    this.father?.loadInfo();
    this.loadInfo();
  }
  private loadInfo(at?: number): void {
    const { kind } = this;
    // Places are noted before sorting, because the server knows a box by its index in its own
    // list. If a coin box at place 1 is drawn first, it still sends 1. Mapping also makes a new
    // array, so the sort below leaves the stored list in its order.
    const boxes = boxesOf(kind).map((info, place): BoxEntry => ({ owner: this, kind, info, place }));
    setPanelTitle(this.node, getTips('classxtreasurebox', kind));
    this.lblTotal.text = getTips('total', boxes.length);
    this.list.show(
      boxes.sort((a, b) => weightOf(b.info) - weightOf(a.info)),
      { at },
    );
  }
}
