/*
 * Builds one row in the list of a trial's levels: lamp, texts, three rewards and the place for a
 * button at the right. Four buttons are made for that one place, to take or to fight, each free or
 * paid, and the component gets them as separate fields. Frames for the lamp are drawn once per row
 * and passed as an array, so a change of colour is a change of frame.
 */
import { emblem } from '../../../src/art/emblem';
import { headFrame, type Quality, rowPicture, sealPicture } from '../../../src/art/kit';
import { pvechallengeitem } from '../../../src/campaign/instances/pvechallengeitem';
import { itemCell } from '../../../src/common/cells';
import { add, button, column, group, image, label } from '../../../src/kit';

const SIZE = { width: 776, height: 102 };
const AWARDS = 3;

/** A button whose price stands beside its name. */
function paid(name: string) {
  const node = button(name, { kind: 'gold', width: 166, height: 56, size: 22, x: 286 });
  // Shifts the name left so that it ends at 2, before the coin, which starts at 6. The price then
  // runs from 35 to 73, inside a button that reaches 83 to either side. The name must be the first
  // child for this to work.
  node.node.children[0].setPosition(-36, 2).setSize(76, 44);
  const price = label({ type: 'number', size: 19, color: '#4A1E0C', x: 17, width: 38 });
  add(node, group({ name: 'price', x: 37, y: 2 }, image(emblem('9'), { width: 28, height: 28, x: -17 }), price));
  return { node, price };
}

/** A level of a trial: a lamp in the colour of its height, what it gives, and one button. */
export default () => {
  // Quality 1 is at index 0 and quality 6 at index 5, so a quality has to be lowered by one to
  // find its frame.
  const frames = ([1, 2, 3, 4, 5, 6] as Quality[]).map((quality) => headFrame(quality, 72));
  const sprTab = image(frames[0], { name: 'sprTab', x: -334, y: 2 });
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 22, align: 'left', width: 190 });
  const lblFightScore = label({ type: 'note', size: 16, color: '#B8200F', align: 'left', width: 190 });
  const passed = image(sealPicture('过', 32), { name: 'passed', x: -302, y: -24, angle: 8, active: false }).node;
  // The cells stand at -26, 58 and 142. The last ends at 180, and the buttons begin at 203, so a
  // fourth cell would run under them.
  const awards = Array.from({ length: AWARDS }, (_, i) => itemCell({ size: 76, x: -26 + i * 84, y: 2 }));
  // The order matters further down: lblPayPrices holds the price for taking at index 0 and the one
  // for fighting at index 1.
  const [take, fight] = [paid('btnGetAward_pay'), paid('btnFight_pay')];
  // This and the three other buttons lie exactly on one another and start active, so all but one
  // have to be hidden when the row is filled.
  const btnGetAward = button('btnGetAward', { kind: 'jade', width: 166, height: 56, size: 23, x: 286 });
  const btnFight = button('btnFight', { width: 166, height: 56, size: 23, x: 286 });
  return group(
    { name: 'pvechallengeitem', ...SIZE },
    image(rowPicture(false, SIZE.width, SIZE.height), SIZE),
    sprTab,
    image(emblem('15'), { x: -334, y: 3, width: 46, height: 46 }),
    column({ name: 'texts', x: -186, height: 70, fits: false, gap: 4, justify: 'center' }, lblTitle, lblFightScore),
    passed,
    ...awards,
    btnGetAward,
    btnFight,
    take.node,
    fight.node,
  ).with(pvechallengeitem, {
    sprTab,
    spraTabs: frames,
    lblTitle,
    nodeItems: awards,
    lblFightScore,
    btnGetAward,
    btnFight,
    btnGetAward_pay: take.node,
    btnFight_pay: fight.node,
    lblPayPrices: [take.price, fight.price],
    passed,
  });
};
