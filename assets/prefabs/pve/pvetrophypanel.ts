/*
 * Builds the dialog that shows what was won, as a grid of trophies under a title sign, with a
 * hidden flag for doubled rewards. It has no close button, so the confirm button is the way out.
 */
import { cornerFlag } from '../../../src/art/cells';
import { pvetrophypanel } from '../../../src/common/pvetrophypanel';
import { Label } from '../../../src/engine';
import { add, button, dialogPanel, image, label, scrollList, titleSign } from '../../../src/kit';
import buildTrophy from './pvetrophyitem';

/**
 * Five cells of 112 with four gaps of 4 take 576 of the grid's 580; a sixth would not fit.
 */
const PER_LINE = 5;

export default () => {
  const scrollview = scrollList({
    name: 'scrollview',
    width: 580,
    height: 264,
    y: 18,
    kind: 'grid',
    perLine: PER_LINE,
    gap: 4,
    cell: buildTrophy,
  });
  const sign = titleSign('恭喜获得', { y: 188 });
  const doubleNode = add(
    image(cornerFlag(86, 32), { name: 'doubleNode', x: -268, y: 150, active: false }),
    label({ type: 'button', size: 18, text: '×2', x: -4, y: 1 }),
  ).node;
  return dialogPanel(
    'pvetrophypanel',
    { size: [660, 380], close: false },
    sign,
    scrollview,
    doubleNode,
    button('confirmbtn', { tip: 'anotherconfirm', y: -142, width: 160 }),
  ).with(pvetrophypanel, { scrollview, lblTitle: sign.getComponentInChildren(Label)!, doubleNode });
};
