import { emblem } from '../../../src/art/emblem';
import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, figureOf, image, label, listView, paperPanel, row } from '../../../src/kit';
import { monthcardpanel } from '../../../src/offers/payments/monthcardpanel';

const HOSTESS = 30_011;
const RIGHT = 150;

export default () => {
  const jade = () => image(emblem('item_9'), { width: 36, height: 36 });
  const number = (name: string, size: number) => label({ name, type: 'number', size, color: '#B8200F' });
  const [lblDaily, lblMonthly, lblLastDays] = [number('lblDaily', 28), number('lblMonthly', 28), number('lblLastDays', 22)];
  const lblVip = label({ name: 'lblVip', size: 20, x: RIGHT, y: 6, width: 400 });
  const awards = listView({
    name: 'awards',
    width: 300,
    height: 72,
    x: RIGHT,
    y: -50,
    horizontal: true,
    cell: () => itemCell().node,
  });
  const nodeLastDays = row(
    { name: 'nodeLastDays', x: RIGHT, y: -116, gap: 5 },
    label({ type: 'note', size: 19, tip: 'remain' }),
    lblLastDays,
    label({ type: 'note', size: 19, tip: 'day' }),
  );
  const rechargebtn = button('rechargebtn', { kind: 'red', x: RIGHT, y: -176, width: 220, height: 64, size: 26 });
  return paperPanel(
    'monthcardpanel',
    { size: [860, 520], title: '月卡', valance: 'cloth' },
    image(wellPicture(290, 430), { x: -256, y: -14 }),
    figureOf(HOSTESS, { x: -256, y: -214, tall: 390 }),
    image(wellPicture(470, 150), { x: RIGHT, y: 116 }),
    row({ x: RIGHT, y: 150, gap: 10 }, label({ size: 22, tip: 'dailyreceive' }), jade(), lblDaily),
    row({ x: RIGHT, y: 90, gap: 10 }, label({ size: 22, text: '三十天共得' }), jade(), lblMonthly),
    lblVip,
    awards,
    nodeLastDays,
    rechargebtn,
  ).with(monthcardpanel, { lblDaily, lblMonthly, lblVip, awards, nodeLastDays, lblLastDays, rechargebtn });
};
