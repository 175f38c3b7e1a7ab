/*
 * Checks what item cells and player heads show and how they answer touches, on a fresh canvas for
 * each test. Both are used again for other contents, so many tests fill them twice and look for
 * traces of the first filling. The later ones cover rows, where cells shrink or stand in several
 * lines when there are more things than places. Pictures are compared by their keys, and time
 * passes when the driver runs.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { ready } from '../../tests/fixtures/ready';
import { awardrow } from '../career/awardrow';
import { getItemCF } from '../data/configdata';
import { getUin, getZoneID } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Button, Node, reporter, stage } from '../engine';
import { driver } from '../engine/driver';
import { input } from '../engine/input';
import {
  create,
  TCommAwardSchema,
  TEquipmentDbSchema,
  TFlyingKitePlayerSchema,
  TItemDbSchema,
  TScoreRankPlayerSchema,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { itemCell, playerHead } from './cells';
import { fillCells, type item, showAward } from './item';
import type { playerhead } from './playerhead';

beforeAll(() => ready());

let canvas: Node;
let cell: item;
let head: playerhead;

// The scene must be loaded before anything is added, since the finder hands out this very canvas.
// The head stands 300 to the right, clear of the cell, which is 104 wide.
beforeEach(async () => {
  stage.reset();
  canvas = new Node('Canvas').setSize(1280, 720);
  stage.findScene = async () => () => canvas;
  await stage.loadScene('gallery');
  await driver.run(0);
  cell = itemCell();
  head = playerHead({ x: 300 });
  canvas.addChild(cell.node).addChild(head.node);
});

const pictureOf = (target: item | playerhead) => target.icon.picture?.key;
/**
 * The names of the stars shown, joined by commas; 'highest' for the one sign that replaces them,
 * and an empty text when there is no row of stars.
 */
const stars = () => {
  const row = cell.equipstarnode.children[0];
  return row?.getChild('higheststar')?.active
    ? 'highest'
    : (row
        ?.getChild('starnode')
        ?.children.map(({ name }) => name)
        .join() ?? '');
};

// One general in several qualities: with 00, 07, 12 and 17 at the end of the number, the frame
// goes from 1 over 5 and 6 to pearl. An unknown number gets the lowest frame and no picture.
test.each([
  { id: 20001, frame: 'tile/5', stars: '' },
  { id: 2000100, frame: 'tile/1', stars: '' },
  { id: 2000107, frame: 'tile/5', stars: 'equipstar,equipstar' },
  { id: 2000112, frame: 'tile/6', stars: 'middlestar,middlestar' },
  { id: 2000117, frame: 'tile/pearl', stars: 'highest' },
  { id: 40031, frame: 'tile/2', stars: '' },
  // Nobody knows it.
  { id: 99_999, frame: 'tile/1', stars: '' },
])('a cell shows quality $id in its frame and stars', ({ id, frame, stars: expected }) => {
  // What it showed before leaves no trace.
  cell.setItem(2000117);
  cell.setItem(id);
  expect(cell.bg.picture?.key).toContain(frame);
  expect(stars()).toBe(expected);
  expect(cell.icon.picture === null).toBe(id === 99_999);
});

test('a list cell forgets the count of what it held before', () => {
  cell.updateItem(0, { iitemid: 5, iitemnum: 7 });
  // The count is left out here, not zero; the 7 from before must not stay.
  cell.updateItem(0, { iitemid: 5 });
  expect(cell.numlab.text).toBe('');
});

// From some size on counts are given in 万 (10,000) or 亿 (100,000,000): 123,456 is 12.3 万 and reads
// 12万. 99,999 is still written out. Zero is shown while null hides the label, and item 30001 hides
// it even with a count of 3.
test.each([
  [1, 123_456, '12万'],
  [1, 1_500_000_000, '15亿'],
  [5, 99_999, '99999'],
  [5, 0, '0'],
  [5, null, null],
  [30001, 3, null],
])('item %i with a count of %s reads %s', (id, count, text) => {
  cell.setItem(id, count);
  // A hidden label reads as null here, so that it can't be mistaken for an empty one.
  expect(cell.numlab.node.active ? cell.numlab.text : null).toBe(text);
});

test('a piece shows its own class, star and level; an empty place waits with a plus', () => {
  const piece = create(TEquipmentDbSchema, { iequipmentid: 40032, iuniqid: 7, istarlvl: 3, iclasslvl: 12, ilvl: 45 });
  // The piece and its unique number are handed over before the item is set, so that the cell can
  // draw class 12, star 3 and level 45 from the piece.
  cell.setIsOtherEquipInfo(piece);
  cell.setequipuid(7, 2);
  cell.setItem(40032);
  expect([cell.bg.picture?.key, stars(), cell.equiplvlab.text]).toEqual([
    expect.stringContaining('tile/6'),
    'equipstar,equipstar,equipstar',
    '45',
  ]);
  // Unique number 0 means an empty place.
  cell.setequipuid(0);
  expect([cell.equipaddicon.active, cell.icon.picture]).toEqual([true, null]);
  showAward(cell, create(TCommAwardSchema, { iawardid: 5, iawardnums: 4, itargetid: 5 }));
  expect(cell.numlab.text).toBe('4');
});

test('a list entry clears the marks of the one before', () => {
  const record = () => create(TItemDbSchema, { iitemid: 5, iitemcount: 7 });
  // The marks aren't part of the record's schema, so they are put onto the object beside its own
  // fields.
  cell.updateItem(0, Object.assign(record(), { showLocked: true, bgAndIconColor: '#969696', redPoint: true }));
  cell.updateItem(1, record());
  // Here the red point must be false, not undefined: its node stays and is merely hidden.
  expect([cell.sprLocked.active, cell.icon.node.color, cell.node.getChild('redpoint')?.active]).toEqual([
    false,
    '#ffffff',
    false,
  ]);
});

test('a tap answers the owner; a long press looks inside a packet instead', async () => {
  const taps: number[] = [];
  cell.setCallBack(null, () => taps.push(cell.getItemId()));
  // Touches the middle, where the cell stands, and lets the clock run between touch and release.
  const press = async (seconds: number) => {
    input.touch('touchstart', 0, 0, 0);
    await driver.run(seconds);
    input.touch('touchend', 0, 0, 0);
  };
  cell.setItem(5, 1);
  await press(0.1);
  cell.setItem(1001, 1);
  await press(2.1);
  // The release after 2.1 seconds mustn't count as a tap on 1001, so the list holds the first
  // press alone.
  expect(taps).toEqual([5]);
  expect(driver.node('commonawardpanel')).not.toBeNull();
  // The panel is above the cell now: dragged off, a press is forgotten.
  commpanelmanager.destroyAllPanel();
  input.touch('touchstart', 0, 0, 0);
  input.touch('touchcancel', 0, 0, 0);
  // Longer than the press that opened the panel before, so a cancelled touch must have stopped the
  // wait.
  await driver.run(3);
  expect(driver.node('commonawardpanel')).toBeNull();
});

test('what lies below a passive cell gets the tap', () => {
  let clicks = 0;
  const row = new Node('row').setSize(200, 120);
  row.addComponent(Button).onClick(() => clicks++);
  // Adding the cell to the row takes it off the canvas; it now lies over the row's button.
  canvas.addChild(row.addChild(cell.node));
  cell.setItem(5, 1);
  cell.setCanClickShowDetail(false);
  driver.tap('row');
  expect(clicks).toBe(1);
});

// Somebody needs both a zone and a number; with zone 0 or an empty number the head stands for
// nobody.
test.each([
  [1, '900005', { zoneID: 1, uin: '900005' }],
  [1, '', 'row'],
  [0, '900005', 'row'],
])('zone %i, number "%s": a head answers for somebody, and leaves the tap to its row for nobody', (zone, uin, expected) => {
  const heard: unknown[] = [];
  registeNotificationCenter(userEvent.clickedHeadImage, ({ data }) => heard.push(data), canvas);
  const row = new Node('row').setSize(200, 120);
  row.addComponent(Button).onClick(() => heard.push('row'));
  canvas.addChild(row.addChild(head.node.setPosition(0, 0)));
  // The row has shown somebody else before.
  head.setPlayer(1, '900001');
  // For nobody the head must also give up the touches it took for the first player, or the row
  // would never hear the tap.
  head.setPlayer(zone, uin);
  driver.tap('row');
  // Exactly one entry: a head that answers keeps the tap from its row.
  expect(heard).toEqual([expected]);
});

test('a row shows all that a packet holds: smaller, and at a tap in full size where fingers are too large', async () => {
  const cells = [-100, 0, 100].map((x) => itemCell({ x, size: 80 }));
  const row = new Node('row');
  for (const { node } of cells) row.addChild(node);
  canvas.addChild(row.setPosition(0, -200));
  const things = [1, 5, 9, 31, 32].map((id) => ({ id, num: 66_666 }));
  // Left and right edges of the visible cells; 52 is half a cell's side before scaling.
  const edges = () =>
    row.children.filter(({ active }) => active).map(({ x, scale }) => [x - 52 * scale, x + 52 * scale].map(Math.round));
  fillCells(cells, things.slice(0, 2));
  // Two things leave the cells where they were put: 80 wide around -100 and 0.
  expect(edges()).toEqual([
    [-140, -60],
    [-40, 40],
  ]);
  const counts = () => fillCells(cells, things).map(({ numlab }) => numlab.text);
  expect(counts()).toEqual(Array(5).fill('66666'));
  // The three places reach from -140 to 140, which is 280. Five cells with gaps of 2 share that:
  // (280 - 8) / 5 = 54.4 each.
  expect(edges()).toEqual([
    [-140, -86],
    [-84, -29],
    [-27, 27],
    [29, 84],
    [86, 140],
  ]);
  // The fifth cell wasn't among the three given; it was added by the filling and must answer like
  // the others.
  driver.tap('row/item', 4);
  await driver.run(1);
  expect(driver.node('commoniteminfopanel')?.text).toContain(getItemCF(32)!.sitemname);
  commpanelmanager.destroyAllPanel();

  // Runs even when an expectation fails, so later tests get the usual window back.
  onTestFinished(() => stage.resize(1280, 720));
  stage.resize(667, 375);
  // Cut, not rounded: 6.67 万 reads 6万.
  expect(counts()).toEqual(Array(5).fill('6万'));
  driver.tap('row/item', 4);
  await driver.run(1);
  // In the small window a tap on one cell opens the whole packet, with the five counts written
  // out.
  expect(driver.node('commonawardpanel')?.text.match(/66666/g)).toHaveLength(5);
  // After the crowded filling the cells must return to their first size and places.
  fillCells(cells, things.slice(0, 2));
  expect(edges()).toEqual([
    [-140, -60],
    [-40, 40],
  ]);
});

test('awards that have no room stand beside each other in a smaller size, and a row leaves no cells behind for the next one', () => {
  const row = new Node('awards').setSize(152, 70).addComponent(awardrow);
  Object.assign(row, { size: 70, fromLeft: true });
  canvas.addChild(row.node);
  const things = [1, 5, 6, 9, 31, 32, 33].map((id) => ({ id, num: 1 }));
  const shown = (count: number) => {
    row.show(things.slice(0, count));
    return row.node.children.filter(({ active }) => active).map(({ x, y, scale }) => ({ x, y, side: 104 * scale }));
  };
  // Cells of 70 with a gap of 8 from the left: the centres are at 35 and 35 + 78 = 113. A third
  // would end at 226, beyond the width of 152.
  const few = [
    { x: 35, y: 0, side: 70 },
    { x: 113, y: 0, side: 70 },
  ];
  expect(shown(2)).toEqual(few);
  for (const count of [3, 7]) {
    const boxes = shown(count);
    expect(boxes).toHaveLength(count);
    for (const [i, { x, y, side }] of boxes.entries()) {
      // Seven in one line would get less than 152 / 7 = 21.7 each, so this bound forces them into
      // more than one line.
      expect(side).toBeGreaterThan(30);
      // Inside the row on all sides, with a tenth to spare for rounding.
      expect([x - side / 2 > -0.1, x + side / 2 < 152.1, Math.abs(y) + side / 2 < 35.1]).toEqual([true, true, true]);
      for (const other of boxes.slice(i + 1))
        expect(Math.max(Math.abs(other.x - x), Math.abs(other.y - y))).toBeGreaterThan(side);
    }
  }
  // Seven were shown last, the most this test asks for, so a hundred further fillings with 0 to 7
  // awards must get by with the nodes that exist.
  const cells = row.node.children.length;
  for (let i = 0; i < 100; i++) shown(i % 8);
  expect([row.node.children.length, shown(0), shown(2)]).toEqual([cells, [], few]);
});

// A sixth digit picks the costume: 200011 is general 20001 as he is, 200012 and 200013 add /2 and
// /3 to the key.
test.each([
  [3, 'general/20223/0'],
  [20001, 'general/20001/0'],
  [200011, 'general/20001/0'],
  [200012, 'general/20001/0/2'],
  [200013, 'general/20001/0/3'],
  // A purple general has two costumes.
  [200123, 'general/20012/0/2'],
  [30002, 'beauty/30002/0'],
])('head picture %i is %s', (picture, key) => {
  head.setCreateRoleImage(picture, 12);
  expect(pictureOf(head)).toContain(key);
  expect(head.numlab.text).toBe('12');
  // An unknown number takes the old picture away rather than leaving somebody else's face.
  head.setCreateRoleImage(99_999);
  expect(head.icon.picture).toBeNull();
});

test('in a ranking the player’s own head has a frame that moves', async () => {
  // Until the frame's node exists, reading it throws and `waitFor` tries again.
  const isLit = (zone: number) => {
    head.createByServerData(create(TScoreRankPlayerSchema, { izoneid: zone, suid: getUin(), ivisualid: 3 }));
    return vi.waitFor(() => head.node.getChild('itemframeffect')!.active);
  };
  // The same number in the next zone is another player. The own head goes first, so the frame's
  // node is there when the stranger's is read.
  expect([await isLit(getZoneID()), await isLit(getZoneID() + 1)]).toEqual([true, false]);
});

test('a head reads any record of a player and leaves strange ones alone', () => {
  // The number comes from `shqualitylvl` here, and frame 70007 is found as border 7.
  head.createByServerData(create(TFlyingKitePlayerSchema, { igeneralid: 20003, shqualitylvl: 8, iheadframe: 70007 }));
  const shown = pictureOf(head);
  expect([shown, head.numlab.text, head.sprFrame.picture?.key]).toEqual([
    expect.stringContaining('20003'),
    '8',
    expect.stringContaining('headborder/7'),
  ]);
  const errors: unknown[] = [];
  const { error } = reporter;
  // Collects the report instead of letting it out; the first part of each call is enough to count
  // them.
  reporter.error = (...parts) => errors.push(parts[0]);
  head.createByServerData(create(TItemDbSchema, { iitemid: 5 }) as never);
  // Put back before the expectations, so that a failing one can't leave the reporter replaced.
  reporter.error = error;
  expect(errors).toHaveLength(1);
  // An item is no player: it is reported once, and the head keeps its picture.
  expect(pictureOf(head)).toBe(shown);
});
