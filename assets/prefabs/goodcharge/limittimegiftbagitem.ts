/*
 * Builds a gift bag card with room for its contents, two lines of text and a buy button, handed to
 * the limittimegiftbagitem component.
 */
import { cardPicture } from '../../../src/art/kit';
import { button, group, image, label } from '../../../src/kit';
import { limittimegiftbagitem } from '../../../src/offers/payments/gifts/limittimegiftbagitem';

/**
 * Exported because the list of bags takes its height from it.
 */
export const BAG = { width: 186, height: 336 };

export default () => {
  // Left empty here; the component gets the group itself.
  const things = group({ name: 'things', y: 68 });
  const lblOriginal = label({ name: 'lblOriginal', size: 19, color: '#7A5A38', y: -44, width: 164 });
  const lblLimit = label({ name: 'lblLimit', size: 19, color: '#7A4A20', y: -72, width: 164 });
  // The node is named in lower case while the field is btnBuy, so a search by name needs the
  // former.
  const btnBuy = button('btnbuy', { kind: 'gold', y: -126, width: 154, height: 56, size: 25 });
  return group(
    { name: 'limittimegiftbagitem', ...BAG },
    image(cardPicture('normal', BAG.width, BAG.height)),
    things,
    lblOriginal,
    lblLimit,
    btnBuy,
  ).with(limittimegiftbagitem, { things, lblOriginal, lblLimit, btnBuy });
};
