/*
 * Runs one treasure house through its states. While the status is CLOSE the contents lie open and
 * the player picks a wish; opening the house plays the shuffle, after which boxes are opened for
 * maps until the wish is found and the next layer can be entered. Two copies of the boxes matter:
 * the profile holds what the server last told, and oldTreasureGridInfoList holds what the player
 * has seen. Drawing uses the second, so results stay hidden until their animation has run, and
 * remember brings the two together.
 */
import { getCommConfInt, getSigChargeActiveCF, getTips } from '../../../data/configdata';
import { CommAwardType, commonAwardDataType } from '../../../data/constants';
import { getItemCount, getItemName, getProfileDb, isOpenTreasureHouseActive } from '../../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../../data/notification';
import { momentText } from '../../../data/times';
import { getUserDb, setUserDb } from '../../../data/userdata';
import { userEvent } from '../../../data/userevent';
import { type ClipPlayer, Component, type Label, type Node } from '../../../engine';
import type { petdismissitem } from '../../../generals/samsara/petdismissitem';
import { ask, isAsking } from '../../../net/ask';
import type { ReplyOf } from '../../../proto';
import {
  COMMCONF_TREASURE_CLICK_GIRD_DEL,
  ParamWrapper_SORP as cmd,
  ITEMID_TREASURE_MAP,
  type TCommAward,
  TREASURE_STATUS_CLOSE,
  TREASURE_STATUS_FIND,
  TREASURE_STATUS_OPEN,
  type TreasureDb,
  type TreasureGridDb,
} from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../../shell/factories';
import { playMood } from '../../../shell/music';
import { getCanvas } from '../../../shell/navigation';
import { openPanel } from '../../../shell/openpanel';
import type { PanelOwner } from '../../../shell/panelbase';
import type { Prefab } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import { showAwardAction, showToast } from '../../../shell/toasts';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { tellLeftover, tellOver } from '../leftover';
import type { treasurehouseitem } from './treasurehouseitem';

/**
 * More boxes than this are neither drawn, priced nor opened on the screen.
 */
const BOXES = 24;
const RULES = 44;
/** Between one lid and the next. */
const STEP = 0.2;
/** A lock is tried for so long before it gives way. */
const SUSPENSE = 0.5;
/** A thing that has just been found is looked at for so long. */
const LOOK = 1.5;
/** The way down, in a box. */
const WAY = 0.24;

const houseOf = (): TreasureDb | undefined => getProfileDb()?.sttreasuredb;
const boxesOf = (): readonly TreasureGridDb[] => houseOf()?.vgridinfo ?? [];
/**
 * The boxes as last seen, which may lag behind the profile while lids are still to open.
 */
const shownBoxes = (): TreasureGridDb[] => (getUserDb('oldTreasureGridInfoList') ?? []).slice(0, BOXES);
/**
 * Copies the array, so that a list later put into the profile does not change what counts as seen.
 * Call it before setAwardList, which draws from this copy.
 */
const remember = (): void => setUserDb('oldTreasureGridInfoList', [...boxesOf()]);
const price = (): number => getCommConfInt(COMMCONF_TREASURE_CLICK_GIRD_DEL);
/** Of all boxes that are still closed. */
const priceOfAll = (): number =>
  price() *
  boxesOf()
    .slice(0, BOXES)
    .filter(({ bopen }) => !bopen).length;

/** The treasure house: rows of boxes, one of which holds what the player has wished for. */
export class treasurehousemodule extends Component implements ActivityModule {
  lblTime!: Label;
  titlelab!: Label;
  itemlabnode!: Node;
  mainawardnode!: Node;
  mainawardlab!: Label;
  awardtiplab!: Label;
  awardlayout!: Node;
  awardprefab?: Prefab;
  mainawardprefab?: Prefab;
  btnopen!: Node;
  btnonekey!: Node;
  nextlayerenterani?: Prefab;
  /** Boxes that are moved about, played as "cards". */
  turnoveranis!: ClipPlayer;
  /** Lies over the boxes while something happens to them: a tap there hurries it. */
  veil!: Node;

  private owner: PanelOwner | null = null;
  private boxes: treasurehouseitem[] = [];
  /**
   * Also the flag that the wish has been found: setMainAward and mainAwardCallBack only test
   * whether it exists.
   */
  private light: Node | null = null;
  private wish: petdismissitem | null = null;
  /** Boxes that are still to be opened before the player's eyes. */
  private opening: TreasureGridDb[] | null = null;
  /** Of the house that is shown; another one may begin meanwhile. */
  private house = 0;
  /**
   * Seconds since the last request to open a box. It is set to 0 when the request goes out, and
   * onOpened takes it off the suspense.
   */
  private tried = 0;

  readonly taps: Taps = {
    btnopen: () => this.reqOpen(),
    btnonekey: () => this.openAll(),
    place: () => this.mainAwardCallBack(),
    btnawardlist: () => this.showAwardList(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.owner, RULES),
    guigu_light_01: () =>
      void commpanelmanager.showOkCancelPanel(getCanvas(), getTips('wantgonextfloor'), () => this.reqNextLayer()),
  };

  override onLoad(): void {
    commonprefabmanager.createItemLabel(ITEMID_TREASURE_MAP, this.itemlabnode);
    this.mainawardlab.text = getTips('ultimatetreasure');
    registeNotificationCenter(userEvent.requestSelectFinal, this.onSelected, this);
    registeNotificationCenter(userEvent.pulse, this.setBtnStatus, this);
  }
  override onEnable(): void {
    playMood(this, 'fair');
  }
  override onDisable(): void {
    playMood(this, null);
    // What was won is told, wherever the player has gone.
    if (this.opening) this.finish(true);
    // A shuffle cut short would leave the boxes hidden and the veil up, so it is brought to its
    // end here.
    if (this.turnoveranis.node.active) this.onShuffled();
  }
  override update(dt: number): void {
    this.tried += dt;
  }

  show(_parameters: ModuleParameters | undefined, owner: PanelOwner | null): void {
    this.owner = owner;
    setUserDb('commawardList', null);
    this.setData();
  }

  // ---- what is shown

  setData(): void {
    // Without a house everything on the screen stays as it was. Otherwise the order counts:
    // remember comes first because setAwardList draws from the remembered boxes, and setMainAward
    // comes last because it asks for the light that setAwardList may have made.
    const house = houseOf();
    if (!house) return;
    remember();
    this.house = house.iid;
    this.titlelab.text = getTips('treasurehousesite') + getTips('leveltips', house.icurlayer);
    this.awardtiplab.text = getTips('clickgridfindtreasure', price());
    const sale = getSigChargeActiveCF(getProfileDb()?.stchargedb?.sttreasureshopchargeactivedb?.iactiveid);
    if (sale) this.lblTime.text = `${momentText(sale.ibegintime)}~\n${momentText(sale.iendtime)}`;
    this.setBtnStatus();
    this.setAwardList();
    this.setMainAward();
  }

  setBtnStatus(): void {
    const status = houseOf()?.icurstatus;
    // This also runs on every pulse, so it has to check for a running shuffle itself.
    this.btnopen.active = status === TREASURE_STATUS_CLOSE && !this.turnoveranis.node.active;
    this.awardtiplab.node.active = status !== TREASURE_STATUS_CLOSE;
    // Offered only if the maps are enough for every closed box: at a price of 2 with 20 boxes
    // closed, 40 maps are needed.
    this.btnonekey.active = status === TREASURE_STATUS_OPEN && getItemCount(ITEMID_TREASURE_MAP) >= priceOfAll();
  }

  /** Lays the boxes out as they were last seen. */
  private setAwardList(): void {
    // Before the house is opened all contents are shown; afterwards only those of open boxes.
    const isLaidOut = houseOf()?.icurstatus === TREASURE_STATUS_CLOSE;
    this.awardlayout.destroyAllChildren();
    // The old light hung on one of the boxes just destroyed. If it were kept, reveal would make no
    // new one and the wish would count as found.
    this.light = null;
    // Other methods look a box up as boxes[igrididx - 1], so the entries have to come in the order
    // of their numbers: box 5 stands at index 4.
    this.boxes = shownBoxes().map((entry, i) => {
      const node = this.awardprefab!();
      const box = node.getComponent<treasurehouseitem>('treasurehouseitem')!;
      this.awardlayout.addChild(node);
      box.setDataIndex(i);
      box.setCallBack(this, this.AwardCallBack);
      if (isLaidOut || entry.bopen) this.reveal(box, entry);
      return box;
    });
  }
  /**
   * Shared by a fresh layout and by lids that open later. The wish gets its glow before the house
   * is opened, and the light to the next layer once it is found.
   */
  private reveal(box: treasurehouseitem, entry: TreasureGridDb): void {
    const status = houseOf()?.icurstatus;
    box.setData(entry);
    // setData has just switched the long press on, so this has to come after it.
    if (status !== TREASURE_STATUS_CLOSE) box.setEnableLongClick(false);
    if (!this.isWish(entry)) return;
    if (status === TREASURE_STATUS_CLOSE) box.showEquipEffect(true);
    // Several boxes may hold the same award in the same number, but only the first one gets the
    // light.
    if (status !== TREASURE_STATUS_FIND || this.light) return;
    this.light = this.nextlayerenterani!();
    this.light.scale = WAY;
    box.node.addChild(this.light);
    commonprefabmanager.createClickGuide(box, 0, 0, 0.6, true);
  }
  private isWish({ iawardid, iawardnum }: TreasureGridDb): boolean {
    const house = houseOf();
    // The test for a positive id keeps an empty box from matching a wish that has not been made,
    // as both would be 0. The number counts too: 5 of an item is not the wish for 10 of it.
    return iawardid > 0 && iawardid === house?.icurawardid && iawardnum === house.icurawardnums;
  }

  private setMainAward(): void {
    const { icurawardid = 0, icurawardnums = 0 } = houseOf() ?? {};
    // The cell is made once and then filled again on each call.
    if (!this.wish) {
      const node = this.mainawardprefab!();
      this.wish = node.getComponent<petdismissitem>('petdismissitem')!;
      this.mainawardnode.addChild(node);
      this.wish.setCallBack(this, this.mainAwardCallBack);
    }
    // Correct only after the boxes have been drawn or turned, since reveal is what sets the light.
    const isFound = this.light !== null;
    this.wish.setItemData(icurawardid, icurawardnums);
    this.wish.setBgVisible(true);
    this.wish.showEquipEffect(icurawardid > 0);
    this.wish.showSelectStatusNode(isFound);
    this.wish.showChangeSpr(!isFound);
    // Removed first, so that repeated calls do not pile up guides; it comes back only while no
    // wish is made.
    commonprefabmanager.removeClickGuide(this.mainawardnode);
    if (!icurawardid) commonprefabmanager.createClickGuide(this.mainawardnode, 0, 0, 0.6, true);
  }

  private showAwardList(): void {
    // The panel's cells can also show these records, with how many of each are left.
    const awards = (houseOf()?.vleftaward ?? []) as unknown as readonly TCommAward[];
    const data = { dataType: commonAwardDataType.treasureData, awardList: awards };
    void commpanelmanager.showCommonAwardPanel(this.owner, CommAwardType.Preview, null, { awards, data });
  }

  // ---- requests

  /** If the treasure house has closed, the player is told so. The next one, if there is one, comes with the new day. */
  private isOver(): boolean {
    if (isOpenTreasureHouseActive()) return false;
    tellOver(() => this.isValid && this.setData());
    return true;
  }
  /** Whether another treasure house has replaced the one on the screen; if so, the player is told. */
  private hasMoved(): boolean {
    // A reply may arrive after the profile has gone over to a new house. setData then takes over
    // the new id, so the message is not repeated for the same change.
    if (houseOf()?.iid === this.house) return false;
    showToast(getTips('activityisover'));
    this.setData();
    return true;
  }
  private reqOpen(): void {
    if (this.isOver()) return;
    // A house is not opened without a wish; the player is sent to choose one instead.
    if (!houseOf()?.icurawardid) {
      showToast(getTips('selectonetip') + getTips('setupultimatetreasuretip1'));
      return this.chooseWish();
    }
    ask(
      cmd.CMD_TREASURE_OPEN,
      {},
      () => {
        if (!this.isValid || this.hasMoved()) return;
        // Only a house that is now open is shuffled. With any other status the screen is simply
        // drawn anew.
        if (houseOf()?.icurstatus === TREASURE_STATUS_OPEN) this.playTurnoverAni();
        else this.setData();
      },
      { waiting: false },
    );
  }
  private reqNextLayer(): void {
    if (!this.isOver()) ask(cmd.CMD_TREASURE_NEXT_LAYER, {}, () => this.isValid && this.setData(), { waiting: false });
  }
  private onSelected({ data }: BusEvent<number>): void {
    this.requestSelectFinal(Number(data));
  }
  /**
   * Takes the place in the list of wishes, from 0, while the request counts from 1: place 3 is
   * sent as 4.
   */
  requestSelectFinal(place: number): void {
    if (this.isOver()) return;
    const onOk = () => {
      if (!this.isValid || this.hasMoved()) return;
      // The house now holds the chosen treasure, and setAwardList would still draw the old boxes
      // without this.
      remember();
      this.setBtnStatus();
      this.setAwardList();
      this.setMainAward();
    };
    ask(cmd.CMD_TREASURE_SELECT_FINAL, { ifinalidx: place + 1 }, onOk, { waiting: false });
  }

  private openAll(): void {
    // 0 stands for all closed boxes, and the question names their price together.
    const open = () => this.reqClickGrid(0);
    const question = getTips('onekeytreasurehunttip', getItemName(ITEMID_TREASURE_MAP), priceOfAll());
    void commpanelmanager.showReminder(getCanvas(), 'oneKeyTreasureDoNotTip', question, open);
  }
  /** Opens a box by its number from 1, or all that are closed for 0. */
  private reqClickGrid(igrididx: number): void {
    // One round at a time: nothing is sent while lids are still opening or while an earlier
    // request is unanswered.
    if (this.opening || this.isOver() || isAsking(cmd.CMD_TREASURE_CLICK_GRID)) return;
    // Makes the remembered boxes match the profile, so that the loop below rattles only what is
    // really closed.
    remember();
    this.tried = 0;
    for (const box of this.boxes) {
      const { igrididx: number, bopen } = shownBoxes()[box.getDataIndex()];
      // With 0 every closed box rattles, otherwise only the one with that number.
      if (!bopen && (!igrididx || number === igrididx)) box.rattle();
    }
    ask(cmd.CMD_TREASURE_CLICK_GRID, { igrididx }, (reply) => this.onOpened(reply), { waiting: false });
  }

  // ---- boxes open

  private won: readonly TCommAward[] = [];
  private onOpened({ vgridinfo, vawardlist }: ReplyOf<typeof cmd.CMD_TREASURE_CLICK_GRID>): void {
    // A copy, because openNext and hurry take entries out of it. From here until finish, a value
    // other than null means that a round is running.
    this.opening = vgridinfo.slice(0, BOXES);
    this.won = vawardlist;
    // With nobody looking there is no animation, and the winnings are reported as leftovers.
    if (!this.isValid || !this.node.activeInHierarchy) return this.finish(true);
    if (!this.opening.length) return this.finish();
    this.veil.active = true;
    // The wait for the server counts as suspense: a reply after 0.2 seconds leaves 0.3 to wait,
    // one after 0.8 leaves none. The schedule has no end of its own; finish takes it off.
    this.schedule(this.openNext, STEP, Number.POSITIVE_INFINITY, Math.max(0, SUSPENSE - this.tried));
  }
  private readonly openNext = (): void => {
    // The turn after the last box finds nothing and ends the round, so the last lid gets one more
    // step of time.
    const entry = this.opening?.shift();
    if (!entry) return this.finish();
    // The lid starts first: setData, called through turn, sees the clip playing and leaves the lid
    // to it instead of hiding it at once.
    this.boxes[entry.igrididx - 1]?.playTurnFrontAni();
    this.turn(entry);
  };
  private turn(entry: TreasureGridDb): void {
    const box = this.boxes[entry.igrididx - 1];
    // A number that has no box on the screen is passed over.
    if (!box) return;
    // Marked open in a copy, because markTaken and isSeen rely on that flag in the box's own
    // entry.
    this.reveal(box, { ...entry, bopen: true });
    // The mark for taken things comes a little later, so that the award can be seen first.
    box.showTaken(false);
  }
  /** What is still closed is opened at once. */
  readonly hurry = (): void => {
    // A shuffle is ended first; otherwise the remaining boxes are turned without their lids
    // playing. The list is emptied but not null, which is how the next line knows that a round has
    // to be finished.
    if (this.turnoveranis.node.active) return this.onShuffled();
    for (const entry of this.opening?.splice(0) ?? []) this.turn(entry);
    if (this.opening) this.finish();
  };

  /** Everything is open: now it is the player's. */
  private finish(hasLeft = false): void {
    // Ends a round however it went. With hasLeft the awards go to tellLeftover instead of being
    // shown here, and that happens before the check for validity, so they are told even when this
    // module is gone.
    this.opening = null;
    this.unschedule(this.openNext);
    const { won: awards } = this;
    // Emptied before anything is shown, so that a later call cannot tell the same awards again.
    this.won = [];
    if (hasLeft) tellLeftover(awards);
    if (!this.isValid) return;
    this.veil.active = false;
    // The boxes belong to an old house then, and hasMoved has already drawn the new one.
    if (this.hasMoved()) return;
    const { icurawardid, icurawardnums } = houseOf() ?? {};
    // Id and number both have to match, as in isWish. A round that brought the wish gets the award
    // panel, others the short display.
    const hasWish = awards.some(({ iawardid, iawardnums }) => iawardid === icurawardid && iawardnums === icurawardnums);
    if (!hasLeft && hasWish) void showCommAwardPanel(awards);
    else if (!hasLeft) showAwardAction(awards);
    // A reply may have got lost before: those boxes are open, too.
    for (const entry of boxesOf().slice(0, BOXES)) if (entry.bopen && !this.isSeen(entry)) this.turn(entry);
    // Only now does the new state count as seen; done before the round, it would give the contents
    // away on the next layout.
    remember();
    this.setBtnStatus();
    this.setMainAward();
    // A mark still pending from the round before would come too early for the things just found,
    // so the full time starts again.
    this.unschedule(this.markTaken);
    this.scheduleOnce(this.markTaken, LOOK);
  }
  private readonly markTaken = (): void => {
    // Boxes that were never revealed have no entry and are left alone.
    for (const box of this.boxes) if (box.getTreasureGridData()?.bopen) box.showTaken(true);
  };
  private isSeen({ igrididx }: TreasureGridDb): boolean {
    const box = this.boxes[igrididx - 1];
    // A missing box counts as seen, because there is nothing to turn.
    return !box || box.getTreasureGridData()?.bopen === true;
  }

  // ---- boxes are moved about

  private playTurnoverAni(): void {
    this.turnoveranis.node.active = true;
    this.turnoveranis.onFinished = () => this.onShuffled();
    // The layout still holds the contents as they lay before, so it stays hidden until onShuffled
    // has rebuilt it.
    this.awardlayout.active = false;
    this.btnopen.active = false;
    this.veil.active = true;
    this.turnoveranis.play('cards');
  }
  /**
   * Reached when the clip ends, through hurry, or when the module is disabled.
   */
  private onShuffled(): void {
    this.turnoveranis.stop();
    // Switched off before setBtnStatus, which reads it, and so that hurry and onDisable do not
    // come here again.
    this.turnoveranis.node.active = false;
    remember();
    this.setBtnStatus();
    this.setAwardList();
    this.setMainAward();
    this.awardlayout.active = true;
    this.veil.active = false;
  }

  // ---- taps

  private AwardCallBack(box: treasurehouseitem): void {
    // The remembered entry decides, so a tap means what the player sees.
    const entry = shownBoxes()[box.getDataIndex()];
    if (!entry) return;
    if (houseOf()?.icurstatus === TREASURE_STATUS_CLOSE) {
      // Before the opening only the empty place reacts, the one meant for the wish.
      if (!entry.iawardid) this.chooseWish();
    } else if (!entry.bopen) this.reqClickGrid(entry.igrididx);
  }
  private mainAwardCallBack(): void {
    // Once the wish has been found it can no longer be changed on this layer.
    if (this.light) showToast(getTips('treasureacquired'));
    else this.chooseWish();
  }
  private chooseWish(): void {
    void openPanel(this.owner, 'goodcharge/treasuresetawardpanel');
  }
}
