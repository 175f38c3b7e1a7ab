/*
 * Builds a tabbed panel with four pages: a general with his team, resources with ways to get them,
 * line-ups with advice, and questions with answers. All pages are built at once and passed to the
 * wantstrongpanel component as a list beside the toggles. The first page carries a strongpage
 * component that holds its own parts, and the panel gets a reference to it; the parts of the other
 * three go straight to the panel.
 */
import { wellPicture } from '../../../src/art/kit';
import { floorRing } from '../../../src/art/limelight';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { getTips } from '../../../src/data/configdata';
import { petactor } from '../../../src/generals/scene/petactor';
import { strongpage } from '../../../src/items/strong/strongpage';
import { strongTabs, wantstrongpanel } from '../../../src/items/strong/wantstrongpanel';
import { emptyNote, group, image, label, listView, paperPanel, put, scrollList, valueBar } from '../../../src/kit';
import { modeTabs, tabRow } from '../bag/itemsheet';
import buildHead from '../pve/pvelinehead';
import { nook } from './nook';
import buildRow from './wantstrongitem1';
import buildThing from './wantstrongitem2';
import buildLineup from './wantstrongitem3';
import buildAnswer from './wantstrongitem4';
import buildQuestion from './wantstrongitem5';

const [WIDTH, HEIGHT] = [1010, 560];
/**
 * The two columns must not meet: this one runs from -83 to 483 and SIDE from -477 to -111, a gap
 * of 28 between them.
 */
const LIST = { width: 566, height: 478, x: 200, y: -12 };
const SIDE = { width: 366, height: 478, x: -294, y: -12 };
const NOOK = { width: 372, height: 316, floor: -62 };

/** The general on his boards, what he is worth, and the others of the team. */
function strong() {
  // The holder sits at -158 + 26 = -132, close to the lower edge of the frame. As an extra part of
  // the nook it is added after the frame, not inside the window that holds the general.
  const nameholder = group({ name: 'nameholder', y: -NOOK.height / 2 + 26 });
  const { node: stage, actor } = nook({ ...NOOK, x: SIDE.x, y: 82 }, nameholder);
  const bar = valueBar('gold', { name: 'total', width: 230, height: 24, x: SIDE.x + 60, y: -96, text: true });
  const caption = label({ tip: 'highestscore/service', type: 'note', size: 16, x: SIDE.x - 118, y: -96, width: 122 });
  const team = label({ text: '我的阵容', type: 'note', size: 16, x: SIDE.x, y: -130 });
  // The nodes are named head1 to head5, since i starts at -2. Their x runs from -442 to -146 in
  // steps of 74, centred on the side column.
  const heads = [-2, -1, 0, 1, 2].map(
    (i) => put(buildHead(), { name: `head${i + 3}`, x: SIDE.x + i * 74, y: -188, scale: 0.66 }).getComponent(pvelinehead)!,
  );
  const list = listView({ ...LIST, name: 'parts', spaceY: 7, cell: buildRow, bar: false });
  return group({ name: 'page_strong' }, stage, bar, caption, team, ...heads, list).with(strongpage, {
    actor,
    nameholder,
    bar,
    heads,
    list,
  });
}

/** What a line-up rests on. */
function advice() {
  // Centred at 262, this sheet runs from 42 to 482, so it stays clear of the wider line-up list,
  // which ends at 17.
  const width = 440;
  const left = { anchor: [0, 0.5], align: 'left', x: -width / 2 + 26 } as const;
  // The colon has to follow the translated words, so the text is put together here, once, when the
  // panel is built, and not given as a tip key.
  const caption = (tip: string, y: number) => label({ ...left, type: 'note', size: 18, text: `${getTips(tip)}：`, y });
  const text = (name: string, y: number) => label({ ...left, name, type: 'heading', size: 23, y, width: width - 52 });
  const [lblCore, lblBook] = [text('lblCore', 172), text('lblBook', 100)];
  const lblBookDesc = label({ ...left, name: 'lblBookDesc', size: 19, lines: 3, y: 2, width: width - 52, valign: 'top' });
  // Two small stands at -96 and 96, each with an actor of its own. The actors are fetched from the
  // nodes below, in the same order, left one first.
  const cores = [-1, 1].map((side) =>
    group({ name: 'core', x: side * 96, y: -218, scale: 0.26 }, image(floorRing())).with(petactor),
  );
  const node = group(
    { name: 'advice', x: 262, y: SIDE.y },
    image(wellPicture(width, SIDE.height), { width, height: SIDE.height }),
    caption('corehero', 206),
    lblCore,
    caption('recommendedformation', 134),
    lblBook,
    caption('lineupanalysis', 62),
    lblBookDesc,
    ...cores,
  );
  return { node, lblCore, lblBook, lblBookDesc, cores: cores.map((core) => core.getComponent(petactor)!) };
}

export default () => {
  const page = strong();
  const resources = listView({ ...SIDE, name: 'resources', cell: buildThing, bar: false });
  const ways = listView({ ...LIST, name: 'ways', spaceY: 7, cell: buildRow, bar: false });
  // Width and x come after the spread because they override those of SIDE: the list becomes 486
  // wide, as its rows are, and runs from -469 to 17.
  const lineups = listView({ ...SIDE, name: 'lineups', width: 486, x: -226, cell: buildLineup, bar: false });
  // The node goes into the page; all the other fields go to the component through the spread
  // below. A field added to what advice returns therefore reaches wantstrongpanel as well.
  const { node: words, ...labels } = advice();
  const questions = listView({ ...SIDE, name: 'questions', cell: buildQuestion, bar: false });
  const answers = scrollList({ ...LIST, name: 'answers', cell: buildAnswer, bar: false });
  const pages = [
    page,
    group({ name: 'page_getres' }, resources, ways),
    group({ name: 'page_lineup' }, lineups, words),
    group({ name: 'page_faq' }, questions, answers),
  ];
  const empty = emptyNote({ name: 'empty', tip: 'nopetfoundtip' }).node;
  const toggles = modeTabs(strongTabs, { x: 0, width: WIDTH, height: HEIGHT });
  return paperPanel(
    'wantstrongpanel',
    { size: [WIDTH, HEIGHT], title: 'iwantstrong', x: 50 },
    tabRow(toggles),
    empty,
    ...pages,
  ).with(wantstrongpanel, {
    toggles,
    pages,
    empty,
    strong: page.getComponent(strongpage)!,
    resources,
    ways,
    lineups,
    ...labels,
    questions,
    answers,
  });
};
