/*
 * Shows a ring of generals who serve as lamps, lets the player raise their array step by step, and
 * seats other generals who then share a common level. What is drawn comes from the login record
 * stsacrificematrixdb, read anew through the getter array. Orders go to the server through ask,
 * and their callbacks redraw both pages through refresh. Ring and seats are two nodes of one
 * scene: loadInfo decides which is seen at first, showSeats switches and leave finds the way back.
 * The list of gold generals has to be filled in onLoad before the first refresh, and
 * setUpgradeConsume keeps the prices that the hint and the guide read later.
 */
import type { commonawarditem } from '../../common/commonawarditem';
import { innerguide } from '../../common/innerguide';
import { getCommConfInt, getDataBy1Key, getNumberValue, getSacrificeMatrixCfg, getTips } from '../../data/configdata';
import { PET_HEAD_TYPE, petType } from '../../data/constants';
import {
  getGeneralDb,
  getItemCount,
  getItemSpriteFrame,
  getLoginDataOut,
  getPetCharacter,
  getPetName,
  getServerTime,
  getUpdateTotalPower,
  ownGenerals,
  showItemIsEnoughPanel,
} from '../../data/datamanager';
import type { BusEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, call, fadeTo, type Label, moveTo, type Node, repeat, scaleTo, sequence } from '../../engine';
import { costsOf } from '../../generals/dues';
import { pet } from '../../generals/pet';
import type { PetHeadData } from '../../generals/pethead';
import type { PlaceEntry, petdismissitem } from '../../generals/samsara/petdismissitem';
import { ask } from '../../net/ask';
import {
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_CD_MONEY,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_ITEMS,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_MONEY,
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_LVL,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_SACRIFICEMATRIX,
  ITEMID_SHELL_MONEY,
  type TGeneralDb,
  type TResonanceGridDb,
  type TSacrificeMatrixDb,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createRunHorseNode } from '../../shell/factories';
import { CommSortPet } from '../../shell/gamerules';
import { backScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { numbertoChange } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showPowerUpTips, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { simpleani } from '../../shell/widgets/simpleani';

const HELP = 46;
const GUIDE = 49;
/**
 * Seconds between loading and the first step of the guide, which runs only when the entry data ask
 * for it.
 */
const GUIDE_AFTER = 0.3;
/** Steps from one level of the array to the next. */
const STEPS = 10;
/** A price that the player can't pay. */
const LACKING = '#FF8383';
const UPGRADE = 'effect/scene/upgrade';

/** Coins can be had here; of the rest it is only told how much there is. */
const MONEY = [ITEMID_MONEY, ITEMID_GENERAL_EXP_STUFF, ITEMID_GENERAL_CLASS_UP, ITEMID_SACRIFICEMATRIX];

/** Five lamps in a ring lend their strength to whoever sits among them; the seats have a page of their own. */
export class sacrificialarrayscene extends scenebase {
  override readonly mood = 'wonder';
  override isfitView = false;

  // The ring
  mainnode2!: Node;
  /** Where the lamps stand, and how far they have been trained. */
  petnode!: readonly Node[];
  petlevel!: readonly Label[];
  mainlevel!: Label;
  /** What it adds to everybody who is part of it. */
  lblStrength!: Label;
  bar!: progressbar;
  /**
   * Cells for the prices of a step; those without a price are hidden.
   */
  costs!: readonly commonawarditem[];
  btnUpgrade!: Node;
  enterbtn!: Node;
  /** Light on the floor, which swells with a new level. */
  flower!: Node;
  /** Runs from the heart of the ring to each lamp and back. */
  spark!: Node;

  // The seats
  mainnode1!: Node;
  /**
   * The lamps once more, as heads above the seats and in the same order as in the ring.
   */
  heads!: listview;
  /**
   * One cell for each seat, in the order of the record, so a cell's index plus one is the seat's
   * number in a request.
   */
  resonancecontentnode!: listview;
  /**
   * The generals from gold, among whom the player picks somebody for a seat.
   */
  petcontentnode!: listview;
  /** The level that everybody on a seat has. */
  lblShared!: Label;

  costnode!: Node;

  /** Instance ids of those who may take a seat, in the order of every list. */
  private gold: number[] = [];
  /** What the next step takes. */
  private prices: ReturnType<typeof costsOf> = [];

  protected override readonly eachMorning = (): void => this.setUpgradeConsume();

  override onLoad(): void {
    super.onLoad();
    for (const [i, item] of MONEY.entries()) {
      // Four labels centred on the node: x is -294, -98, 98 and 294.
      const label = commonprefabmanager.createItemLabel(item, this.costnode, { x: 196 * (i - 1.5), goldFingerOwner: this });
      if (item !== ITEMID_MONEY) label?.setBtnAddVisible(false);
    }
    this.node.listen(userEvent.clicklineuphead, ({ data }: BusEvent<TGeneralDb | undefined>) => data && this.putIn(data), this);
    // The starting point is read before the spark moves, as every way back leads there. Half a
    // second out and half a second back make five seconds for five lamps.
    const { x, y } = this.spark;
    const ways = this.petnode.flatMap((lamp) => [moveTo(0.5, lamp.x, lamp.y, 'sineInOut'), moveTo(0.5, x, y, 'sineInOut')]);
    this.spark.runAction(repeat(sequence(...ways)));
    // Taken once, so the heads keep their places while levels change; start follows and already
    // needs the list.
    this.gold = this.getGoldPetList();
    if (shell.SceneData.enable && sceneData<{ wakeguide?: boolean }>()?.wakeguide)
      this.scheduleOnce(() => this.guide.begin(GUIDE), GUIDE_AFTER);
  }
  override start(): void {
    super.start();
    this.loadInfo();
  }

  /**
   * Null as long as there is no record. The getters lamps and seats then give empty lists, so that
   * drawing needs no checks of its own.
   */
  private get array(): TSacrificeMatrixDb | null {
    return getLoginDataOut('stsacrificematrixdb') ?? null;
  }
  private getGoldPetList(): number[] {
    // Counts the higher of two qualities, the one in the table and the one he has reached, so a
    // general who was raised to gold belongs here too.
    const isGold = ({ iid, shqualitylvl }: TGeneralDb) =>
      Math.max(getNumberValue('petbase', iid, 'quality'), shqualitylvl) >= GENERAL_GOLD_LVL;
    const golden = ownGenerals().filter(isGold);
    return CommSortPet(
      golden.map(({ igeneralinsid }) => igeneralinsid),
      true,
    );
  }
  private loadInfo(): void {
    // A missing record counts as closed. The ring is then hidden and the seats are shown alone,
    // which also makes leave go straight out of the scene.
    const closed = this.array?.stfamatrixdb?.block ?? true;
    this.showSeats(closed);
    this.mainnode2.active = !closed;
    this.refresh();
  }
  /** Everything that a reply may have changed; the seats stay where they were scrolled to. */
  private refresh(): void {
    this.showLamps();
    this.setpetlevel();
    this.setUpgradeConsume();
    this.buildList();
    this.buildTopPet();
    this.buildResonanceList();
  }

  // ---- the ring

  private get lamps(): readonly number[] {
    // Cut to the places in the ring, so that the figures, levels, heads and the shared level all
    // speak of the same lamps.
    return this.array?.vsacrificegrid.slice(0, this.petnode.length).map(({ igeneralinsid }) => igeneralinsid) ?? [];
  }
  private showLamps(): void {
    for (const [i, place] of this.petnode.entries()) {
      const lamp = this.lamps[i];
      let figure = place.getComponentInChildren(pet);
      // A figure that already shows this lamp stays untouched. An empty place without a lamp ends
      // here as well, since both sides are undefined.
      if (figure?.petInsID === lamp) continue;
      if (!lamp) {
        place.destroyAllChildren();
        continue;
      }
      if (!figure) {
        const body = getPetCharacter(lamp, petType.petBody);
        // Without a body the place stays empty, and the next refresh tries again.
        if (!body) continue;
        place.addChild(body);
        figure = body.getComponent(pet);
      }
      // A figure that was there before is reused and merely given the new lamp.
      figure?.setData(lamp);
    }
  }
  private setpetlevel(): void {
    for (const [i, label] of this.petlevel.entries()) {
      const lamp = this.lamps[i];
      // Hides the parent, and with it whatever surrounds the label, where no lamp stands.
      label.node.parent!.active = lamp !== undefined;
      if (lamp === undefined) continue;
      const general = getGeneralDb(lamp);
      if (general) label.text = `Lv.${general.shlvl}`;
      else showToast(getTips('serverdataerror'));
    }
  }
  /**
   * Draws level, strength, button, price and bar from the record and the table. It also renews
   * prices, so it must have run before onFail or canPay judge what the player can afford.
   */
  private setUpgradeConsume(): void {
    const level = this.array?.stfamatrixdb;
    if (!level) return;
    this.mainlevel.text = `Lv.${level.icurlvl}/${level.icanmaxlvl}`;
    const [{ attack = '', hp = '' } = {}] = getDataBy1Key('sacrificematrix', level.icurlvl);
    this.lblStrength.text = getTips('arraystrength', attack, hp);
    // Looks for the step after the current one: level 1 with 0 steps done asks for step 1 of level
    // 1. No row means the end of the table, and then the button is off and the list of prices is
    // empty.
    const row = getSacrificeMatrixCfg(level.icurlvl, level.icursublvl + 1);
    this.btnUpgrade.getComponent(Button)!.interactable = Boolean(row);
    setButtonString(this.btnUpgrade, getTips(row ? 'upgradearray' : 'fulllv'));
    // Prices of zero are dropped first, so that the remaining ones fill the cells from the left
    // without gaps.
    this.prices = costsOf(row?.cost_item ?? '').filter(([, count]) => count > 0);
    for (const [i, cell] of this.costs.entries()) {
      const price = this.prices[i];
      cell.node.active = price !== undefined;
      if (!price) continue;
      const [item, count] = price;
      cell.setData(item, count, getItemCount(item) >= count ? undefined : LACKING);
      // Written after setData, so that this form of the number is the one that stays.
      cell.numlab.text = `x${numbertoChange(count)}`;
    }
    // Shows the step being worked on and not the steps done: 0 done fills 1 of 10, 9 done fill all
    // 10.
    this.bar.setMaxAndCurrent(STEPS, level.icursublvl + 1, true);
  }

  /**
   * Orders a single step. The level from before is remembered, because only a comparison with the
   * record after the reply tells whether the step completed a level.
   */
  reqUpgrade(): void {
    const { icurlvl: before = 0, icanmaxlvl: cap = 0 } = this.array?.stfamatrixdb ?? {};
    const done = () => {
      // The reply may arrive after the player has left, when there is nothing left to draw on.
      if (!this.isValid) return;
      // An ordinary step is drawn at once; a new level gets the animation below instead.
      if ((this.array?.stfamatrixdb?.icurlvl ?? 0) <= before) {
        this.tellPower();
        this.refresh();
        return;
      }
      const change = call(() => this.refresh());
      const tell = call(() => this.tellPower());
      // The label swells to twice its size, changes while it is largest, shrinks again, and only
      // then is the gain in power told. The whole page is refreshed at that middle point, half a
      // second in.
      this.mainlevel.node.runAction(sequence(scaleTo(0.5, 2), change, scaleTo(0.5, 1), tell));
      this.flower.runAction(sequence(fadeTo(0.4, 255), fadeTo(0.9, 120)));
      this.createUpgradeAction();
    };
    // The player is told where to find what he lacks, unless it would be of no use yet.
    const onFail = () => this.isValid && before < cap && this.prices.some(([item, count]) => showItemIsEnoughPanel(count, item));
    ask(cmd.CMD_SACRIFICEMATRIX_LV_UP, { iupsublvl: 1 }, done, { onFail });
  }
  private createUpgradeAction(): void {
    // If the prefab isn't loaded yet, this gives nothing, and the callback runs the method again
    // once it is there, provided the scene still lives.
    const prefab = resmanager.loadPrefab(UPGRADE, () => this.isValid && this.createUpgradeAction());
    if (!prefab) return;
    // The node of an earlier level is looked for by its name first, so that the same light can be
    // played again.
    const light = this.node.getChild('upgrade') ?? prefab();
    if (!light.parent) this.node.addChild(light);
    light.active = true;
    light.scale = 1.5;
    light.getComponent<simpleani>('simpleani')?.playAni('upgrade');
  }
  private tellPower(): void {
    // Speaks up for a gain only; a general who gives up a seat may well lower the total.
    if (getUpdateTotalPower() > 0) showPowerUpTips();
  }

  // ---- the seats

  private get seats(): readonly TResonanceGridDb[] {
    return this.array?.vresonancegrid ?? [];
  }
  private buildTopPet(): void {
    this.heads.show(this.lamps.map((lamp, i) => this.headOf(lamp, i)));
    // The weakest lamp sets the level: lamps at 25, 27 and 30 give 25. A lamp whose data can't be
    // found counts as 0. Without lamps the 0 is set by hand, since Math.min of nothing is
    // Infinity.
    const levels = this.lamps.map((lamp) => getGeneralDb(lamp)?.shlvl ?? 0);
    this.lblShared.text = `${getTips('resonancepool')} Lv.${levels.length ? Math.min(...levels) : 0}`;
  }
  /**
   * Makes the data of one head. The looks are spread last, so a caller can override what is set
   * here, such as isenable and isgray.
   */
  private headOf(insId: number, index: number, looks: Partial<PetHeadData> = {}): PetHeadData & { index: number } {
    const data = getGeneralDb(insId);
    const own = { petid: data?.iid, qualitylv: data?.shqualitylvl, data };
    return { type: PET_HEAD_TYPE.PET_LineHead, index, isenable: true, isgray: false, ...own, ...looks };
  }
  /** Generals who are lamps are grey with a lock; those who already have a seat are grey and can't be chosen. */
  private buildList(): void {
    const seated = new Set(this.seats.map(({ igeneralinsid }) => igeneralinsid));
    const cells = this.gold.map((insId, i) => {
      const isLamp = this.lamps.includes(insId);
      const isTaken = seated.has(insId);
      // A lamp is grey but stays enabled; if it is tapped, putIn turns it away.
      return this.headOf(insId, i, { isenable: !isTaken, isgray: isTaken || isLamp, showLocked: isLamp });
    });
    this.petcontentnode.show(cells);
  }
  private buildResonanceList(at?: number): void {
    // Read once, so that all seats are judged by the same moment.
    const now = getServerTime();
    // Only the first locked seat offers to be unlocked, so seats are opened in order. With none
    // locked this is -1, which equals no index.
    const first = this.seats.findIndex(({ block }) => block);
    const entries = this.seats.map((data, index): PlaceEntry => {
      const rests = data.ilocktime > now;
      // A seat at rest comes first, whatever else holds for it: its tap offers to end the rest.
      // Then comes the first locked seat, and the others get the handler for taking somebody out.
      const way = rests ? this.cdTimeCallBack : index === first ? this.petUnlockCallBack : this.petItemCallBack;
      // The handler is a bare method without its object, so the scene is passed along in the
      // entry.
      return {
        ...{ index, data, this: this, petItemCallBack: way },
        ...{ bfirstLock: index === first, bShowCdTime: rests, resonance: true },
      };
    });
    this.resonancecontentnode.show(entries, at === undefined ? {} : { at });
  }
  /** A seat has changed hands or state. */
  private onSeat(at?: number): void {
    if (!this.isValid) return;
    this.tellPower();
    this.refresh();
    // The refresh has already drawn the seats where they were; this second pass moves the list to
    // the wanted place.
    if (at !== undefined) this.buildResonanceList(at);
  }

  /**
   * Offers a seat to the general whose head was clicked, and asks the server only after the player
   * has agreed.
   */
  private putIn({ igeneralinsid }: TGeneralDb): void {
    if (this.lamps.includes(igeneralinsid)) return;
    const now = getServerTime();
    // The first seat that is unlocked, empty and done resting. If there is none, the click has no
    // effect.
    const free = this.seats.findIndex((seat) => !seat.block && !seat.igeneralinsid && seat.ilocktime <= now);
    if (free < 0) return;
    // Places count from 0 here and from 1 in the request, so the first seat is sent as 1.
    const add = () => ask(cmd.CMD_SACRIFICEMATRIX_ADD_GENERAL, { igrididx: free + 1, igeneralinsid }, () => this.onSeat(0));
    void commpanelmanager.showOkCancelPanel(this, getTips('putintopooltip', getPetName(igeneralinsid)), add);
  }

  private petItemCallBack(cell: petdismissitem): void {
    // Handles the later locked seats and the empty ones too, where there is nobody to take out.
    if (cell.isLocked() || !cell.getPetId()) return;
    cell.keep();
    const seat = { igrididx: cell.getIdx() + 1 };
    const take = () => ask(cmd.CMD_SACRIFICEMATRIX_DEL_GENERAL, seat, () => this.onSeat());
    // The player is told beforehand how long the seat will rest, with the number from the
    // configuration.
    const rest = getTips('getoutpooltip', getCommConfInt(COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME));
    void commpanelmanager.showOkCancelPanel(this, rest, take);
  }
  /**
   * Offers to end a seat's rest for money. The price is the same for every seat, whatever time is
   * left.
   */
  private cdTimeCallBack(cell: petdismissitem): void {
    const seat = { igrididx: cell.getIdx() + 1 };
    const done = () => {
      showToast(getTips('refreshsucceeded'));
      this.onSeat();
    };
    const price = getCommConfInt(COMMCONF_SACRIFICEMATRIX_POOL_GRID_CD_MONEY);
    const end = () => ask(cmd.CMD_SACRIFICEMATRIX_GRID_DELCD, seat, done);
    void commpanelmanager
      .showShellMoneyxchangeConfirm(this, getTips('refreshcooldownnowtip'), price, end, { always: true })
      .then((panel) => panel?.setToggleActive(false));
  }
  /**
   * Offers to unlock the seat. The request names only the seat and no means of payment, so what is
   * taken for it is up to the server.
   */
  private petUnlockCallBack(cell: petdismissitem): void {
    if (!cell.isLocked()) return;
    const seat = { igrididx: cell.getIdx() + 1 };
    const done = () => {
      showToast(getTips('unlockingsucceeded'));
      this.onSeat();
    };
    const unlock = () => ask(cmd.CMD_SACRIFICEMATRIX_UNLOCK_GRID, seat, done);
    const wicks = getCommConfInt(COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_ITEMS);
    const money = getCommConfInt(COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_MONEY);
    // With enough of the item the panel quotes that price alone; otherwise it is given the price
    // in the item and the one in money.
    const isRich = getItemCount(ITEMID_SACRIFICEMATRIX) >= wicks;
    // The panel is dressed after it has opened, and the optional calls pass over the case that
    // none came.
    void commpanelmanager.showOkCancelPanel(this, '', unlock).then((panel) => {
      if (isRich) {
        panel?.showExchangeConfirm(getItemSpriteFrame(ITEMID_SACRIFICEMATRIX), wicks, getTips('unlockslottip'));
        panel?.setToggleActive(false);
      } else panel?.showsacrificialarray(ITEMID_SACRIFICEMATRIX, wicks, ITEMID_SHELL_MONEY, money);
    });
  }

  // ---- the guide

  readonly guide = new innerguide(this, {
    [GUIDE]: [
      { at: () => this.petnode[0] },
      { at: () => this.btnUpgrade, isVain: () => !this.canPay, run: () => this.reqUpgrade() },
      { at: () => this.enterbtn, run: () => this.openSeats() },
    ],
  });
  /**
   * Judges by the prices that setUpgradeConsume stored last. An empty list counts as payable. The
   * guide uses this to see whether its step at the upgrade button would be in vain.
   */
  private get canPay(): boolean {
    return this.prices.every(([item, count]) => getItemCount(item) >= count);
  }

  // ---- taps

  /** Their board leaves no room for a line of news. */
  private showSeats(visible: boolean): void {
    // The page, the flag and the line of news are switched together, so that they can't contradict
    // each other.
    this.mainnode1.active = visible;
    this.isShowRunHorse = !visible;
    createRunHorseNode(!visible);
  }
  private openSeats(): void {
    this.showSeats(true);
  }
  private leave(): void {
    // The seats are closed only if the ring is there to return to. While the array is closed the
    // ring is hidden, and the same button leaves the scene.
    if (this.mainnode1.active && this.mainnode2.active) this.showSeats(false);
    else backScene(true);
  }
  showPetBookPanel(): void {
    void openPanel(this, 'pet/petbookpanel');
  }
  protected override readonly taps: Taps = {
    backbtn: () => this.leave(),
    enterbtn: () => this.openSeats(),
    btnUpgrade: () => this.reqUpgrade(),
    unlockbooks: () => this.showPetBookPanel(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
}
