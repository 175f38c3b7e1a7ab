/*
 * Builds the screen of the round wheel: a ring with its pointer, a lantern with running shadows in
 * the middle, draw buttons on the right and a record of wins on the left. The wheel's controller
 * is made first, because the lantern's shadows take it as their source. The pieces go to the
 * shared stage in the order in which they are to lie over each other. The panel's component then
 * receives the nodes and labels it has to change.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture } from '../../../src/art/kit';
import { generalPicture } from '../../../src/art/puppet';
import { hall } from '../../../src/art/scenery';
import { WHEEL, wheelHeart, wheelKnob, wheelPointer, wheelRing } from '../../../src/art/wheels';
import { getTips } from '../../../src/data/configdata';
import { add, button, group, image, label, row, window } from '../../../src/kit';
import { dialcirclegamectrl } from '../../../src/offers/wheels/dialcirclegamectrl';
import { luckdialcirclepanel } from '../../../src/offers/wheels/luckdialcirclepanel';
import { runningshadows } from '../../../src/offers/wheels/runningshadows';
import { drawButton } from '../wantedscene/drawbutton';
import buildPrize from './luadialcircleawarditem';
import { recordPaper } from './luckdialrecord';
import { wheelStage } from './stage';

const RIGHT = 452;
/** Who runs in the lantern, one behind the other. */
const runners = [20_035, 20_012, 20_008, 20_040];
/**
 * Distance between two neighbouring shadows; the length of one full round is worked out from it.
 */
const APART = 130;

/** The lit paper in the wheel's middle; its shadows run when the wheel does. */
function lantern(wheel: dialcirclegamectrl) {
  const strip = group({ name: 'strip', y: -4 });
  // The row of runners is laid out twice, eight shadows at x = 0 to 910. After a shift of 4 * 130
  // = 520 the second set stands exactly where the first one stood, so the strip can jump back
  // unnoticed. The length given to runningshadows must stay equal to that distance.
  for (const [i, id] of [...runners, ...runners].entries()) {
    const shadow = image(generalPicture(id, 'battle'), { x: i * APART, scale: 0.62, opacity: 150 });
    shadow.node.color = '#6A2408';
    add(strip, shadow);
  }
  strip.with(runningshadows, { wheel, length: runners.length * APART });
  const side = 2 * WHEEL.heart;
  // The elliptical window cuts the strip to the round paper. The group inside starts it 195 to the
  // left of the middle, so that the shift of the strip itself can begin at zero.
  return group(
    { name: 'heart' },
    image(wheelHeart()),
    window({ width: side, height: side, shape: 'ellipse' }, group({ x: -APART * 1.5 }, strip)),
  );
}

function wheel() {
  const face = image(wheelRing(12), { name: 'face' });
  const nodeItems = group({ name: 'nodeItems' });
  const nodeSoup = add(group({ name: 'nodeSoup' }), image(wheelPointer()));
  const node = group({ name: 'nodeGameTable' }, face, nodeItems, nodeSoup);
  // The controller is returned instead of its node, with the prize builder as prfbAwardItem. The
  // items group starts empty and lies between the ring and the pointer.
  return Object.assign(node.addComponent(dialcirclegamectrl), { face, nodeItems, nodeSoup, prfbAwardItem: buildPrize });
}

export default () => {
  const nodeGameTable = wheel();
  const nodeRefresh = group({ name: 'nodeRefresh' });
  const ticket = emblem('66');
  const [one, ten] = (
    [
      ['btnPlay_1', 'gold', '转一次', 118],
      ['btnPlay_10', 'red', '转十次', 26],
    ] as const
  ).map(([name, kind, text, y]) => {
    const made = drawButton(name, { kind, text, x: RIGHT, y, width: 230, height: 80 });
    made.iconCost.picture = ticket;
    return made;
  });
  // A single turn has a fixed cost text; the label of the tenfold turn is handed to the panel's
  // component instead.
  one.lblCost.text = '1';
  const free = button('btnRefresh', { kind: 'jade', text: '免费换一批', x: RIGHT, y: -92, width: 206, height: 56, size: 23 });
  // Stands at the same x and y as the free button. Both go to the component as nodeRefreshBtn, the
  // free one first, and that order must be kept.
  const paid = drawButton('btnRefreshPay', { kind: 'wood', text: '换一批', x: RIGHT, y: -92, width: 206, height: 70 });
  paid.iconCost.picture = emblem('item_9');
  const lblNextForceRefreshTime = label({ name: 'lblNextForceRefreshTime', type: 'number', size: 20, width: 110, align: 'left' });
  const nodeWinRecord = recordPaper('nodeWinRecord', 'luckdialwinrecord', 268, 400, -432, 16);
  // Later parts lie over earlier ones, so the lantern comes before the ring and the knob after it.
  // The card on the right covers y from -187 to -37 and must precede the two refresh buttons and
  // the time row, which stand on it.
  const { root, nodeItemLabel, nodeHurry } = wheelStage(
    'luckdialcirclepanel',
    getTips('luckdial'),
    hall('wedding'),
    0.34,
    lantern(nodeGameTable),
    nodeGameTable,
    image(wheelKnob()),
    label({ type: 'title', text: '灯', size: 34, color: '#7E150E', y: 3 }),
    nodeRefresh,
    nodeWinRecord,
    button('btnShop', { kind: 'wood', tip: 'luckdialshop', x: -432, y: -222, width: 200, height: 54, size: 22 }),
    one,
    ten,
    image(cardPicture('normal', 244, 150), { x: RIGHT, y: -112, width: 244, height: 150 }),
    free,
    paid,
    row({ x: RIGHT, y: -156, gap: 6 }, label({ type: 'note', size: 18, text: '自动换新' }), lblNextForceRefreshTime),
  );
  return root.with(luckdialcirclepanel, {
    ...{ nodeGameTable, nodeWinRecord, nodeItemLabel, nodeRefresh, nodeHurry, lblNextForceRefreshTime },
    nodeRefreshBtn: [free.node, paid.node],
    lblPlayTenCost: ten.lblCost,
    lblRefreshTableCost: paid.lblCost,
  });
};
