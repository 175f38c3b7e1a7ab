/*
 * Builds the panel shown for a finished mission: a host's room on the left, three item cells and
 * an oil amount in a well on the right, and blowing leaves. The cells and the amount label go to
 * leaguetaskawardpanel to be filled.
 */
import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { Particles } from '../../../src/engine';
import { weather } from '../../../src/generals/scene/weather';
import { group, image, label, paperPanel, row } from '../../../src/kit';
import { leaguetaskawardpanel } from '../../../src/league/leaguetaskawardpanel';
import { hostRoom } from '../beauty/hostroom';

const BEAUTY = 30004;
const RIGHT = 104;

export default () => {
  const [skillMoney, shopMoney, own] = ['skillMoney', 'shopMoney', 'own'].map((name) => itemCell({ name, size: 90 }));
  const lblOil = label({ name: 'lblOil', type: 'number', size: 22, color: '#2F7A34' });
  // The order counts: blow is called on the weather component, so with has to add that one first.
  // Particles is put on the same node before both.
  const leaves = group({ name: 'leaves' });
  leaves.addComponent(Particles);
  leaves.with(weather).getComponent(weather)!.blow('leaves', 900, 420);
  // The leaves come last among the children, so they pass in front of the rest.
  return paperPanel(
    'leaguetaskawardpanel',
    { size: [720, 400], title: 'missioncomplete', valance: 'lantern' },
    hostRoom(BEAUTY, { width: 226, height: 330, x: -226, y: -12, tall: 270, open: true }),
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
