/*
 * Runs a scene of three tabs, each with a view and a painted room of its own, over a list of
 * recipes or of generals. setSelectTypeBg is the centre: it changes room, tab and view, and then
 * has buildList fetch the entries from the view in charge. Taps on list entries arrive as node
 * events and go to that view, which carries out the cure. The getters list and patients both
 * depend on selecttype, so it has to be set before either is used.
 */
import { hall } from '../../art/scenery';
import { getTips } from '../../data/configdata';
import { ATT_OTHER, ATT_TYPE, CommAwardType, commonAwardDataType } from '../../data/constants';
import { campSize, getGeneralDb, ownGenerals } from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { delay, fadeOut, type Label, type Node, remove, sequence, type Toggle } from '../../engine';
import {
  GENERAL_GOLD_LVL,
  ITEMID_MONEY,
  ITEMID_SOUL_STONE,
  SHOP_PRICETYPE_SOUL_STONE,
  type TCommAward,
  type TGeneralDb,
} from '../../proto';
import { scenerybehind } from '../../shell/backdrop';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { drawgeneral1 } from '../draws/drawgeneral1';
import type { Offer } from '../growth/offerings';
import { hearOfTravellers } from '../locks';
import type { PetHeadData } from '../pethead';
import type { composeview, RecipeEntry } from './composeview';
import type { dismissview } from './dismissview';
import { Cure, Purpose } from './petdismissprivilegepanel';
import type { rebirthview } from './rebirthview';
import type { Recipe } from './recipes';
import { samsaraguide } from './samsaraguide';

const HELP = 16;
const rooms: Readonly<Record<number, string>> = {
  [Cure.Compose]: 'clinic',
  [Cure.Dismiss]: 'farewell',
  [Cure.Rebirth]: 'rebirth',
};
/** Long enough for the next room to be painted behind the one that goes. */
const [REST, CHANGE] = [0.2, 0.3];
/** In the order of the filter's buttons. */
const ELEMENTS: readonly number[] = [ATT_TYPE.ATT_FIRE, ATT_TYPE.ATT_WOOD, ATT_TYPE.ATT_WATER, ATT_OTHER];
const SMALL = 0.8;

/** The clinic: several generals are made into a better one, go home, or begin anew. */
export class petsamsarascene extends scenebase {
  override readonly mood = 'wonder';
  override isfitView = false;

  /** Behind everything: each cure has a room of its own. */
  room!: Node;
  /**
   * Serves composing alone; petlist is shared by the other two cures, and only one of the lists is
   * visible at a time.
   */
  recipelist!: listview;
  petlist!: listview;
  /** Above the list: what it is, or how full the camp is. */
  lbltitle!: Label;
  composing!: composeview;
  dismissing!: dismissview;
  rebirthing!: rebirthview;
  readonly guide = new samsaraguide(this);
  /** By the values of the tabs. */
  composeselectbtn!: Toggle;
  decomposeselectbtn!: Toggle;
  rebirthselectbtn!: Toggle;
  /** The element filter and the lights of its buttons: fire, wood, water. */
  elements!: Node;
  /**
   * Light i belongs to ELEMENTS[i], so a change of order in one needs the same change in the
   * other.
   */
  elementlights!: Node[];
  /**
   * Money first, then soul stones; onLoad takes them by position.
   */
  costnodes!: Node[];

  selecttype: number = Cure.Compose;
  /** 0 for all elements. */
  composetype: number = ATT_TYPE.ATT_FIRE;
  /** The next list begins with its first recipe. */
  private selectfirst = true;
  /**
   * The entries behind the visible list, with the same indexes: recipes while composing, otherwise
   * the generals offered by the current view.
   */
  private itemDatas: PetHeadData[] = [];

  // ---- life

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    registeNotificationCenter(userEvent.upgradechoosepet, this.onPicked, this);
    this.node.listen(userEvent.clickpeice, ({ data }: BusEvent<RecipeEntry>) => this.onRecipe(data));
    this.node.listen(userEvent.clicklineuphead, ({ data }: BusEvent<TGeneralDb>) => this.dismissing.onTapped(data));
    this.node.listen(userEvent.clickrebirthlineup, ({ data }: BusEvent<TGeneralDb>) => this.rebirthing.onTapped(data));
    const [money, stones] = this.costnodes;
    commonprefabmanager.createItemLabel(ITEMID_MONEY, money)?.setBtnAddVisible(false);
    commonprefabmanager.createItemLabel(ITEMID_SOUL_STONE, stones)?.setBtnAddVisible(false);
  }
  override start(): void {
    super.start();
    hearOfTravellers();
    const { gilds, dismissing, cure } = sceneData<{ gilds?: number; dismissing?: boolean; cure?: number }>() ?? {};
    // An explicit cure wins over dismissing. The nullish test matters because Compose is 0: with
    // || a request for it would fall through to the next choice.
    this.selecttype = cure ?? (dismissing ? Cure.Dismiss : Cure.Compose);
    // Set before init builds the list, so that the wanted recipe is found whatever its element.
    if (gilds) this.composetype = ATT_TYPE.ATT_ALL;
    this.init();
    // Has to follow init, because the search goes through the entries that init has just built.
    if (gilds) this.chooseRecipe(gilds, GENERAL_GOLD_LVL);
    this.scheduleOnce(() => this.guide.welcome(), 0.3);
  }
  override update(dt: number): void {
    this.updateToastAward(dt);
  }
  /**
   * In the order of modes and tabs in setSelectTypeBg, which matches the three by position.
   */
  private get views() {
    return [this.composing, this.dismissing, this.rebirthing];
  }

  /** After each cure everything begins again where the player is. */
  init(): void {
    // The views are emptied before the list is rebuilt, so that its entries don't reflect the
    // places taken for the last cure.
    this.dismissing.clear();
    this.rebirthing.clear();
    // Called directly, since showTab does nothing for the tab that is already open.
    this.setSelectTypeBg(this.selecttype);
  }

  // ---- tabs

  showTab(mode: number): void {
    if (mode === this.selecttype) return;
    this.setSelectTypeBg(mode);
    // Coming back to this scene shows the cure that was chosen last.
    const step = shell.OldSceneData.at(-1);
    // Replacing the whole data also drops a gilds request, so coming back doesn't jump to that
    // recipe again. If the last step is another scene, or there is none, nothing is changed.
    if (step?.scene === 'PetSamsaraScene') step.data = { cure: mode };
  }
  private setSelectTypeBg(mode: number): void {
    // Compared by name, so that init, which runs with the tab unchanged, keeps the present room.
    if (rooms[mode] !== this.room.name) this.moveTo(rooms[mode]);
    this.selecttype = mode;
    // Matched by position and not by value, because the values have a gap: Rebirth is 3 but stands
    // at index 2.
    const modes = [Cure.Compose, Cure.Dismiss, Cure.Rebirth];
    const tabs = [this.composeselectbtn, this.decomposeselectbtn, this.rebirthselectbtn];
    for (const [i, each] of modes.entries()) {
      tabs[i].checked = each === mode;
      this.views[i].node.active = each === mode;
    }
    this.elements.active = this.recipelist.node.active = mode === Cure.Compose;
    this.petlist.node.active = mode !== Cure.Compose;
    this.lbltitle.text =
      mode === Cure.Dismiss
        ? `${getTips('general')}${getTips('amount')}:${ownGenerals().length}/${campSize()}`
        : getTips(mode === Cure.Compose ? 'petcancomposetip' : 'petcanrebirth');
    // Comes last, because the entries and the list that shows them are picked by the selecttype
    // set above.
    this.buildList();
  }

  /**
   * Destructuring keeps hold of the old room while the field already points to the new one. The
   * new one goes in at index 0, behind the old, which rests 0.2 seconds, fades for 0.3 and is then
   * removed.
   */
  private moveTo(name: string): void {
    const { node, room } = this;
    // The name is stored on the node itself, because setSelectTypeBg reads it there to tell
    // whether the room must change.
    this.room = Object.assign(scenerybehind(hall(name)), { name });
    node.insertChild(this.room, 0);
    // Without a visible scene there is nothing to fade, and the old room goes at once.
    if (node.inSight) room.runAction(sequence(delay(REST), fadeOut(CHANGE), remove()));
    else room.destroy();
  }

  // ---- the list

  private get list(): listview {
    return this.selecttype === Cure.Compose ? this.recipelist : this.petlist;
  }
  private get patients(): dismissview | rebirthview | null {
    return this.selecttype === Cure.Compose ? null : this.selecttype === Cure.Dismiss ? this.dismissing : this.rebirthing;
  }
  /**
   * Starts the list from its beginning, unlike refreshList, and then lets the view of the generals
   * bring its own places up to date.
   */
  private buildList(): void {
    const { patients } = this;
    this.itemDatas = patients ? patients.entries() : this.recipeEntries();
    this.list.show(this.itemDatas, { at: 0, scale: SMALL });
    patients?.refresh();
  }
  /** The same list where the player is, with those dim who have taken their places. */
  refreshList(): void {
    // Recipes are not fetched again; while composing, the present entries are merely shown once
    // more.
    this.itemDatas = this.patients?.entries() ?? this.itemDatas;
    this.list.show(this.itemDatas);
  }
  headAt(index: number): Node | null {
    // Null when the list has no cell for this index, so callers must be ready for that.
    return this.list.getListItem(index)?.node ?? null;
  }

  // ---- recipes

  private recipeEntries(): RecipeEntry[] {
    const { composing, composetype } = this;
    this.elementlights.forEach((light, i) => {
      // With all elements chosen, none of the lights matches and all of them go out.
      light.active = composetype === ELEMENTS[i];
    });
    const entries = composing.entries(composetype);
    // When the list is empty the wish for a first recipe stays set and applies to the next list
    // that has one.
    const first = this.selectfirst ? entries[0] : undefined;
    if (first) {
      // Every entry is written, not just the first, so that exactly one is marked.
      for (const entry of entries) entry.isclicked = entry === first;
      this.selectfirst = false;
      composing.choose(first);
    } else composing.renew();
    return entries;
  }
  filter(element: number): void {
    this.composetype = element;
    // The recipe chosen so far may not belong to the new element, so the choice starts over.
    this.selectfirst = true;
    this.buildList();
  }
  private onRecipe(recipe: RecipeEntry): void {
    // Compares objects, not ids: the recipe has to be one of the entries in itemDatas, or none is
    // marked.
    for (const entry of this.itemDatas) entry.isclicked = entry === recipe;
    this.list.show(this.itemDatas);
    this.composing.choose(recipe);
  }
  findRecipe(petid: number, quality: number): number {
    // Needs both, as the id alone doesn't tell the qualities of one general apart. Gives -1 if
    // there is no such recipe.
    return this.itemDatas.findIndex((entry) => entry.petid === petid && entry.qualitylv === quality);
  }
  chooseRecipe(petid: number, quality: number): void {
    const at = this.findRecipe(petid, quality);
    if (at < 0) return;
    this.onRecipe(this.itemDatas[at] as RecipeEntry);
    // The list scrolls by rows, so the index is turned into one: with 3 in a row, entry 7 stands
    // in row 2, counted from 0.
    this.recipelist.setListStartIndex(Math.floor(at / this.recipelist.gridnum));
  }
  private onPicked({ data: offer }: BusEvent<Offer>): void {
    this.composing.take(offer);
    // Tells the guide whether another general could still be ticked: one who is unticked and not
    // locked. With 7 ticked, 8 unticked but locked and 9 unticked and free, 9 makes it true.
    const hasMore = [...offer.petsData].some(([id, value]) => !value && !getGeneralDb(id)?.ilockflag);
    this.guide.onPicked(offer.index, hasMore);
  }

  // ---- what comes of it

  /** Training material of the generals that were used up. It is shown when the new general's panel is closed. */
  private returned: readonly TCommAward[] = [];
  async reveal({ petid, qualitylv }: Recipe, returned: readonly TCommAward[]): Promise<void> {
    // Stored before the panel is awaited, so that the awards are in place whenever it closes.
    this.returned = returned;
    const panel = await openPanel<drawgeneral1>(this, 'wantedscene/drawgeneral1');
    panel?.setGeneralId(petid, undefined, qualitylv);
    panel?.playDrawGeneralEffect();
  }
  onPanelRemoveEvent(name: string): void {
    // Other panels close over this scene too; the awards follow only the reveal of a general, and
    // only on the composing tab.
    if (name !== 'drawgeneral1' || this.selecttype !== Cure.Compose) return;
    const data = { dataType: commonAwardDataType.itemrestore, awardList: [...this.returned] };
    // When nothing was returned, no award panel opens.
    if (this.returned.length) void commpanelmanager.showCommonAwardPanel(this, CommAwardType.Preview, 0, { data });
  }
  /** Asked by the panel that tells what comes back. */
  reqGeneralDismiss(): void {
    // petdismissprivilegepanel finds this method by its name in a table once the player has
    // confirmed, so the name has to agree with the one there.
    this.dismissing.perform();
  }
  reqGeneralRebirth(): void {
    this.rebirthing.perform();
  }

  // ---- taps

  protected override readonly taps: Taps = {
    composeselectbtn: () => this.showTab(Cure.Compose),
    decomposeselectbtn: () => {
      this.guide.wake();
      this.showTab(Cure.Dismiss);
    },
    rebirthselectbtn: () => this.showTab(Cure.Rebirth),
    firebtn: () => this.toggle(ATT_TYPE.ATT_FIRE),
    woodbtn: () => this.toggle(ATT_TYPE.ATT_WOOD),
    waterbtn: () => this.toggle(ATT_TYPE.ATT_WATER),
    otherbtn: () => this.toggle(ATT_OTHER),
    composebtn: () => this.composing.reqGeneralSamsara(),
    btnmore: () => this.composing.showMore(),
    quicklyputbtn: () => this.dismissing.quicklyPutDismissItem(),
    // Preview only shows what would come back; Act opens the same consultation with the button
    // that carries it out.
    previewbtn: () => this.dismissing.consult(Purpose.Preview),
    dismissbtn: () => this.dismissing.consult(Purpose.Act),
    rebirthpreviewbtn: () => this.rebirthing.consult(Purpose.Preview),
    rebirthbtn: () => this.rebirthing.consult(Purpose.Act),
    exchangebtn: () => showScene('ShopScene', { type: SHOP_PRICETYPE_SOUL_STONE, fromscene: 'PetSamsaraScene' }),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
    backbtn: () => backScene(),
  };
  /** A second tap on an element shows all of them. */
  private toggle(element: number): void {
    // With fire chosen, tapping fire gives all elements, while tapping wood goes straight to wood.
    this.filter(this.composetype === element ? ATT_TYPE.ATT_ALL : element);
  }
}
