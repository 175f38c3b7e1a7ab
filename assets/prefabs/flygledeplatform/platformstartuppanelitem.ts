/*
 * Draws the card for one kind of kite, with its picture, its cost and its start button, and
 * attaches the component that works on them. The kind decides the picture, the button's name and
 * the button's place. The default export is a bamboo card, while the startup panel calls
 * startupCard for both kinds.
 */
import { cardPicture, wellPicture } from '../../../src/art/kit';
import { type KiteKind, kitePicture } from '../../../src/art/kites/kite';
import { itemCell } from '../../../src/common/cells';
import { button, checkBox, group, image, label, toOwner } from '../../../src/kit';
import { platformstartuppanelitem } from '../../../src/outings/kites/platformstartuppanelitem';

const CARD = { width: 440, height: 466 };

/** One of the two kites on its card. */
export function startupCard(kind: KiteKind) {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 26, color: '#8A2E26', y: 200, width: 400 });
  const lblIntro = label({ name: 'lblIntro', size: 19, y: -24, width: 390, lines: 2 });
  // The three cost columns stand at x -20, 84 and 188. Cell and amount stay paired in one object,
  // so the component can fill both by the same index.
  const costs = [0, 1, 2].map((i) => {
    const x = -20 + i * 104;
    return {
      cell: itemCell({ name: `item${i}`, size: 66, x, y: -98 }),
      lblAmount: label({ name: 'lblAmount', type: 'number', size: 17, x, y: -146, width: 102 }),
    };
  });
  const toggle = checkBox('publictravel', { tip: 'publictravel', checked: true, x: -120, y: -196 });
  toggle.onClick(toOwner);
  // The bamboo button stands right of the check box at 96, while the other kind has its button in
  // the middle at 0.
  const start = button(`btnStart_${kind}`, {
    tip: 'openstart',
    width: 170,
    height: 56,
    size: 24,
    x: kind === 'bamboo' ? 96 : 0,
    y: -196,
  });
  // The well picture comes before the cost label and the cells, which lie on it.
  return group(
    { name: 'platformstartuppanelitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    lblTitle,
    image(kitePicture(kind, 250), { name: 'ship', y: 88 }),
    lblIntro,
    image(wellPicture(410, 110), { y: -108 }),
    label({ name: 'lblCost', type: 'heading', size: 19, tip: 'openstartcondition', x: -142, y: -100, width: 110 }),
    ...costs.flatMap(({ cell, lblAmount }) => [cell, lblAmount]),
    toggle,
    start,
  ).with(platformstartuppanelitem, { lblTitle, lblIntro, costs, toggle });
}

export default () => startupCard('bamboo');
