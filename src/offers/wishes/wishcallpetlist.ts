/*
 * Lets the player pick one general from the configured wish list, narrowed by element and by
 * profession, and hands the pick to whoever opened the panel. Opening resets the choice and the
 * profession, while the element filter stays as this instance last had it. A change of filter
 * rebuilds the entries, and a click on a head finds its entry by index. The confirming tap then
 * reports the choice through the callback that was given to show. The choice is held as a
 * general's id and not as a place in the list, so it outlives a rebuild.
 */
import { getTips } from '../../data/configdata';
import { ATTR_CATEGORY_OTHER, PET_HEAD_TYPE } from '../../data/constants';
import type { BusEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, fadeIn, type Label, type Node, Toggle } from '../../engine';
import { closeElsewhere, showProfession } from '../../generals/filtermenu';
import type { PetHeadData, PetInfo } from '../../generals/pethead';
import { ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WATER, ATTR_CATEGORY_WOOD } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { getWishList, pictureOf, wishedNumber } from './wishes';

const HELP = 41;
/**
 * One past the last profession, so the range test in buildList lets everybody through. The toggle
 * profession1 yields 0 instead, which has the same effect.
 */
const NO_PROFESSION = 4;
/**
 * The highest number that still filters: the toggles profession2 to profession4 yield 1 to 3.
 */
const PROFESSIONS = 3;
/** By the places of the toggles; the first shows everybody. */
const elements = [0, ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WOOD, ATTR_CATEGORY_WATER, ATTR_CATEGORY_OTHER];

/** Who shall be wished for: one of the generals on the list. */
export class wishcallpetlist extends panelbase {
  isPetScene = false;
  list!: listview;
  lblTips1!: Label;
  lblTips2!: Label;
  btnfilter!: Node;
  lblFilter!: Label;
  nodeFilter!: Node;
  /** Points down while the professions are hidden. */
  arrow!: Node;

  /**
   * The index in an entry is its place after filtering; onPiece relies on that to find the entry
   * again.
   */
  private entries: (PetHeadData & { index: number; general: number })[] = [];
  private selectID = 0;
  private anothertype = 0;
  private careerType = NO_PROFESSION;
  private onChosen: ((general: number) => void) | undefined;

  protected override readonly taps: Taps = {
    btnok: () => this.confirm(),
    btncancel: () => this.hide(true),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, HELP),
    btnfilter: () => this.showFilter(!this.nodeFilter.active),
  };

  override onLoad(): void {
    super.onLoad();
    this.lblTips1.text = getTips('choosepetasdesignated');
    this.lblTips2.text = getTips('longpressseedetail');
    this.node.listen(userEvent.clickpeice, ({ data }: BusEvent<PetInfo | null>) => this.onPiece(data));
  }
  override show(father: PanelOwner | null, _wished = 0, onChosen?: (general: number) => void): void {
    super.show(father);
    this.onChosen = onChosen;
    // These resets come before showFilter and buildList, which read them for the label, the filter
    // and the mark on the chosen head.
    this.selectID = 0;
    this.careerType = NO_PROFESSION;
    this.nodeFilter.find('profession1')!.getComponent(Toggle)!.checked = true;
    this.showFilter(false);
    this.buildList();
    this.node.runAction(fadeIn(0.15));
  }

  private buildList(): void {
    const { anothertype, careerType } = this;
    // The first place holds 0, which switches the element test off. The toggle element4 sets place
    // 3 and so leaves those of water.
    const element = elements[anothertype];
    this.entries = getWishList()
      .filter((general) => !element || wishedNumber(general, 'attr_category') === element)
      .filter((general) => careerType < 1 || careerType > PROFESSIONS || wishedNumber(general, 'profession_type') === careerType)
      .map((general, index) => ({
        ...{ general, petid: pictureOf(general), index, isclicked: general === this.selectID },
        ...{ ispiece: true, fromwish: true, isenable: true, hideLevel: true },
        type: this.isPetScene ? PET_HEAD_TYPE.PET_LIST : PET_HEAD_TYPE.PET_LineHead,
      }));
    this.list.show(this.entries, { at: 0 });
  }
  private onPiece(info: PetInfo | null): void {
    // An event without a head gives -1, which finds no entry, and the old choice stands.
    const chosen = this.entries[info?.petindex ?? -1];
    if (!chosen) return;
    this.selectID = chosen.general;
    // The entries are marked in place and then redrawn; going through show would throw the list
    // back to its start.
    for (const entry of this.entries) entry.isclicked = entry === chosen;
    this.list.refreshList();
  }
  /**
   * The choice is looked up among the filtered entries, so one hidden by a filter is refused with
   * a toast while the panel stays open. It counts again as soon as the filter lets it back in.
   */
  private confirm(): void {
    // A filter may hide whoever was chosen.
    if (!this.entries.some(({ general }) => general === this.selectID)) return showToast(getTips('wishcallerrortip'));
    this.hide(true);
    this.onChosen?.(this.selectID);
  }

  // ---- filters

  private showFilter(visible: boolean): void {
    this.nodeFilter.active = visible;
    this.arrow.scaleY = visible ? -1 : 1;
    showProfession(this.lblFilter, this.careerType);
    if (visible) closeElsewhere(this.nodeFilter, this.btnfilter, () => this.showFilter(false));
  }
  private switchTab(type: number): void {
    if (type === this.anothertype) return;
    this.anothertype = type;
    this.buildList();
  }
  private switchTab2(type: number): void {
    if (type === this.careerType) return;
    this.careerType = type;
    this.buildList();
  }
  /** Toggles bear the number of their choice, from 1. */
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Names of other nodes don't match, which leaves kind undefined and skips both branches.
    const [, kind, digit] = /^(element|profession)(\d)$/.exec(event.target.name) ?? [];
    if (kind === 'element') this.switchTab(Number(digit) - 1);
    if (kind !== 'profession') return;
    this.switchTab2(Number(digit) - 1);
    // Closes the menu even if the same profession was tapped again. It follows switchTab2 because
    // showFilter writes the label from careerType.
    this.showFilter(false);
  }
}
