/*
 * Shows four values before and after a change, a line for each with an arrow between, on a paper
 * with a light effect behind. profit builds a line and returns its node with the parts to be
 * filled. The column takes the nodes, while pveprofitpanel gets the whole records in the same
 * order.
 */
import { rowPicture, signMedal } from '../../../src/art/kit';
import { pveprofitpanel } from '../../../src/campaign/idle/pveprofitpanel';
import { column, group, image, label } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const PAPER = { width: 560, height: 262 };
const ROW = { width: 520, height: 58 };

function profit(i: number) {
  const icon = image(null, { name: 'icon', x: -210, width: 40, height: 40 });
  const lblBefore = label({ name: 'lblBefore', type: 'number', size: 22, color: '#7A5A38', x: -96, width: 130 });
  const lblNow = label({ name: 'lblNow', type: 'number', size: 28, color: '#2F7A4A', x: 134, width: 160 });
  // Rows 0 and 2 get a band and rows 1 and 3 get null, which makes the stripes.
  const band = i % 2 ? null : image(rowPicture(true, ROW.width, ROW.height - 6), { width: ROW.width, height: ROW.height - 6 });
  const arrow = image(signMedal('right', 32, 'gold'), { x: 18, width: 32, height: 32 });
  return { node: group({ name: 'profit', ...ROW }, band, icon, lblBefore, arrow, lblNow), icon, lblBefore, lblNow };
}

export default () => {
  const light = effectPrefab('effect/sysunlock').setPosition(0, 30);
  const rows = [0, 1, 2, 3].map(profit);
  // The light comes first and so lies behind the rest. Four rows of 58 with three gaps of 2 need
  // 238 of the column's 240.
  return group(
    { name: 'pveprofitpanel', width: 620, height: 420, y: 40 },
    light,
    label({ type: 'title', text: '行营添了进账', size: 42, y: 160 }),
    image(rowPicture(false, PAPER.width, PAPER.height), { ...PAPER, y: -20 }),
    column({ name: 'rows', width: ROW.width, height: 240, y: -20, spaceY: 2 }, ...rows.map(({ node }) => node)),
    label({ type: 'scenery', size: 18, tip: 'tapspacehide', y: -182 }),
  ).with(pveprofitpanel, { rows, aninode: light.getComponent(simpleani)! });
};
