/*
 * Builds three cards in a row, backs on top, for a choice of award. Each card stacks glow, face,
 * item and back in one touchable group, and the component gets the buttons and layers of the cards
 * together with the step between them.
 */
import { CARD, cardBack, cardFace, cardGlow } from '../../../src/art/battlefield';
import { itemCell } from '../../../src/common/cells';
import { darknightbattlefieldrandomawardpanel } from '../../../src/contests/battlefield/darknightbattlefieldrandomawardpanel';
import { group, image, toOwner, touchable } from '../../../src/kit';

const GAP = 34;
const apart = CARD.width + GAP;
/** Below the words that ask for a choice. */
const LOWER = -20;

export default () => {
  // The middle card stands at 0 and the others one step to each side: i = 0 gives x = -apart.
  const cards = [0, 1, 2].map((i) => {
    const glow = image(cardGlow(), { name: 'glow', active: false }).node;
    const item = itemCell({ size: 108, active: false, tells: false });
    const wen = image(cardBack(), { name: 'wen' }).node;
    const node = group({ name: `btnAward_${i}`, x: (i - 1) * apart, y: LOWER, ...CARD }, ...[glow, image(cardFace()), item, wen]);
    return { button: touchable(node, toOwner), wen, glow, item };
  });
  return group(
    { name: 'darknightbattlefieldrandomawardpanel', width: 3 * CARD.width + 2 * GAP, height: CARD.height },
    ...cards.map(({ button }) => button),
  ).with(darknightbattlefieldrandomawardpanel, { cards, apart });
};
