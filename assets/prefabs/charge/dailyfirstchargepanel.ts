import { emblem } from '../../../src/art/emblem';
import { wellPicture } from '../../../src/art/kit';
import { button, image, label, paperPanel, row } from '../../../src/kit';
import { dailyfirstchargepanel } from '../../../src/offers/firstcharge/dailyfirstchargepanel';

export default () => {
  const nodeAwards = row({ name: 'nodeAwards', x: 110, y: 86, gap: 18 });
  const lblNum = label({ name: 'lblNum', type: 'number', size: 30, color: '#B8200F' });
  const missing = row(
    { name: 'missing', x: 110, y: -18, gap: 8 },
    label({ size: 21, text: '今日再充' }),
    image(emblem('item_9'), { width: 34, height: 34 }),
    lblNum,
    label({ size: 21, text: '便可领取' }),
  );
  const place = { x: 110, y: -88, width: 220, height: 70, size: 28 };
  const btnGet = button('btnGet', { kind: 'jade', tip: 'othergetlab', ...place });
  const btnDontWait = button('btnDontWait', { kind: 'red', tip: 'firstchargebtnlabel', ...place });
  const lblTips = label({ name: 'lblTips', type: 'note', tip: 'tapspacehide', size: 18, x: 110, y: -158 });
  return paperPanel(
    'dailyfirstchargepanel',
    { size: [760, 430], title: '每日首充', valance: 'cloth' },
    image(wellPicture(220, 330), { x: -232, y: -10 }),
    image(emblem('openchest_4'), { x: -232, y: 14, width: 196, height: 196 }),
    label({ type: 'heading', size: 24, color: '#8A1E14', text: '天天有新礼', x: -232, y: -120, width: 200 }),
    image(wellPicture(440, 128), { x: 110, y: 86 }),
    nodeAwards,
    missing,
    btnGet,
    btnDontWait,
    lblTips,
  ).with(dailyfirstchargepanel, { nodeBtn: btnGet.node, nodeDontWait: btnDontWait.node, nodeAwards, lblTips, lblNum });
};
