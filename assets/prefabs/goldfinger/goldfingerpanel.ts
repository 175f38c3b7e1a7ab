/*
 * Builds a sheet with a hostess at the left and four gift cards in a row beside her. gift makes a
 * card from its entry in gifts and returns it with the labels and button that change. The default
 * builder sorts these into arrays for the goldfingerpanel component, and their indexes match those
 * of gifts. The last card also carries a lock plate.
 */
import { cardPicture, currencyBar, lockPicture, signMedal, tilePicture } from '../../../src/art/kit';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { goldfingerpanel } from '../../../src/items/goldfinger/goldfingerpanel';
import { add, button, group, image, label, paperPanel, pictureButton, row, touchable } from '../../../src/kit';
import { ITEMID_GENERAL_EXP_STUFF, ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../../src/proto';
import { CommOnItemClick } from '../../../src/shell/factories';
import { hostRoom } from '../beauty/hostroom';

/** Her finger is golden. */
const HOST = 30_010;
const [WIDTH, HEIGHT] = [1060, 500];
const CARD = { width: 178, height: 320 };
/**
 * Centre of the row of cards and of the end time above it, moved right of the sheet's middle to
 * leave room for the hostess.
 */
const RIGHT = 122;

/** What each gift is made of, and how many of it lie on the tile. */
const gifts = [
  { id: ITEMID_MONEY, places: [[0, 0]], quality: 2 },
  {
    id: ITEMID_MONEY,
    places: [
      [-20, -12],
      [20, -12],
      [0, 16],
    ],
    quality: 5,
  },
  { id: ITEMID_GENERAL_EXP_STUFF, places: [[0, 0]], quality: 3 },
  { id: ITEMID_LVL_EXP_EQUIPMENT, places: [[0, 0]], quality: 4 },
] as const;

/**
 * Index 0 is the free gift and differs from the others: a red button with a text of its own and no
 * price. Node names count from 1, so index 0 becomes gift1, tile1 and btnBuy1.
 */
function gift(i: number) {
  const { id, places, quality } = gifts[i];
  // Pictures in a pile are smaller so that they fit the tile of 112: with a side of 58, the lower
  // two reach from -49 to 49.
  const side = places.length > 1 ? 58 : 84;
  const pile = places.map(([x, y]) => image(getItemSpriteFrame(id), { x, y, width: side, height: side }));
  const tile = add(image(tilePicture(quality, 112), { name: `tile${i + 1}`, y: 78, width: 112, height: 112 }), ...pile);
  touchable(tile.node, () => CommOnItemClick(id));
  const count = label({ name: `count${i + 1}`, type: 'number', size: 28, y: -2, width: 150 });
  const surplus = label({ name: `left${i + 1}`, type: 'note', size: 18, y: -42, width: 150 });
  const buy = button(`btnBuy${i + 1}`, {
    kind: i ? 'gold' : 'red',
    text: i ? '' : '免费',
    width: 146,
    height: 56,
    size: 24,
    y: -108,
  });
  // The free gift yields null, and that null stays in itemconsume at index 0, so code that reads
  // the array has to expect it.
  const price = i ? label({ name: 'price', type: 'button', size: 22, color: '#4A1E0C' }) : null;
  if (price)
    add(buy, row({ y: 2, height: 34, gap: 6 }, image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { width: 34, height: 34 }), price));
  // Subtracting 1.5 centres four cards on RIGHT: with a step of 188 they stand at -160, 28, 216
  // and 404. Another number of gifts needs another offset.
  const card = group(
    { name: `gift${i + 1}`, x: RIGHT + (i - 1.5) * (CARD.width + 10), y: -34, ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    tile,
    count,
    surplus,
    buy,
  );
  return { card, count, surplus, buy, price };
}

export default () => {
  const all = gifts.map((_, i) => gift(i));
  const unlocktip = label({ name: 'unlocktip', type: 'board', size: 19, width: 108, x: 14 });
  const lockbtn = group(
    { name: 'lockbtn', y: -108 },
    image(currencyBar(150, 46), { width: 150, height: 46 }),
    image(lockPicture(), { x: -52, width: 32, height: 32 }),
    unlocktip,
  );
  // Joins the fourth card after its buy button and at the same height, y -108, so the plate lies
  // over that button.
  add(all[3].card, lockbtn);
  const timeendlabel = label({ name: 'timeendlabel', type: 'heading', size: 22, x: RIGHT, y: 162, width: 420 });
  return paperPanel(
    'goldfingerpanel',
    { size: [WIDTH, HEIGHT], title: '点金手' },
    hostRoom(HOST, { width: 250, height: 432, x: -386, y: -12, tall: 350 }),
    timeendlabel,
    ...all.map(({ card }) => card),
    pictureButton('btnHelp', signMedal('help', 46), { x: -WIDTH / 2 + 10, y: HEIGHT / 2 - 10 }),
  ).with(goldfingerpanel, {
    itemvaluelabel: all.map(({ count }) => count),
    itemconsume: all.map(({ price }) => price),
    surpluslab: all.map(({ surplus }) => surplus),
    btnBuy: all.map(({ buy }) => buy),
    timeendlabel,
    lockbtn,
    unlocktip,
  });
};
