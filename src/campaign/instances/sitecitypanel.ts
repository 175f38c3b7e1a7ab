/*
 * Lets the player pick a level of one trial, see its awards, set off to fight or buy more tries.
 * Showing it loads the player's progress, turns the rungs of the trial into list entries and
 * chooses one of them; a choice then redraws the list, the awards and the count of tries. The
 * chosen level counts from 1 while the rungs count from 0, hence the `level - 1` where a rung is
 * looked up. Refreshed activity content loads it all anew, and with that the choice.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { setPanelTitle } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import { BuyType } from '../../data/constants';
import { getFBInfo, getVip } from '../../data/datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Picture, Sprite, Toggle } from '../../engine';
import { INSTANCE_MECHANIC_CITY, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { challenge, isRefused } from './challenge';
import { buyCategory, freeTries, isReady, nameOf, paidTries, type Rung, rulesOf, rungsOf, triesLeft } from './ladder';
import { type CityLevel, isLocked } from './sitecityitem';

/** Levels above the chosen one that are seen, too. */
const ABOVE = 3;

/** A trial as one enters it from the map: its stage, its levels, and what the chosen one may give. */
export class sitecitypanel extends panelbase {
  bgSprite!: Sprite;
  paint!: { readonly stage: (type: number) => Picture };
  levellist!: listview;
  droplist!: readonly item[];
  costlab!: Label;
  challengebtn!: Button;
  toggleSkip!: Toggle;

  private type: number = INSTANCE_MECHANIC_CITY;
  private rungs: Rung[] = [];
  private levels: CityLevel[] = [];
  /** The chosen one, 0 for none. */
  private level = 0;

  protected override readonly eachMorning = (): void => this.showTries();

  override show(father: PanelOwner | null, type: number = INSTANCE_MECHANIC_CITY): void {
    super.show(father);
    this.type = type;
    setPanelTitle(this.node, nameOf(type));
    this.bgSprite.picture = this.paint.stage(type);
    this.loadInfo();
    registeNotificationCenter(userEvent.refreshactivitycontent, this.loadInfo, this);
  }
  override hide(): void {
    super.hide(true);
    removeNotificationCenterEvent(userEvent.refreshactivitycontent, this.loadInfo, this);
  }
  private get tries(): number {
    return triesLeft(this.type);
  }

  /** Chooses the level that comes after the last victory. */
  private loadInfo(): void {
    const { imaxlv = 0, icurlv = 0 } = getFBInfo(this.type) ?? {};
    this.rungs = rungsOf(this.type);
    // Levels up to one past the highest won are within reach: with 10 rungs and imaxlv 4, open is
    // 5 and level 6 onward is ahead. Once the last rung is won it stays at 10.
    const open = Math.min(imaxlv + 1, this.rungs.length);
    const choose = (level: number) => this.choose(level);
    this.levels = this.rungs.map(({ openLv }, i) => {
      return { level: i + 1, needlv: openLv, isAhead: i >= open, isChosen: false, choose };
    });
    const next = Math.min(icurlv + 1, open);
    const entry = this.levels[next - 1];
    // The next level may still ask for a higher player level; then the choice falls back by one,
    // which gives 0 if that was level 1. An empty ladder gives 0 as well.
    this.choose(entry && isLocked(entry) ? next - 1 : next, true);
  }
  private choose(level: number, scroll = false): void {
    this.level = level;
    this.levels = this.levels.map((entry) => ({ ...entry, isChosen: entry.level === level }));
    // Level 6 puts index 2 at the start, so levels 3 to 5 stand before it; a tap on an entry
    // passes no position.
    this.levellist.show(this.levels, scroll ? { at: Math.max(0, level - 1 - ABOVE) } : {});
    const awards = this.rungs[level - 1]?.awards ?? [];
    fillCells(this.droplist, awards);
    this.showTries();
  }
  private showTries(): void {
    const bought = getFBInfo(this.type)?.ibuypktimes ?? 0;
    this.costlab.text = `${this.tries}/${freeTries() + bought}`;
    // Level 0 has no rung, so this also keeps the button from starting a fight without one.
    this.challengebtn.interactable = this.tries > 0 && this.level > 0;
  }

  private reqChallenge(): void {
    const { type, level, father } = this;
    if (!this.tries) return showToast(getTips('countnotenough'));
    const rung = this.rungs[level - 1];
    const won = level <= (getFBInfo(type)?.imaxlv ?? 0);
    // A level won before skips isReady: with imaxlv 4, level 4 goes straight on and level 5 has to
    // pass it.
    if (!won && !isReady(rung)) return showToast(getTips('fightscorexxopen', rung.openScore));
    if (isRefused(type)) return;
    challenge(type, level, this.toggleSkip.checked, { owner: father, again: () => this.reqChallenge() });
  }
  private buyTries(): void {
    const { type } = this;
    const bought = getFBInfo(type)?.ibuypktimes ?? 0;
    if (bought >= paidTries(type)) return showToast(getTips('vipbuytips', getVip(), bought));
    const onBought = () => {
      this.showTries();
      showToast(getTips('buysuccess'));
    };
    // The number packs three parts into decimal places: type 7 with category 3 adds 703. Type and
    // category must each stay below 100, or they would spill into the part above.
    const goods = 10_000 * BuyType.BuyCateGory + 100 * type + buyCategory(type);
    void commpanelmanager.showCommonBuyPanel(this.father!, goods, null, { onBought });
  }

  protected override readonly taps: Taps = {
    linebtn: () => commpanelmanager.showPveLinePanel(this.father, LINEUP_GENERAL_TEAM_PVE),
    btnHelp: () => commpanelmanager.showHelpPanel(this, rulesOf(this.type)),
    challengebtn: () => this.reqChallenge(),
    plusbtn: () => this.buyTries(),
  };
}
