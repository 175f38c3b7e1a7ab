/*
 * Builds the level panel with a stage, where the player's figures face an enemy above a line of
 * level markers. Below are the enemy list and the ways into the level, which levelways supplies as
 * parts to place and fields to pass on. The stage starts empty. Its contents depend on the level,
 * so the component gets builder functions under make and creates them itself.
 */
import { emblem } from '../../../src/art/emblem';
import { buttonPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { lampPicture, landPicture } from '../../../src/art/lands';
import { pvelevelinfonewpanel } from '../../../src/campaign/level/pvelevelinfonewpanel';
import type { Node } from '../../../src/engine';
import { figureOf, group, image, label, paperPanel, row, window } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import { levelways } from './levelways';
import buildPlayer from './player';
import buildHead from './pvelinehead';

const STAGE = { width: 944, height: 208, y: 96 };

/** A footlight with the number of its level; the current one burns, and beyond the last there are small dark lamps. */
function step(text: string, current: boolean): Node {
  const size = { width: 52, height: 40 };
  // Empty text stands for a place beyond the last level and wins over current.
  if (!text) return group({ name: 'step', ...size }, image(lampPicture('locked'), { scale: 0.6, y: 8 }));
  const plate = image(buttonPicture(current ? 'red' : 'gold', 'normal', size.width, size.height), size);
  return group({ name: 'step', ...size }, plate, label({ type: 'number', size: 24, text, y: 2 }));
}
/**
 * The y after the spread replaces the stage's own 96, which is its place in the panel and would
 * otherwise shift the picture as well.
 */
const land = (chapter: number) => image(landPicture(chapter), { name: 'land', ...STAGE, y: 20 }).node;

export default () => {
  // Markers 40 high around -84 reach down to -104, exactly the stage's lower edge.
  const steps = group({ name: 'steps', y: -84 });
  const playerzone = group({ name: 'playerzone', width: STAGE.width, height: STAGE.height });
  const foe = group({ name: 'foe', x: 262, y: -50 });
  const stage = window({ name: 'stage', ...STAGE }, playerzone, foe, steps);
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 24, width: 210 });
  // Anchored at the left, so the heads line up from x -464 however many there are.
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -464, y: -122, height: 110, spaceX: 8 });
  const chest = medal('btnwinaward', { pictures: [emblem('chest')], text: '首胜礼', side: 54, ring: 'plum', x: 424, y: 140 });
  const ways = levelways(116, -118, { x: 388, width: 150 });
  // Listed after the stage in the panel, so it lies over the stage's upper left corner.
  const board = group({ name: 'levelboard', x: -330, y: 176 }, image(nameBoard(230, 42), { width: 230, height: 42 }), lblLevel);
  return paperPanel(
    'pvelevelinfonewpanel',
    { size: [1000, 470], title: 'levelinfo', valance: 'bamboo' },
    stage,
    board,
    label({ tip: 'enemyinfo', size: 18, align: 'left', width: 120, x: -404, y: -36 }),
    image(dividerPicture(420), { x: -130, y: -36 }),
    listEnemy,
    chest,
    ...ways.parts,
  ).with(pvelevelinfonewpanel, {
    lblLevel,
    listEnemy,
    ...ways.fields,
    steps,
    playerzone,
    foe,
    chest,
    make: { player: buildPlayer, head: buildHead, foe: (id) => figureOf(id, { tall: 128, facing: 'left' }).node, step, land },
  });
};
