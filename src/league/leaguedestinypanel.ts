/*
 * Lets the player draw from the league's bowl and plays the light that ends on the prize. `show`
 * lays out the prizes for the league's level, `draw` sends the request and starts the run, and
 * `update` moves the light until it stops. The award waits in `won` meanwhile and is shown by
 * `tell`, either after the run or when the panel is hidden.
 */
import type { item } from '../common/item';
import { getCommConfInt, getLotteryPoolAllCsCF, getTips } from '../data/configdata';
import { getLeagueHotData, getProfileDb, getServerTime, getUin, getZoneID, getZoneID_Uin, grown } from '../data/datamanager';
import { DiffDaysOfUinxTime2 } from '../data/times';
import { getUserDb } from '../data/userdata';
import type { Button, Label, Node } from '../engine';
import { reqGetHotData, reqLottery } from '../net/requestprotocol';
import type { TCommAward } from '../proto';
import {
  COMMCONF_LEAGUE_CORNUCOPIA_LUCKY_MAX,
  HOT_DATA_CORNUCOPIA_WANTED_NUMS,
  HOT_DATA_CORNUCOPIA_WANTED_TIME,
  LOTTERY_CORNUCOPIA_WANTED,
  LOTTERY_OP_LOTTERY,
  type TLotteryPoolCF,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { showCommAwardPanel } from '../shell/factories';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { progressbar } from '../shell/widgets/progressbar';
import { LightRun } from './lightrun';
import { numberOf } from './member';

const RULES = 43;
/** Between the light's last step and the award. */
const PAUSE = 0.5;
/**
 * Labels of the button: "scoop a spoonful" while a draw is open, and "already scooped" afterwards.
 */
const [OPEN, DONE] = ['舀一勺', '舀过了'];

/**
 * The method is optional, so a father that isn't the hall can open this panel too.
 */
interface Hall extends PanelOwner {
  reqLeagueMemberHotData?(): void;
}

/** The shared bowl: a light runs around its prizes and stays with one of them, once a day for every member. */
export class leaguedestinypanel extends panelbase<Hall> {
  slots!: readonly { readonly cell: item; readonly light: Node }[];
  luckBar!: progressbar;
  lblLuck!: Label;
  btnopen!: Button;
  private prizes: readonly TLotteryPoolCF[] = [];
  private run = new LightRun(1);

  protected override readonly eachMorning = (): void => reqGetHotData([getZoneID_Uin()], () => this.refresh());

  override show(father: PanelOwner | null): void {
    super.show(father);
    // Pools are numbered by lottery and league level: lottery 7 at level 3 would give 7003.
    // Without a league the level counts as 0.
    const id = 1000 * LOTTERY_CORNUCOPIA_WANTED + (getUserDb('leagueDataDB')?.ileaguelevel ?? 0);
    // Cut to the number of slots, so that a prize's index is also its slot's index; slots left
    // over are hidden below.
    this.prizes = getLotteryPoolAllCsCF(id)?.vpoolcf.slice(0, this.slots.length) ?? [];
    for (const [i, { cell }] of this.slots.entries()) {
      const prize = this.prizes[i];
      cell.node.active = prize !== undefined;
      if (prize) cell.setItem(prize.iid, grown(prize.iid, prize.inums));
    }
    // Made anew for the real number of slots, but it takes over the place where the light last
    // stood.
    this.run = new LightRun(this.slots.length, this.run.place);
    this.refresh();
  }

  private refresh(): void {
    const luck = getProfileDb()?.mlotterydb[LOTTERY_CORNUCOPIA_WANTED]?.iacmtimes ?? 0;
    this.luckBar.setMaxAndCurrent(getCommConfInt(COMMCONF_LEAGUE_CORNUCOPIA_LUCKY_MAX), luck);
    this.lblLuck.text = getTips('luckvalue', luck);
    const card = getLeagueHotData(getZoneID(), getUin());
    const isOpen = card !== null && numberOf(card, HOT_DATA_CORNUCOPIA_WANTED_NUMS) > 0;
    // A stored time of 0 is falsy and so means never drawn, not a draw on the first day of the
    // clock.
    const drawn = card !== null && numberOf(card, HOT_DATA_CORNUCOPIA_WANTED_TIME);
    const isDone = drawn && DiffDaysOfUinxTime2(drawn, getServerTime()) === 0;
    // An open draw goes before one already made today; with neither, or without a card, the button
    // says 'noopen' and is locked.
    this.label(isOpen ? OPEN : isDone ? DONE : getTips('noopen'), isOpen);
  }
  private label(text: string, enabled: boolean): void {
    setButtonString(this.btnopen, text);
    this.btnopen.interactable = enabled;
  }

  private won: readonly TCommAward[] = [];
  private draw(): void {
    reqLottery(LOTTERY_OP_LOTTERY, LOTTERY_CORNUCOPIA_WANTED, 1, ({ vawardlist }) => {
      this.won = vawardlist;
      // Stones that lie beside it are kept apart.
      const prize = (getUserDb('commawardList')?.[0] ?? vawardlist[0])?.iawardid;
      // The last slot with the prize's id is taken: ids 5, 8, 5 and a prize of 5 give index 2. An
      // id that isn't among the slots gives -1, which is raised to 0, so the light still has a
      // valid place to stop.
      this.run.begin(
        Math.max(
          0,
          this.prizes.findLastIndex(({ iid }) => iid === prize),
        ),
      );
      this.refresh();
      // Has to follow `refresh`, which sets the button from the stored card and would override
      // this.
      this.label(DONE, false);
      this.father?.reqLeagueMemberHotData?.();
    });
  }
  override update(dt: number): void {
    if (!this.run.isRunning) return;
    const ended = this.run.advance(dt);
    // Runs on the last step too, so the light stays on the slot where the run ended.
    for (const [i, { light }] of this.slots.entries()) light.active = i === this.run.place;
    if (ended) this.scheduleOnce(() => this.tell(), PAUSE);
  }
  private tell(): void {
    if (this.won.length) showCommAwardPanel(this.won);
    // Emptied after showing, so the award appears once even if both the delayed call and `hide`
    // get here.
    this.won = [];
  }
  /** Whoever doesn't wait for the light sees at once what he has won. */
  override hide(...how: Parameters<panelbase['hide']>): void {
    super.hide(...how);
    this.tell();
  }

  protected override readonly taps: Taps = {
    btnHelp: () => commpanelmanager.showHelpPanel(this.father, RULES),
    btnopen: () => this.draw(),
  };
}
