/*
 * Builds the first-charge bundle panel: a guest with a name plate on the left, and on the right
 * two amounts to look into, two packets and the price line. The helper amount makes each chip, and
 * packet puts a superfirstchargeitem row on a card. Both return the node to place along with the
 * parts the component needs, so the layout and the wiring at the end draw on the same objects.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, nameBoard, rowPicture } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { button, group, image, label, pictureButton } from '../../../src/kit';
import { superfirstchargeitem } from '../../../src/offers/firstcharge/superfirstchargeitem';
import { superfirstchargepanel } from '../../../src/offers/firstcharge/superfirstchargepanel';
import { bundlePanel, lampBehind, ON_CLOTH } from './bundle';
import buildRow, { ROW } from './superfirstchargeitem';

/**
 * Goes whole to lampBehind; the figure and its plate use only the x, so all three stay on one
 * axis.
 */
const GUEST = { x: -336, y: -20, radius: 186 };
const RIGHT = 196;
const PACKET = { width: 612, height: 110 };
/** The left end of its paper tells when it comes. */
const WHEN = 176;
/**
 * Two chips and the 10 between them are as wide as a packet: 2 * 301 + 10 = 612.
 */
const CHIP = { width: PACKET.width / 2 - 5, height: 70 };

/** One of the first amounts and its gift, into which one can look. */
function amount(name: string, gift: string, text: string, x: number) {
  // Left empty here. The panel gets the terms and signs as two arrays, low amount first, so both
  // must keep the order of amounts.
  const terms = label({ type: 'note', size: 16, anchor: [0, 0.5], align: 'left', x: -72, y: -15, width: 214 });
  const sign = label({ name: 'sign', type: 'heading', size: 18, color: '#8A1E14', x: 112, y: 12, width: 60 });
  // The chip itself is not among the component's fields; its name is what tells btnLow from
  // btnHigh.
  const chip = pictureButton(
    name,
    rowPicture(false, CHIP.width, CHIP.height),
    { ...CHIP, x: RIGHT + x, y: 121 },
    image(emblem(gift), { name: 'icon_gift', x: -110, width: 50, height: 50 }),
    label({ type: 'heading', size: 22, text, anchor: [0, 0.5], align: 'left', x: -72, y: 11, width: 200 }),
    terms,
    sign,
  );
  return { chip, terms, sign };
}

/** What a packet holds, and when it comes. */
function packet(when: string, what: string, y: number) {
  // A node, of which the component is taken out at the end, because the panel fills the row
  // through superfirstchargeitem.
  const row = buildRow();
  const left = -PACKET.width / 2;
  row.setPosition(left + WHEN + ROW.width / 2, -2);
  const node = group(
    { x: RIGHT, y },
    image(cardPicture('normal', PACKET.width, PACKET.height), PACKET),
    label({ type: 'heading', size: 24, color: '#B8200F', text: when, x: left + WHEN / 2, y: 22, width: 140 }),
    label({ type: 'note', size: 16, text: what, x: left + WHEN / 2, y: -18, width: 140, lines: 2 }),
    row,
  );
  return { node, row: row.getComponent(superfirstchargeitem)! };
}

export default () => {
  const petnode = group({ name: 'petnode', x: GUEST.x, y: -228, scale: 1.1 });
  const lblGuest = label({ name: 'lblGuest', type: 'board', size: 19, width: 236 });
  // Added after the figure, so the plate covers its feet: it reaches from -235 to -193, and the
  // figure stands at -228.
  const plate = group({ name: 'plate', x: GUEST.x, y: -214 }, image(nameBoard(256, 42), { width: 256, height: 42 }), lblGuest);
  // The centres lie 155.5 to either side of RIGHT, so the outer edges meet those of the packets
  // below, at 306 from the middle.
  const amounts = [
    amount('btnLow', 'gift_1', '首充礼', -CHIP.width / 2 - 5),
    amount('btnHigh', 'gift_3', '再充礼', CHIP.width / 2 + 5),
  ];
  const atOnce = packet('第一天', '买下进背包，\n点开全归你', 20);
  // These words are looked up while the panel is being built and are not renewed afterwards,
  // unlike the fixed words of the first packet.
  const later = packet(getTips('superchargethirdkey'), getTips('superchargethirdvalue'), -98);
  const lblRemainNum = label({ name: 'lblRemainNum', size: 20, color: ON_CLOTH.text, x: RIGHT - 196, y: -200, width: 190 });
  const lblPrice = label({
    ...{ name: 'lblPrice', type: 'number', size: 38, color: ON_CLOTH.accent, x: RIGHT + 6, y: -200, width: 170 },
    style: { outline: { color: '#5E100E', width: 5 } },
  });
  const btnGet = button('btnGet', {
    kind: 'gold',
    text: '买下这两份',
    x: RIGHT + 196,
    y: -200,
    width: 206,
    height: 70,
    size: 26,
  });
  return bundlePanel(
    'superfirstchargepanel',
    { size: [1110, 540], title: '首充有礼', x: RIGHT },
    lampBehind(GUEST),
    petnode,
    plate,
    ...amounts.map(({ chip }) => chip),
    atOnce.node,
    later.node,
    lblRemainNum,
    lblPrice,
    btnGet,
  ).with(superfirstchargepanel, {
    ...{ petnode, lblGuest, lblPrice, lblRemainNum },
    terms: amounts.map(({ terms }) => terms),
    signs: amounts.map(({ sign }) => sign),
    ...{ atOnce: atOnce.row, later: later.row },
  });
};
