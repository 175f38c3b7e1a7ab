/*
 * Builds a guardian's card: a view with tomb, figure and veil, framed by a larger card, with
 * element, name and days above it. The whole card takes the touch.
 */
import { cardPicture, shade } from '../../../src/art/kit';
import { lampTomb } from '../../../src/art/lamptomb';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { group, image, label, touchable, window } from '../../../src/kit';
import { leaguebossselectitem } from '../../../src/league/bosses/leaguebossselectitem';

const CARD = { width: 240, height: 336 };
/**
 * Smaller than the card by 16 each way, which leaves a rim of 8 all round.
 */
const VIEW = { width: 224, height: 320 };

export default () => {
  const grounds = [1, 2, 3].map((element) => lampTomb(element, VIEW.width, VIEW.height));
  const ground = image(grounds[0], { name: 'ground' });
  const figure = group({ name: 'figure', y: -84, scale: 0.62 }).with(characterfullbody);
  // Sized to cover the view and placed after the figure; element and labels are outside the
  // window, so the veil is not among their siblings.
  const veil = image(shade(0.6), { name: 'veil', ...VIEW }).node;
  const element = image(null, { name: 'element', width: 44, height: 44, x: -82, y: 128 });
  const lblName = label({ name: 'lblName', type: 'scenery', size: 29, width: 200, y: -106 });
  const lblDays = label({ name: 'lblDays', type: 'scenery', size: 20, width: 214, y: -140 });
  const node = group(
    { name: 'leaguebossselectitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height)),
    window({ name: 'land', ...VIEW }, ground, figure, veil),
    element,
    lblName,
    lblDays,
  );
  touchable(node);
  // The component wants the figure's characterfullbody rather than its node, which works because
  // the line building figure attached it.
  const body = figure.getComponent(characterfullbody)!;
  return node.with(leaguebossselectitem, { ground, grounds, figure: body, element, veil, lblName, lblDays });
};
