/*
 * Lets the player spend books and shards on one formation and previews the experience they add.
 * The Book objects in allItems are the shared state: taps and the slider change them, and the list
 * is shown again from the same objects. The experience still needed is worked out first, since it
 * limits how many of a tapped book are proposed. After an upgrade is answered, level and stock are
 * read again and the choice starts from nothing.
 */
import { getAuraBaseMaxLv, getAuraLvl, getItemCF, getTips } from '../../data/configdata';
import { type FormationChoice, getAuraDbMap, getEmbattleFrame, getItemsByType } from '../../data/datamanager';
import { userEvent } from '../../data/userevent';
import type { Label, Sprite } from '../../engine';
import { reqUpgradeAuraLvl } from '../../net/requestprotocol';
import { create, ITEMTYPE_AURABOOK, ITEMTYPE_AURASHARD, type TAuraDb, TUseGoodsSchema } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { slider } from '../../shell/widgets/slider';
import type { Book, embattleselectbookpanelitem } from './embattleselectbookpanelitem';

interface FormationPanel {
  onPromoted(): void;
}

/** Books and torn pages that raise a formation: tick them, choose how many, see what they bring. */
export class embattleselectbookpanel extends panelbase {
  embattleIcon!: Sprite;
  lblEmbattleName!: Label;
  lblEmbattleLv!: Label;
  progressBarEmbattleExp!: progressbar;
  lblEmbattleExp!: Label;
  books!: listview;
  counter!: slider;
  lblNoData!: Label;

  embattlePanel: FormationPanel | null = null;
  private auraBase: FormationChoice | null = null;
  private auraDB: TAuraDb | null = null;
  /** What the present level asks for; 0 at the highest one. */
  private need = 0;
  private allItems: Book[] = [];
  /**
   * The book tapped last, which the slider acts on; it may be unticked, and then the slider
   * changes nothing.
   */
  private current: Book | null = null;

  override onLoad(): void {
    super.onLoad();
    this.counter.setCallBack(this, this.onSliderCallback);
    this.node.listen(userEvent.clickedEmbattleSelectBookPanelItem, ({ data }: { data: embattleselectbookpanelitem }) => {
      if (data.book) this.onItemClicked(data.book);
    });
  }
  override show(father: PanelOwner | null, row?: FormationChoice, formations: FormationPanel | null = null): void {
    super.show(father);
    this.embattlePanel = formations;
    if (row) this.refreshEmbattleInfo(row);
    this.makeAllItemsData();
  }

  refreshEmbattleInfo(row: FormationChoice): void {
    this.auraBase = row;
    const id = Number(row.aura_id);
    this.auraDB = getAuraDbMap()?.[id] ?? null;
    this.embattleIcon.picture = getEmbattleFrame(row.aura_id);
    this.lblEmbattleName.text = row.name;
    const level = this.auraDB?.shlvl ?? 0;
    this.lblEmbattleLv.text = level ? getTips('lvtips', level) : '';
    // Also 0 for a formation that isn't learned, or whose level has no table row. use() sends
    // nothing then.
    this.need = level && level < (getAuraBaseMaxLv(id) ?? 0) ? Number(getAuraLvl(id, level)?.exp ?? 0) : 0;
    this.setProgressBarEmbattleExp(this.auraDB?.iexp ?? 0, this.need);
  }
  setProgressBarEmbattleExp(current: number, needed: number): void {
    this.progressBarEmbattleExp.setPercent(needed > 0 ? current / needed : 1);
    this.lblEmbattleExp.text = needed > 0 ? `${current}/${needed}` : `（${getTips('fulllv')}）`;
  }
  private get nextExp(): number {
    return this.need ? this.need - (this.auraDB?.iexp ?? 0) : 0;
  }

  /**
   * Starts a fresh choice: shards come before books, and items without a table row or with none
   * left are dropped. Earlier ticks are lost, because new Book objects are made.
   */
  makeAllItemsData(): void {
    this.current = null;
    this.allItems = [ITEMTYPE_AURASHARD, ITEMTYPE_AURABOOK].flatMap((type) =>
      Object.values(getItemsByType(type) ?? {}).flatMap(({ iitemid, iitemcount }): Book[] => {
        const itemCF = getItemCF(iitemid);
        if (!itemCF || iitemcount <= 0) return [];
        return [{ id: iitemid, selectedAmount: 0, max: iitemcount, itemCF, isChecked: false, isSelect: false }];
      }),
    );
    this.lblNoData.node.active = !this.allItems.length;
    this.books.show(this.allItems);
    this.setCount(0, 0);
  }

  /** What is chosen brings so much, `without` one of the books. */
  caculateAddValue(without?: Book): number {
    // Compared by identity, so the book must be the very object from allItems.
    const chosen = this.allItems.filter((book) => book !== without);
    return chosen.reduce((sum, { itemCF, selectedAmount }) => sum + itemCF.iaddvalue * selectedAmount, 0);
  }
  /**
   * Tapping proposes just enough of this book to reach the next level, or unticks it. With 100
   * needed, 30 present and 20 from other books, 50 are missing; a book worth 20 gives ceil(2.5) =
   * 3, or fewer if fewer are owned.
   */
  onItemClicked(book: Book): void {
    if (this.current) this.current.isSelect = false;
    this.current = book;
    // The book's own amount is left out, or a second tap would count it against itself.
    const missing = this.nextExp - this.caculateAddValue(book);
    const each = book.itemCF.iaddvalue;
    // What brings nothing is used up whole, and leaves nothing to slide.
    const useful = missing > 0 ? Math.min(book.max, Math.ceil(missing / each)) : 0;
    book.isSelect = true;
    // When the other books already fill the level, useful is 0: the book is highlighted but can't
    // be ticked.
    book.isChecked = !book.isChecked && useful > 0;
    book.selectedAmount = book.isChecked ? useful : 0;
    this.setCount(each > 0 ? useful : 0, book.selectedAmount);
    this.updateSliderValue();
  }
  /** There is something to slide while a book is ticked. */
  private setCount(most: number, now: number): void {
    this.counter.node.active = most > 0 && now > 0;
    this.counter.setData(most, now);
  }
  onSliderCallback(value: number): void {
    if (this.current?.isChecked) this.current.selectedAmount = value;
    this.updateSliderValue();
  }
  updateSliderValue(): void {
    this.books.show(this.allItems);
    // Capped at the need: 30 present and three books of 25 make 105, shown as 100/100. At a need
    // of 0 the bar stays as refreshEmbattleInfo left it.
    if (this.need)
      this.setProgressBarEmbattleExp(Math.min(this.need, (this.auraDB?.iexp ?? 0) + this.caculateAddValue()), this.need);
  }

  protected override readonly taps: Taps = {
    btnUse: () => this.use(),
  };
  private use(): void {
    const row = this.auraBase;
    if (!row || !this.need) return;
    // A ticked book that was slid down to 0 is not sent.
    const goods = this.allItems
      .filter(({ selectedAmount }) => selectedAmount > 0)
      .map(({ id, selectedAmount }) => create(TUseGoodsSchema, { iid: id, inums: selectedAmount }));
    // The owner is told last, when this panel already shows the new level and stock.
    reqUpgradeAuraLvl(Number(row.aura_id), goods, () => {
      this.refreshEmbattleInfo(row);
      this.makeAllItemsData();
      this.embattlePanel?.onPromoted();
    });
  }
}
