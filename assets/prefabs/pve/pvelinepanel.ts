import { trayPicture } from '../../../src/art/awards';
import { nameBoard, wellPicture } from '../../../src/art/kit';
import { pvelineitem } from '../../../src/battle/lineup/pvelineitem';
import { pvelinepanel } from '../../../src/battle/lineup/pvelinepanel';
import { petlist } from '../../../src/generals/petlist';
import { button, checkBox, group, image, label, listView, paperPanel, pictureButton, row, tabs } from '../../../src/kit';
import buildPetHead from '../pet/pethead';
import buildHead from './pvelinehead';
import buildSlot from './pvelineitem';

const LIST = { width: 448, height: 396 };
const STAGE = { width: 496, height: 356 };

function generals() {
  const choice = tabs(
    [
      { name: 'all', tip: 'all' },
      { name: 'water', text: '水' },
      { name: 'fire', text: '火' },
      { name: 'wood', text: '木' },
    ],
    {
      y: 226,
      tabWidth: 104,
      gap: 6,
    },
  );
  const list = listView({ ...LIST, name: 'list', gridnum: 4, spaceX: 4, spaceY: 6, paddingY: 8, cell: buildPetHead });
  const well = image(wellPicture(LIST.width + 20, LIST.height + 20), { width: LIST.width + 20, height: LIST.height + 20 });
  const node = group({ name: 'generals', x: -262, y: -22, ...LIST }, well, list, choice.node);
  return node.with(petlist, { list, elements: choice.toggles, elementtabs: choice.node }).getComponent(petlist)!;
}

/** The player's generals at the left, the places of the line-up at the right. */
export default () => {
  const list = generals();
  const slots = [0, 1, 2, 3, 4].map(() => buildSlot().getComponent(pvelineitem)!);
  const lines = [
    row({ name: 'front', x: 246, y: 84, gap: 28 }, ...slots.slice(0, 3)),
    row({ name: 'rear', x: 246, y: -90, gap: 28 }, ...slots.slice(3)),
  ];
  const powerlab = label({ type: 'number', size: 22, x: 148, y: 196, anchor: [0, 0.5] });
  const embattleicon = image(null, { name: 'icon', x: -62, width: 40, height: 40 });
  const embattlename = label({ type: 'board', size: 18, x: 16, width: 110 });
  const embattlenode = pictureButton('linebtn', nameBoard(190, 52), { x: 370, y: 196 }, embattleicon, embattlename).node;
  const toggleSkipFight = checkBox('toggleSkipFight', { tip: 'skipbattle' });
  const skipnode = group({ name: 'skip', x: 100, y: -232, active: false }, toggleSkipFight);
  const tipslab = label({ name: 'tipslab', type: 'note', size: 17, x: 246, y: -190, width: 440 });
  const parts = {
    generals: list,
    slots,
    toggleSkipFight,
    skipnode,
    tipslab,
    powerlab,
    embattlenode,
    embattleicon,
    embattlename,
    headPrefab: buildHead,
  };
  return paperPanel(
    'pvelinepanel',
    { size: [1060, 560], title: 'lineup_' },
    list,
    label({ text: '战力', type: 'heading', size: 20, x: 108, y: 196 }),
    powerlab,
    embattlenode,
    image(trayPicture(STAGE.width, STAGE.height), { ...STAGE, x: 246, y: -21 }),
    ...lines,
    tipslab,
    skipnode,
    button('okbtn', { tip: 'anotherconfirm', x: 330, y: -232, width: 170 }),
  ).with(pvelinepanel, parts);
};
