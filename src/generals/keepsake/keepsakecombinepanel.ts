/*
 * Lets the player pick a general and a count, and trades keepsakes for him. buildList sorts the
 * generals, fills the list and chooses one; choosing loads his costs, which set the highest count
 * and the texts beside each keepsake. The button checks count and camp room, asks for confirmation
 * and sends the request. After success the award is shown and, if the panel is still open,
 * everything is built again from the new amounts.
 */
import type { generalnamelabel } from '../../common/generalnamelabel';
import type { item } from '../../common/item';
import { getColKey, getConfigStruct, getNumberValue, getTips } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import {
  campHasRoomFor,
  campRoom,
  getAllCombinableGeneralBaseData,
  getItemColor,
  getItemCount,
  getItemLight,
  getKeepSakeConbineData,
  type KeepsakeCost,
  mirror,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import type { Node, RichText } from '../../engine';
import { ask } from '../../net/ask';
import { showErrMsg } from '../../net/resultcodes';
import { ParamWrapper_SORP as cmd, RET_NOTENOUGHITEM } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createItemIcon, makeCommAward, showCommAwardPanel } from '../../shell/factories';
import { getCanvas, getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';
import { canCall } from '../dues';
import type { petactor } from '../scene/petactor';

/** The general who is shown before the player has chosen one. */
const HOST = 20_003;
const DARK = '#969696';
/** Positions of the costs, which stand one below the other. */
const COSTS = { middle: 64, step: 118 };
/** Four cells beside each other. */
const SMALL = 0.78;

/** Keepsakes bring the one they tell of: choose whom, and how many of him. */
export class keepsakecombinepanel extends panelbase {
  scrollViewGenerals!: listview;
  SelectCountCtrl!: selectcountctrl;
  /** A place for each kind of keepsake that it takes, with its name below. */
  allKeepSakeBGs!: Node[];
  /**
   * Text i belongs to cell i and cost i, as do the places.
   */
  texts!: RichText[];
  actor!: petactor;
  nameholder!: Node;
  /** There are no keepsakes at all. */
  emptytip!: Node;
  private cells: item[] = [];
  private namelabel: generalnamelabel | null = null;
  private generals: number[] = [];
  /** The chosen one, 0 for none. */
  private general = 0;
  /**
   * Costs of the chosen general, empty when nobody is chosen or he has none; the count limit and
   * the texts are worked out from them.
   */
  private costs: readonly KeepsakeCost[] = [];

  override onLoad(): void {
    super.onLoad();
    this.SelectCountCtrl.setCallBack(this, this.onNumberChange);
    this.cells = this.allKeepSakeBGs.map((place) => {
      const cell = createItemIcon(place);
      cell.setBgVisible(true);
      cell.setLongEnable(true);
      // The cells only display the costs: a plain click opens no details, while long presses stay
      // enabled.
      cell.setCanClickShowDetail(false);
      return cell;
    });
    this.namelabel = commonprefabmanager.createGeneralNameLabel(this.nameholder);
    this.namelabel?.showNode(false);
  }
  /** For the lesson somebody stands there whose keepsakes are complete. */
  override show(father: PanelOwner | null, isLesson = false): void {
    super.show(father, true, true);
    this.buildList(isLesson);
  }

  // ---- whom

  /** Those of whom there are keepsakes come first. */
  buildList(isLesson = false): void {
    const column = getColKey('petbase', 'general_id');
    const value = (id: number, name: string) => getNumberValue('petbase', id, name);
    // Held ones first, then higher quality, then lower attr_category; each later rule decides only
    // where the earlier ones tie.
    this.generals = getAllCombinableGeneralBaseData()
      .map((row) => Number(row[column]))
      .sort(
        (a, b) =>
          Number(this.isHeld(b)) - Number(this.isHeld(a)) ||
          value(b, 'quality') - value(a, 'quality') ||
          value(a, 'attr_category') - value(b, 'attr_category'),
      );
    const ready = isLesson ? this.generals.find(canCall) : undefined;
    // The lesson's general wins, then the former choice if his keepsakes remain, then the first in
    // the list. Held ones are sorted to the front, so if the first isn't held nobody is, and the
    // choice is 0.
    const general = ready ?? [this.general, this.generals[0]].find((id) => this.isHeld(id)) ?? 0;
    // The list has to be built before choose runs: showList compares with the former choice to
    // decide about scrolling, and choose overwrites that choice and then marks the entries of the
    // filled list.
    this.showList(general);
    this.choose(general);
  }
  private showList(chosen: number): void {
    const clickCallback = { target: this, callback: this.onItemClick };
    // Asked once for the whole list: without room for one more general no entry gets a red point.
    const hasRoom = campHasRoomFor(1);
    this.scrollViewGenerals.show(
      this.generals.map((iitemid) => ({
        iitemid,
        clickCallback,
        hideNum: true,
        itemIsSelected: iitemid === chosen,
        redPoint: hasRoom && canCall(iitemid),
        ...(!this.isHeld(iitemid) && { showLocked: true, bgAndIconColor: DARK }),
      })),
      // Somebody new may stand where the player hasn't scrolled to.
      { scale: SMALL, at: chosen === this.general ? undefined : this.generals.indexOf(chosen) },
    );
  }
  /**
   * A general's keepsake has his id plus a fixed offset as its item id.
   */
  private isHeld(general: number): boolean {
    return getItemCount(general + mirror.petidinterval) > 0;
  }
  private onItemClick(cell: item): void {
    const general = cell.getItemId();
    if (!this.isHeld(general)) showToast(getTips('assassinnotexistcannotcombine'));
    else if (general !== this.general) this.choose(general);
  }
  /** 0 when there are no keepsakes at all. */
  private choose(general: number): void {
    // Set before markChosen, which compares the entries with it.
    this.general = general;
    this.costs = getKeepSakeConbineData(general) ?? [];
    this.markChosen();
    this.actor.show(general || HOST);
    this.namelabel?.showNode(general > 0);
    if (general) this.namelabel?.setGeneralData(general);
    this.emptytip.active = !general;
    for (const [i, place] of this.allKeepSakeBGs.entries()) {
      place.active = i < this.costs.length;
      // Centres the visible places around 64: a single one stands at 64, two at 123 and 5, three
      // at 182, 64 and -54.
      place.y = COSTS.middle + ((this.costs.length - 1) / 2 - i) * COSTS.step;
    }
    // Comes before the texts, which multiply by the count that is set here.
    this.caculateMaxCombinableAmount();
    this.refreshCombineConfig();
  }
  private markChosen(): void {
    const { scrollViewGenerals: list } = this;
    for (let i = 0; i < list.getListDataNum(); i++) {
      const entry = list.getListData<{ iitemid: number; itemIsSelected: boolean }>(i);
      if (!entry) continue;
      // The entry's data changes even if no item exists for it at the moment; only existing items
      // get their effect switched directly.
      entry.itemIsSelected = entry.iitemid === this.general;
      (list.getListItem(i) as item | null)?.showEffect(entry.itemIsSelected);
    }
  }

  // ---- how many

  private caculateMaxCombinableAmount(): void {
    // Costs of 0 limit nothing and would divide by zero.
    const limits = this.costs.filter(({ consumeAmount }) => consumeAmount > 0);
    // The scarcest keepsake decides: 25 owned at 10 each and 9 at 3 each allow 2 and 3, so the
    // most is 2. Without costs it is 0, and then the starting count is 0 as well instead of 1.
    const most = limits.length ? Math.min(...limits.map(({ total, consumeAmount }) => Math.floor(total / consumeAmount))) : 0;
    this.SelectCountCtrl.setData(most, Math.min(1, most));
  }
  private refreshCombineConfig(): void {
    for (const [i, { id, consumeAmount, total }] of this.costs.entries()) {
      const config = getConfigStruct('mitemcfMap', id);
      if (!this.cells[i]) return;
      this.cells[i].setItem(id);
      this.cells[i].showTag(false);
      if (!config) continue;
      // At count 0 the price of one is shown instead of 0: at 10 each, a count of 3 reads 30 and a
      // count of 0 reads 10.
      const needed = consumeAmount * this.SelectCountCtrl.current || consumeAmount;
      // Red means that not even one can be called; the chosen count plays no part.
      const colour = total < consumeAmount ? FontColor.RED : FontColor.WHITE;
      const name = `<color=${getItemLight(id)}>${config.sitemname}</color>`;
      this.texts[i].text = `${name}\n<color=${colour}>(${total}/${needed})</color>`;
    }
  }
  private onNumberChange(): void {
    this.SelectCountCtrl.refreshLblNumString();
    this.refreshCombineConfig();
  }

  // ---- the call

  protected override readonly taps: Taps = {
    btnCompound: () => this.combine(),
  };
  private combine(): void {
    const { general } = this;
    const { max, current } = this.SelectCountCtrl;
    if (!general) return;
    // Checked before room and confirmation, so a player without enough keepsakes sees this message
    // first.
    if (max <= 0 || current > max) return showErrMsg(RET_NOTENOUGHITEM);
    if (!campHasRoomFor(current)) return showToast(getTips('notenoughpetgridtip', campRoom()));
    const config = getConfigStruct('mitemcfMap', general);
    if (!config) return;
    // The question names only the largest amount, not the sum: costs of 10 and 3 at count 2 give
    // 20.
    const needed = current * Math.max(...this.costs.map(({ consumeAmount }) => consumeAmount));
    const what = `<color=${getItemColor(general)}>${config.sitemname}${getTips('chiptip')}X${needed}</color>`;
    const content = `${getTips('surecombineselectedkeepsake')} ${what}`;
    const combine = () => this.whenConfirmCombine(current);
    void commpanelmanager.showReminder(getCanvas(), 'keepsakeCombineDoNotTip', content, combine);
  }
  /** The guide has somebody called, and goes on when he has been greeted. */
  callOne(then: () => void): void {
    // Skips the checks and the reminder of combine, so somebody callable must already be chosen,
    // as show does for a lesson when there is one.
    this.whenConfirmCombine(1, then);
  }
  private whenConfirmCombine(count: number, then?: () => void): void {
    // Held from before the request, so the award shows the general asked for even if the choice
    // changes while the answer is awaited.
    const { general } = this;
    ask(cmd.CMD_COMPOSE_GENERAL, { igeneralid: general, icomposenums: count }, () => {
      showCommAwardPanel([makeCommAward(general, count)], then);
      postEvent('refreshKeepSakeList');
      getCurrentSceneScript()?.endBlock();
      // The keepsakes spent may have been his last, so the choice is made anew; a closed panel is
      // left alone.
      if (this.isShowing()) this.buildList();
    });
  }
}
