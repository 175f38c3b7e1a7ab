/*
 * Lets the player pick the wish from a grid of treasures. Opening it marks the current wish and
 * builds one cell for each entry; a tap only moves the mark and the preview. Nothing is sent from
 * here: confirming posts the chosen place on the bus, and the treasure house module makes the
 * request. Places are indexes into the profile's list, shared by cells, selection and event.
 */
import { getTips } from '../../../data/configdata';
import { getProfileDb } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { Label, type ScrollView } from '../../../engine';
import type { petdismissitem } from '../../../generals/samsara/petdismissitem';
import type { TreasureFinalDb } from '../../../proto';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import type { Prefab } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import { showToast } from '../../../shell/toasts';

const A_ROW = 4;
/** From one cell to the next. */
const [ACROSS, DOWN] = [108, 124];

/**
 * 0 without a house, so every treasure that asks for layer 1 or more is locked.
 */
const layerOf = (): number => getProfileDb()?.sttreasuredb?.icurlayer ?? 0;
/**
 * The layer itself is enough: a treasure for layer 3 is open on layer 3.
 */
const isLocked = ({ iminlayer }: TreasureFinalDb): boolean => layerOf() < iminlayer;

/** Great treasures of the treasure house, one of which the player wishes for. */
export class treasuresetawardpanel extends panelbase {
  override bHideClickOut = true;
  lefttiplab!: Label;
  lefttiplab2!: Label;
  righttiplab!: Label;
  selectItemNode!: petdismissitem;
  list!: ScrollView;
  itemprefab?: Prefab;

  private cells: petdismissitem[] = [];
  /**
   * An index into wishes and cells; -1 while nothing is chosen.
   */
  private selected = -1;

  protected override readonly taps: Taps = {
    btnok: () => this.confirm(),
    btncancel: () => this.hide(true),
  };

  private get wishes(): readonly TreasureFinalDb[] {
    return getProfileDb()?.sttreasuredb?.vfinalaward ?? [];
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.lefttiplab.text = getTips('chooseultimatetreasurereplace');
    this.lefttiplab2.text = getTips('longpressviewdetails');
    this.righttiplab.text = getTips('setupultimatetreasuretip2');
    const { icurawardid = 0, icurawardnums = 0 } = getProfileDb()?.sttreasuredb ?? {};
    // Compares ids only, so of two entries with the same item the first is marked. No match gives
    // -1.
    this.selected = this.wishes.findIndex(({ iawardid }) => iawardid === icurawardid);
    this.preview(icurawardid, icurawardnums);
    const content = this.list.content!;
    content.destroyAllChildren();
    // Never lower than the visible part. 9 wishes fill 3 rows, which makes 3 * 124 + 10 = 382.
    content.height = Math.max(this.list.node.height, Math.ceil(this.wishes.length / A_ROW) * DOWN + 10);
    this.cells = this.wishes.map((wish, i) => this.makeCell(wish, i));
    this.list.place();
  }

  private makeCell(wish: TreasureFinalDb, place: number): petdismissitem {
    const node = this.itemprefab!();
    const cell = node.getComponentInChildren<petdismissitem>('petdismissitem')!;
    const lblLeft = node.find('lblLeft')!.getComponent(Label)!;
    this.list.content!.addChild(node);
    // Columns are centred on 0 and rows run downward. Place 5 is column 1 of row 1: x = (1 - 1.5)
    // * 108 = -54, y = -1.5 * 124 = -186.
    node.setPosition(((place % A_ROW) - (A_ROW - 1) / 2) * ACROSS, -(Math.floor(place / A_ROW) + 0.5) * DOWN);
    const locked = isLocked(wish);
    cell.setItemData(wish.iawardid, wish.iawardnum, locked);
    cell.setBgVisible(true);
    cell.setEnableLongClick(true);
    cell.setCallBack(this, () => this.choose(place));
    // A count below 0 is shown as 0; the shade below treats both alike.
    const left = Math.max(0, wish.ileftgetnum);
    lblLeft.text = locked ? getTips('layerunlock', wish.iminlayer) : `${left}/${wish.imaxnum}`;
    cell.showShadeLayer(locked || wish.ileftgetnum <= 0);
    cell.showEffect(place === this.selected);
    return cell;
  }

  private choose(place: number): void {
    const wish = this.wishes[place];
    if (!wish || place === this.selected) return;
    // Shaded cells still take taps, so that the player learns why they cannot be chosen. A
    // treasure that is used up and locked gives this reason first.
    if (wish.ileftgetnum <= 0) return showToast(getTips('nocangetnum'));
    if (isLocked(wish)) return showToast(getTips('layerunlock', wish.iminlayer));
    // At -1 there is no old cell, hence the optional call. It has to run before selected changes.
    this.cells[this.selected]?.showEffect(false);
    this.cells[place].showEffect(true);
    this.selected = place;
    this.preview(wish.iawardid, wish.iawardnum);
  }
  private preview(id: number, count: number): void {
    this.selectItemNode.setItemData(id, count, false, true);
    this.selectItemNode.setBgVisible(true);
  }
  private confirm(): void {
    if (this.selected < 0) return showToast(getTips('selectonetip') + getTips('setupultimatetreasuretip1'));
    // Counted from 0; the receiver adds the 1 that the server expects.
    postEvent(userEvent.requestSelectFinal, this.selected);
    this.hide(true);
  }
}
