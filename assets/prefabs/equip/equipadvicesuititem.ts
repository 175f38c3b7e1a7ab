/*
 * Builds a page of two equal boards, one above the other, each with a title, an empty group for
 * pieces and two lines of rich text, and hands both to the component with the upper one first.
 */
import { trayPicture } from '../../../src/art/awards';
import { RichText } from '../../../src/engine';
import { type AdvisedSuit, equipadvicesuititem } from '../../../src/items/equipment/equipadvicesuititem';
import { group, image, label } from '../../../src/kit';

const HALF = { width: 560, height: 188 };

function suit(name: string, y: number): AdvisedSuit & { node: ReturnType<typeof group> } {
  const title = label({ name: 'title', type: 'board', size: 23, y: 70, width: 300 });
  const pieces = group({ name: 'pieces', y: 14 });
  const intros = [-46, -74].map((at, i) => {
    const text = group({ name: `intro${i}`, y: at, width: HALF.width - 40, height: 26 }).addComponent(RichText);
    return Object.assign(text, { size: 18, maxWidth: HALF.width - 40, align: 'center' });
  });
  const tray = image(trayPicture(HALF.width, HALF.height), HALF);
  return { node: group({ name, y, ...HALF }, tray, title, pieces, ...intros), title, intros, pieces };
}

export default () => {
  // Centres 196 apart and boards 188 high leave a gap of 8, and the pair takes 384 of the page's
  // 390.
  const suits = [suit('first', 98), suit('second', -98)];
  const halves = suits.map(({ node }) => node);
  return group({ name: 'equipadvicesuititem', width: 580, height: 390 }, ...halves).with(equipadvicesuititem, { suits });
};
