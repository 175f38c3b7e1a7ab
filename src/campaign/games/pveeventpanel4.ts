/*
 * Runs one round of a dice bet in a travel event. A tap on either side opens the stake picker, the
 * chosen stake is checked against the purse and confirmed, and settle sends it to the server. The
 * outcome is known before the dice move: roll stores the awards, the end of the shake clip calls
 * lift, and showDiceResult lays out what was stored. bResultBig, winResult and awards carry the
 * round from step to step, so they must be set before the dice panel opens. A refusal leads back
 * to setTable, a settlement does not.
 */
import { characterfullbody } from '../../common/characterfullbody';
import type { itemlabel } from '../../common/itemlabel';
import type { RowObject } from '../../data/config/rows';
import { getTips } from '../../data/configdata';
import { getItemCount, getTravelGridEvent } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { type Button, type ClickEvent, type ClipPlayer, moveBy, type Node, repeat, scaleTo, sequence } from '../../engine';
import { showErrMsg } from '../../net/resultcodes';
import { ITEMID_GENERAL_EXP_STUFF, ITEMID_SHELL_MONEY, RET_SHELL_MONEY_NO_ENOUGH, type TCommAward } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel, showCommAwardWithTipsPanel } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import { getCanvas } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { dicepointpanel } from '../level/dicepointpanel';
import type { selectitempanel } from './selectitempanel';
import { travelgame } from './travelgame';

/** What the dealer says is heard for so long. */
const GREETING = 5;

/** Consolation is paid in books. */
const isWon = (awards: readonly TCommAward[]): boolean =>
  awards.length > 0 && awards.every(({ iawardid }) => iawardid !== ITEMID_GENERAL_EXP_STUFF);

/** Big or small: a dealer, a cup with three dice, and somebody's keepsakes on the table. */
export class pveeventpanel4 extends travelgame {
  petnode!: Node;
  diceaninode!: ClipPlayer;
  bigbtn!: Button;
  smallbtn!: Button;
  /** Lies on the field that was chosen. */
  counter!: Node;
  winBoardBG!: Node;
  failBoardBG!: Node;
  costnode!: itemlabel;
  tipsnode!: Node;
  /** The dealer. */
  petid = 20_089;

  /** The dice are rolling, and nobody leaves the table. */
  bgambling = false;
  /**
   * The side the player called, not the side the dice show; it picks the field for the counter and
   * the text of the confirmation.
   */
  private bResultBig = false;
  private winResult = false;

  override onLoad(): void {
    super.onLoad();
    this.costnode.setItemID(ITEMID_SHELL_MONEY);
    this.costnode.setItemSmall();
    this.costnode.setBtnAddCallback(() => void commpanelmanager.showCommonVipPanel(getCanvas()));
    this.petnode.getComponent(characterfullbody)!.setCharacterID(this.petid, this.petnode);
    // Each round moves the hint by 1 and 8 and then back by the same, so it does not drift however
    // long it repeats.
    this.tipsnode.runAction(repeat(sequence(moveBy(1, 1, 8, 'sineInOut'), moveBy(1, -1, -8, 'sineInOut'))));
    // The end of the shake clip moves the round on; without this handler bgambling would stay true
    // after a roll, and the back button would go on refusing.
    this.diceaninode.onFinished = () => void this.lift();
  }
  override show(father: PanelOwner | null, eventidx?: number, row?: RowObject): void {
    // The base stores the event's index and row and clears isOver; callOut and settle depend on
    // them.
    super.show(father, eventidx, row);
    this.bgambling = false;
    this.setTable();
    this.tipsnode.active = true;
    this.scheduleOnce(this.hush, GREETING);
  }
  /** Ready for a bet. */
  private setTable(): void {
    this.setOpen(true);
    this.counter.active = false;
    this.winBoardBG.active = false;
    this.failBoardBG.active = false;
    this.costnode.setItemID(ITEMID_SHELL_MONEY);
  }
  private setOpen(open: boolean): void {
    this.bigbtn.interactable = open;
    this.smallbtn.interactable = open;
  }
  /**
   * An arrow field, so that the timer in show can call it without losing this. A tap hides the
   * hint earlier through the same function.
   */
  private readonly hush = (): void => {
    this.tipsnode.active = false;
  };

  // ---- the bet

  protected override readonly taps: Taps = {
    bignode: () => this.callOut(true),
    smallnode: () => this.callOut(false),
    backbtn: () => (this.bgambling ? showToast(getTips('gamblingnotoveryettip')) : this.hide(true)),
  };
  override onBtnClick(event: ClickEvent): void {
    this.hush();
    super.onBtnClick(event);
  }
  private callOut(big: boolean): void {
    this.bResultBig = big;
    void openPanel<selectitempanel>(this.father, 'pve/selectitempanel', {
      stakes: getTravelGridEvent(this.eventidx)?.vbetpos ?? [],
      target: this,
      callback: (type, price) => this.onStaked(type, Number(price)),
    });
  }
  private onStaked(disposetype: number, price: number): void {
    // A purse of exactly the price is enough: 100 coins against a stake of 100 leave 0, which
    // passes, while 99 leave -1 and end here with the message.
    if (getItemCount(ITEMID_SHELL_MONEY) - price < 0) return showErrMsg(RET_SHELL_MONEY_NO_ENOUGH);
    const bet = () => {
      // Shows the purse as it will be after the stake, before the server has answered.
      this.costnode.setValue(getItemCount(ITEMID_SHELL_MONEY) - price);
      this.reqTravelGridEvent(disposetype);
    };
    void commpanelmanager.showBuyComfirmPanel(this.father, [Number(this.data.del_award_id), price], bet, {
      content: getTips(this.bResultBig ? 'betbigtip' : 'betsmalltip'),
    });
  }
  /** Whoever is refused has paid nothing, and may bet again. */
  reqTravelGridEvent(disposetype: number): void {
    // Both fields close before the request goes out, so that a second stake is not placed while
    // the first is on its way. setTable opens them again, on a refusal or at the next show.
    this.setOpen(false);
    const { node } = this.bResultBig ? this.bigbtn : this.smallbtn;
    this.counter.active = true;
    this.counter.setPosition(node.x, node.y).scale = 2.2;
    this.counter.runAction(scaleTo(0.25, 1, 1, 'bounceOut'));
    this.settle(
      disposetype,
      (awards) => this.roll(awards),
      () => this.setTable(),
    );
  }

  // ---- the dice

  private awards: readonly TCommAward[] = [];
  private roll(awards: TCommAward[]): void {
    this.awards = awards;
    this.bgambling = true;
    // An empty list counts as lost, and so does a list in which even one award is
    // ITEMID_GENERAL_EXP_STUFF.
    this.winResult = isWon(awards);
    this.diceaninode.play('shake');
    postEffect(`${GXMusic.SKILL_BUFF_PRE}11`);
  }
  private async lift(): Promise<void> {
    const dice = await openPanel<dicepointpanel>(this.father, 'pve/dicepointpanel', this.bResultBig, this.winResult);
    // If the dice panel did not open, there is nothing to look at, so the result follows at once
    // and the back button is released.
    if (!dice) this.showDiceResult();
  }
  /** The dice have been seen. */
  showDiceResult(): void {
    const { awards } = this;
    // Lets the back button leave again. The betting fields stay closed, because the event is
    // settled and settle would turn down another bet.
    this.bgambling = false;
    this.winBoardBG.active = this.winResult;
    this.failBoardBG.active = !this.winResult;
    this.costnode.setItemID(ITEMID_SHELL_MONEY);
    postEffect(this.winResult ? GXMusic.FIGHT_WIN : GXMusic.FIGHT_LOSE);
    if (this.winResult) void showCommAwardPanel(awards);
    else void showCommAwardWithTipsPanel(getTips('betfailedtips'), awards);
  }
}
