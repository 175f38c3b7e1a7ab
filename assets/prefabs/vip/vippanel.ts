/*
 * Builds the payment panel with four tabs and the four contents that belong to them: pages,
 * charging, daily gifts and privileges. Each helper returns a plain object of its nodes and
 * widgets; the default export spreads these into one and hands it to the vippanel component. The
 * keys are therefore the component's fields and must stay distinct between helpers, since a later
 * spread would silently replace an earlier one. The contents are built together and overlap, and
 * which of them is seen is left to the component.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, nameBoard } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, listView, pageView, paperPanel, progressBar, row } from '../../../src/kit';
import { chargeitem } from '../../../src/offers/payments/chargeitem';
import { vipitem } from '../../../src/offers/payments/vipitem';
import { vippanel } from '../../../src/offers/payments/vippanel';
import { modeTabs, tabRow } from '../bag/itemsheet';
import buildTile, { TILE } from './chargeitem';
import buildGift, { GIFT } from './daygiftitem';
import buildPrivilege, { PRIVILEGE } from './privilegeshopitem';
import buildBadge from './vipitem';
import buildPage, { PAGE } from './vippageitem';

const [WIDTH, HEIGHT] = [1010, 560];
const TIERS = 6;
const ON_WOOD = '#FFF0CC';
/** Below whoever is told how far he is. */
const BOARD = { width: 956, height: 94 };

/**
 * Makes the board across the top with badge, progress bar and a button. It returns components
 * where the panel needs to set something, and the node itself as `header` for placing it in the
 * tree.
 */
function header() {
  const badge = buildBadge();
  badge.setPosition(-408, 204);
  badge.scale = 1.1;
  const number = (name: string) => label({ name, type: 'number', size: 19, color: '#FFD25A' });
  const [lblMissing, lblNext] = [number('lblMissing'), number('lblNext')];
  const missing = row(
    { name: 'missing', gap: 6, x: -50, y: 228 },
    lblMissing,
    label({ size: 19, color: ON_WOOD, tip: 'get' }),
    lblNext,
  );
  // Has the same centre as the row `missing`, so the two are alternatives: showing both would
  // print one text over the other.
  const lblTop = label({
    name: 'lblTop',
    size: 18,
    color: ON_WOOD,
    tip: 'progressbarvaluegoingonaccumulate',
    x: -50,
    y: 228,
    width: 480,
  });
  const bar = progressBar('gold', { x: -50, y: 201, width: 560, height: 22, text: true });
  const btnOther = button('btnOther', { kind: 'jade', x: 376, y: 203, width: 170, height: 54, size: 23 });
  const tip = label({ type: 'note', size: 17, color: '#E8C890', tip: 'vipexpfromtips', x: -50, y: 174, width: 500 });
  const node = group(
    { name: 'header' },
    image(nameBoard(BOARD.width, BOARD.height), { ...BOARD, y: 202 }),
    badge,
    missing,
    lblTop,
    bar,
    tip,
    btnOther,
  );
  const widgets = { header: node, badge: badge.getComponent(vipitem)!, missing, lblMissing, lblNext, lblTop, bar, btnOther };
  // The bar owns this label because it was made with `text: true`; without that the assertion
  // would hand on nothing.
  return { ...widgets, lblProgress: bar.label! };
}

function charge() {
  const tiles = Array.from({ length: TIERS }, (_, i) => {
    const tile = buildTile();
    // Centres the tiles around 0 with 7 units between them: for six tiles the factor runs from
    // -2.5 to 2.5. Changing TIERS keeps the shelf centred.
    tile.setPosition((i - (TIERS - 1) / 2) * (TILE.width + 7), -106);
    return tile;
  });
  const strip = listView({
    name: 'strip',
    width: 830,
    height: 72,
    x: 50,
    y: 104,
    horizontal: true,
    spaceX: 5,
    // itemCell gives a component, but a list wants nodes from its cell builder, hence `.node`.
    cell: () => itemCell().node,
  });
  const firstCharge = group(
    { name: 'firstCharge' },
    image(cardPicture('normal', 956, 92), { y: 104, width: 956, height: 92 }),
    label({ type: 'heading', size: 24, color: '#8A1E14', text: '首充\n有礼', x: -420, y: 104, width: 80, lines: 2 }),
    strip,
  );
  const shelf = group({ name: 'shelf' }, ...tiles);
  // The two halves are passed on separately as well as inside chargenode, so that the first charge
  // strip can be hidden while the shelf stays.
  return {
    chargenode: group({ name: 'chargenode' }, firstCharge, shelf),
    firstCharge,
    shelf,
    strip,
    tiles: tiles.map((tile) => tile.getComponent(chargeitem)!),
  };
}

/**
 * Puts one free gift in a box at the left and a scrolling list of gifts at the right. The box ends
 * at -330 + 143 = -187, which bounds how far the list may grow to the left.
 */
function dayGifts() {
  const list = listView({
    name: 'dayGifts',
    width: GIFT.width,
    height: 478,
    x: 158,
    y: -16,
    spaceY: 8,
    cell: buildGift,
    bar: false,
  });
  // Two pictures for the same node; it starts with the first, and the pair goes along so that the
  // component can swap them.
  const freeGifts = ['chest_1', 'openchest_1'].map(emblem);
  const freeGift = image(freeGifts[0], { name: 'freeGift', y: 60, width: 190, height: 190 });
  const freegiftbtn = button('freegiftbtn', { kind: 'jade', y: -162, width: 190, height: 62, size: 26 });
  const box = group(
    { name: 'box', x: -330, y: -16 },
    image(cardPicture('normal', 286, 466), { width: 286, height: 466 }),
    label({ type: 'heading', size: 26, color: '#8A1E14', text: '今日赠礼', y: 194 }),
    freeGift,
    label({ size: 19, text: '每天一份，开门就送', y: -76, width: 250 }),
    freegiftbtn,
  );
  return { daygiftnode: group({ name: 'daygiftnode' }, box, list), dayGifts: list, freeGift, freeGifts, freegiftbtn };
}

function privileges() {
  // Wide enough for exactly five cards and the four gaps between them: 5 * 180 + 4 * 10 = 940. The
  // 10 here must agree with spaceX, or the last card is cut.
  const list = listView({
    name: 'privileges',
    width: 5 * PRIVILEGE.width + 4 * 10,
    height: PRIVILEGE.height + 8,
    y: -40,
    horizontal: true,
    spaceX: 10,
    cell: buildPrivilege,
  });
  const title = label({ type: 'heading', size: 28, color: '#FFE6A8', tip: 'vipprivilegeshoptitle', y: 206, width: 300 });
  return { privilegenode: group({ name: 'privilegenode' }, title, list), privileges: list };
}

export default () => {
  const toggles = modeTabs(
    [
      { name: 'toggle_vip', text: 'VIP' },
      { name: 'toggle_charge', tip: 'recharge' },
      { name: 'toggle_daygift', tip: 'dailygift' },
      { name: 'toggle_privilegeshop', tip: 'privilegeshop' },
    ],
    { x: 0, width: WIDTH, height: HEIGHT },
  );
  const tabrow = tabRow(toggles);
  // A page is 396 high, so at -56 its upper edge lies at 142, 13 units under the header board,
  // whose lower edge is at 202 - 47 = 155.
  const pages = pageView({ name: 'pages', ...PAGE, y: -56, cell: buildPage });
  const parts = { ...header(), ...charge(), ...dayGifts(), ...privileges() };
  return paperPanel(
    'vippanel',
    { size: [WIDTH, HEIGHT], title: '充值', x: 50, valance: 'velvet' },
    tabrow,
    parts.header,
    pages,
    parts.chargenode,
    parts.daygiftnode,
    parts.privilegenode,
  ).with(vippanel, { toggles, tabrow, pages, ...parts });
};
