/*
 * Lays out the line-up panel, with the generals' list at the left and five places on a stage at
 * the right. Two stages of different height are built on the same foot, one for the line-up alone
 * and one that leaves room for the foe's team above. Places, rows and rings agree by index and by
 * shared distances, so a change to one needs the others changed too. Stages and ring lists go to
 * pvelinepanel as pairs, alone first.
 */
import { charDisc, nameBoard, STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import { BOARDS, floorRing, LAND, landSky, stageBoards } from '../../../src/art/limelight';
import { foeline } from '../../../src/battle/lineup/foeline';
import { pvelineitem } from '../../../src/battle/lineup/pvelineitem';
import { pvelinepanel } from '../../../src/battle/lineup/pvelinepanel';
import { petlist } from '../../../src/generals/petlist';
import {
  add,
  button,
  checkBox,
  group,
  image,
  label,
  paperPanel,
  pictureButton,
  put,
  row,
  toOwner,
  window,
} from '../../../src/kit';
import buildGenerals from '../pet/petlist';
import buildFoe from './foeline';
import buildHead from './pvelinehead';
import buildSlot from './pvelineitem';

const STAGE = { width: 522, foot: -207 };
/** Heights of the stage, alone and below the foe's team, with the middle of its front places. */
const [ALONE, FACING] = [
  { height: 372, front: 84 },
  { height: 336, front: 61 },
];
const DUSK = '#6A5670';
const [HORIZON, STEEP] = [96, 4.2];

/** The stage by night, before the lamps are lit: whoever gets a place stands out on it. */
function boards({ height, front }: typeof ALONE) {
  // Half the height above the foot gives the centre, so both stages stand on -207: the centre is
  // -21 for a height of 372 and -39 for 336.
  const y = STAGE.foot + height / 2;
  const inside = { width: STAGE.width - 2 * STAGE_FRAME, height: height - 2 * STAGE_FRAME };
  const sky = image(landSky('palace'), { y: HORIZON + LAND.height * 0.25, width: LAND.width / 2, height: LAND.height / 2 });
  // Seen from above: the boards reach down to the frame.
  const floor = image(stageBoards(), { y: HORIZON - ((BOARDS.foot - BOARDS.top) * STEEP) / 2 });
  // Rings follow the order of the slots, three in front and two at the rear. They lie 59 below the
  // y of their row, and subtracting the stage's own y turns panel heights into local ones: on the
  // alone stage a front ring is at 84 - 59 + 21 = 46, a rear one at -149 + 21 = -128. The extra 4
  // in x brings the stage at 250 onto the rows at 254.
  const rings = [-164, 0, 164, -82, 82].map((x, i) =>
    image(floorRing(), { x: x + 4, y: (i < 3 ? front - 59 : -149) - y, width: 168, height: 46, opacity: 150 }),
  );
  sky.node.color = DUSK;
  floor.node.color = DUSK;
  floor.node.scaleY = STEEP;
  const stage = group(
    { name: 'boards', x: 250, y },
    window(inside, sky, floor, ...rings),
    image(stageFrame(STAGE.width, height)),
  );
  return { stage, rings: rings.map(({ node }) => node) };
}

/** The player's generals at the left, the places of the line-up at the right. */
export default () => {
  const list = buildGenerals({ x: -262, y: -22 }).getComponent(petlist)!;
  const slots = ['1', '2', '3', '4', '5'].map(
    (turn) =>
      add(buildSlot(), image(charDisc(turn, '#C8442C', '#5E120C', 28), { name: 'turn', x: -40, y: -42 })).getComponent(
        pvelineitem,
      )!,
  );
  // A slot is 130 wide, so the gap of 34 puts neighbours 164 apart, the same distance as the
  // rings. The front row starts at the height for the alone stage; the other stage has its front
  // places at 61.
  const lines = [
    row({ name: 'front', x: 254, y: ALONE.front, gap: 34 }, ...slots.slice(0, 3)),
    row({ name: 'rear', x: 254, y: -90, gap: 34 }, ...slots.slice(3)),
  ];
  const powerlab = label({ type: 'number', size: 22, x: 148, anchor: [0, 0.5] });
  const embattleicon = image(null, { name: 'icon', x: -62, width: 40, height: 40 });
  const embattlename = label({ type: 'board', size: 18, x: 16, width: 110 });
  const embattlenode = pictureButton('linebtn', nameBoard(190, 52), { x: 370 }, embattleicon, embattlename).node;
  const top = group({ name: 'top', y: 196 }, label({ text: '战力', type: 'heading', size: 20, x: 108 }), powerlab, embattlenode);
  const [alone, facing] = [boards(ALONE), boards(FACING)];
  const stages = [alone.stage, facing.stage] as const;
  const foe = put(buildFoe(), { x: 250, y: 213 });
  const toggleSkipFight = checkBox('toggleSkipFight', { tip: 'skipbattle' }).onClick(toOwner);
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
    rings: [alone.rings, facing.rings],
    ...{ stages, frontnode: lines[0], topnode: top, foe: foe.getComponent(foeline)! },
  };
  // The stages come before the rows, so the places are drawn over the boards and rings.
  return paperPanel(
    'pvelinepanel',
    { size: [1060, 560], title: 'lineup_', valance: 'bamboo' },
    list,
    top,
    foe,
    ...stages,
    ...lines,
    tipslab,
    skipnode,
    button('okbtn', { tip: 'anotherconfirm', x: 330, y: -232, width: 170 }),
  ).with(pvelinepanel, parts);
};
