import { trayPicture } from '../../../src/art/awards';
import { charDisc, nameBoard } from '../../../src/art/kit';
import { pvelineitem } from '../../../src/battle/lineup/pvelineitem';
import { pvelinepanel } from '../../../src/battle/lineup/pvelinepanel';
import { petlist } from '../../../src/generals/petlist';
import { add, button, checkBox, group, image, label, paperPanel, pictureButton, row } from '../../../src/kit';
import buildGenerals from '../pet/petlist';
import buildHead from './pvelinehead';
import buildSlot from './pvelineitem';

const STAGE = { width: 496, height: 356 };

/** The player's generals at the left, the places of the line-up at the right. */
export default () => {
  const list = buildGenerals({ x: -262, y: -22 }).getComponent(petlist)!;
  const slots = ['1', '2', '3', '4', '5'].map(
    (turn) =>
      add(buildSlot(), image(charDisc(turn, '#C8442C', '#5E120C', 28), { name: 'turn', x: -40, y: -42 })).getComponent(
        pvelineitem,
      )!,
  );
  const lines = [
    row({ name: 'front', x: 246, y: 84, gap: 34 }, ...slots.slice(0, 3)),
    row({ name: 'rear', x: 246, y: -90, gap: 34 }, ...slots.slice(3)),
  ];
  const powerlab = label({ type: 'number', size: 22, x: 148, y: 196, anchor: [0, 0.5] });
  const embattleicon = image(null, { name: 'icon', x: -62, width: 40, height: 40 });
  const embattlename = label({ type: 'board', size: 18, x: 16, width: 110 });
  const embattlenode = pictureButton('linebtn', nameBoard(190, 52), { x: 370, y: 196 }, embattleicon, embattlename).node;
  const toggleSkipFight = checkBox('toggleSkipFight', { tip: 'skipbattle' });
  const skipnode = group({ name: 'skip', x: 100, y: -232, active: false }, toggleSkipFight);
  const tipslab = label({ name: 'tipslab', size: 20, x: 118, y: -232, width: 250 });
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
    { size: [1060, 560], title: 'lineup_', valance: 'bamboo' },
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
