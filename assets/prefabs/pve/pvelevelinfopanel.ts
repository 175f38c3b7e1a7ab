import { emblem } from '../../../src/art/emblem';
import { bubblePicture, buttonPicture, cardPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvelevelinfopanel } from '../../../src/campaign/level/pvelevelinfopanel';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, paperPanel, row, scrollList, window } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildHead from './pvelinehead';

const VIEW = { width: 400, height: 190 };

/** Speaks up for a button below it. */
const hint = (name: string, tip: string, x: number) =>
  group(
    { name, x, y: -46, active: false },
    image(bubblePicture('none', 210, 44), { width: 210, height: 44 }),
    label({ tip, size: 16, width: 196 }),
  );
const caption = (words: { tip?: string; text?: string }, x: number, y: number, width: number) => [
  label({ ...words, type: 'heading', size: 20, align: 'left', width: 120, x: x - width / 2 + 60, y }),
  image(dividerPicture(width - 130), { x: x + 60, y }),
];

export default () => {
  const view = image(null, { name: 'view', ...VIEW });
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 25, width: 190, y: 2 });
  const land = group(
    { name: 'land', x: -262, y: 96 },
    image(cardPicture('normal', VIEW.width + 18, VIEW.height + 20), { width: VIEW.width + 18, height: VIEW.height + 20, y: -1 }),
    window({ name: 'window', ...VIEW }, view),
    group({ x: -84, y: 74 }, image(nameBoard(210, 42), { width: 210, height: 42 }), lblLevel),
  );
  const listAward = scrollList({
    name: 'listAward',
    width: 480,
    height: 100,
    x: 214,
    y: 96,
    kind: 'row',
    gap: 10,
    cell: () => itemCell({ size: 84 }).node,
  });
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -470, y: -112, height: 126, spaceX: 8 });
  const [lineup, stronger, quick] = [
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 54, x: 130, y: -122 }),
    medal('btnBeStronger', { pictures: [emblem('rise')], text: '变强', side: 54, x: 202, y: -122 }),
    medal('btnFastLvUp', { pictures: [emblem('horse')], text: '快升', side: 54, ring: 'green', x: 274, y: -122 }),
  ];
  const btnCenter = button('confirmbtn', { tip: 'assassination_', x: 396, y: -122, width: 140, height: 66, size: 30 });
  const lblOpenLv = label({ name: 'lblOpenLv', size: 21, type: 'board' });
  const nodeNotOpen = group(
    { name: 'nodeNotOpen', x: 396, y: -112, active: false },
    image(buttonPicture('wood', 'disabled', 140, 56), { width: 140, height: 56 }),
    lblOpenLv,
  );
  const lblTimeToTargetLv = label({ name: 'lblTimeToTargetLv', type: 'note', size: 15, x: 396, y: -162, width: 180 });
  const [ssrtipsnode, quicktipsnode] = [hint('ssrtipsnode', 'ssrnotinteam', 130), hint('quicktipsnode', 'quicklvup', 274)];
  return paperPanel(
    'pvelevelinfopanel',
    { size: [1000, 470], title: 'levelinfo', valance: 'bamboo' },
    land,
    ...caption({ text: '首胜礼' }, 214, 170, 480),
    listAward,
    ...caption({ tip: 'enemyinfo' }, -180, -34, 560),
    listEnemy,
    lineup,
    stronger,
    quick,
    btnCenter,
    nodeNotOpen,
    lblTimeToTargetLv,
    ssrtipsnode,
    quicktipsnode,
  ).with(pvelevelinfopanel, {
    view,
    lblLevel,
    listAward,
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
    make: { head: buildHead, land: (chapter) => landPicture(chapter, VIEW.width, VIEW.height) },
  });
};
