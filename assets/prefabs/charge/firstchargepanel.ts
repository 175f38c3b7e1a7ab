import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { ClipPlayer } from '../../../src/engine';
import { button, group, image, label, listView, paperPanel } from '../../../src/kit';
import { firstchargepanel } from '../../../src/offers/firstcharge/firstchargepanel';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { guestroom } from './guestroom';

const STAGE = { x: -196, y: -4, width: 330, height: 390 };
const RIGHT = 190;

/** Light that rises behind whoever comes, and behind his weapon. */
function column(name: string, x: number) {
  const light = effectPrefab('effect/avatar');
  light.scale = 0.6;
  return { node: group({ name, x, y: -40 }, light), player: light.getComponent(ClipPlayer)! };
}

export default () => {
  const lights = [column('petAniNode', STAGE.x), column('weaponAniNode', STAGE.x + 90)];
  const petnode = group({ name: 'petnode', x: STAGE.x, y: -170, scale: 0.86 });
  const itemList = listView({
    name: 'itemList',
    width: 350,
    height: 92,
    x: RIGHT,
    y: 28,
    horizontal: true,
    cell: () => itemCell().node,
  });
  const firstchargebtn = button('firstchargebtn', {
    kind: 'red',
    tip: 'firstchargebtnlabel',
    x: RIGHT,
    y: -130,
    width: 230,
    height: 72,
    size: 30,
  });
  return paperPanel(
    'firstchargepanel',
    { size: [800, 490], title: '首充礼', valance: 'cloth' },
    guestroom('WantedScene', STAGE),
    ...lights.map(({ node }) => node),
    petnode,
    label({ type: 'heading', size: 25, color: '#8A1E14', text: '第一笔，请一位刺客', x: RIGHT, y: 126, width: 330 }),
    image(wellPicture(372, 124), { x: RIGHT, y: 28 }),
    itemList,
    firstchargebtn,
  ).with(firstchargepanel, { lights: lights.map(({ player }) => player), petnode, itemList, firstchargebtn });
};
