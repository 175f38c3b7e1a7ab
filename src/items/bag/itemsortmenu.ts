/*
 * Offers the sort keys that suit the current tab and turns taps into an order for the list.
 * `show()` places the menu at the corner of the scene's sort button and rebuilds it when the kind
 * of menu changes. A tap settles key and direction, sends the matching comparator to the scene,
 * and then marks the key with the arrow.
 */
import { SortMenuType } from '../../data/constants';
import type { ClickEvent, Node } from '../../engine';
import { panelbase } from '../../shell/panelbase';
import { type Order, sortfunction } from '../sortfunction';
import type { bagscene } from './bagscene';

/** Names of the keys, which are those of their texts, too. */
export const sortKeys = {
  type: 'type',
  price: 'price',
  rare: 'quality',
  amount: 'amount',
  time: 'gotTime',
  classlevel: 'classLevel',
  starlevel: 'starLevel',
  level: 'level',
} as const satisfies Record<string, Order>;
type Key = keyof typeof sortKeys;

/**
 * Listed from top to bottom. A key appears if a node in `keys` bears its name.
 */
const menus: Readonly<Record<number, readonly Key[]>> = {
  [SortMenuType.AllSort]: ['type', 'price', 'rare', 'amount', 'time'],
  [SortMenuType.EquipmentSort]: ['classlevel', 'starlevel', 'level', 'type', 'time'],
  [SortMenuType.MaterialSort]: ['rare', 'type', 'price'],
  [SortMenuType.DebrisSort]: ['rare', 'amount'],
  [SortMenuType.OthersSort]: ['rare', 'price', 'time'],
};
export const KEY = { width: 134, height: 76 };
const GAP = 16;

/** By what the bag is ordered: the first tap on a key puts the most in front, the next one the least. */
export class itemsortmenu extends panelbase<bagscene> {
  override bHideClickOut = true;
  board!: Node;
  keys!: readonly Node[];
  /** Between the keys. */
  lines!: readonly Node[];
  arrow!: Node;
  private menu = -1;
  private last: Key | null = null;
  private descending = false;

  /** It grows upward from the button that opens it. */
  override show(bag: bagscene, menu: number): void {
    // The scene gives the place on the screen; the menu needs it in the scene's own coordinates.
    const { x, y } = bag.node.toNode(bag.sortPlace());
    this.node.setPosition(x, y);
    super.show(bag, false, true);
    this.setMenuType(menu);
  }

  setMenuType(menu: number): void {
    // The same menu keeps its last key and direction, so after reopening, a tap on that key still
    // reverses the order.
    if (menu === this.menu) return;
    this.menu = menu;
    this.last = null;
    this.descending = false;
    const shown = menus[menu] ?? [];
    for (const key of this.keys) {
      const place = shown.indexOf(key.name as Key);
      key.active = place >= 0;
      // Counted from the bottom, half a key up to its middle: of 5 keys the first stands at 4.5 ×
      // 76 = 342, the last at 38.
      key.setPosition(-KEY.width / 2, (shown.length - place - 0.5) * KEY.height);
    }
    // One line fewer than keys: 5 keys show 4 lines.
    for (const [i, line] of this.lines.entries()) line.active = i < shown.length - 1;
    for (const node of [this.node, this.board]) node.setSize(KEY.width, KEY.height * shown.length);
    this.arrow.active = false;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const key = event.target.name as Key;
    // Names that are not sort keys end here, without touching the order.
    if (!(key in sortKeys)) return;
    // Another key begins descending, the same key turns round: `rare` gives `qualityDec`, then
    // `qualityInc`.
    this.descending = key !== this.last || !this.descending;
    this.last = key;
    this.father!.executeSort(sortfunction[`${sortKeys[key]}${this.descending ? 'Dec' : 'Inc'}`]);
    this.mark(event.target);
  }
  /** The arrow stands behind the key's text, both in the middle. */
  private mark(chosen: Node): void {
    const [{ arrow }, middle] = [this, -KEY.width / 2];
    // Puts back the key that was shifted for the arrow before.
    for (const key of this.keys) key.x = middle;
    const text = chosen.children[0].width;
    const whole = text + GAP + arrow.width;
    // With a text of 60 and an arrow of 24 the whole is 100: the key moves from -67 to -87 and the
    // arrow stands at -29, so both together are centred on -67.
    chosen.x = middle - (whole - text) / 2;
    arrow.setPosition(middle + (whole - arrow.width) / 2, chosen.y);
    arrow.scaleY = this.descending ? -1 : 1;
    arrow.active = true;
  }
}
