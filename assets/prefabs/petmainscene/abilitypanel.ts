import { lacquerBoard } from '../../../src/art/limelight';
import { fingerStep } from '../../../src/engine';
import { petabilitypanel } from '../../../src/generals/detail/petabilitypanel';
import { group, image, put, tabs } from '../../../src/kit';
import buildAttributes from './detail/attributes';
import buildBeauty from './detail/beauty';
import buildFetters from './detail/fetters';
import buildSkills from './detail/skills';
import buildSkins from './detail/skins';
import buildEquipment from './petabilityequip';

/** Places are counted from the middle of the screen, as it is when the details are seen. */
const BOARD = { x: 318, y: -58, width: 616, height: 580 };
const TABS = ['attr', 'skill_', 'equipment_', 'beauty_', 'fetters_', 'skin_'];

export default () => {
  const choice = tabs(
    TABS.map((tip, i) => ({ name: `detailtab${i}`, tip })),
    { x: 20, y: 248, tabWidth: 108, gap: 6 },
  );
  put(choice.node, { anchor: [0, 0.5] });
  // Between the currencies and the page a finger finds only what the tabs themselves cover.
  for (const { node } of choice.toggles) node.height = Math.max(node.height, fingerStep());
  const pages = [buildAttributes(), buildSkills(), buildEquipment(), buildBeauty(), buildFetters(), buildSkins()].map((page) =>
    put(page, { x: BOARD.x, y: BOARD.y, active: false }),
  );
  const nodeItemLabel = group({ name: 'nodeItemLabel', x: 196, y: 322 });
  const costnode = group({ name: 'costnode', x: -640, y: 322 });
  return group(
    { name: 'abilitypanel' },
    choice.node,
    image(lacquerBoard(BOARD.width, BOARD.height), BOARD),
    ...pages,
    nodeItemLabel,
    costnode,
  ).with(petabilitypanel, {
    toggles: choice.toggles,
    pages,
    nodeItemLabel,
    costnode,
  });
};
