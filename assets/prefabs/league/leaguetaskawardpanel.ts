import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { Particles } from '../../../src/engine';
import { weather } from '../../../src/generals/scene/weather';
import { figureOf, group, image, label, paperPanel, row } from '../../../src/kit';
import { leaguetaskawardpanel } from '../../../src/league/leaguetaskawardpanel';

const BEAUTY = 30004;
const RIGHT = 104;

export default () => {
  const [skillMoney, shopMoney, own] = ['skillMoney', 'shopMoney', 'own'].map((name) => itemCell({ name, size: 90 }));
  const lblOil = label({ name: 'lblOil', type: 'number', size: 22, color: '#2F7A34' });
  const leaves = group({ name: 'leaves' });
  leaves.addComponent(Particles);
  leaves.with(weather).getComponent(weather)!.blow('leaves', 900, 420);
  return paperPanel(
    'leaguetaskawardpanel',
    { size: [700, 390], title: 'missioncomplete', valance: 'lantern' },
    figureOf(BEAUTY, { x: -224, y: -162, tall: 300 }),
    image(wellPicture(410, 250), { x: RIGHT, y: -20, width: 410, height: 250 }),
    label({ type: 'heading', size: 22, text: getTips('getawardtip') + getTips('colon'), x: RIGHT, y: 74 }),
    row({ name: 'awards', x: RIGHT, gap: 22 }, skillMoney, shopMoney, own),
    row(
      { name: 'oil', x: RIGHT, y: -98, gap: 4 },
      label({ size: 20, text: getTips('constructiondegree') + getTips('colon') }),
      lblOil,
    ),
    leaves,
  ).with(leaguetaskawardpanel, { skillMoney: skillMoney!, shopMoney: shopMoney!, own: own!, lblOil });
};
