/*
 * Drives one panel through the modes held in `type`: buying, opening, choosing or previewing.
 * `show` stores the caller's options, then `loadInfo` sets title, tip and buttons from the pack,
 * lets the award data override them, and fills the amount and the list. Those steps read the
 * stored fields, so the fields must be set first. A button tap ends in a callback, a request or
 * just closing; the replies tell the caller or post an event, show the result, and refresh or hide
 * the panel.
 */
import { getConfigStruct, getItemPrice, getPacketCF, getSaleItemCF, getTips, type ShopAttr } from '../data/configdata';
import { CommAwardType, commonAwardDataType as Kind } from '../data/constants';
import { getItemCount, getItemSpriteFrame, itemsIn } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Button, ClickEvent, Label, Node, RichText, Sprite } from '../engine';
import { ask } from '../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  ITEMSUBTYPE_COMBRAND_SHOW,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_DAILY,
  TASK_TYPE_WEEK,
  type TCommAward,
} from '../proto';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { showAwardAction, showToast } from '../shell/toasts';
import type { scrollview } from '../shell/widgets/scrollview';
import type { selectcountctrl } from '../shell/widgets/selectcountctrl';
import { collectDrop, showAcquired } from './awards';
import type { AwardEntry } from './commonawardpanelitem';
import type { ItemRecord, item } from './item';
import { fitList, fitPanel, setPanelTitle } from './panelframe';

/** What a feature tells the panel about the awards it shows. */
interface AwardData {
  dataType?: number;
  awardList?: readonly TCommAward[];
  isBox?: boolean;
  isCompleted?: boolean;
  /** 1 when the chapter's box has been collected. */
  isGet?: number;
  pveType?: number;
  chapter?: number;
  /**
   * Counted from 0; `reqGetBoxGift` turns it into the index that the request carries.
   */
  boxId?: number;
  isDailyBox?: boolean;
  isWeeklyBox?: boolean;
  taskScore?: number;
  /** TASK_STATUS_... */
  status?: number;
}

interface AwardOptions {
  /** What is shown where there is no pack. */
  readonly awards?: readonly TCommAward[] | null;
  readonly data?: AwardData | null;
  /** The idle generals have found it: the button collects it. */
  readonly collect?: boolean;
  /** How many the player may still buy; 0 for as many as he can pay. */
  readonly buyLimit?: number;
  /**
   * Its `moneyID` counts for PrestigeScore alone; a plain Buy is paid in ITEMID_SHELL_MONEY.
   */
  readonly shop?: ShopAttr | null;
  /** Told how many were opened or bought. */
  readonly onDone?: ((count: number) => void) | null;
  /** Takes the place of what the confirm button does; hears the place of a chosen award. */
  readonly onConfirm?: ((index?: number) => void) | null;
}

/** Charms are used up by the handful, and counted in fives. */
const CHARM_PACK = 1102;
/**
 * The top amount where neither the stock, a limit nor a price sets one.
 */
const MOST_AT_ONCE = 20;

/** Kinds whose awards come with the record. */
const listed: readonly unknown[] = [
  Kind.DismissGeneralPreviewData,
  Kind.DismissGeneralData,
  Kind.itemrestore,
  Kind.skyFallingData,
];

/** Looks into a gift pack or any list of awards, and opens, buys, chooses or collects it. */
export class commonawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  content!: Node;
  tipslab!: RichText;
  list!: scrollview;
  selectctrl!: selectcountctrl;
  costnode!: Node;
  costicon!: Sprite;
  costlab!: Label;
  openbtn!: Button;
  certainbtn!: Button;

  private type = 0;
  private saleid = 0;
  private packid = 0;
  private itemsubtype = 0;
  private commAwardArray: readonly TCommAward[] = [];
  private awarddata: AwardData = {};
  private limitbuynum = 0;
  private shopAttr: ShopAttr | null = null;
  private showcollect = false;
  private isPacketItem = false;
  private clickItem: item | null = null;
  /** The award in the chosen cell: the cell itself forgets a general's quality. */
  private chosenId = 0;
  /**
   * Place in `commAwardArray`, -1 while nothing is chosen. What lies in a pack is not in that
   * array, so there `clickItem` and `chosenId` carry the choice instead.
   */
  private idx = -1;
  private onDone: AwardOptions['onDone'];
  private onConfirm: AwardOptions['onConfirm'];

  override onLoad(): void {
    super.onLoad();
    this.selectctrl.setCallBack(this, this.onSelectChange);
    // Letters that arrive late may need more room.
    this.content.listen('resize', this.fit, this);
  }

  /** `id` is that of the pack, or of its sale where it is bought. */
  override show(father: PanelOwner | null, type: number, id?: number | null, options: AwardOptions = {}): void {
    const { awards, data, collect = false, buyLimit = 0, shop = null, onDone, onConfirm } = options;
    super.show(father);
    this.type = type;
    this.shopAttr = shop;
    this.limitbuynum = buyLimit;
    this.awarddata = data ?? {};
    this.showcollect = collect;
    this.onDone = onDone;
    this.onConfirm = onConfirm;
    this.isPacketItem = false;
    this.selectctrl.setFastMode(id === CHARM_PACK);
    this.saleid = this.isbuy ? (id ?? 0) : 0;
    // When buying, the id names a sale and its config leads to the pack; an unknown sale or a
    // missing id gives 0, which means no pack.
    this.packid = (this.isbuy ? getSaleItemCF(this.saleid)?.iitemid : id) ?? 0;
    // An id wins over `awards`. The kinds in `listed` replace this array later, in
    // `loadAwardData`.
    this.commAwardArray = (id ? null : awards) ?? [];
    // Starts hidden at each show; `collect` or a kind of award data that names a button brings it
    // back.
    this.certainbtn.node.active = false;
    if (collect) {
      this.setBtnLabString('collect');
      this.setTitle(getTips('trophy'));
    }
    this.loadInfo();
    // `loadInfo` has just written a pack tip, so the tip can be cleared only after it.
    if (collect) this.setTip(null);
  }
  private get isbuy(): boolean {
    return this.type === CommAwardType.Buy || this.type === CommAwardType.PrestigeScore;
  }
  /** The pack gives one of its things, and the player says which. */
  private get isChoosePack(): boolean {
    return this.itemsubtype === ITEMSUBTYPE_MULITSELECT_ONE || this.itemsubtype === ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW;
  }

  // ---- what callers may change

  setCallBack(target: unknown, callback?: AwardOptions['onDone']): void {
    // A call without a callback removes the one given to `show`.
    this.onDone = callback?.bind(target);
  }
  setTitle(text: string): void {
    setPanelTitle(this.node, text);
  }
  /**
   * Anything but a string hides the label, and the old text stays in it unseen. The panel is
   * fitted again in both cases.
   */
  setTip(text?: unknown): void {
    this.tipslab.node.active = typeof text === 'string';
    if (typeof text === 'string') this.tipslab.text = text;
    this.fit();
  }
  /**
   * Takes the key of a text, not the text itself, unlike `setTitle` and `setTip`; without a key
   * the button hides.
   */
  setBtnLabString(key?: unknown): void {
    this.certainbtn.node.active = typeof key === 'string';
    if (typeof key === 'string') setButtonString(this.certainbtn, getTips(key));
    this.fit();
  }
  setCertainBtnClickCallback(callback?: AwardOptions['onConfirm']): void {
    this.onConfirm = callback;
  }

  // ---- layout

  private loadInfo(): void {
    // Preview and Choose have no amount, so the selector, the cost and the open button go
    // together.
    const counts = this.type !== CommAwardType.Preview && this.type !== CommAwardType.Choose;
    this.selectctrl.node.active = counts;
    this.costnode.active = counts && this.isbuy;
    this.openbtn.node.active = counts;
    setButtonString(this.openbtn, getTips(this.isbuy ? 'buylab' : 'openlab'));

    const pack = getConfigStruct('mitemcfMap', this.packid);
    // Falls back to 0 without a pack, so that the subtype of the pack shown before can't make
    // `isChoosePack` true.
    this.itemsubtype = pack?.shsubitemtype ?? 0;
    if (pack) this.setTitle(pack.sitemname);
    if (this.isChoosePack) this.setTip(getTips('packtips1'));
    else this.setTip(getTips(this.itemsubtype === ITEMSUBTYPE_COMBRAND_SHOW ? 'packtips2' : 'packtips3'));
    // Comes after the pack's title and tip, which the data may replace, and before `buildList`,
    // which reads `commAwardArray`.
    this.loadAwardData();

    // Must precede `manageNum`, which works out the cost from the selector's current amount.
    this.selectctrl.setData(this.getCurrentAndMaxNum(), 1);
    const currency = this.type === CommAwardType.PrestigeScore ? this.shopAttr?.moneyID : null;
    this.costicon.picture = getItemSpriteFrame(currency || ITEMID_SHELL_MONEY);
    this.manageNum();
    this.buildList();
    this.fit();
  }

  /** Title, tip and button of each kind of award data; what a kind leaves out stays as the pack has it. */
  private loadAwardData(): void {
    const { dataType, awardList, isBox, isCompleted, isGet, isDailyBox, isWeeklyBox, status } = this.awarddata;
    // For these kinds the record's list replaces what `show` took; a record without a list leaves
    // the panel empty.
    if (listed.includes(dataType)) this.commAwardArray = awardList ?? [];
    // `tip` has three states: a key writes that tip, null hides it, and leaving it out keeps the
    // pack's. A null `button` hides the button, while a missing `title` changes nothing.
    const show = (button: string | null, title?: string, tip?: string | null) => {
      this.setBtnLabString(button);
      if (title) this.setTitle(getTips(title));
      if (tip !== undefined) this.setTip(tip && getTips(tip));
    };
    switch (dataType) {
      case Kind.pveBoxData: {
        if (!isBox) return;
        // `isGet` matters only once the chapter is completed: before that the button reads
        // 'anotherconfirm' whatever `isGet` says.
        const done = isGet === 1 ? 'alreadyget' : 'othergetlab';
        return show(isCompleted ? done : 'anotherconfirm', 'awardpreview', null);
      }
      case Kind.dailyBoxData:
      case Kind.weeklyBoxData: {
        if (!isDailyBox && !isWeeklyBox) return;
        const waiting = status === TASK_STATUS_OVER ? 'alreadyget' : 'anotherconfirm';
        return show(status === TASK_STATUS_COMPLETED ? 'othergetlab' : waiting, 'boxdetails', null);
      }
      case Kind.packetItemData:
        // With this flag the confirm button simply closes the panel, unless a callback or
        // `showcollect` comes first in `onCertain`.
        this.isPacketItem = true;
        return show('anotherconfirm');
      case Kind.DismissGeneralPreviewData:
        this.isPacketItem = true;
        return show(null, 'previewdismiss', 'previewdismisstip');
      case Kind.DismissGeneralData:
        this.isPacketItem = true;
        return show('othergetlab', 'dismissaward', null);
      case Kind.itemrestore:
        this.isPacketItem = true;
        return show('othergetlab', 'itemrestoretitle', null);
      case Kind.treasureData:
        return show('anotherconfirm', 'awardlist', null);
      case Kind.skyFallingData:
        return show('anotherconfirm', 'skyfallingmodule', 'chooseanyrewardmatch');
    }
  }

  private getCurrentAndMaxNum(): number {
    if (this.type === CommAwardType.Open && getConfigStruct('mitemcfMap', this.packid)) return getItemCount(this.packid);
    if (this.type !== CommAwardType.PrestigeScore) return MOST_AT_ONCE;
    // A limit is taken before the purse is looked at: with a limit of 5 and money for 2, the
    // selector still goes up to 5 and the cost turns red from 3 on.
    if (this.limitbuynum) return this.limitbuynum;
    const price = getItemPrice(this.saleid);
    // A purse of 950 and a price of 200 give 4. A price of 0 would divide by zero, so it takes the
    // fixed top.
    return price > 0 ? Math.floor(this.purse / price) : MOST_AT_ONCE;
  }
  private get purse(): number {
    return getItemCount((this.type === CommAwardType.PrestigeScore && this.shopAttr?.moneyID) || ITEMID_SHELL_MONEY);
  }

  private onSelectChange(): void {
    this.manageNum();
  }
  private manageNum(): void {
    this.selectctrl.refreshLblNumString();
    if (!this.costnode.active) return;
    // At a price of 200, three cost 600, which shows red with a purse of 500 and white with
    // exactly 600.
    const cost = getItemPrice(this.saleid) * this.selectctrl.current;
    this.costlab.text = String(cost);
    this.costlab.node.color = cost > this.purse ? '#ff6a4a' : '#ffffff';
  }

  private buildList(): void {
    // The choice belongs to the old list; kept, it could be confirmed for awards that are no
    // longer shown.
    this.clickItem = null;
    this.chosenId = 0;
    this.idx = -1;
    const packet = getPacketCF(this.packid);
    // The contents of a known pack go before `commAwardArray`, even where a kind has filled that
    // array.
    const awards: readonly ItemRecord[] = packet ? itemsIn(packet) : this.commAwardArray;
    const isOpen = this.type === CommAwardType.Open;
    const selectable = this.type === CommAwardType.Choose || (isOpen && this.isChoosePack);
    // Outside Open the awards tell their details; while opening, two subtypes switch that off.
    const tells = !isOpen || (this.itemsubtype !== ITEMSUBTYPE_COMBRAND_SHOW && this.itemsubtype !== ITEMSUBTYPE_MULITSELECT_ONE);
    const onChosen = selectable ? (cell: item, id: number) => this.onClickCallBack(cell, id) : undefined;
    this.list.show(awards.map((award): AwardEntry => ({ award, tells, onChosen })));
    fitList(this.list);
  }
  private onClickCallBack(cell: item, id: number): void {
    // The old cell is switched off before the new one is switched on, so a second tap on the same
    // cell leaves it lit.
    this.clickItem?.showEffect(false);
    cell.showEffect(true);
    this.clickItem = cell;
    this.chosenId = id;
    const index = this.commAwardArray.findIndex(({ iawardid }) => iawardid === id);
    if (index >= 0) this.idx = index;
  }

  private fit(): void {
    fitPanel(this.node, this.content);
  }

  // ---- buttons

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.openbtn.node) this.onOpen();
    if (event.target === this.certainbtn.node) this.onCertain();
  }
  private onOpen(): void {
    // Buying is checked first, because a pack on sale may itself be a choose pack, and its choice
    // comes at opening, not at buying.
    if (this.isbuy) this.reqBuySaleItem();
    else if (this.isChoosePack) this.reqOpenMutiPack();
    else this.reqOpenPack();
  }
  private onCertain(): void {
    const { isCompleted, isGet, status, dataType } = this.awarddata;
    // The order counts: a caller's callback replaces everything below, and collecting goes before
    // the kinds of data.
    if (this.onConfirm) return this.handOver(this.onConfirm);
    if (this.showcollect) return this.reqCollectDrop();
    switch (dataType) {
      case Kind.pveBoxData:
      case Kind.treasureData:
        // Only a completed box that hasn't been collected sends a request; otherwise the same
        // button closes the panel.
        return isCompleted && isGet !== 1 ? this.reqGetBoxGift() : this.hide();
      case Kind.dailyBoxData:
      case Kind.weeklyBoxData:
        return status === TASK_STATUS_COMPLETED ? this.reqGetDailyBoxGift() : this.hide();
    }
    if (this.isPacketItem) this.hide();
  }
  private handOver(onConfirm: (index?: number) => void): void {
    // Outside Choose the callback gets no index and the panel stays open, so closing it is up to
    // the caller.
    if (this.type !== CommAwardType.Choose) return onConfirm();
    // Place 0 is a valid choice, hence the test for a negative number; the panel stays open for
    // another try.
    if (this.idx < 0) return showToast(getTips('choosegiftbag'));
    onConfirm(this.idx);
    this.hide();
  }

  // ---- requests

  reqOpenPack(): void {
    ask(cmd.CMD_OPEN_GIFT, { igiftid: this.packid, igiftnum: this.selectctrl.current }, () => this.onOpened());
  }
  reqOpenMutiPack(): void {
    if (!this.clickItem) return showToast(getTips('noitem'));
    const request = { igiftid: this.packid, iitemid: this.chosenId, igiftnum: this.selectctrl.current };
    ask(cmd.CMD_GIFT_MULTISELECT_ONE, request, () => this.onOpened());
  }
  private onOpened(): void {
    // Must run before `setData` below, which puts the amount back to 1; the caller would otherwise
    // hear the wrong count.
    this.onDone?.(this.selectctrl.current);
    showAcquired(this.father, getUserDb('awardList'));
    const left = getItemCount(this.packid);
    // With none left there is nothing more to open; otherwise the remainder becomes the new top.
    // The list isn't rebuilt, so a chosen award stays chosen for the next opening.
    if (!left) return this.hide();
    this.selectctrl.setData(left, 1);
    this.manageNum();
  }
  reqBuySaleItem(): void {
    if (!this.saleid) return;
    ask(cmd.CMD_BUY_SALE_ITEM, { isaleid: this.saleid, ibuynum: this.selectctrl.current }, () => {
      showToast(getTips('buysuccess'));
      this.onDone?.(this.selectctrl.current);
      this.hide();
    });
  }
  reqGetBoxGift(): void {
    const { pveType = 0, chapter = 0, boxId = 0, awardList } = this.awarddata;
    // Box 0 asks for index 10, box 2 for 30.
    const request = { imaptype: pveType, imapid: chapter, istarawardidx: 10 * (boxId + 1) };
    ask(cmd.CMD_GET_PVE_MAP_AWARD, request, () => {
      this.hide();
      postEvent(userEvent.clickbox);
      showAwardAction(awardList);
    });
  }
  reqGetDailyBoxGift(): void {
    const { isDailyBox, taskScore = 0, awardList } = this.awarddata;
    // Whatever isn't marked daily is asked for as weekly.
    const request = { itasktype: isDailyBox ? TASK_TYPE_DAILY : TASK_TYPE_WEEK, iscore: taskScore };
    ask(cmd.CMD_GET_TASK_SCORE_AWARD, request, () => {
      this.hide();
      postEvent(userEvent.clickdailytaskscore);
      showAcquired(this.father, awardList, true);
    });
  }
  reqCollectDrop(): void {
    // The panel stays open until `collectDrop` calls back.
    collectDrop(() => this.hide());
  }
}
