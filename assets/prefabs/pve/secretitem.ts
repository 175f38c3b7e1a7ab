/*
 * Builds a touchable card with a picture and a name board over its foot. The picture starts empty,
 * and the component gets a paint function to draw it, so sizes stay here and the choice of
 * territory stays there.
 */
import { cardPicture, nameBoard } from '../../../src/art/kit';
import { trialPicture } from '../../../src/art/trials';
import { secretitem } from '../../../src/campaign/instances/secretitem';
import { add, group, image, label, touchable } from '../../../src/kit';
import { INSTANCE_LUBAN_A } from '../../../src/proto';

const CARD = { width: 226, height: 356 };
const VIEW = { width: 206, height: 332 };

/** The card of a secret territory. */
export default () => {
  const icon = image(null, { name: 'icon', ...VIEW, y: 3 });
  const lblName = label({ name: 'lblName', type: 'title', size: 32, width: 120, height: 46, y: 3 });
  const node = group(
    { name: 'secretitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    icon,
    add(image(nameBoard(160, 54), { name: 'namebg', y: -136, width: 160 }), lblName),
  );
  touchable(node);
  // The index counts from 1: 1 gives INSTANCE_LUBAN_A itself and 4 gives the value three above it,
  // so those trial values must follow one another.
  return node.with(secretitem, {
    icon,
    lblName,
    paint: { territory: (idx) => trialPicture(INSTANCE_LUBAN_A + idx - 1, VIEW.width, VIEW.height) },
  });
};
