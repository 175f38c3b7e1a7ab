/*
 * Builds a paper with three appraisers to choose from and a button to confirm. Each card holds an
 * item cell already filled with its general, and the whole card can be touched. The
 * boxappraiserselectpanel component gets the cells, the button and its coin icon.
 */
import { cardPicture } from '../../../src/art/kit';
import { boxappraiserselectpanel } from '../../../src/campaign/travel/boxappraiserselectpanel';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, paperPanel, touchable } from '../../../src/kit';

/** Dear, fair and free. */
const APPRAISERS = [20_013, 20_018, 20_097];
const CARD = { width: 190, height: 190 };

export default () => {
  // The order matters: the first gets background class 5, the next 4, the last 3.
  const items = APPRAISERS.map((general, i) => {
    const cell = itemCell({ y: 20, size: 112, tells: false });
    cell.setItem(general);
    cell.showAttributeIcon(false);
    cell.setBgClassLv(5 - i);
    return cell;
  });
  // Node names count from 0 but text keys from 1, so toggle0 shows appraisername1. Cards 190 wide
  // stand 216 apart, with gaps of 26.
  const cards = items.map((cell, i) => {
    const name = label({ type: 'heading', size: 22, tip: `appraisername${i + 1}`, y: -66 });
    const card = group(
      { name: `toggle${i}`, ...CARD, x: 216 * (i - 1), y: 28 },
      image(cardPicture('normal', 190, 190), CARD),
      cell,
      name,
    );
    touchable(card);
    return card;
  });
  const btnOK = button('btnOK', { kind: 'gold', width: 200, height: 56, size: 24, y: -146 });
  const sprCoin = image(null, { name: 'coin', x: -58, y: 2, width: 34, height: 34 });
  // As a child of the button the coin moves with it, and its place counts from the button's
  // centre.
  btnOK.node.addChild(sprCoin.node);
  return paperPanel(
    'boxappraiserselectpanel',
    { size: [740, 410], title: 'selectjiandingman', close: false, valance: 'bamboo' },
    ...cards,
    label({ tip: 'canupgradeoneclass', size: 18, y: -92, width: 620 }),
    btnOK,
  ).with(boxappraiserselectpanel, { items, btnOK, sprCoin });
};
