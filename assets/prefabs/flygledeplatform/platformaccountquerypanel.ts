/*
 * Builds a panel with two tabs, a list of journeys and a form to query an account. Pages and
 * toggles are two arrays tied together by index alone. Both pages are built active, so showing
 * just one of them is left to the component.
 */
import { kitePicture } from '../../../src/art/kites/kite';
import { button, editBox, emptyNote, group, image, label, listView, paperPanel, tabs } from '../../../src/kit';
import { platformaccountquerypanel } from '../../../src/outings/kites/platformaccountquerypanel';
import buildRow, { ROW } from './platformaccountquerypanelitem';

export default () => {
  const choice = tabs(
    [
      { name: 'toggle_AccountTravel', tip: 'travelinfo' },
      { name: 'toggle_FlyGledeQuery', tip: 'flygledequery' },
    ],
    { y: 182, tabWidth: 170, scale: 1.1 },
  );
  // Index 1 is toggle_FlyGledeQuery, so the query tab starts out as the chosen one.
  choice.toggles[1].checked = true;
  const journeys = listView({ name: 'journeys', width: ROW.width, height: 330, spaceY: 6, cell: buildRow });
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  // It spans -250 to 110, and the query button follows from 125 to 255.
  const field = editBox('editBox', { hint: '输入玩家ID', maxLength: 12, width: 360, height: 58, size: 23, x: -70, y: -56 });
  // Same order as the toggles above, journeys first; a new tab needs its page at the same index.
  const pages = [
    group({ name: 'accountTravel', y: -18 }, journeys, lblNoInfo),
    group(
      { name: 'flyGledeQuery', y: -18 },
      image(kitePicture('bamboo', 190), { y: 90 }),
      label({ type: 'heading', size: 22, tip: 'playeraccountquery', y: -4, width: 300 }),
      field,
      button('btnQuery', { tip: 'query_', width: 130, height: 56, x: 190, y: -56 }),
    ),
  ];
  return paperPanel(
    'platformaccountquerypanel',
    { size: [830, 560], title: 'accounttravel', valance: 'water' },
    choice.node,
    ...pages,
    button('btnConfirm', { kind: 'wood', tip: 'anotherconfirm', width: 150, y: -228 }),
  ).with(platformaccountquerypanel, { pages, toggles: choice.toggles, editBox: field, journeys, lblNoInfo });
};
