/*
 * Builds one costume card as a stack of frame, portrait, foot and title. The frame, portrait and
 * title background start without a picture and are handed to the component to be filled.
 */
import { cardFoot } from '../../../src/art/kit';
import { beautyskintemplateitem } from '../../../src/beauties/own/beautyskintemplateitem';
import { group, image, label, touchable } from '../../../src/kit';

const CARD = { width: 180, height: 262 };

export default () => {
  const card = image(null, { name: 'card', ...CARD });
  const beautyicon = image(null, { name: 'beautyicon', width: 156, height: 227, y: 4 });
  const titlebg = image(null, { name: 'titlebg', width: 156, height: 42, y: -106 });
  const titlename = label({ name: 'titlename', type: 'board', size: 22, y: -105, width: 138 });
  const node = group(
    { name: 'beautyskintemplateitem', ...CARD },
    card,
    beautyicon,
    image(cardFoot(154, 76), { y: -84 }),
    titlebg,
    titlename,
  );
  // No handler is given here; the call just makes the card touchable.
  touchable(node);
  return node.with(beautyskintemplateitem, { card, beautyicon, titlebg, titlename });
};
