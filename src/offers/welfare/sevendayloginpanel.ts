/*
 * Shows the gifts for seven days of login and lets the player take those whose day has come.
 * updateView reads gifts and profile, draws the lamps and picks a day; itemClick then draws
 * everything that depends on that day: awards, button, title and figure. A claimed gift leads back
 * to updateView, which picks the next day worth showing. Indexes into gifts and today's index
 * count from 0, while the record of taken gifts, the lamps' callback and the request count from 1.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getCommConf, getTips } from '../../data/configdata';
import {
  extractIDnum,
  gapCurDayIndexInsideSevernDayLogin,
  getCharacterFullBody,
  getItemCount,
  getProfileDb,
  isSevenDayLoginOnline,
  mirror,
} from '../../data/datamanager';
import type { Button, Label, Node } from '../../engine';
import { welcome } from '../../generals/draws/welcome';
import type { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import {
  COMMCONF_SEVEN_DAY_LOGIN_ACTIVE_TITLE_NUMBER,
  ParamWrapper_SORP as cmd,
  ITEMID_ADVANCED_WANTED,
  type TSevenDayLoginActvieDetail,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { checkSlayerGodStatusIsPass, showSlayerGod } from '../../shell/gamerules';
import { setButtonString } from '../../shell/nodes';
import { getChineseNumber } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { sevendayloginitem } from './sevendayloginitem';

interface Guest {
  readonly id: number;
  /** How a general is dressed. */
  readonly skin: number;
}
/** The figure that is shown with each title, beginning with title 1. */
const guests: readonly Guest[] = [
  { id: 20_033, skin: 1 },
  { id: 30_018, skin: 0 },
  { id: 20_040, skin: 2 },
];
/** In new zones this title shows whom the second day's gift brings; once that is taken, `NEXT_GUEST`. */
const NEW_TITLE = 4;
const NEXT_GUEST: Guest = { id: 20_043, skin: 1 };
/** Ids above this are keepsakes: the general whom they call is shown instead. */
const KEEPSAKES = 80_000;

/** Gifts for seven days of coming back; each stays from its day on. */
export class sevendayloginpanel extends panelbase {
  protected override readonly taps: Taps = { btnGet: () => this.ReqGetAward() };
  days!: readonly sevendayloginitem[];
  /** What the chosen day holds. */
  awards!: readonly item[];
  lblDayTime!: Label;
  btnGet!: Button;
  /** Each title's own words. */
  titles!: readonly Node[];
  nodeSpine!: Node;
  private gifts: readonly TSevenDayLoginActvieDetail[] = [];
  private selected = 0;
  private guest: { id: number; node: Node } | null = null;
  /** Golden posters that the player had when the panel opened. */
  private posters = 0;
  /** Some of the gifts of this visit were golden posters. */
  get hasGivenPosters(): boolean {
    // Compares counts only, so posters gained in another way while the panel is open count as
    // well.
    return getItemCount(ITEMID_ADVANCED_WANTED) > this.posters;
  }

  protected override readonly eachMorning = (): void => this.updateView();

  override show(owner: PanelOwner): void {
    super.show(owner);
    // Must be counted before a gift can be taken, or hasGivenPosters would miss it.
    this.posters = getItemCount(ITEMID_ADVANCED_WANTED);
    this.updateView();
  }

  private get taken(): Readonly<Record<number, number>> {
    // Read from the profile at each use, so a redraw after a claim sees the new state. Without a
    // profile nothing counts as taken.
    return getProfileDb()?.stsevendayloginactivedb?.mpkt ?? {};
  }
  private updateView(): void {
    this.gifts = isSevenDayLoginOnline()?.[1]?.vdetail ?? [];
    const { gifts, taken } = this;
    if (!gifts.length) return;
    for (const [i, cell] of this.days.entries()) {
      cell.node.active = i < gifts.length;
      if (gifts[i]) cell.setData(gifts[i], Boolean(taken[i + 1]), (day) => this.itemClick(day));
    }
    const today = gapCurDayIndexInsideSevernDayLogin();
    // The first day that is untaken or still to come. With today = 2 and days 1 and 3 taken this
    // is index 1, the gift left over from day 2.
    const waits = gifts.findIndex((_, i) => !taken[i + 1] || i > today);
    const isNew = gifts[today] && !taken[today + 1];
    // Today's untaken gift goes first, then the day found above. On the first day, once its gift
    // is taken, this gives 1 + 1 = 2, tomorrow's. If all are taken, the last day is shown.
    this.itemClick(1 + (isNew ? today : waits < 0 ? gifts.length - 1 : waits));
  }

  private itemClick(day: number): void {
    // The lamp passes its idayidx, so the gifts must be listed in the order of their days,
    // beginning with 1, for this index to meet the same gift.
    this.selected = day - 1;
    for (const [i, cell] of this.days.entries()) cell.setSelect(i === this.selected);
    const gift = this.gifts[this.selected];
    fillCells(this.awards, extractIDnum(gift.iawardid, gift.iawardnum));
    this.lblDayTime.text = getChineseNumber(gift.idayidx);
    const [today, isTaken] = [gapCurDayIndexInsideSevernDayLogin(), Boolean(this.taken[day])];
    // Earlier days stay open until they are taken; a later day can be looked at but not claimed.
    this.btnGet.interactable = today >= this.selected && !isTaken;
    const isNext = today + 1 === this.selected;
    setButtonString(this.btnGet, isTaken ? getTips('alreadyreceive') : (isNext ? getTips('tomorrow') : '') + getTips('getlab'));
    const title = this.titleOf(this.selected);
    for (const [i, words] of this.titles.entries()) words.active = i + 1 === title;
    // Title 0 has no words of its own and finds no guest at index -1, so the first guest stands
    // in.
    this.invite(title === NEW_TITLE ? this.newGuest() : (guests[title - 1] ?? guests[0]));
  }

  /** 0 for a day without one. */
  private titleOf(day: number): number {
    if (getProfileDb()?.stsevendayloginactivedb?.bnewzone) return NEW_TITLE;
    // Only empty pieces are dropped; the text '0' stays and means no title. '2|0|3' gives 2, 0 and
    // 3 for the first three days, and 2 again for days beyond the list. An empty setting gives 1.
    const titles = getCommConf(COMMCONF_SEVEN_DAY_LOGIN_ACTIVE_TITLE_NUMBER).split('|').filter(Boolean).map(Number);
    return titles[day] ?? titles[0] ?? 1;
  }
  private newGuest(): Guest {
    const second = this.gifts[1];
    // Only the id matters here, so a count of 1 is enough.
    const id = second && !this.taken[2] ? (extractIDnum(second.iawardid, 1)[0]?.id ?? 0) : 0;
    return id ? { id: id > KEEPSAKES ? id - mirror.petidinterval : id, skin: 1 } : NEXT_GUEST;
  }

  /** Shows this figure in place of the last one. */
  private invite({ id, skin }: Guest): void {
    if (this.guest?.id === id) return;
    this.guest?.node.destroy();
    // Cleared before the new figure is made: if none can be made, nothing points to the destroyed
    // node and the next choice tries again.
    this.guest = null;
    const figure = getCharacterFullBody(id, this.nodeSpine);
    if (!figure) return;
    this.guest = { id, node: figure.node };
    figure.getComponent<pet>('pet')?.resetSkinByMode(id, skin);
  }

  private ReqGetAward(): void {
    const { iawardid, iawardnum } = this.gifts[this.selected];
    // Worked out before the request, while the gift being claimed is still the selected one;
    // updateView in the reply may select another.
    const whoComes = welcome(extractIDnum(iawardid, iawardnum));
    ask(cmd.CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD, { idayidx: this.selected + 1 }, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist, whoComes);
      this.updateView();
      this.scheduleOnce(() => checkSlayerGodStatusIsPass(showSlayerGod), 0.5);
    });
  }
}
