/*
 * Lays out a list in pages: column titles over the rows, a note for an empty list, and at the
 * bottom a search field and two arrows around the page number. The width comes from the row
 * builder, so the list follows when the row is resized.
 */
import { signMedal } from '../../../src/art/kit';
import { button, editBox, emptyNote, label, listView, paperPanel, pictureButton } from '../../../src/kit';
import { flygledeplatformActionslistpanel } from '../../../src/outings/kites/flygledeplatformActionslistpanel';
import { columns } from './parts';
import buildRow, { ROW } from './travelplayinfopanelitemAction';

export default () => {
  const kites = listView({ name: 'kites', width: ROW.width, height: 374, y: -6, spaceY: 4, cell: buildRow });
  // Each pair is a text key and the x of a column's centre; the cells of a row must stand at the
  // same x to line up.
  const nodeTitle = columns(204, [
    ['startplayer', -264],
    ['type', -92],
    ['playerNumjoin', 46],
    ['countdown', 188],
  ]);
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  const curPage = label({ name: 'curPage', type: 'number', size: 21, text: '1/1', x: 318, y: -234, width: 70 });
  // The field spans -420 to -120, and the search button begins at -104.
  const editBoxAccount = editBox('editBoxAccount', {
    hint: '输入玩家ID',
    kind: 'text',
    maxLength: 12,
    width: 300,
    height: 52,
    size: 21,
    x: -270,
    y: -234,
  });
  const btnlast = pictureButton('btnlast', signMedal('left', 50), { x: 250, y: -234 });
  const btnnext = pictureButton('btnnext', signMedal('right', 50), { x: 386, y: -234 });
  return paperPanel(
    'flygledeplatformActionslistpanel',
    { size: [950, 576], title: 'actionrank', valance: 'water' },
    ...[nodeTitle, kites, lblNoInfo, editBoxAccount],
    button('btnseach', { kind: 'wood', tip: 'query_', width: 120, height: 52, x: -44, y: -234 }),
    btnlast,
    curPage,
    btnnext,
  ).with(flygledeplatformActionslistpanel, { kites, nodeTitle, lblNoInfo, curPage, btnlast, btnnext, editBoxAccount });
};
