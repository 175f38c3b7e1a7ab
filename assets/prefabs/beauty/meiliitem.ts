/*
 * Builds a card with a type and its value, a level, an item with its amount, an experience bar and
 * an attribute line. The pictures are empty at first, and meiliitem gets references to the parts
 * it fills. A touch anywhere on the card goes to that component's onClickEvent.
 */
import { cardPicture } from '../../../src/art/kit';
import { meiliitem } from '../../../src/beauties/gifts/meiliitem';
import { group, image, label, left, touchable, valueBar } from '../../../src/kit';

const CARD = { width: 248, height: 180 };

export default () => {
  // Anchored at the right edge, so longer numbers grow to the left and keep 16 from the card's
  // edge at 124. The bar, 216 wide, ends at the same 108.
  const right = { anchor: [1, 0.5], align: 'right', x: 108 } as const;
  const natureIcon = image(null, { name: 'natureIcon', x: -92, y: 60, width: 42, height: 42 });
  const lblType = label({ name: 'lblType', ...left, type: 'heading', size: 24, x: -66, y: 60 });
  const lblValue = label({ name: 'lblValue', ...left, type: 'number', size: 24, x: -10, y: 60 });
  const lblLevel = label({ name: 'lblLevel', ...right, type: 'number', size: 21, y: 60, color: '#8A5A2C' });
  const itemIcon = image(null, { name: 'itemIcon', x: -88, y: 14, width: 52, height: 52 });
  const lblCount = label({ name: 'lblCount', ...left, type: 'number', size: 23, x: 4, y: 14 });
  const expBar = valueBar('jade', { name: 'expBar', y: -26, width: 216, height: 22, text: true });
  const lblAttType = label({ name: 'lblAttType', ...left, size: 22, x: -106, y: -60 });
  const lblAttribute = label({ name: 'lblAttribute', ...right, type: 'number', size: 23, y: -60, color: '#2F7A34' });
  const node = group(
    { name: 'meiliitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height)),
    natureIcon,
    lblType,
    lblValue,
    lblLevel,
    itemIcon,
    label({ name: 'lblAmount', ...left, tip: 'amount', size: 21, x: -52, y: 14, color: '#8A5A2C' }),
    lblCount,
    expBar,
    lblAttType,
    lblAttribute,
  ).with(meiliitem, {
    natureIcon,
    itemIcon,
    lblCount,
    lblLevel,
    lblType,
    lblAttType,
    lblValue,
    lblAttribute,
    expBar,
  });
  // The component is looked up when the touch comes; it must be on this node, or the call fails.
  touchable(node, () => node.getComponent(meiliitem)!.onClickEvent());
  return node;
};
