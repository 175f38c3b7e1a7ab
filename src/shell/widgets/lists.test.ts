/*
 * Runs the list and page widgets in an empty scene and checks which entries their cells show after
 * showing, scrolling, refreshing and clearing. The kit builders make the widgets; many of them get
 * `cell` as prefab, whose `testcell` component records the index, data and callback handed to it.
 * The helpers read these records back from the node tree. `shown` counts built cells and updates
 * within one test, so scene and counters are renewed before each. A `listview` moves its cells in
 * `update`, so its scrolling tests run a frame or some time before they check.
 */
import { beforeEach, expect, test } from 'vitest';
import { emptyScene, pass } from '../../../tests/scene';
import { emblem } from '../../art/emblem';
import { Component, Node, ScrollView, stage } from '../../engine';
import { driver } from '../../engine/driver';
import { add, button, itemList, listView, pageView, scrollList } from '../../kit';
import type { listview } from './listview';

const shown = { built: 0, updates: 0 };

/**
 * Stands in for a real cell. The list finds `updateItem` and `setCallBack` on it; `updates` grows
 * with every binding, so needless rebinding shows up as a number.
 */
class testcell extends Component {
  index = -1;
  data: unknown = null;
  callback: unknown = null;
  setCallBack(_target: unknown, callback: unknown) {
    this.callback = callback;
  }
  updateItem(index: number, data: unknown) {
    shown.updates++;
    this.index = index;
    this.data = data;
  }
}
const cell = () => {
  shown.built++;
  return new Node('testcell').setSize(50, 50).with(testcell, {});
};

let scene: Node;
beforeEach(async () => {
  scene = await emptyScene();
  Object.assign(shown, { built: 0, updates: 0 });
});

const numbers = (count: number) => Array.from({ length: count }, (_, i) => i);
const contentOf = (list: listview) => list.getScrollView().content!;
/**
 * Hidden cells are left out, so a page that is alive but inactive does not count here. The result
 * is in tree order, which need not be entry order once cells are used again.
 */
const cellsOf = (node: Node) => node.getComponentsInChildren(testcell).filter((entry) => entry.node.activeInHierarchy);
const entriesOf = (node: Node) => cellsOf(node).map((entry) => entry.index);

/** Eight cells of 50 cover the 350 units of its view. */
function column(look: Partial<Parameters<typeof listView>[0]> = {}): listview {
  // With no space between cells the list works out ceil(350 / 50) + 1 = 8 live cells. `look` is
  // spread last, so a test can override any of these values.
  const list = listView({ width: 350, height: 350, cell, spaceX: 0, spaceY: 0, ...look });
  add(scene, list);
  return list;
}

const kinds = {
  listView: (look) => listView({ ...look, spaceY: 0 }),
  scrollList: (look) => scrollList({ ...look, gap: 0 }),
  itemList: (look) => itemList({ ...look, gap: 0 }),
} satisfies Record<string, (look: Parameters<typeof listView>[0]) => { show: listview['show']; node: Node }>;

test.each(Object.entries(kinds))('a %s shows its entries, then others, without losing the place', (_, build) => {
  const list = build({ width: 50, height: 100, cell });
  add(scene, list);
  const view = list.node.getComponent(ScrollView)!;
  // A cell counts as seen when its origin lies within the list, so a view of 100 holds two cells
  // of 50.
  const inView = () =>
    cellsOf(list.node)
      .filter(({ node }) => list.node.hits(node.toWorld({ x: 0, y: 0 })))
      .map(({ data }) => data);
  const entries = numbers(20);
  list.show(entries);
  expect(inView()).toEqual([0, 1]);

  // Offset 500 is entry 10 at 50 units each. Entries 10 and 11 are then in view and show 100 and
  // 110 after the multiplication.
  view.scrollToOffset({ y: 500 });
  pass(0.3);
  const before = new Map(cellsOf(list.node).map((entry) => [entry.index, entry]));
  list.show(entries.map((entry) => entry * 10));
  expect(inView().sort()).toEqual([100, 110]);
  // Each cell keeps its entry, so that nothing jumps below a finger.
  for (const entry of cellsOf(list.node)) expect(before.get(entry.index) ?? entry).toBe(entry);

  // Three entries are about 150 long in a view of 100, so the place can't be kept: the list ends
  // up at its end, with entries 1 and 2 in view.
  list.show(numbers(3));
  expect(inView().sort()).toEqual([1, 2]);
  list.show(entries, { at: 4 });
  pass(0.3);
  expect(inView().sort()).toContain(4);
  expect(inView()).not.toContain(3);
  // Showing nothing must remove the cells but leave the caller's array alone, hence the check that
  // `entries` still has 20 elements.
  list.show([]);
  expect([cellsOf(list.node).length, entries.length]).toEqual([0, 20]);
  list.show(entries);
  expect(inView()).toEqual([0, 1]);
});

test('the driver sees the rows in their window only, and touches what is seen of them', async () => {
  let taps = 0;
  const rows = numbers(5).map((i) => button(`row${i}`, { width: 100, height: 60, run: () => taps++ }));
  const list = scrollList({ width: 100, height: 130, gap: 0 }, ...rows);
  add(scene, list);
  const seen = () => numbers(5).filter((i) => driver.node(`row${i}`));
  expect([seen(), driver.node('scrollview')?.width]).toEqual([[0, 1, 2], 100]);
  // Rows 0 and 1 fit whole into the 130 units, row 2 only by a strip. Its centre lies below the
  // edge, so the tap has to land on the visible part.
  driver.tap('row2');
  expect(taps).toBe(1);
  list.getComponent(ScrollView)!.scrollToBottom();
  expect(seen()).toEqual([2, 3, 4]);
});

test('a grid makes its own lines, and cells that come later know their callback, too', () => {
  const heard: unknown[] = [];
  const list = column({ gridnum: 3 });
  list.show(numbers(2), { target: heard, callback: () => heard.push('') });
  // Without a callback in the options `fill` falls back to the one kept from the call before, and
  // connects reused and new lines alike. Seven entries make lines of 3, 3 and 1.
  list.show(numbers(7));
  expect(entriesOf(contentOf(list))).toEqual(numbers(7));
  expect(cellsOf(contentOf(list)).every((entry) => entry.callback)).toBe(true);
  const other = () => {};
  list.show(numbers(7), { callback: other });
  expect(cellsOf(contentOf(list)).every((entry) => entry.callback === other)).toBe(true);
});

// The columns are count, start, expected first entry and live cells. `fill` limits the start so
// that all its cells find an entry: of 30 entries with 8 cells, 28 becomes 30 - 8 = 22; of 5
// entries, 3 becomes 0.
test.each([
  ['the start', 30, 0, 0, 8],
  ['before the start', 30, -3, 0, 8],
  ['the middle', 30, 12, 12, 8],
  ['near the end', 30, 28, 22, 8],
  ['fewer entries than cells', 5, 3, 0, 5],
  ['nothing', 0, 0, 0, 0],
])('a list built at %s shows the entries from there', (_, count, start, first, live) => {
  const list = column();
  // No frame may run before the checks. `buildList` doesn't scroll, so with start 12 the view
  // still stands at offset 0, and the next update would move the cells back to the first entries.
  list.buildList(start, numbers(count));
  expect(entriesOf(contentOf(list))).toEqual(numbers(live).map((i) => first + i));
  expect(list.getListItem(first + live)).toBeNull();
  // Even a short list can be pulled.
  if (count) expect(contentOf(list).height).toBe(Math.max(355, count * 50 + 5));
});

test.each([
  ['a column', {}, 1],
  ['a small column', {}, 0.6],
  ['a row', { horizontal: true }, 1],
  ['a grid', { gridnum: 3 }, 1],
  ['a padded column', { paddingY: 40, spaceY: 12 }, 1],
] as const)('%s of ten thousand entries never shows a gap and stays cheap, however it is scrolled', (_, look, scale) => {
  const list = column(look);
  const across = 'horizontal' in look;
  const entries = 'gridnum' in look ? numbers(10000).map((i) => [i, i, i]) : numbers(10000);
  list.buildList(0, entries, 'testcell', scale);
  // From here on cells must be reused, whatever the offset: the same number is expected after all
  // the scrolling.
  const alive = shown.built;
  const view = list.getScrollView();
  const end = view.getMaxScrollOffset()[across ? 'x' : 'y'];
  // Small steps, turns and jumps longer than all live cells together. In the plain column, the
  // cell of entry 4 is 8750 units beyond its buffer at 9000; that is 22 windows of 400, so it
  // takes entry 4 + 22 * 8 = 180, the first in view.
  for (const offset of [30, 90, 600, 560, 200, 201, 9000, 8990, end, end - 400, end / 2, 0, 700]) {
    view.scrollToOffset({ x: offset, y: offset });
    // One frame is much shorter than the 0.2 seconds between regular passes, so the cells rely on
    // the list's check for gaps to follow in time.
    stage.frame(1 / 60);
    const step = list.getItemsSpace(1);
    const padding = 'paddingY' in look ? look.paddingY : 0;
    // The expected range is worked out apart from the list. In the padded column a step is 62: at
    // offset 90 it runs from floor(50 / 62) = 0 to ceil(400 / 62) - 1 = 6.
    const first = Math.floor((offset - padding) / step);
    const last = Math.ceil((offset + 350 - padding) / step) - 1;
    for (let i = Math.max(0, first); i <= Math.min(last, 9999); i++) {
      const item = list.getListItem('gridnum' in look ? i * 3 : i) as testcell | null;
      // The first entry may have just its trailing space in view, and then its cell may be gone.
      // In the padded column entry 0 reaches from 40 to 90, so at offset 90 nothing of it is left.
      const beyond = i === first && offset - padding - i * step >= 50 * scale;
      if (!beyond) expect(item, `entry ${i} at ${offset}`).not.toBeNull();
      if (!item || 'gridnum' in look) continue;
      expect(item.data).toBe(i);
      // Content grows downward, so y is negated. Positions are centres: padded entry 1 stands at
      // 40 + 25 + 62 = 127.
      expect(across ? item.node.x : -item.node.y).toBeCloseTo(padding + 25 * scale + i * step);
    }
  }
  expect(shown.built).toBe(alive);
  expect(shown.updates).toBeLessThan(alive * 20);
  // At rest nothing is shown anew.
  pass(0.5);
  // The half second before lets pending work finish. Regular passes go on during the next second,
  // but must find nothing to bind.
  const { updates } = shown;
  pass(1);
  expect(shown.updates).toBe(updates);
});

test('a refresh keeps the place, hides what is too much and adds what is missing', () => {
  const list = column();
  list.buildList(0, numbers(30));
  list.setListStartIndex(10);
  stage.frame(0.1);
  list.refreshList(numbers(30).map((i) => i * 2));
  expect(list.getCurStartIdx()).toBe(10);
  expect((list.getListItem(12) as testcell).data).toBe(24);

  // Three entries leave the content at 355 in a view of 350, so at most 5 units of scrolling
  // remain. Five cells go to the pool, and the next refresh has to bring the number back to 8.
  list.refreshList(numbers(3));
  expect(entriesOf(contentOf(list))).toEqual([0, 1, 2]);
  expect(list.getListOffset().y).toBeLessThanOrEqual(5);

  list.refreshList(numbers(20));
  expect(entriesOf(contentOf(list))).toHaveLength(8);
});

test('a staggered list comes cell by cell; a refresh or a rebuild in between leaves no doubles', () => {
  const list = column();
  list.buildList(0, numbers(30), '', 1, true);
  // Cells are due at 0, 0.06, 0.12 and 0.18 seconds, so four exist by now.
  pass(0.2);
  expect(list.getChildCount()).toBe(4);
  // The refresh cancels the cells still due, keeps the four there are and makes the other four at
  // once. A timer left running would add doubles during the second that follows.
  list.refreshList();
  pass(1);
  expect(entriesOf(contentOf(list))).toEqual(numbers(8));
  list.buildList(0, numbers(30), '', 1, true);
  list.clearList();
  pass(1);
  expect(list.isListEmpty()).toBe(true);
});

test('only a list that was not told to keep data empties the array it showed', () => {
  const [kept, emptied] = [numbers(3), numbers(3)];
  const list = column();
  list.buildList(0, kept);
  list.clearList();
  // Without the third argument the list no longer keeps data, so from now on `clearList` empties
  // the array in place.
  list.initList(0, cell);
  list.buildList(0, emptied);
  // The same array comes in again: `buildList` clears first, which empties it before `fill` reads
  // it, so nothing is left to show.
  list.buildList(0, emptied);
  expect([kept.length, emptied.length, list.isListEmpty()]).toEqual([3, 0, true]);
});

test('a grid that was small before has its cells in full size again', () => {
  const list = column({ gridnum: 3 });
  // The second round gets its line from the pool, with cells scaled to 0.6 before; they have to be
  // scaled anew.
  for (const scale of [0.6, 1]) {
    list.buildList(0, [[1, 2, 3]], 'testcell', scale);
    expect(cellsOf(contentOf(list)).map(({ node }) => node.scaleX)).toEqual([scale, scale, scale]);
  }
});

test('the last line of a grid shows its cells and the dividing lines that belong to them', () => {
  const list = column({ gridnum: 4 });
  // Must be set before building, because lines receive these values when they are created.
  Object.assign(list, { dividingLineSpriteFrame: emblem('item_1'), dividingMode: 1 });
  list.buildList(0, [numbers(4), [4, 5]]);
  const lines = contentOf(list).children.map((row) => row.children.filter((child) => child.name === 'line' && child.active));
  expect(entriesOf(contentOf(list))).toEqual(numbers(6));
  expect(lines.map((row) => [row.filter((line) => !line.angle).length, row.filter((line) => line.angle).length])).toEqual([
    [3, 4],
    [1, 2],
  ]);
  expect([list.getListDataNum(), list.getListData(5), list.getListData(6)]).toEqual([6, 5, null]);
});

// ---- pages

const pagesOf = (node: Node) => node.getComponentsInChildren(testcell).map((page) => page.index);

test.each([
  [5, 0, [0, 1, 2], false, true],
  [5, 2, [1, 2, 3], true, true],
  [5, 4, [2, 3, 4], true, false],
  [2, 1, [0, 1], true, false],
  [1, 0, [0], false, false],
])('of %i pages, opened at %i, only the neighbours are alive', (count, start, live, left, right) => {
  const pages = pageView({ width: 200, height: 100, cell });
  add(scene, pages);
  pages.buildPageview(start, numbers(count));
  expect(pagesOf(pages.node)).toEqual(live);
  expect([pages.leftbtn?.active, pages.rightbtn?.active]).toEqual([left, right]);
  expect(entriesOf(pages.node)).toEqual([start]);
});

test('pages slide one at a time through the whole book and back', () => {
  const pages = pageView({ width: 200, height: 100, cell });
  add(scene, pages);
  const seen: number[] = [];
  // Set before building, since opening the book already reports page 0, the first value expected
  // in `seen`.
  pages.setScrollEndCallback((index) => seen.push(index));
  pages.buildPageview(0, numbers(6));
  // The second `step` comes while the page is sliding and must not turn another one. At 0.1
  // seconds all three pages are visible; after 0.3 only the reported one is, centred at 0.
  const turn = (step: () => void) => {
    step();
    step();
    pass(0.1);
    expect(cellsOf(pages.node).length).toBe(3);
    pass(0.2);
    const [page] = cellsOf(pages.node);
    expect([page.index, page.data, Math.round(page.node.x)]).toEqual([seen.at(-1), seen.at(-1), 0]);
  };
  for (let i = 0; i < 5; i++) turn(() => pages.scrollToNext());
  for (let i = 0; i < 5; i++) turn(() => pages.scrollToPrevious());
  expect(seen).toEqual([0, 1, 2, 3, 4, 5, 4, 3, 2, 1, 0]);
  expect(shown.built).toBe(3);
});

test('a book shown anew stays open at its page, as far as there is one', () => {
  const pages = pageView({ width: 200, height: 100, cell });
  add(scene, pages);
  pages.show(numbers(5), { at: 3 });
  const page = pages.getPageviewItem(3);
  pages.show(numbers(5));
  expect([entriesOf(pages.node), pages.getPageviewItem(3)]).toEqual([[3], page]);
  pages.show(numbers(2));
  expect(entriesOf(pages.node)).toEqual([1]);
  pages.show([]);
  expect([entriesOf(pages.node), pages.leftbtn?.active, pages.rightbtn?.active]).toEqual([[], false, false]);
});

// ---- short lists

const box = (name: string, width: number, height: number) => () => new Node(name).setSize(width, height);

// Seven items in pairs need 4 lines: 4 * 100 + 3 * 10 + 2 * 5 = 440. A single one would need 110,
// but the content is at least as long as the view, 200.
test.each([
  ['column', 1, 7, 7 * 100 + 6 * 10 + 10],
  ['grid', 2, 7, 440],
  ['grid', 2, 1, 200],
  ['row', 1, 7, 770],
] as const)('a %s with %i items a line is as long as its %i items', (kind, perLine, count, length) => {
  const list = scrollList({ width: 220, height: 200, kind, perLine, gap: 10, padding: 5 });
  add(scene, list);
  for (let i = 0; i < count; i++) list.addChild(box('item', 100, 100)());
  list.recaculateSize();
  const content = list.node.find('content')!;
  expect(kind === 'row' ? content.width : content.height).toBe(length);
});

class mailitem extends Component {
  mail = '';
  showMail(mail: string) {
    this.mail = mail;
  }
}

test('a list that fills itself follows the array that it shares with its owner', () => {
  const prefab = () => new Node('mailitem').setSize(200, 50).with(mailitem, {});
  const mails = ['a', 'b', 'c', 'd'];
  const list = scrollList({ width: 200, height: 400 });
  add(scene, list);
  const addMail = (mail: string) => {
    const node = prefab();
    node.getComponent(mailitem)!.showMail(mail);
    list.addChild(node);
  };
  const texts = () => list.node.getComponentsInChildren(mailitem).map((item) => item.mail);
  list.resetPreload(mails, prefab, addMail, 'showMail');
  // The list holds this very array, so taking out 'b' is enough to keep it from appearing. Added
  // entries are picked up by `preloadItems` below.
  mails.splice(1, 1);
  stage.frame(0.1);
  expect(texts()).toEqual(['a', 'c', 'd']);
  mails.push('e');
  list.preloadItems();
  expect(texts()).toEqual(['a', 'c', 'd', 'e']);
});

// The heights fit 3 * (100 + 10) + 2 * 5 = 340 for the column and 3 * 100 + 2 * 10 + 2 * 5 = 330
// for the three grid lines. One item is raised to the view's 300.
test.each([
  ['column', 0, 3, 340],
  ['grid', 3, 7, 330],
  ['column', 0, 1, 300],
] as const)('a %s of single items (%i a line) is sized to its %i items', (kind, perLine, count, height) => {
  const list = itemList({
    width: 330,
    height: 300,
    kind,
    perLine,
    gap: 10,
    padding: 5,
    cell: box('item', 100, 100),
  });
  add(scene, list);
  for (let i = 0; i < count; i++) list.addOneItem();
  list.resizeListContent();
  expect(list.node.find('content')!.height).toBe(height);
});

test('items of several kinds come and go at any place and are used again', () => {
  const list = itemList({ width: 200, height: 50, cell: box('row', 200, 40), gap: 0 });
  add(scene, list);
  list.addOneItem(false, -1, 'head', box('head', 200, 60));
  const rows = [list.addOneItem(), list.addOneItem()];
  list.addOneItem(false, 1, 'head', box('head', 200, 60));
  list.resizeListContent();
  expect(list.getChildren().map((node) => node.name)).toEqual(['head', 'head', 'row', 'row']);
  expect(list.node.find('content')!.height).toBe(200);
  // Takes 60 off the 200. Index 9 doesn't exist and must change nothing, which leaves 140.
  list.removeOneItem(0);
  list.removeOneItem(9);
  list.resizeListContent();
  expect(list.node.find('content')!.height).toBe(140);
  list.clearList();
  expect(list.getChildCount()).toBe(0);
  expect(rows).toContain(list.addOneItem());
});

test('the player who scrolls on gets one more entry each time', () => {
  const list = itemList({ width: 200, height: 100, cell: box('row', 200, 80), gap: 0 });
  add(scene, list);
  const loaded: string[] = [];
  list.initList(null, (_node: Node, entry: string) => void loaded.push(entry));
  for (let i = 0; i < 2; i++) list.addOneItem();
  list.resizeListContent();
  list.setListExtraData(1, ['a', 'b']);
  // Five positions, one of them backward, but just two entries are waiting: each is loaded once
  // and in order, and two cells join the first two.
  for (const y of [10, 20, 15, 40, 60]) list.getScrollView().scrollToOffset({ y });
  expect(loaded).toEqual(['a', 'b']);
  expect(list.getChildCount()).toBe(4);
});

test('a list says that it has nothing to show, until something comes', async () => {
  const list = listView({ width: 350, height: 350, cell, empty: '还没有人' });
  add(scene, list);
  const says = async (entries: readonly number[] | null) => {
    list.show(entries);
    await pass(0.1);
    return list.node.getChild('nobody')!.active;
  };
  // The elements are evaluated from left to right, so the first is read before anything was shown.
  // `null` counts as an empty list.
  expect([list.node.getChild('nobody')!.active, await says(null), await says([1]), await says([])]).toEqual([
    false,
    true,
    false,
    true,
  ]);
});
