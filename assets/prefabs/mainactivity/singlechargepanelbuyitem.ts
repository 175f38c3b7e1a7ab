/*
 * Lays out one row of an offer list: item cells on the left, a column with a number under its
 * caption, then a limit text above the buy button. The builder only places and names the widgets;
 * what they show is left to the component attached at the end, which receives them as fields.
 */
import { emptyTile, rowPicture, signMedal } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, pictureButton } from '../../../src/kit';
import { singlechargepanelbuyitem } from '../../../src/offers/activities/sales/singlechargepanelbuyitem';

export const BAG = { width: 764, height: 106 };
const [SIDE, STEP] = [74, 90];
const [CELLS, CHOICES] = [5, 3];

export default () => {
  // They start hidden and get no position here, so whoever shows one must place it first.
  const places = Array.from({ length: CHOICES }, (_, i) =>
    pictureButton(`btnChoose${i}`, emptyTile(SIDE), { active: false }, image(signMedal('plus', 34))),
  );
  // Middles run from -324 to 36, so the last cell ends at 73, clear of the 88 wide column that
  // begins at 112.
  const cells = Array.from({ length: CELLS }, (_, i) => itemCell({ size: SIDE, x: -324 + STEP * i }));
  const lblVipExp = label({ name: 'lblVipExp', type: 'number', size: 18, color: '#7A2FA8', x: 156, y: -12, width: 88 });
  const lblLimit = label({ name: 'lblLimit', size: 18, color: '#7A4A20', x: 288, y: 31, width: 160 });
  const btnBuy = button('btnBuy', { kind: 'gold', x: 288, y: -12, width: 150, height: 54, size: 25 });
  return group(
    { name: 'singlechargepanelbuyitem', ...BAG },
    image(rowPicture(false, BAG.width, BAG.height), BAG),
    ...places,
    ...cells,
    label({ type: 'note', size: 16, text: 'VIP经验', x: 156, y: 12, width: 88 }),
    lblVipExp,
    lblLimit,
    btnBuy,
  ).with(singlechargepanelbuyitem, { cells, places: places.map(({ node }) => node), lblVipExp, lblLimit, btnBuy });
};
