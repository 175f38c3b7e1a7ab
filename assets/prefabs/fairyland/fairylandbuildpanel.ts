/*
 * Makes the panel of an ordinary house from the shared house parts and two rows of its own: a tip,
 * and a tray with the icon, bar and button of the store. The shared widgets and these extra ones
 * are merged into one set of fields for the component.
 */
import { trayPicture } from '../../../src/art/awards';
import { button, group, image, label, paperPanel, progressBar } from '../../../src/kit';
import { fairylandbuildpanel } from '../../../src/outings/fairyland/fairylandbuildpanel';
import { housePieces, SIZE } from './house';

export default () => {
  const buildaddtip = label({ name: 'buildaddtip', size: 20, color: '#2F7A34', width: 500 });
  const buildaddtipnode = group({ name: 'buildaddtipnode', width: 530, height: 28 }, buildaddtip);
  const harvesticon = image(null, { name: 'icon', x: -240, width: 46, height: 46 });
  const harvestbar = progressBar('gold', { width: 310, height: 26, x: -52, text: true });
  const harvestbtn = button('harvestbtn', { kind: 'jade', tip: 'harvest_', width: 130, height: 52, x: 192 });
  // Within the 265 on each side of the centre, the bar spans -207 to 103 and the button 127 to
  // 257. The tray comes first so that it lies behind them.
  const harvestnode = group(
    { name: 'harvestnode', width: 530, height: 64 },
    image(trayPicture(530, 64), { width: 530, height: 64 }),
    ...[harvesticon, harvestbar, harvestbtn],
  );
  // The two nodes go into the right column in this order, between the info list and the divider.
  const { parts, widgets } = housePieces(false, buildaddtipnode, harvestnode);
  return paperPanel(
    'fairylandbuildpanel',
    { size: SIZE, title: 'fairylandname2', valance: 'water' },
    ...parts,
    button('deletebtn', { kind: 'wood', text: '拆 除', width: 110, height: 48, size: 19, x: -408, y: -204 }),
  ).with(fairylandbuildpanel, { ...widgets, buildaddtipnode, buildaddtip, harvestnode, harvesticon, harvestbar, harvestbtn });
};
