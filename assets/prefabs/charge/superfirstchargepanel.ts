import { emblem } from '../../../src/art/emblem';
import { rowPicture, wellPicture } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { Toggle } from '../../../src/engine';
import { button, group, image, label, paperPanel, toOwner } from '../../../src/kit';
import { superfirstchargeitem } from '../../../src/offers/firstcharge/superfirstchargeitem';
import { superfirstchargepanel } from '../../../src/offers/firstcharge/superfirstchargepanel';
import { guestroom } from './guestroom';
import buildRow, { ROW } from './superfirstchargeitem';

const STAGE = { x: -300, y: -4, width: 320, height: 458 };
const RIGHT = 180;
const CHIP = { width: 286, height: 74 };

/** One of the first amounts: its gift, and that it comes in three days. */
function amount(name: string, gift: string, text: string, x: number) {
  const face = (chosen: boolean) => image(rowPicture(chosen, CHIP.width, CHIP.height), CHIP).node;
  const [mark, unmark] = [face(true), face(false)];
  const node = group(
    { name, ...CHIP, x: RIGHT + x, y: 196 },
    unmark,
    mark,
    image(emblem(gift), { name: 'icon_gift', x: -104, width: 58, height: 58 }),
    label({ type: 'heading', size: 24, text, anchor: [0, 0.5], align: 'left', x: -66, y: 12, width: 190 }),
    label({ type: 'note', size: 17, text: '每天一份，共三天', anchor: [0, 0.5], align: 'left', x: -66, y: -17, width: 190 }),
  );
  return Object.assign(node.addComponent(Toggle).onClick(toOwner) as Toggle, { mark, unmark });
}

/** What a packet holds, under a line that says when it comes. */
function packet(when: string, what: string, y: number) {
  const row = buildRow();
  row.setPosition(0, -18);
  const node = group(
    { x: RIGHT, y },
    image(wellPicture(590, 138), { width: 590, height: 138 }),
    label({ type: 'heading', size: 23, color: '#B8200F', text: when, anchor: [0, 0.5], align: 'left', x: -ROW.width / 2, y: 48 }),
    label({ size: 19, text: what, anchor: [0, 0.5], align: 'left', x: -ROW.width / 2 + 92, y: 48, width: 420 }),
    row,
  );
  return { node, row: row.getComponent(superfirstchargeitem)! };
}

export default () => {
  const petnode = group({ name: 'petnode', x: STAGE.x, y: -196, scale: 0.96 });
  const tabs = [amount('btnLow', 'gift_1', '首充礼', -150), amount('btnHigh', 'gift_3', '再充礼', 150)];
  const atOnce = packet('第一天', '买下就拿走', 80);
  const later = packet(getTips('superchargethirdkey'), getTips('superchargethirdvalue'), -70);
  const lblRemainNum = label({ name: 'lblRemainNum', size: 20, color: '#7A5A38', x: RIGHT - 190, y: -200, width: 180 });
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 34, color: '#B8200F', x: RIGHT + 10, y: -200, width: 150 });
  const btnGet = button('btnGet', {
    kind: 'red',
    tip: 'firstchargebtnlabel',
    x: RIGHT + 190,
    y: -200,
    width: 200,
    height: 68,
    size: 28,
  });
  return paperPanel(
    'superfirstchargepanel',
    { size: [1010, 560], title: '首充有礼', valance: 'cloth' },
    guestroom('WantedScene', STAGE),
    petnode,
    ...tabs,
    atOnce.node,
    later.node,
    lblRemainNum,
    lblPrice,
    btnGet,
  ).with(superfirstchargepanel, { petnode, lblPrice, lblRemainNum, tabs, atOnce: atOnce.row, later: later.row });
};
