/*
 * Lays out the treasure house: a cabinet of 24 boxes on the left, and a side card with the main
 * award, texts and buttons on the right. Real boxes belong in awardlayout, while a separate hidden
 * set of lids plays the shuffle over the same spot. The component gets builders for boxes, the
 * main award and the way down, and makes those nodes itself. A hidden veil over the cabinet calls
 * hurry() when touched.
 */
import { lidPicture, wayDown } from '../../../src/art/fair/boxes';
import { cardPicture, signMedal, wellPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { ClipPlayer, Layout } from '../../../src/engine';
import { button, group, image, label, pictureButton, touchable } from '../../../src/kit';
import { treasurehousemodule } from '../../../src/offers/activities/treasure/treasurehousemodule';
import buildCell from '../pet/petdismissitem';
import { PAGE } from './goodchargepanel';
import buildBox, { BOX } from './treasurehouseitem';

const [COLUMNS, ROWS] = [6, 4];
/**
 * Pitch from box to box, gap included: 81 across and 107 down.
 */
const [ACROSS, DOWN] = [BOX.width + 5, BOX.height + 9];
const CABINET = { width: COLUMNS * ACROSS + 30, height: PAGE.height - 4 };
/**
 * Sets the cabinet, 516 wide, flush with the page's left edge. RIGHT does the same for the side
 * card at the other edge, which leaves 6 between them.
 */
const LEFT = (CABINET.width - PAGE.width) / 2;
const SIDE = { width: PAGE.width - CABINET.width - 6, height: PAGE.height - 8 };
const RIGHT = (PAGE.width - SIDE.width) / 2;

/**
 * Row by row from the upper left, measured from the cabinet's centre. Box 7 is column 1 of row 1,
 * so x is -1.5 * 81 = -121.5 and y is 0.5 * 107 = 53.5.
 */
const places = Array.from({ length: COLUMNS * ROWS }, (_, i) => ({
  x: ((i % COLUMNS) - (COLUMNS - 1) / 2) * ACROSS,
  y: ((ROWS - 1) / 2 - Math.floor(i / COLUMNS)) * DOWN,
}));

/** All boxes gather in the middle, and nobody knows any more which is which. */
function shuffled() {
  const boxes = places.map((place, i) => image(lidPicture(BOX.width, BOX.height), { name: `box${i}`, ...place }));
  const node = group({ name: 'turnoveranis', x: LEFT, active: false }, ...boxes);
  const player = node.addComponent(ClipPlayer);
  const tracks = places.flatMap((place, i) => {
    // Since 7 and 24 share no factor, every box gets a different goal: 0 goes to 5, 1 to 12, 2 to
    // 19. None returns to its own place. Other counts of boxes need this checked again, or two
    // lids could end on one spot.
    const to = places[(i * 7 + 5) % places.length];
    // Columns start one after another, the last 0.15 late. Its final key falls at 1.25, inside the
    // clip's 1.3 seconds.
    const late = (i % COLUMNS) * 0.03;
    return (['x', 'y'] as const).map((property) => ({
      path: `box${i}`,
      property,
      keys: [
        [0.15 + late, place[property], 'inout'],
        [0.55 + late, place[property] * 0.06, 'inout'],
        [0.7, place[property] * -0.06, 'inout'],
        [1.1 + late, to[property]],
      ] as const,
    }));
  });
  player.clips = [{ name: 'cards', seconds: 1.3, tracks }];
  return player;
}

/** The light in the found box, and the way to the layer below. */
function way() {
  const node = group({ name: 'guigu_light_01', width: 330, height: 400 }, image(wayDown()));
  touchable(node);
  return node;
}

export default () => {
  const awardlayout = group({ name: 'awardlayout', x: LEFT, width: COLUMNS * ACROSS, height: ROWS * DOWN });
  // The layout wants gaps, not pitch, so the box size comes off again: 5 across and 9 down. Six
  // boxes then take 481 of the 486 available, and a seventh has to wrap.
  const rules = { kind: 'grid', spaceX: ACROSS - BOX.width, spaceY: DOWN - BOX.height, fits: false } as const;
  awardlayout.addComponent(Layout).set(rules);
  const turnoveranis = shuffled();
  const titlelab = label({ name: 'titlelab', type: 'title', size: 36, color: '#B8200F', x: RIGHT - 12, y: 208, width: 170 });
  const lblTime = label({ name: 'lblTime', type: 'note', size: 16, color: '#2F7A34', x: RIGHT, y: 162, width: 248, lines: 2 });
  const mainawardnode = group({ name: 'mainawardnode', x: RIGHT, y: 74 });
  const mainawardlab = label({ name: 'mainawardlab', type: 'heading', size: 21, x: RIGHT, y: -5, width: 200 });
  const awardtiplab = label({ name: 'awardtiplab', size: 17, x: RIGHT, y: -38, width: 240, lines: 2 });
  const itemlabnode = group({ name: 'itemlabnode', x: RIGHT, y: -75 });
  const wide = { width: 216, height: 66, size: 25, x: RIGHT, y: -141 };
  const btnopen = button('btnopen', { kind: 'red', text: '开始寻宝', ...wide }).node;
  // Lies exactly where btnopen does and starts hidden; showing both would stack them.
  const btnonekey = button('btnonekey', { kind: 'red', text: '全部打开', ...wide, active: false }).node;
  const place = image(wellPicture(132, 132), { name: 'place', x: RIGHT, y: 74 });
  touchable(place.node);
  // Covers the cabinet alone, so the side card stays outside it.
  const veil = group({ name: 'veil', x: LEFT, ...CABINET, active: false });
  const node = group(
    { name: 'treasurehousemodule', ...PAGE },
    image(lacquerBoard(CABINET.width, CABINET.height), { x: LEFT }),
    image(cardPicture('normal', SIDE.width, SIDE.height), { x: RIGHT, ...SIDE }),
    place,
    awardlayout,
    turnoveranis.node,
    titlelab,
    lblTime,
    mainawardnode,
    mainawardlab,
    awardtiplab,
    itemlabnode,
    btnopen,
    btnonekey,
    button('btnawardlist', { kind: 'wood', tip: 'awardlist', width: 170, height: 58, size: 20, x: RIGHT, y: -205 }),
    pictureButton('btnHelp', signMedal('help', 36), { x: RIGHT + SIDE.width / 2 - 26, y: 208 }),
    veil,
  );
  const result = node.with(treasurehousemodule, {
    ...{ lblTime, titlelab, itemlabnode, mainawardnode, mainawardlab, awardtiplab, awardlayout },
    ...{ btnopen, btnonekey, turnoveranis, veil },
    ...{ awardprefab: buildBox, mainawardprefab: buildCell, nextlayerenterani: way },
  });
  touchable(veil, () => node.getComponent(treasurehousemodule)!.hurry());
  return result;
};
