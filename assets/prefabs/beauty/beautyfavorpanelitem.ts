/*
 * Builds one row of the favour panel: a caption with its hearts, a description beside them, and
 * the four natures below, each with its emblem. It draws no background, since the panel that uses
 * the row inserts one of the exported size.
 */
import { emblem } from '../../../src/art/emblem';
import { beautyfavorbar } from '../../../src/beauties/house/beautyfavorbar';
import { beautyfavorpanelitem } from '../../../src/beauties/house/beautyfavorpanelitem';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, left, put } from '../../../src/kit';
import buildBar from './beautyfavorbar';

export const ROW = { width: 850, height: 112 };
/** Of the four natures, in their order. */
const PLACES = [-275, 120, -80, 320];

export default () => {
  const lblFavor = label({
    ...left,
    name: 'lblFavor',
    type: 'heading',
    size: 24,
    x: -396,
    y: 24,
    text: `${getTips('favortip')}：`,
  });
  const bar = put(buildBar(), { x: -326, y: 24 });
  const lblFavorLevelDesc = label({ ...left, name: 'lblFavorLevelDesc', size: 22, x: -216, y: 24, width: 600 });
  // The places are not in rising order: from left to right stand natures 1, 3, 2 and 4. The array
  // keeps nature order, so an index still means the same nature.
  const lblNatures = PLACES.map((x, i) => {
    const icon = image(emblem(`beautynature${i + 1}`), { x: -100, width: 34, height: 34 });
    const text = label({ type: 'number', size: 17, color: '#6A4A2E', x, y: -20, width: 150 });
    // The emblem hangs on its label, so its x of -100 counts from the label's middle and it moves
    // along with the text.
    text.node.addChild(icon.node);
    return text;
  });
  return group({ name: 'beautyfavorpanelitem', ...ROW }, lblFavor, bar, lblFavorLevelDesc, ...lblNatures).with(
    beautyfavorpanelitem,
    { lblFavor, lblFavorLevelDesc, favorbar: bar.getComponent(beautyfavorbar)!, lblNatures },
  );
};
