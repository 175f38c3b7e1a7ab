/*
 * Builds the award panel: the hostess on the left, and on the right the rewards above a list of
 * companions. Most places on the right are reckoned from RIGHT, so that half can be shifted as
 * one. The parts that change go to the panel component, which gets them by name.
 */
import { TEXT } from '../../../src/art/brush';
import { sealPicture, stripPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { RichText } from '../../../src/engine';
import { emptyNote, group, image, label, listView, paperPanel } from '../../../src/kit';
import { travelplayawardpanel } from '../../../src/outings/kites/travelplayawardpanel';
import { hostRoom } from '../beauty/hostroom';
import { columns } from './parts';
import buildRow, { ROW } from './travelplayawardpanelitem';

/** She counts the feathers. */
const HOSTESS = 30_004;
/**
 * Centre of the right half. The rows, 520 wide, reach from -120 to 400, clear of the stage, which
 * ends at -163.
 */
const RIGHT = 140;

export default () => {
  // Makes a centred rich text with the common text colour. The colour goes on the node, size and
  // align on the component that is returned.
  const rich = (name: string, x: number, y: number, size = 21) => {
    const text = group({ name, x, y }).addComponent(RichText);
    text.node.color = TEXT;
    return Object.assign(text, { size, align: 'center' as const });
  };
  const lblBonus = rich('lblBonus', 250, 0, 24);
  // The banner for a perfect journey starts inactive and has to be switched on. Its children are
  // placed relative to its own centre at x 140.
  const perfect = group(
    { name: 'perfect', x: RIGHT, y: 194, active: false },
    image(stripPicture(530, 46)),
    image(sealPicture('满', 44), { name: 'perfectSeal', x: -236 }),
    label({ type: 'scenery', size: 20, tip: 'congratulationsmastertravelplaycomeback', x: -14, width: 380 }),
    lblBonus,
  );
  // This replaces the 250 given when the text was made. Counted inside the banner, 220 comes to
  // 360 on the panel.
  lblBonus.node.x = 220;
  const lblPeople = label({ name: 'lblPeople', type: 'note', size: 18, x: RIGHT + 130, y: 0, width: 200 });
  const [lblCoins, lblScore] = [rich('lblCoins', RIGHT - 106, 146), rich('lblScore', RIGHT + 136, 146)];
  // Five cells at x -28, 56, 140, 224 and 308. They are centred on RIGHT, with 12 between cells of
  // 72.
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ name: `item${i}`, size: 72, x: RIGHT - 168 + 84 * i, y: 80 }));
  const lblChests = label({ name: 'lblChests', type: 'note', size: 18, text: '沿途宝箱', x: RIGHT - 250, y: 80, width: 80 });
  const companions = listView({
    name: 'companions',
    width: ROW.width,
    height: 192,
    x: RIGHT,
    y: -150,
    spaceY: 3,
    cell: buildRow,
  });
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  // The note takes the same centre as the companions list, so it stands where the rows would be.
  lblNoInfo.setPosition(RIGHT, -150);
  const stage = hostRoom(HOSTESS, { width: 270, height: 490, x: -298, y: -10, tall: 390, stands: -6, open: true });
  // The column headings sit in a group moved to RIGHT, so their x values can be the same as those
  // inside a row: -214, -40 and 176.
  return paperPanel(
    'travelplayawardpanel',
    { size: [900, 560], title: 'travelplayaward', valance: 'water' },
    ...[stage, perfect, lblCoins, lblScore, ...cells],
    label({ type: 'note', size: 18, tip: 'actionaward', x: RIGHT - 250, y: 146, width: 80 }),
    lblChests,
    label({ type: 'heading', size: 22, color: '#8A2E26', tip: 'traveltogetherrecord', x: RIGHT - 40, y: 14, width: 200 }),
    lblPeople,
    group(
      { x: RIGHT },
      columns(-28, [
        ['ordernumber', -214],
        ['playernickname', -40],
        ['travelplayscore', 176],
      ]),
    ),
    companions,
    lblNoInfo,
  ).with(travelplayawardpanel, { perfect, lblBonus, lblPeople, lblCoins, lblScore, lblNoInfo, companions, lblChests, cells });
};
