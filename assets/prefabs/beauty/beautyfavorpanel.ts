/*
 * Builds the panel that sets the present degree of favour above three rows, one for each favour
 * level. Each row gets an unlit and a lit background here, and `beautyfavorpanel` receives the lit
 * ones as `lights`, in the same order as `rows`.
 */
import { rowPicture } from '../../../src/art/kit';
import { beautyfavorbar } from '../../../src/beauties/house/beautyfavorbar';
import { beautyfavorpanel } from '../../../src/beauties/house/beautyfavorpanel';
import { beautyfavorpanelitem } from '../../../src/beauties/house/beautyfavorpanelitem';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, paperPanel, put } from '../../../src/kit';
import buildBar from './beautyfavorbar';
import buildRow, { ROW } from './beautyfavorpanelitem';

export default () => {
  const bar = put(buildBar(), { x: 42, y: -2 });
  const lblTitle = label({
    name: 'lblTitle',
    type: 'heading',
    size: 32,
    x: -40,
    y: 188,
    anchor: [1, 0.5],
    text: `${getTips('currentfavordegree')}：`,
  });
  // The bar becomes a child of the title, whose anchor is its right edge, so 0 is where the
  // title's text ends.
  bar.x = 0;
  lblTitle.node.addChild(bar);
  // Levels 1, 2 and 3 stand at y 72, -48 and -168; the step of 120 leaves 8 between rows 112 high.
  const rows = [1, 2, 3].map((favour) => put(buildRow(), { x: -8, y: 192 - 120 * favour }));
  const sheet = (chosen: boolean) => image(rowPicture(chosen, ROW.width, ROW.height), ROW);
  const lights = rows.map(() => sheet(true));
  // Index 0 puts the sheets behind the labels the row already has. Within the group the lit sheet
  // follows the unlit one and covers it while active.
  for (const [i, row] of rows.entries()) row.insertChild(group({}, sheet(false), lights[i]), 0);
  return paperPanel('beautyfavorpanel', { size: [920, 540], valance: 'silk' }, lblTitle, ...rows).with(beautyfavorpanel, {
    favorbar: bar.getComponent(beautyfavorbar)!,
    rows: rows.map((row) => row.getComponent(beautyfavorpanelitem)!),
    lights,
  });
};
