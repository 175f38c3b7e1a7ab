/*
 * Fills a reusable cell with a piece of equipment, a training material or a bare class.
 * updateItem() clears the old marks, picks setData() or setItemData() by the entry's `itemType`,
 * and ends with updateEffect(). The drawing itself is left to a nested `item` cell, made when
 * first needed and then kept; this class adds wearer, lock, selection, numeral, flowers and lights
 * around it. Both setters go through reset(), which replaces the record that updateEffect() and
 * the getters read.
 */
import { item } from '../common/item';
import { getColorByLv, getItemCount } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type Button, Component, type Label, type Node, type Picture, type Sprite } from '../engine';
import {
  GOLD_ADD_FIVE_EQUIP_LVL,
  GOLD_ADD_ONE_EQUIP_LVL,
  GOLD_ADD_THREE_EQUIP_LVL,
  GOLD_EQUIP_LVL,
  ITEMSUBTYPE_MATERIAL,
  ITEMTYPE_NORMAL,
  PURPLE_ADD_FIVE_EQUIP_LVL,
  PURPLE_ADD_ONE_EQUIP_LVL,
  PURPLE_ADD_THREE_EQUIP_LVL,
  PURPLE_EQUIP_LVL,
  type TEquipmentDb,
} from '../proto';
import { getChineseNumber } from '../shell/numbers';
import { resmanager } from '../shell/resmanager';

/** A piece of equipment, or with `itemType` a thing that pieces are trained with. */
export interface EquipEntry {
  equipdb?: TEquipmentDb | null;
  itemid?: number;
  /**
   * Left out for equipment; with a value, `equipdb` isn't read.
   */
  itemType?: number;
  /** The cell stands among the materials of a training. */
  btrain?: boolean;
  /** The general whose equipment is being looked at. */
  curPetID?: number;
  blackMask?: boolean;
  /**
   * Counts only together with `btrain`.
   */
  clicked?: boolean;
}

/** From the highest class down: the light over a piece, and the one in its class circle, by place in the group "equipeffect". */
const effects = [
  { from: GOLD_ADD_FIVE_EQUIP_LVL, light: 2, circle: 6 },
  { from: GOLD_EQUIP_LVL, light: 1, circle: 0 },
  { from: PURPLE_ADD_FIVE_EQUIP_LVL, light: 5, circle: 7 },
  { from: PURPLE_ADD_THREE_EQUIP_LVL, light: 4, circle: 0 },
  { from: PURPLE_ADD_ONE_EQUIP_LVL, light: 3, circle: 0 },
] as const;

/** The steps of the two ranges in which a class has a numeral and flowers. */
const ranges = [
  {
    base: GOLD_EQUIP_LVL,
    first: GOLD_ADD_ONE_EQUIP_LVL,
    flowers: GOLD_ADD_THREE_EQUIP_LVL,
    most: GOLD_ADD_FIVE_EQUIP_LVL,
    colour: 'r',
    circle: 1,
  },
  {
    base: PURPLE_EQUIP_LVL,
    first: PURPLE_ADD_ONE_EQUIP_LVL,
    flowers: PURPLE_ADD_THREE_EQUIP_LVL,
    most: PURPLE_ADD_FIVE_EQUIP_LVL,
    colour: 'g',
    circle: 0,
  },
] as const;

/** A piece of equipment in the store of the equipment scene; laid over an item cell it only adds the marks of the class. */
export class equipitem extends Component {
  /** Holds the cell that draws the piece, and the stars above everything else. */
  itemnode!: Node;
  topstar!: Node;
  clickeff!: Node;
  selected!: Node;
  effectnode!: Node;
  otherequiped!: Node;
  selfequiped!: Node;
  lockicon!: Node;
  blackmask!: Node;
  classcircle!: Sprite;
  classlab!: Label;
  /** Two sets of two. */
  flowers!: Sprite[];
  button!: Button;
  /**
   * Place 0 is for the purple range, place 1 for the gold one.
   */
  circleFrames: readonly Picture[] = [];

  index = 0;
  itemdata: EquipEntry | null = null;
  /**
   * While true, setData() makes no icon, since the cell below already draws the piece.
   */
  private isMask = false;
  private equipdb: TEquipmentDb | null = null;
  private itemid: number | null = null;
  private icon: item | null = null;
  /**
   * The `light` number of the effect last chosen, 0 for none.
   */
  private lastEffectID = 0;
  /**
   * Only the nodes that addLight() made, so that clearing them leaves the circle's own children
   * alone.
   */
  private lights: Node[] = [];
  private target: unknown = null;
  private callback: ((cell: equipitem) => void) | null = null;

  updateItem(index: number, entry: EquipEntry | null | undefined, overlay = false): void {
    if (!entry) return;
    this.index = index;
    // Must be set before the setters run: reset() reads `clicked` from it.
    this.itemdata = entry;
    this.isMask = overlay;
    this.blackmask.active = false;
    this.lockicon.active = false;
    this.hideClass();
    if (overlay) this.dropIcon();
    const { itemType } = entry;
    if (itemType === ITEMTYPE_NORMAL || itemType === ITEMSUBTYPE_MATERIAL) this.setItemData(entry.itemid, entry.btrain);
    else if (itemType === undefined) this.setData(entry.equipdb, entry.btrain, entry.blackMask, entry.curPetID);
    // Comes last because its level defaults to the class in `equipdb`, which the setter has just
    // replaced. For a material that is null, so the level is 0 and the lights go.
    this.updateEffect();
  }

  setData(record: TEquipmentDb | null | undefined, training = false, dimmed = false, generalInsId = 0): void {
    if (!record) return;
    this.reset(record, null, training);
    // With no general given this compares with 0, so both marks below also ask for a non-zero
    // `igeneral`; a piece that nobody wears gets neither.
    const isOwn = record.igeneralinsid === generalInsId;
    this.selfequiped.active = record.igeneral !== 0 && isOwn;
    this.otherequiped.active = record.igeneral !== 0 && !isOwn;
    if (!this.isMask) {
      const icon = this.takeIcon();
      icon.setequipuid(record.iuniqid);
      icon.setItem(record.iequipmentid, null, false, true);
    }
    this.updateClass(record.iclasslvl);
    this.lockicon.active = record.blockup;
    this.blackmask.active = dimmed;
  }

  /**
   * Does nothing for an id of 0 or undefined. It doesn't touch the class marks, which updateItem()
   * has hidden beforehand.
   */
  setItemData(id: number | undefined, training = false): void {
    if (!id) return;
    this.reset(null, id, training);
    const icon = this.takeIcon();
    icon.setequipuid();
    icon.setItem(id, getItemCount(id));
    icon.showEquipLevel(false);
  }

  /** How a piece of that class looks that the player does not hold. */
  setNotOwnData(classLevel: number): void {
    this.reset(null, null, false);
    this.lockicon.active = false;
    this.blackmask.active = false;
    this.updateClass(classLevel);
    // The class is handed over because `equipdb` is null here and the default level would be 0.
    this.updateEffect(classLevel);
  }

  private reset(record: TEquipmentDb | null, id: number | null, training: boolean): void {
    this.equipdb = record;
    this.itemid = id;
    this.hideEquipedIcon();
    this.showClickEff(false);
    this.showClickEff2(training && Boolean(this.itemdata?.clicked));
  }
  private takeIcon(): item {
    // One icon serves piece after piece; a new one is made only after dropIcon() or when the old
    // one is no longer valid.
    if (this.icon?.isValid) return this.icon;
    const cell = resmanager.instantiate('item', 0)!.getComponent(item)!;
    cell.setBgVisible(true);
    cell.setCanClickShowDetail(false);
    cell.setLongEnable(false);
    cell.node.scale = 0.86;
    this.itemnode.addChild(cell.node);
    // The stars hang under `topstar` and not under the icon's node, so dropIcon() has to clear
    // that holder separately.
    const stars = cell.getStarNode();
    this.topstar.addChild(stars);
    this.icon = cell;
    return cell;
  }
  private dropIcon(): void {
    this.icon?.node.destroy();
    this.topstar.destroyAllChildren();
    this.icon = null;
  }

  // ---- class

  private hideClass(): void {
    this.classcircle.node.active = false;
    for (const flower of this.flowers) flower.node.active = false;
  }
  updateClass(level: number): void {
    this.hideClass();
    // The gold range stands first, so class 10 is matched there although it also passes the purple
    // base. Being below `first`, it shows no circle. Class 7 falls to the purple range with base 4
    // and gets the numeral for 3.
    const range = ranges.find(({ base }) => level >= base);
    if (!range || level < range.first) return;
    this.classcircle.node.active = true;
    // Without a loaded frame the circle keeps the picture it has.
    this.classcircle.picture = this.circleFrames[range.circle] ?? this.classcircle.picture;
    this.classlab.text = getChineseNumber(level - range.base);
    this.classlab.node.color = getColorByLv(level);
    if (level < range.flowers) return;
    const isMost = level >= range.most;
    const pair = isMost ? this.flowers.slice(2) : this.flowers.slice(0, 2);
    for (const [i, flower] of pair.entries()) {
      // The first flower has number 1, the second 2, or 3 at the top step. Class 7 takes
      // flower_g_1 and flower_g_2, class 9 flower_g_1 and flower_g_3.
      const picture = resmanager.picture('equip', `flower_${range.colour}_${i ? (isMost ? 3 : 2) : 1}`, 1);
      if (picture) flower.picture = picture;
      flower.node.active = true;
    }
  }
  updateEffect(level = this.equipdb?.iclasslvl ?? 0): void {
    const effect = effects.find(({ from }) => level >= from);
    const id = effect?.light ?? 0;
    // Classes that share an effect keep the running light instead of building it again.
    if (id === this.lastEffectID) return;
    // splice(0) empties the list while handing out the old nodes, so addLight() starts from an
    // empty one.
    for (const light of this.lights.splice(0)) light.destroy();
    this.lastEffectID = id;
    if (!effect) return;
    this.addLight(effect.light, this.effectnode);
    // A `circle` of 0 means no second light: class 7 gets one light, class 9 two.
    if (effect.circle) this.addLight(effect.circle, this.classcircle.node);
  }
  private addLight(index: number, holder: Node): void {
    const light = resmanager.prefabCache.has('equipeffect') ? resmanager.instantiate('equipeffect', index) : null;
    if (!light) return;
    holder.addChild(light);
    this.lights.push(light);
  }

  // ---- marks and taps

  hideEquipedIcon(): void {
    this.selfequiped.active = false;
    this.otherequiped.active = false;
  }
  showClickEff(visible: boolean): void {
    this.clickeff.active = visible;
  }
  showClickEff2(visible: boolean): void {
    this.selected.active = visible;
  }
  isSelected(): boolean {
    return this.selected.active;
  }
  getEquipdb(): TEquipmentDb | null {
    return this.equipdb;
  }
  getItemid(): number | null {
    return this.itemid;
  }
  setClickEnable(enable: boolean): void {
    this.button.enabled = enable;
  }
  onClickEvent(): void {
    // The cell itself is sent, so a listener can ask it for getEquipdb() or getItemid().
    postEvent(userEvent.clickequipitem, this);
  }
  setCallBack(target: unknown, callback: (cell: equipitem) => void): void {
    this.target = target;
    this.callback = callback;
  }
  callBack(): void {
    // `target` becomes `this` inside the callback; before setCallBack() nothing happens.
    this.callback?.call(this.target, this);
  }
}
