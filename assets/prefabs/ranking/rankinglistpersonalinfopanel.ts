/*
 * Builds the paper panel that shows one player: an identity board on top, the total power and a
 * line of defender heads below it, and two buttons at the foot. identity() makes the upper board
 * and returns its node together with the widgets in it. The default function places that node and
 * passes those widgets on, with its own, to the component that with() is given. The vip badge, the
 * title medal and the note for an empty line start inactive.
 */
import { titleMedal } from '../../../src/art/honours';
import { lacquerBoard } from '../../../src/art/limelight';
import { playerhead } from '../../../src/common/playerhead';
import { rankinglistpersonalinfopanel } from '../../../src/common/rankinglistpersonalinfopanel';
import { pethead } from '../../../src/generals/pethead';
import { button, group, image, label, paperPanel, put, row } from '../../../src/kit';
import { vipitem } from '../../../src/offers/payments/vipitem';
import buildGeneral from '../pet/pethead';
import buildHead from '../playerhead';
import buildVip from '../vip/vipitem';

const [WIDTH, HEIGHT] = [720, 540];
/**
 * Leaves 30 units of paper on each side of the board, since 720 - 60 = 660.
 */
const BOARD = { width: WIDTH - 60, height: 196 };
const DEFENDERS = 5;

/** Who he is, in light letters on dark lacquer. */
function identity() {
  const left = { x: -172, width: 330, anchor: [0, 0.5], align: 'left' } as const;
  // Takes x, width and alignment from left, as the name above does, so the lines keep one left
  // edge.
  const fact = (name: string, y: number) => label({ ...left, name, size: 22, color: '#E8C890', y });
  const head = put(buildHead(), { scale: 1.14 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 32, color: '#FFF0CC', y: 58 });
  const [lblID, lblZone, lblLeagueName] = [fact('lblID', 14), fact('lblZone', -20), fact('lblLeagueName', -54)];
  const vip = put(buildVip(), { active: false });
  const vipnode = group({ name: 'vipnode', x: 236, y: 56 }, vip);
  const titleicon = image(titleMedal(1), { name: 'titleicon', x: 236, y: -22, active: false });
  const node = group(
    { name: 'identity', y: 132 },
    image(lacquerBoard(BOARD.width, BOARD.height)),
    group({ name: 'nodePlayerHead', x: -252 }, head),
    lblName,
    lblID,
    lblZone,
    lblLeagueName,
    vipnode,
    titleicon,
  );
  // Both cells come from other builders as nodes. The ! holds only as long as those builders
  // attach these components.
  const cells = { head: head.getComponent(playerhead)!, vip: vip.getComponent(vipitem)! };
  return { node, parts: { ...cells, lblName, lblID, lblZone, lblLeagueName, vipnode, titleicon } };
}

export default () => {
  const { node, parts } = identity();
  const lblGeneralTotalPower = label({ name: 'lblGeneralTotalPower', type: 'number', size: 30, color: '#A8501A' });
  const power = row(
    { name: 'power', x: 226, y: 6, gap: 10 },
    label({ tip: 'combatforce', type: 'heading', size: 24 }),
    lblGeneralTotalPower,
  );
  // Centres the line on the panel: i - 2 runs from -2 to 2, so the heads stand at x -248, -124, 0,
  // 124 and 248. The 2 is the middle index of five and has to change with DEFENDERS.
  const generals = Array.from({ length: DEFENDERS }, (_, i) => put(buildGeneral(), { x: 124 * (i - 2), y: -80 }));
  // Has the same y as the heads, so it would lie over them if both were shown.
  const lblNobody = label({ name: 'lblNobody', tip: 'lineempty', type: 'note', size: 22, y: -80, active: false });
  const action = { width: 190, height: 60, size: 25 };
  const blockchatbtn = button('blockchatbtn', { ...action, kind: 'wood', tip: 'blockchat' });
  const friendbtn = button('friendbtn', { ...action, kind: 'jade', tip: 'addfriend' });
  const content = group(
    { name: 'content' },
    node,
    label({
      name: 'lblDefFormation',
      tip: 'defensiveformation',
      type: 'heading',
      size: 26,
      color: '#8A2E26',
      x: -300,
      y: 6,
      anchor: [0, 0.5],
    }),
    power,
    ...generals,
    lblNobody,
    row({ name: 'actions', y: -204, width: 440, gap: 30 }, blockchatbtn, friendbtn),
  );
  return paperPanel('rankinglistpersonalinfopanel', { size: [WIDTH, HEIGHT], valance: 'lacquer' }, content).with(
    rankinglistpersonalinfopanel,
    {
      content,
      ...parts,
      lblGeneralTotalPower,
      generals: generals.map((cell) => cell.getComponent(pethead)!),
      lblNobody,
      blockchatbtn,
      friendbtn,
    },
  );
};
