/*
 * Builds one cell of the class list: a silk with flag, name, awards and two buttons in the same
 * place. The component gets the silk's image along with its four pictures, so it can change the
 * look when the cell stands for another class.
 */
import { rankSilk } from '../../../src/art/career';
import { awardrow } from '../../../src/career/awardrow';
import { careerlevelitem } from '../../../src/career/careerlevelitem';
import { button, group, image, label, redDot } from '../../../src/kit';
import { levelFlag } from './careerlevelflag';

const SILK = { width: 180, height: 412 };

/** A silk that hangs from the cord. */
export default () => {
  // Made once for each cell and kept under names; held is what the silk shows until the component
  // sets another.
  const silks = {
    held: rankSilk('held', SILK.width, SILK.height),
    now: rankSilk('now', SILK.width, SILK.height),
    next: rankSilk('next', SILK.width, SILK.height),
    far: rankSilk('far', SILK.width, SILK.height),
  };
  const silk = image(silks.held, SILK);
  const flag = levelFlag({ y: 106 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 25, y: 14, width: 148 });
  const lblAward = label({ name: 'lblAward', size: 17, color: '#7A5A38', y: -18, width: 148 });
  const awards = group({ name: 'awards', y: -64, width: 150 }).addComponent(awardrow);
  awards.size = 66;
  // Both buttons lie here, so showing them together would hide one behind the other.
  const place = { y: -130, width: 146, height: 58, size: 21 };
  const btnGetGold = button('btnGetGold', { kind: 'jade', ...place });
  const btnGet = button('btnGet', { kind: 'red', tip: 'receive_', ...place });
  btnGet.node.addChild(redDot({ x: 66, y: 20 }));
  return group({ name: 'careerlevelitem', ...SILK }, silk, flag, lblName, lblAward, awards, btnGetGold, btnGet).with(
    careerlevelitem,
    { silk, silks, flag, lblName, lblAward, awards, btnGetGold, btnGet },
  );
};
