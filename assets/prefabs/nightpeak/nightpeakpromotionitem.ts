/*
 * Builds one opponent's row for a promotion match: head and name at the left, the rank badge in
 * the middle and the challenge button at the right. The badge comes from its own builder, and its
 * component is passed on so that the row can fill it.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { nightpeakpromotionitem } from '../../../src/contests/nightpeak/nightpeakpromotionitem';
import { nightpeakrankitem } from '../../../src/contests/nightpeak/nightpeakrankitem';
import { button, group, image, label } from '../../../src/kit';
import buildBadge from './nightpeakrankitem';

const ROW = { width: 690, height: 84 };

export default () => {
  const head = playerHead({ size: 71, x: -292 });
  const petName = label({ name: 'petName', type: 'heading', size: 23, x: -236, width: 230, anchor: [0, 0.5], align: 'left' });
  // The component is kept, not the node: it serves as a child of rankNode and as the part given to
  // the row.
  const badge = buildBadge().getComponent(nightpeakrankitem)!;
  const pkbtn = button('btnChallenge', { tip: 'challenge', width: 150, height: 56, size: 23, x: 248 }).node;
  // Both seals start hidden and share x 248 with the challenge button, so a result can take the
  // button's place. Showing one without hiding the button would put them on top of each other.
  const seal = (name: string, text: string) => image(sealPicture(text, 62), { name, x: 248, angle: -8, active: false }).node;
  const [pkwin, pkfail] = [seal('pkwin', '胜'), seal('pkfail', '负')];
  return group(
    { name: 'nightpeakPromotionitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    head,
    petName,
    group({ name: 'rankNode', x: 60, scale: 0.86 }, badge),
    ...[pkbtn, pkwin, pkfail],
  ).with(nightpeakpromotionitem, { head, petName, badge, pkbtn, pkwin, pkfail });
};
