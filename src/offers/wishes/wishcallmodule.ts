/*
 * Shows the wished general, how many draws the promise still needs and what one or ten draws cost,
 * mostly read from the player's lottery record. A general picked in the list comes back through
 * refreshModule, which hangs it up at once and then tells the server. A draw passes through
 * payInJade to the Unseen helper, which sends it and hands the awards to playAnim. From then until
 * the effect ends they are kept in a field, so that they can still be shown if the module is
 * destroyed in between.
 */
import type { item } from '../../common/item';
import { getCommConf, getCommConfInt, getSigChargeActiveCF, getTips } from '../../data/configdata';
import { type DrawCost, getGoldNum, getItemCount, getItemSpriteFrame, getProfileDb } from '../../data/datamanager';
import { momentText } from '../../data/times';
import { Component, type Label, moveBy, type Node, type RichText, repeat, sequence } from '../../engine';
import type { drawbutton } from '../../generals/draws/drawbutton';
import { payInJade } from '../../generals/draws/missing';
import type { pethead } from '../../generals/pethead';
import { ask, otherwise, type Won } from '../../net/ask';
import {
  COMMCONF_WISH_CALL_GRADE_FLOOR_NUMS,
  COMMCONF_WISH_CALL_MONEY_DAY_MAX_TIMES,
  COMMCONF_WISH_CALL_SHELL_MONEY,
  COMMCONF_WISH_CALL_SHOW_LIST,
  COMMCONF_WISH_CALL_TEN_NOR_DISCOUNT,
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  ITEMID_WISHCALL,
  LOTTERY_OP_LOTTERY,
  LOTTERY_OP_WISHCALL,
  type TCommAward,
  type TLotteryDb,
  LOTTERY_WISHCALL_WANTED as WISHES,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { getCurrentSceneScript } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { Taps } from '../../shell/taps';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import type { ActivityModule } from '../activities/hub/mainactivitypanel';
import { showWon, Unseen } from '../unseen';
import { chipOf, generalOf, getWishList, pictureOf, wishedNumber } from './wishes';

const HELP = 41;
const TEN = 10;
const SLOT = 70;
/** Prizes hang in the wind. */
const SWAY = { by: 20, seconds: 1.6 };
const SPEED = 1.5;
/** Colours of a price, and their edges: one that can be paid, and one that can't. */
const [PAID, LACKING] = [
  ['#FFFFFF', '#2A120A'],
  ['#A50505', '#FFF3D0'],
] as const;

type Price = Omit<DrawCost, 'isFree'>;

/** What one draw and ten draws cost now: slips, or jade where slips lack and the day still allows it. */
export function pricesOf(slips: number, jade: number, jadeDrawsLeft: number, price: number, tenTimes: number): [Price, Price] {
  // Slips and jade are never mixed in one price. With 3 slips, 4 jade draws left and a price of
  // 100, one draw costs 1 slip, and ten cost 10 slips marked as lacking. With no slips, 500 jade,
  // 20 draws left and a factor of 9, one costs 100 jade and ten cost 900, marked as lacking.
  const inSlips = (amount: number): Price => ({ itemID: ITEMID_WISHCALL, amount, isLack: slips < amount });
  const inJade = (amount: number): Price => ({ itemID: ITEMID_SHELL_MONEY, amount, isLack: jade < amount });
  return [
    slips > 0 || jadeDrawsLeft <= 0 ? inSlips(1) : inJade(price),
    slips >= TEN || jadeDrawsLeft < TEN ? inSlips(TEN) : inJade(price * tenTimes),
  ];
}

/** The lantern of wishes: whoever is written on it comes after so many draws at the latest. */
export class wishcallmodule extends Component implements ActivityModule {
  moneyItem!: Node;
  slots!: readonly item[];
  /** The wished general on the lantern, and again beside the promise. */
  head!: pethead;
  smallHead!: pethead;
  nodePlus!: Node;
  lblMinimumGuarantee!: Label;
  lbltips1!: Label;
  lblTips2!: Label;
  btnTip!: RichText;
  lblYubeiNum!: Label;
  lblTime!: Label;
  buttons!: readonly [drawbutton, drawbutton];
  anim!: spinectrl;

  /**
   * The general now on the lantern, 0 for nobody. It can be ahead of the record while the server's
   * answer is awaited.
   */
  private wished = 0;
  /**
   * Where the slots hang at rest, taken once before they begin to sway.
   */
  private homes: readonly { x: number; y: number }[] | undefined;
  /** Won and not yet shown. */
  private won: readonly TCommAward[] | null = null;
  private readonly draws = new Unseen({
    name: 'wishes',
    had: () => this.record?.ilifetimes ?? 0,
    send: (ilotterynums, onOk, options) => {
      const request = { ioptype: LOTTERY_OP_LOTTERY, itype: WISHES, ilotterynums };
      // No wheel has to stop anywhere here, so the cell is a plain 0, and show below doesn't take
      // it.
      ask(cmd.CMD_LOTTERY, request, ({ vawardlist }) => onOk(vawardlist, 0), options);
    },
    show: (count, awards) => this.playAnim(count, awards),
  });

  private get record(): TLotteryDb | undefined {
    return getProfileDb()?.mlotterydb[WISHES];
  }

  override onLoad(): void {
    commonprefabmanager.createItemLabel(ITEMID_WISHCALL, this.moneyItem);
    this.lbltips1.text = getTips('wishcalltips2');
    this.lblTips2.text = getTips('wishcalltips3');
    this.btnTip.text = getTips('certainlygetssr');
  }
  override onDestroy(): void {
    // Awards are still held only if the module goes while the effect plays; its end clears them,
    // so they aren't shown twice.
    if (!this.won) return;
    this.draws.seen();
    showWon(this.won);
  }
  show(): void {
    // Brings up a draw whose awards the player never got to see.
    this.draws.recall();
    this.updateView();
  }
  updateView(): void {
    this.showItemList();
    this.showTime();
    // Takes the same way as a fresh choice, so a wish on record is sent to the server again each
    // time the view is renewed.
    this.refreshModule(generalOfRecord(this.record));
    this.refreshLotteryDBmap();
  }

  // ---- what is shown

  private showItemList(): void {
    // Entries look like "101:5|102:1", an id and a count. An empty setting splits into one empty
    // string, which the filter drops, so that no slot is filled from it.
    const things = getCommConf(COMMCONF_WISH_CALL_SHOW_LIST).split('|').filter(Boolean);
    const homes = (this.homes ??= this.slots.map(({ node }) => ({ x: node.x, y: node.y })));
    for (const [i, cell] of this.slots.entries()) {
      const { node } = cell;
      // The old swing must end before the slot goes home. Otherwise each refresh would add another
      // swing, starting from wherever the last one had got to.
      node.stopAllActions();
      node.setPosition(homes[i].x, homes[i].y);
      // Slots without an entry are hidden, and entries beyond the last slot are left out.
      node.active = i < things.length;
      if (!node.active) continue;
      const [id, count] = things[i].split(':').map(Number);
      cell.setItem(id, count);
      cell.setBgVisible(true);
      cell.setSize(SLOT);
      // Neighbours swing against each other: even slots go by -20 and then 20, odd ones the other
      // way. The two moves cancel out, so a slot doesn't drift however often they repeat.
      const by = i % 2 ? SWAY.by : -SWAY.by;
      const swing = [by, -by].map((y) => moveBy(SWAY.seconds, 0, y, 'sineInOut'));
      node.runAction(repeat(sequence(...swing)));
    }
  }
  private showTime(): void {
    const sale = getSigChargeActiveCF(getProfileDb()?.stchargedb?.stlimitshopchargeactivedb?.iactiveid);
    if (!sale) return;
    const days = [sale.ibegintime, sale.iendtime].map(momentText);
    this.lblTime.text = days.join('~');
  }
  /**
   * Changes only what is seen and sends nothing, so a failed wish can be taken back with it.
   */
  private hang(general: number): void {
    this.wished = general;
    this.head.node.active = general > 0;
    this.nodePlus.active = !general;
    if (!general) return;
    showWished(this.head, general);
    this.head.showChangeSpr(true);
  }
  /** Puts somebody on the lantern, and tells the server. */
  readonly refreshModule = (general: number): void => {
    this.hang(general);
    if (!general) return;
    // For a wish this field carries the general's chip, where a draw puts the number of draws.
    const request = { ioptype: LOTTERY_OP_WISHCALL, itype: WISHES, ilotterynums: chipOf(general) };
    const done = ({ vawardlist }: Won) => {
      // The answer may come after the module is gone; the awards are shown even then.
      if (this.isValid) this.refreshLotteryDBmap();
      showCommAwardPanel(vawardlist);
    };
    // If the draw failed, the general wished for before hangs there again.
    const back = () => this.isValid && this.hang(generalOfRecord(this.record));
    ask(cmd.CMD_LOTTERY, request, done, otherwise(back));
  };
  private refreshLotteryDBmap(): void {
    const { record } = this;
    this.refreshBtnLabelAndIcon();
    const most = getCommConfInt(COMMCONF_WISH_CALL_MONEY_DAY_MAX_TIMES);
    this.lblYubeiNum.text = getTips('yubeicanusetime', record?.ifreetimes ?? 0, most);
    const general = generalOfRecord(record);
    this.smallHead.node.active = general > 0;
    // Without a wish the longest wait among all who can be wished for is named. The 0 keeps an
    // empty list from giving minus infinity.
    this.lblMinimumGuarantee.text = getTips('wishcalltips1', Math.max(0, ...getWishList().map(patienceFor)));
    if (!general || !record) return;
    // With a floor of 60 and 45 draws counted, 15 are left; the result never falls below 0.
    this.lblMinimumGuarantee.text = getTips('wishcalltips4', Math.max(0, patienceFor(general) - record.iacmtimes));
    showWished(this.smallHead, general);
  }
  private get prices(): readonly [Price, Price] {
    // May be 0 or less once the day's draws are used up; pricesOf then asks for slips.
    const left = getCommConfInt(COMMCONF_WISH_CALL_MONEY_DAY_MAX_TIMES) - (this.record?.ifreetimes ?? 0);
    const price = getCommConfInt(COMMCONF_WISH_CALL_SHELL_MONEY);
    // How many single prices ten draws cost: with 9 and a price of 100 they come to 900.
    const ten = Number(getCommConf(COMMCONF_WISH_CALL_TEN_NOR_DISCOUNT));
    return pricesOf(getItemCount(ITEMID_WISHCALL), getGoldNum(), left, price, ten);
  }
  private refreshBtnLabelAndIcon(): void {
    // Prices and buttons share one order, one draw first and then ten.
    for (const [i, { itemID, amount, isLack }] of this.prices.entries()) {
      const { iconCost, lblCost } = this.buttons[i];
      const [color, edge] = isLack ? LACKING : PAID;
      iconCost.picture = getItemSpriteFrame(itemID) ?? iconCost.picture;
      lblCost.text = String(amount);
      lblCost.node.color = color;
      lblCost.setStyle({ outline: { color: edge, width: 3 } });
    }
  }

  // ---- drawing

  /** The effect's look depends on the best award: the wished general, something that was on show, or anything else. */
  getSkinName(awards: readonly TCommAward[]): '01' | '02' | '03' {
    const ids = awards.map(({ iawardid }) => iawardid);
    // The wished general comes first, since he may be on show as well. His chip counts as much as
    // he does, and with nobody wished for this is skipped.
    if (this.wished && (ids.includes(this.wished) || ids.includes(chipOf(this.wished)))) return '03';
    const shown = getCommConf(COMMCONF_WISH_CALL_SHOW_LIST)
      .split('|')
      .map((entry) => Number(entry.split(':')[0]));
    return ids.some((id) => shown.includes(id)) ? '02' : '01';
  }
  private draw(count: 1 | 10): void {
    const offer = { ticket: ITEMID_WISHCALL, flag: 'wishesInJadeDoNotTip' } as const;
    payInJade(
      getCurrentSceneScript(),
      () => this.prices[count === TEN ? 1 : 0],
      offer,
      () => this.draws.ask(count),
    );
  }
  private playAnim(count: number, awards: readonly TCommAward[]): void {
    const scene = getCurrentSceneScript();
    // With no module or no scene there is nothing to play the effect on, so the awards are shown
    // at once.
    if (!this.isValid || !scene) {
      this.draws.seen();
      return showWon(awards);
    }
    // Kept from here on, so that onDestroy can show them if the effect is cut short.
    this.won = awards;
    const { anim, node } = this;
    scene.beginBlock();
    // The effect moves from the module to the scene while it plays, and goes back once it's done,
    // ready for the next draw.
    anim.node.removeFromParent();
    scene.node.addChild(anim.node);
    anim.node.setPosition(0, 0);
    anim.node.active = true;
    anim.setSkin(this.getSkinName(awards));
    anim.setPlaySpeed(SPEED);
    anim.playAnimation(count === TEN ? '10' : '01', false);
    anim.getSpine().onComplete = () => {
      // Dropped first, so that the steps below, endBlock among them, run once for each beginBlock.
      anim.getSpine().onComplete = null;
      scene.endBlock();
      anim.node.active = false;
      anim.node.removeFromParent();
      node.addChild(anim.node);
      this.won = null;
      this.draws.seen();
      this.refreshLotteryDBmap();
      this.showSingleDrawResult(awards);
    };
  }
  private showSingleDrawResult(awards: readonly TCommAward[]): void {
    showCommAwardPanel(awards);
  }

  private showPetListPanel(): void {
    // The list gets refreshModule to call with the choice; as an arrow function it stays bound to
    // this module.
    void openPanel(getCurrentSceneScript(), 'goodcharge/wishcallpetlist', this.wished, this.refreshModule);
  }
  readonly taps: Taps = {
    btnadd: () => this.showPetListPanel(),
    btnAdvanceTear1: () => this.draw(1),
    btnAdvanceTear10: () => this.draw(TEN),
    btnHelp: () => void commpanelmanager.showHelpPanel(getCurrentSceneScript(), HELP),
  };
}

/** After how many draws somebody comes at the latest. */
function patienceFor(general: number): number {
  // One floor for each grade, by position: with "80|60|40" a general of grade 1 comes after 60
  // draws at the latest. A grade beyond the list gives 0.
  const floors = getCommConf(COMMCONF_WISH_CALL_GRADE_FLOOR_NUMS).split('|').map(Number);
  return floors[wishedNumber(general, 'grade')] ?? 0;
}
function showWished(head: pethead, general: number): void {
  head.setIllustrationItem(0, pictureOf(general), undefined, true);
  head.setLevelVisible(false);
}
/**
 * The record keeps the wish in ifreeyettimes, in a form that generalOf turns into a general; 0 or
 * no record means nobody.
 */
const generalOfRecord = (record: TLotteryDb | undefined): number => (record?.ifreeyettimes ? generalOf(record.ifreeyettimes) : 0);
