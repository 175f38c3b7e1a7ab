/*
 * Builds the panel that previews awards round by round: a grid of goods in a sunken well, the
 * round's label, and buttons for the last and next round. The component receives the grid empty.
 */
import { wellPicture } from '../../../src/art/kit';
import { button, grid, image, label, paperPanel } from '../../../src/kit';
import { surprisegiftpreview } from '../../../src/offers/activities/surprise/surprisegiftpreview';

const GOODS = { width: 660, height: 150 };

export default () => {
  const content = grid({ name: 'content', ...GOODS, gap: 10, y: 54, fits: false });
  const lblRound = label({ name: 'lblRound', type: 'heading', size: 22, y: -56, width: 120 });
  const foot = { y: -118, width: 168, height: 56, size: 22 };
  // The node names say confirm and cancel, but the buttons step between rounds; the references
  // passed as btnLast and btnNext carry the real roles.
  const btnLast = button('btnconfirm', { kind: 'wood', tip: 'lastround', x: -110, ...foot });
  const btnNext = button('btncancel', { kind: 'wood', tip: 'nextround', x: 110, ...foot });
  return paperPanel(
    'surprisegiftpreview',
    { size: [740, 350], title: 'awardpreview', valance: 'cloth' },
    image(wellPicture(GOODS.width + 24, GOODS.height + 24), { y: 54, width: GOODS.width + 24, height: GOODS.height + 24 }),
    content,
    lblRound,
    btnLast,
    btnNext,
  ).with(surprisegiftpreview, { content, lblRound, btnLast, btnNext });
};
