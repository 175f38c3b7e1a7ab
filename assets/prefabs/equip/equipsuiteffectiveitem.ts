/*
 * Builds a card with a name and two lines of text below it, all on one tray, and gives the three
 * labels to the component.
 */
import { trayPicture } from '../../../src/art/awards';
import { equipsuiteffectiveitem } from '../../../src/items/equipment/equipsuiteffectiveitem';
import { group, image, label, left } from '../../../src/kit';

const SIZE = { width: 520, height: 116 };

export default () => {
  // Leaves a margin of 22 on both sides. Each label spreads this first, so its own values win, as
  // size 23 does for the name.
  const text = { ...left, size: 19, x: -SIZE.width / 2 + 22, width: SIZE.width - 44 } as const;
  const lblName = label({ ...text, name: 'lblName', type: 'board', size: 23, y: 34 });
  const lblTwo = label({ ...text, name: 'lblTwo', y: 1 });
  const lblFour = label({ ...text, name: 'lblFour', y: -30 });
  const tray = image(trayPicture(SIZE.width, SIZE.height), SIZE);
  return group({ name: 'equipsuiteffectiveitem', ...SIZE }, tray, lblName, lblTwo, lblFour).with(equipsuiteffectiveitem, {
    lblName,
    lblTwo,
    lblFour,
  });
};
