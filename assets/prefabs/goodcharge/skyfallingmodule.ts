/*
 * Lays out an offer page with a framed stage for a beauty on the left and a card on the right,
 * where two prizes are joined by a plus sign above the price and buy button. The second prize is
 * the player's choice, so its place holds two things: a button for choosing and a hidden item
 * cell. All parts that vary go to skyfallingmodule by reference.
 */
import { cardPicture, emptyTile, nameBoard, signMedal, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, pictureButton } from '../../../src/kit';
import { skyfallingmodule } from '../../../src/offers/activities/sales/skyfallingmodule';
import { PAGE } from './goodchargepanel';

const STAGE = { x: -196, width: 348, height: 456 };
/**
 * Centre of the right-hand card, which is 372 wide and so runs from 6 to 378.
 */
const RIGHT = 192;
const SIDE = 112;

export default () => {
  const beautynode = group({ name: 'beautynode', x: STAGE.x, y: -148, scale: 0.8 });
  const lblbeautyname = label({ name: 'lblbeautyname', type: 'board', size: 24, x: STAGE.x, y: -196, width: 180 });
  // Offsets count from the card's centre: -92 gives x 100 and 92 gives x 284. With cells 112 wide
  // that leaves 72 between them for the plus sign at 192.
  const slot = (x: number) => ({ x: RIGHT + x, y: 12 });
  const itemNode1 = itemCell({ name: 'itemNode1', size: SIDE, ...slot(-92) });
  // Shares its spot with btnChoose and starts hidden, so that the two do not cover each other at
  // the start.
  const itemNode2 = itemCell({ name: 'itemNode2', size: SIDE, ...slot(92), active: false });
  const btnChoose = pictureButton('btnChoose', emptyTile(SIDE), slot(92), image(signMedal('plus', 48))).node;
  const lblTime = label({ name: 'lblTime', type: 'number', size: 17, color: '#2F7A34', x: RIGHT, y: 124, width: 356 });
  const lblMoney = label({ name: 'lblMoney', type: 'number', size: 34, color: '#B8200F', x: RIGHT, y: -104, width: 200 });
  // The variable is btnbuy but the node is named btnBuy; a search by node name needs the capital
  // B.
  const btnbuy = button('btnBuy', { kind: 'gold', tip: 'buylab', x: RIGHT, y: -170, width: 210, height: 66, size: 28 });
  return group(
    { name: 'skyfallingmodule', ...PAGE },
    image(flat(sceneryFor('WantedScene'), STAGE.width, STAGE.height), STAGE),
    image(stageFrame(STAGE.width + 20, STAGE.height + 20), { x: STAGE.x }),
    beautynode,
    image(nameBoard(210, 44), { x: STAGE.x, y: -196 }),
    lblbeautyname,
    image(cardPicture('normal', 372, 456), { x: RIGHT }),
    label({
      name: 'lbltips1',
      type: 'heading',
      size: 32,
      color: '#8A2E26',
      tip: 'custommadegiftbag',
      x: RIGHT,
      y: 182,
      width: 300,
    }),
    label({ name: 'lblTips2', size: 18, tip: 'chooseanyrewardmatch', x: RIGHT, y: 148, width: 346 }),
    lblTime,
    label({ type: 'heading', size: 40, text: '+', x: RIGHT, y: 12 }),
    ...[itemNode1, btnChoose, itemNode2, lblMoney, btnbuy],
  ).with(skyfallingmodule, {
    ...{ beautynode, lblbeautyname, lblTime, itemNode1, itemNode2, btnChoose, btnbuy, lblMoney },
  });
};
