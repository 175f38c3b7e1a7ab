/*
 * Shows another player before a fight: his figure, name and power at the left, his formation and
 * the awards at the right, and below them the count of challenges and the button to start. The row
 * and the list are built empty. pveopponentinfopanel gets them with buildHead as a factory, so it
 * can make as many heads as the formation needs.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { pveopponentinfopanel } from '../../../src/campaign/map/pveopponentinfopanel';
import { itemCell, playerHead } from '../../../src/common/cells';
import { button, image, label, paperPanel, row, scrollList } from '../../../src/kit';
import { nook } from '../common/nook';
import { medal } from '../mainscene/medal';
import buildHead from './pvelinehead';

export default () => {
  const face = playerHead({ x: -78, y: 120, size: 62 });
  const lblNickName = label({ name: 'lblNickName', type: 'board', size: 22, width: 206, y: -102 });
  const lblTotalPower = label({ name: 'lblTotalPower', type: 'number', size: 20, color: '#FFD25A', x: 14, y: -130 });
  // His first general stands before his camp.
  const { node: who, actor } = nook(
    { name: 'who', x: -300, y: -6, width: 244, height: 334, floor: 14, land: 0.5, scale: 0.42, ahead: 62 },
    face,
    lblNickName,
    image(emblem('sword'), { x: -52, y: -130, width: 28, height: 28 }),
    lblTotalPower,
  );
  const text = { size: 18, align: 'left', anchor: [0, 0.5], x: -150 } as const;
  // Anchored at its left end, the row grows to the right from -152 and stays under its caption
  // however many heads it holds.
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -152, y: 80, height: 100, spaceX: 8 });
  // Six cells of 78 take 468 of the 540 in a line, and a height of 88 shows one line at a time.
  const listAward = scrollList({
    width: 540,
    height: 88,
    x: 124,
    y: -46,
    kind: 'grid',
    perLine: 6,
    gap: 0,
    bar: false,
    cell: () => itemCell({ size: 78 }).node,
  });
  const lblPkNums = label({ name: 'lblPkNums', type: 'number', size: 19, color: '#B8200F' });
  // Caption and count are one row, so the number keeps its gap whatever the caption's length, and
  // hiding countLine takes both away.
  const countLine = row(
    { name: 'countLine', x: -64, y: -136, anchor: [0, 0.5], gap: 8 },
    label({ tip: 'challengeplayertimeperday', size: 17 }),
    lblPkNums,
  );
  return paperPanel(
    'pveopponentinfopanel',
    { size: [880, 430], title: 'playerinfo', valance: 'bamboo' },
    who,
    label({ ...text, tip: 'defensiveformation', y: 146 }),
    listEnemy,
    image(dividerPicture(520), { x: 124, y: 16 }),
    listAward,
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 54, x: -112, y: -136 }),
    countLine,
    button('confirmbtn', { tip: 'challenge', width: 170, height: 60, size: 26, x: 314, y: -140 }),
  ).with(pveopponentinfopanel, {
    face,
    actor,
    lblNickName,
    lblTotalPower,
    listEnemy,
    listAward,
    countLine,
    lblPkNums,
    make: { head: buildHead },
  });
};
