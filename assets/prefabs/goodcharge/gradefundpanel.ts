import { button, group, listView, paperPanel } from '../../../src/kit';
import { gradefundpanel } from '../../../src/offers/funds/gradefundpanel';
import { guestroom } from '../charge/guestroom';
import buildLevel from './gradefunditem';

const STAGE = { x: -330, y: -4, width: 270, height: 440 };
const ROW = 610;

export default () => {
  const keeper = group({ name: 'keeper', x: STAGE.x, y: -190, scale: 0.94 });
  const look = { width: ROW, height: 372, x: 156, y: 34, spaceY: 6 };
  const list = listView({ name: 'list', ...look, cell: () => buildLevel(ROW), bar: false });
  const gobtn = button('gobtn', { kind: 'red', tip: 'gotoactive', x: 156, y: -208, width: 210, height: 64, size: 27 });
  return paperPanel(
    'gradefundpanel',
    { size: [990, 540], title: '等级基金', valance: 'cloth' },
    guestroom('BeautyHouseScene', STAGE),
    keeper,
    list,
    gobtn,
  ).with(gradefundpanel, { keeper, list });
};
