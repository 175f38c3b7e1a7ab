/*
 * Shows one recipe by which several generals are merged into another, and sends the request for
 * it. Choosing a recipe fills `offered` with a proposal, and the player may then replace what is
 * offered for a place. Either way the cells and prices are rebuilt from `recipe` and `offered`,
 * the state that the whole view shares. The request draws on the same two, and its reply leads
 * through the animation to the scene's own reveal. The node has to be a child of the one that
 * carries the scene, which is looked up on the parent.
 */
import type { generalnamelabel } from '../../common/generalnamelabel';
import { CHOOSE_PET_PANEL_TYPE, PET_HEAD_TYPE } from '../../data/constants';
import { getIsPetUpQualityCostItemEnough, getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { Component, call, delay, fadeTo, type Label, type Node, type Sprite, sequence } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, GENERAL_GOLD_LVL, type TCommAward } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { numbertoChange } from '../../shell/numbers';
import { type Prefab, resmanager } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import { canPay, costsOf } from '../dues';
import { type Offer, offerings } from '../growth/offerings';
import { agreeToPart } from '../growth/parting';
import { type Need, needsOf } from '../growth/steps';
import type { upgradeitem } from '../growth/upgradeitem';
import { formOf } from '../pet';
import type { PetHeadData } from '../pethead';
import type { petactor } from '../scene/petactor';
import { LACKS, PAID } from './patients';
import type { petsamsarascene } from './petsamsarascene';
import { propose } from './proposal';
import { priceOf, type Recipe, recipes } from './recipes';

const STEP = 114;
const EFFECT = 'effect/scene/composite';
/** Whoever isn't made yet is faint. */
const FAINT = 125;

/** A recipe as the list of heads shows it. */
export type RecipeEntry = PetHeadData & Recipe & { index: number };

/** Several generals become a better one: who it will be, and a place for each of the others. */
export class composeview extends Component {
  /** A large one for the first of them, and three more. */
  places!: Node[];
  itemPrefab?: Prefab;
  actor!: petactor;
  petnamenode!: Node;
  btnmore!: Node;
  /** Things that the recipe costs, too. */
  costicons!: Sprite[];
  costlabels!: Label[];
  /** Falls over the room while the others go into one. */
  composeblackbg!: Node;

  /**
   * Null until `choose` has run; the methods that act on a recipe return early while it is.
   */
  recipe: Recipe | null = null;
  private readonly offered = new offerings();
  /**
   * One for each need, in the same order. `showCosts` destroys the old nodes and replaces the
   * whole array, so no cell may be held across it.
   */
  private cells: upgradeitem[] = [];
  private nameLabel: generalnamelabel | null = null;
  private effect: Node | null = null;

  override onLoad(): void {
    this.actor.setPresence(FAINT);
    this.nameLabel = commonprefabmanager.createGeneralNameLabel(this.petnamenode);
    this.nameLabel?.showNode(false);
    this.btnmore.active = false;
  }

  private get clinic(): petsamsarascene {
    return this.node.parent!.getComponent<petsamsarascene>('petsamsarascene')!;
  }
  /**
   * Worked out again from `costitem` at every reading, so it always belongs to the current recipe.
   */
  private get needs(): Need[] {
    return needsOf(this.recipe?.costitem ?? '');
  }

  // ---- who will come of it

  entries(element: number): RecipeEntry[] {
    // The chosen one is recognised by general and quality together, as `recipe` is a copy and the
    // same general may be offered at several qualities.
    return recipes(element).map((recipe, index) => ({
      ...recipe,
      index,
      type: PET_HEAD_TYPE.PET_LIST,
      isenable: true,
      ispiece: true,
      iscompose: true,
      hideLevel: true,
      isclicked: recipe.petid === this.recipe?.petid && recipe.qualitylv === this.recipe.qualitylv,
    }));
  }
  /** Shows a recipe with those whom the player would miss least. */
  choose({ petid, qualitylv, costitem }: Recipe): void {
    // Keeps only these three fields, as a `RecipeEntry` from the list may come in with all that
    // its head needs.
    this.recipe = { petid, qualitylv, costitem };
    this.actor.show(petid, { form: formOf(petid, qualitylv) });
    this.nameLabel?.showNode(true);
    this.nameLabel?.setGeneralData(petid);
    this.nameLabel?.setQualityData(GENERAL_GOLD_LVL);
    this.btnmore.active = true;
    this.renew();
  }
  /** Proposes anew: whoever was chosen may have gone. */
  renew(): void {
    // What was offered before belongs to other needs or to generals who have gone, so it is
    // dropped first. All places are filled before anything is drawn, because each cell also asks
    // who is offered elsewhere.
    this.offered.clear();
    const { needs } = this;
    for (const [index, petsData] of propose(needs).entries())
      this.offered.take({ index, petsData, allorchipsign: 0, paneltype: CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_COMPOSE });
    this.showCosts();
  }
  showMore(): void {
    const { recipe } = this;
    if (recipe) void commpanelmanager.showCommonGeneralInfoPanel(this.clinic, recipe.petid, recipe.qualitylv);
  }

  // ---- of whom

  /** The player has chosen others for a place. */
  take(offer: Offer): void {
    if (!this.recipe || offer.paneltype !== CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_COMPOSE) return;
    this.offered.take(offer);
    this.showCosts();
  }
  countAt(place: number): number {
    return this.offered.count(place);
  }
  /** Places that only the player can fill. */
  get openPlaces(): number[] {
    // A need without `needpetid` names no particular general. If the first and third of three
    // needs are like that, the result is [0, 2].
    return this.needs.flatMap(({ needpetid }, place) => (needpetid ? [] : [place]));
  }
  needAt(place: number): number {
    return this.needs[place]?.neednum ?? 0;
  }
  pickFor(place: number): void {
    this.cells[place]?.clickAddPet();
  }

  private showCosts(): void {
    // The cells are made afresh each time; without this the new ones would lie on top of the old.
    for (const place of this.places) place.destroyAllChildren();
    this.arrange(this.needs.length - 1);
    const entries = this.recipe?.costitem.split('|') ?? [];
    // The pieces of `costitem` between the bars are matched to the needs by position, so both must
    // keep the same order.
    this.cells = this.needs.map((need, i) => this.cell(need, entries[i], i));
    const price = this.recipe ? costsOf(priceOf(this.recipe)) : [];
    this.costlabels.forEach((text, i) => {
      // Labels beyond the last price get a count of 0, which hides their parent: with two prices,
      // the third label disappears.
      const [item, count] = price[i] ?? [0, 0];
      text.node.parent!.active = count > 0;
      this.costicons[i].picture = item ? getItemSpriteFrame(item) : null;
      text.text = numbertoChange(count);
      text.node.color = getItemCount(item) < count ? LACKS : PAID;
    });
  }
  /** The others stand in the middle below the first. */
  private arrange(others: number): void {
    const [first, ...rest] = this.places;
    // Centred on the first place: three others stand at -114, 0 and 114 from it, two at -57 and
    // 57.
    for (const [i, place] of rest.entries()) place.x = first.x + (i - (others - 1) / 2) * STEP;
  }
  private cell(need: Need, entry: string, index: number): upgradeitem {
    const { offered } = this;
    const kinds = offered.kinds(index);
    const holder = this.places[index];
    const cell = this.itemPrefab!().getComponent<upgradeitem>('upgradeitem')!;
    // Fits the cell to its place by width: a cell 100 wide in a place of 150 is scaled by 1.5.
    cell.node.scale = holder.width / cell.node.width;
    holder.addChild(cell.node);
    cell.setPanelType(CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_COMPOSE);
    cell.setIndex(index);
    // A single kind is shown by its id; several kinds give id 0 and count as mixed, and with none
    // the id is 0 as well.
    cell.setUpGradeItem({
      ...need,
      id: kinds.length === 1 ? kinds[0] : 0,
      mixed: kinds.length > 1,
      petid: this.recipe!.petid,
      costpetList: offered.ids(index),
      costlistNum: offered.values(index),
      othercostpetlist: offered.elsewhere(index),
    });
    cell.showUnderNumLab(true);
    cell.setUnderNumLab(offered.count(index), need.neednum);
    cell.setShowUpgradeChoosePetPanel(kinds.length > 0);
    // Whoever is offered here or at another place is passed along, so that the red point takes
    // account of those already used.
    const taken = [...offered.ids(index), ...offered.elsewhere(index)];
    cell.showRedPoint(getIsPetUpQualityCostItemEnough(entry, taken) !== null);
    return cell;
  }

  // ---- the cure

  reqGeneralSamsara(): void {
    const { recipe, needs, offered } = this;
    if (!recipe) return;
    const costs = costsOf(priceOf(recipe));
    // Every cost must be payable and every place hold its full number: one general offered where
    // two are needed is not enough.
    const isReady = costs.every(canPay) && needs.every(({ neednum }, i) => offered.count(i) >= neednum);
    // The first of them stays, and becomes what the recipe promises. Who still lacks, the server says.
    if (isReady) agreeToPart(offered.peopleFrom(1), costs, recipe.petid, () => this.compose(recipe));
    else this.compose(recipe);
  }
  private compose(recipe: Recipe): void {
    const { petid: igeneralid, qualitylv: iquality } = recipe;
    const vspecost = this.needs.length ? this.offered.costs((value) => value) : [];
    ask(cmd.CMD_GENERAL_SAMSARA, { igeneralid, iquality, vspecost }, ({ vawardlist }) => {
      // The view may have been closed before the answer came.
      if (!this.isValid) return;
      this.clinic.init();
      this.createSamsaraAction(recipe, vawardlist);
    });
  }

  /** The room darkens, light gathers, and he steps out of it. */
  private createSamsaraAction(recipe: Recipe, returned: readonly TCommAward[]): void {
    // The first time, the effect has to be loaded; the callback then calls this method again with
    // the same arguments, and that call plays it.
    if (!this.effect) {
      resmanager.loadPrefabAsyn(EFFECT, (prefab) => {
        if (!this.isValid) return;
        // Two loads may overlap; the first one to finish supplies the node and the other uses it
        // too.
        this.effect ??= prefab();
        this.createSamsaraAction(recipe, returned);
      });
      return;
    }
    const { effect, composeblackbg: veil, actor } = this;
    const figure = actor.node;
    // The node is kept for later cures, so it is attached only once but made active every time.
    if (!effect.parent) this.clinic.node.addChild(effect.setPosition(figure.x, figure.y + 220), 20);
    effect.active = true;
    const player = effect.getComponent<simpleani>('simpleani')!;
    player.bEndHide = true;
    effect.runAction(player.createTimeAnimation('composite', true));
    // Matched by `endBlock` in `reveal`, at the end of the sequence; any new way out of the
    // animation has to call it too.
    this.clinic.beginBlock();
    Object.assign(veil, { active: true, opacity: 0 });
    const appear = () => actor.setPresence(255);
    const reveal = () => {
      veil.active = false;
      actor.setPresence(FAINT);
      this.clinic.endBlock();
      void this.clinic.reveal(recipe, returned);
    };
    // Two seconds in all. He turns solid at 0.6, when the veil is at its darkest, and is faint
    // again once the scene takes over.
    veil.runAction(sequence(fadeTo(0.6, 100), call(appear), delay(0.2), fadeTo(0.1, 0), delay(1.1), call(reveal)));
  }
}
