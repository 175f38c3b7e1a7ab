/*
 * Builds one card of the house choice: an isle with a house, a name plate and a help button. The
 * clickeff picture lies behind the card and is 8 larger in both directions, so once active it
 * shows as a rim 4 wide.
 */
import { cardPicture, nameBoard, signMedal } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { group, image, pictureButton, touchable } from '../../../src/kit';
import { fairylandbuildselectitem } from '../../../src/outings/fairyland/fairylandbuildselectitem';
import { houseOnIsle } from './pieces';

const [WIDTH, HEIGHT] = [190, 300];

export default () => {
  const { node: isle, house: buildsprite } = houseOnIsle(WIDTH - 18, HEIGHT - 18, 0.92);
  const itembg = group({ name: 'itembg', width: WIDTH, height: HEIGHT }, image(cardPicture('normal', WIDTH, HEIGHT)), isle);
  touchable(itembg);
  const clickeff = image(cardPicture('chosen', WIDTH + 8, HEIGHT + 8), { name: 'clickeff', active: false }).node;
  // addComponent returns the RichText and not its node; the group below takes either as a child.
  const namelab = group({ name: 'namelab', y: -118 }).addComponent(RichText);
  Object.assign(namelab, { size: 20, align: 'center' });
  const plate = image(nameBoard(178, 40), { y: -118, width: 178, height: 40 });
  // Its centre lies 22 in from the upper right corner, at 73 and 128.
  const help = pictureButton('btnHelp', signMedal('help', 40, 'gold'), { x: WIDTH / 2 - 22, y: HEIGHT / 2 - 22 });
  return group({ name: 'fairylandbuildselectitem', width: 202, height: HEIGHT + 8 }, clickeff, itembg, plate, namelab, help).with(
    fairylandbuildselectitem,
    { clickeff, buildsprite, namelab },
  );
};
