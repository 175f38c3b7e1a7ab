import { emblem } from '../../../src/art/emblem';
import { bubblePicture, buttonPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvelevelinfonewpanel } from '../../../src/campaign/level/pvelevelinfonewpanel';
import type { Node } from '../../../src/engine';
import { button, group, image, label, paperPanel, row, window } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildPlayer from './player';
import buildHead from './pvelinehead';

const STAGE = { width: 944, height: 208, y: 96 };

/** A footlight with the number of its level; the current one burns. */
function step(text: string, current: boolean): Node {
  const [width, height] = text ? [52, 40] : [26, 18];
  const plate = image(buttonPicture(current ? 'red' : text ? 'gold' : 'wood', 'normal', width, height), { width, height });
  return group({ name: 'step', width, height }, plate, text && label({ type: 'number', size: 24, text, y: 2 }));
}
const land = (chapter: number) => image(landPicture(chapter), { name: 'land', ...STAGE, y: 20 }).node;

/** Speaks up for a button below it. */
const hint = (name: string, tip: string, x: number) =>
  group(
    { name, x, y: -34, active: false },
    image(bubblePicture('none', 210, 44), { width: 210, height: 44 }),
    label({ tip, size: 16, width: 196 }),
  );

export default () => {
  const steps = group({ name: 'steps', y: -84 });
  const playerzone = group({ name: 'playerzone', width: STAGE.width, height: STAGE.height });
  const stage = window({ name: 'stage', ...STAGE }, playerzone, steps);
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 24, width: 210 });
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -464, y: -122, height: 110, spaceX: 8 });
  const lineup = medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 54, x: 116, y: -118 });
  const stronger = medal('btnBeStronger', { pictures: [emblem('rise')], text: '变强', side: 54, x: 188, y: -118 });
  const quick = medal('btnFastLvUp', { pictures: [emblem('horse')], text: '快升', side: 54, ring: 'green', x: 260, y: -118 });
  const chest = medal('btnwinaward', { pictures: [emblem('chest')], text: '首胜礼', side: 54, ring: 'plum', x: 424, y: 140 });
  const btnCenter = button('confirmbtn', { tip: 'assassination_', x: 388, y: -118, width: 150, height: 66, size: 30 });
  const lblOpenLv = label({ name: 'lblOpenLv', size: 22, type: 'board' });
  const nodeNotOpen = group(
    { name: 'nodeNotOpen', x: 388, y: -108, active: false },
    image(buttonPicture('wood', 'disabled', 150, 56), { width: 150, height: 56 }),
    lblOpenLv,
  );
  const lblTimeToTargetLv = label({ name: 'lblTimeToTargetLv', type: 'note', size: 15, x: 388, y: -156, width: 190 });
  const ssrtipsnode = hint('ssrtipsnode', 'ssrnotinteam', 116);
  const quicktipsnode = hint('quicktipsnode', 'quicklvup', 260);
  const board = group({ name: 'levelboard', x: -330, y: 176 }, image(nameBoard(230, 42), { width: 230, height: 42 }), lblLevel);
  return paperPanel(
    'pvelevelinfonewpanel',
    { size: [1000, 470], title: 'levelinfo', valance: 'bamboo' },
    stage,
    board,
    label({ tip: 'enemyinfo', size: 18, align: 'left', width: 120, x: -404, y: -36 }),
    image(dividerPicture(420), { x: -130, y: -36 }),
    listEnemy,
    lineup,
    stronger,
    quick,
    chest,
    btnCenter,
    nodeNotOpen,
    lblTimeToTargetLv,
    ssrtipsnode,
    quicktipsnode,
  ).with(pvelevelinfonewpanel, {
    lblLevel,
    listEnemy,
    btnCenter,
    nodeNotOpen,
    lblOpenLv,
    lblTimeToTargetLv,
    btnEmbattle: lineup,
    btnBeStronger: stronger,
    btnFastLvUp: quick,
    ssrtipsnode,
    quicktipsnode,
    steps,
    playerzone,
    make: { player: buildPlayer, head: buildHead, step, land },
  });
};
