/*
 * Builds the panel for choosing beauties. The left side stacks the demands, three places for the
 * chosen, the sums of four natures and the confirm button; the right side has tabs above a grid of
 * candidates. Nothing is filled in here: the component receives the widgets, and also sign as
 * signOf, so that it can find the emblem of a nature by number.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, dividerPicture, emptyTile } from '../../../src/art/kit';
import { pvebeautyhead } from '../../../src/campaign/level/pvebeautyhead';
import { pvebeautypanel } from '../../../src/campaign/level/pvebeautypanel';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, paperPanel, scrollList, tabs, touchable } from '../../../src/kit';
import { drawButton } from '../wantedscene/drawbutton';
import buildCandidate from './pvebeautylistitem';

const SIDE = { x: -354, width: 290 };
const NATURES = [1, 2, 3, 4];

const sign = (nature: number) => emblem(`beautynature${nature}`);

/**
 * Builds one place for a chosen beauty, with the empty tile under the cell. Index i runs from 0 to
 * 2, and i - 1 centres the three on the side: x is -444, -354 and -264.
 */
function place(i: number) {
  const cell = itemCell({ size: 76, tells: false });
  const empty = image(emptyTile(76), { width: 76, height: 76 }).node;
  const node = group({ name: `head_${i}`, width: 80, height: 80, x: SIDE.x + (i - 1) * 90, y: 50 }, empty, cell);
  touchable(node);
  return node.with(pvebeautyhead, { cell, empty });
}

export default () => {
  // These start without a picture, since the demanded natures are not known while building.
  const demands = [34, 80].map((x) => image(null, { x, width: 38, height: 38 }));
  const specialnamelab = label({
    name: 'specialnamelab',
    type: 'heading',
    size: 20,
    color: '#B8200F',
    align: 'left',
    width: 150,
    x: 56,
  });
  const caption = (tip: string) => label({ name: tip, tip, size: 18, align: 'left', width: 110, x: -68 });
  const heads = [0, 1, 2].map(place);
  const attlab = NATURES.map((nature) =>
    label({ name: `attlab_${nature}`, type: 'number', size: 20, align: 'left', width: 70, x: 30 }),
  );
  // Lays the sums out two by two: i % 2 gives the column and the halved i the line. For i = 3 that
  // is x = -354 - 76 + 140 = -290 and y = -16 - 38 = -54. Natures count from 1 and i from 0, hence
  // sign(i + 1).
  const sums = attlab.map((lab, i) =>
    group(
      { x: SIDE.x - 76 + (i % 2) * 140, y: -16 - Math.floor(i / 2) * 38 },
      image(sign(i + 1), { width: 32, height: 32, x: -34 }),
      lab,
    ),
  );
  // The first tab stands for all, so nature n belongs to toggle n + 1, and nature 4 to toggle5.
  // The nature names are fetched while the panel is built, so the texts must be available by then.
  const sorts = tabs(
    [
      { name: 'toggle1', tip: 'all' },
      ...NATURES.map((nature) => ({ name: `toggle${nature + 1}`, text: getTips(`beautyatt${nature}`) })),
    ],
    { x: 158, y: 186, gap: 6, tabWidth: 108 },
  );
  // Four cards of 134 and three gaps of 8 take 560 of the 566. A wider card or gap needs a wider
  // list or a smaller perLine.
  const list = scrollList({
    name: 'list',
    width: 566,
    height: 366,
    x: 158,
    y: -24,
    kind: 'grid',
    perLine: 4,
    gap: 8,
    cell: buildCandidate,
  });
  // Stays empty here and keeps a spot free between the lower sums at -54 and okbtn at -168.
  const vitnode = group({ name: 'vitnode', x: SIDE.x, y: -102 });
  const okbtn = drawButton('okbtn', { kind: 'red', tip: 'confirm', x: SIDE.x, y: -168, width: 190 });
  return paperPanel(
    'pvebeautypanel',
    { size: [1040, 476], title: '请谁登台', valance: 'bamboo' },
    image(cardPicture('normal', SIDE.width, 420), { x: SIDE.x, y: -2, width: SIDE.width, height: 420 }),
    group({ x: SIDE.x, y: 178 }, caption('charmdemand'), ...demands),
    group({ x: SIDE.x, y: 138 }, caption('specialdemand'), specialnamelab),
    image(dividerPicture(240), { x: SIDE.x, y: 110 }),
    ...heads,
    ...sums,
    vitnode,
    okbtn,
    sorts.node,
    list,
  ).with(pvebeautypanel, {
    heads: heads.map((node) => node.getComponent(pvebeautyhead)!),
    attlab,
    demands,
    specialnamelab,
    tabs: sorts.toggles,
    list,
    signOf: sign,
    vitnode,
    okbtn,
  });
};
