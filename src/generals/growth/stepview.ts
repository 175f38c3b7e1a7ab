/*
 * Lays out one great step of a general: levels before and after, attributes, a skill gained and a
 * row of costs. Subclasses supply the figures and the request, while this class draws them and
 * keeps the generals chosen so far in `offered`. `show` starts afresh with no choices; each
 * accepted `take` adds one and rebuilds only the costs, which also settles anew whether the button
 * invites. Places in `offered` are numbered as in the recipe that `price` returns.
 */
import { getNumberValue } from '../../data/configdata';
import { CHOOSE_PET_PANEL_TYPE } from '../../data/constants';
import { getGeneralDb, getItemCount, showItemIsEnoughPanel } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, type ClickEvent, Component, type Label, type Node } from '../../engine';
import type { TGeneralDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import type { Prefab } from '../../shell/resmanager';
import { canPay, costsOf } from '../dues';
import { type Offer, offerings } from './offerings';
import { type Need, needsOf } from './steps';
import { upgradeitem } from './upgradeitem';
import type { upgradelevelattitem } from './upgradelevelattitem';
import { upgradeskill } from './upgradeskill';

/**
 * Width to which a cell is scaled.
 */
const SIDE = 90;
/**
 * Greatest distance between two neighbouring cells; a long row moves closer together.
 */
const STEP = 108;
/** Room for the costs. */
const WIDTH = 440;

/** A great step of a general: what he is before it and after it, and the things and the others whom it takes. */
export abstract class stepview extends Component {
  curlvlab!: Label;
  nextlvlab!: Label;
  rows!: upgradelevelattitem[];
  costs!: Node;
  skillunlockab!: Node;
  skillnode!: Node;
  upclassbtn!: Node;
  itemPrefab?: Prefab;
  skillPrefab?: Prefab;
  /**
   * The page that holds the view puts its own reload here.
   */
  onDone: () => void = () => {};

  protected readonly offered = new offerings();
  /**
   * Only the id is kept, so `general` gives his present data, or null when there is none under
   * that id.
   */
  private insId = 0;

  /** What the step costs and whom it takes, as the tables write it. */
  protected abstract price(general: TGeneralDb): { readonly items: string; readonly generals: string };
  /** Levels that he can reach, now and then. */
  protected abstract levels(general: TGeneralDb): readonly [number, number];
  /** The skill that comes with it; 0 for none. */
  protected abstract gained(general: TGeneralDb): number;
  protected abstract showAttributes(general: TGeneralDb): void;
  protected abstract request(general: TGeneralDb): void;
  /** A place that the general himself fills. */
  protected isOwnPlace(_general: TGeneralDb, _place: number): boolean {
    return false;
  }

  protected get general(): TGeneralDb | null {
    return getGeneralDb(this.insId);
  }

  show(general: TGeneralDb): void {
    this.insId = general.igeneralinsid;
    // Must come before `showCosts`, which reads the chosen generals; choices made for another
    // general or an earlier step would otherwise count here.
    this.offered.clear();
    const [now, then] = this.levels(general);
    this.curlvlab.text = String(now);
    this.nextlvlab.text = String(then);
    this.showAttributes(general);
    this.showGained(general);
    this.showCosts(general);
  }

  private showGained(general: TGeneralDb): void {
    const skill = this.gained(general);
    this.skillnode.destroyAllChildren();
    this.skillunlockab.active = skill > 0;
    if (!skill) return;
    // The prefab is needed only from here on, so a step without a skill can do without it.
    const cell = this.skillPrefab!().getComponent(upgradeskill)!;
    this.skillnode.addChild(cell.node);
    cell.setItem(skill, true);
    cell.setSkillDialogFather(this.node);
  }

  // ---- costs

  private showCosts(general: TGeneralDb): void {
    this.costs.destroyAllChildren();
    const { items, generals } = this.price(general);
    // A place that the general fills himself gets no cell but keeps its number: if place 0 is his
    // own, the first cell for others still has index 1, as `offered` expects.
    const cells = [
      ...costsOf(items).map(([item, count]) => this.thing(general, item, count)),
      ...needsOf(generals).flatMap((need, i) => (this.isOwnPlace(general, i) ? [] : [this.material(general, need, i)])),
    ];
    this.upclassbtn.getComponent(Button)!.inviting = this.isReady(general);
    // 350 is left between the first cell and the last. Four cells stand 108 apart, five only 87.5,
    // which lets them overlap a little. `Math.max` keeps a single cell from dividing by 0.
    const step = Math.min(STEP, (WIDTH - SIDE) / Math.max(1, cells.length - 1));
    for (const [i, cell] of cells.entries()) cell.node.x = i * step;
  }
  /** Everything that the step costs is there, and everybody has been chosen. */
  protected isReady(general: TGeneralDb): boolean {
    const { items, generals } = this.price(general);
    const isOffered = (need: Need, i: number) => this.isOwnPlace(general, i) || this.offered.count(i) >= need.neednum;
    // An empty list of things or generals counts as fulfilled.
    return costsOf(items).every(canPay) && needsOf(generals).every(isOffered);
  }
  private cell(): upgradeitem {
    const cell = this.itemPrefab!().getComponent(upgradeitem)!;
    cell.node.scale = SIDE / cell.node.width;
    this.costs.addChild(cell.node);
    return cell;
  }
  private thing({ iid }: TGeneralDb, item: number, count: number): upgradeitem {
    const cell = this.cell();
    cell.setItem(item, count, true);
    cell.showUnderNumLab(true);
    cell.setUnderNumLab(getItemCount(item), count);
    cell.setEnable(true);
    cell.setCallBack(() => void commpanelmanager.showCommonItemInfoPanel(getCanvas(), item));
    // A cost whose item number is the general's own `iid` stands for his own kind, so it also
    // bears his attribute icon and a tag.
    if (item !== iid) return cell;
    cell.setAttributeIcon(getNumberValue('petbase', iid, 'attr_category'));
    cell.showAttributeIcon(true);
    cell.showTag(true);
    return cell;
  }
  private material({ iid }: TGeneralDb, need: Need, index: number): upgradeitem {
    const { offered } = this;
    const kinds = offered.kinds(index);
    const cell = this.cell();
    cell.setIndex(index);
    cell.setUpGradeItem({
      ...need,
      id: kinds.length === 1 ? kinds[0] : 0,
      mixed: kinds.length > 1,
      petid: iid,
      costpetList: offered.ids(index),
      costlistNum: offered.values(index),
      othercostpetlist: offered.elsewhere(index),
    });
    cell.showUnderNumLab(true);
    cell.setUnderNumLab(offered.count(index), need.neednum);
    cell.setShowUpgradeChoosePetPanel(kinds.length > 0);
    return cell;
  }
  /** The player has chosen whom he gives. */
  take(offer: Offer): void {
    const { general } = this;
    // The event comes over the bus, so a view that is hidden, or a choice made in another type of
    // panel, has to be passed over here.
    if (!general || !this.node.activeInHierarchy || offer.paneltype !== CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_COMMON) return;
    this.offered.take(offer);
    // Not `show`, which would clear the choice just taken.
    this.showCosts(general);
  }

  /** True when an item is missing; the player is then shown where to get it. */
  protected lacks(general: TGeneralDb): boolean {
    // Looks at the things alone; whether enough generals are chosen is left to `isReady`.
    return costsOf(this.price(general).items).some(([item, count]) => showItemIsEnoughPanel(count, item));
  }

  onBtnClick({ target }: ClickEvent): void {
    const { general } = this;
    if (!general) return;
    // `isReady` is not asked here, so `request` is also reached while something is still missing.
    // A click on anything else posts the general's id for the description panel.
    if (target === this.upclassbtn) this.request(general);
    else postEvent(userEvent.showupgradedespanel, this.insId);
  }
}
