/*
 * Builds the window about one piece of equipment: a quality banner with the item and its facts,
 * then the main, side and suit lines on trays, and a row of buttons at the foot. Small helpers
 * make the repeated lines, and the window is put together from them with fixed heights. The
 * equipinfopanel component receives all of the lines at once, hidden or not, along with the
 * pictures it can swap in for the crest and the lock.
 */
import { classCrest } from '../../../src/art/armoury/crests';
import { trayPicture } from '../../../src/art/awards';
import { openLock } from '../../../src/art/cells';
import { lockPicture, qualityBoard, sealPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { equipinfopanel, type MainLine } from '../../../src/items/equipment/equipinfopanel';
import { lockequipattitem } from '../../../src/items/equipment/lockequipattitem';
import { button, group, image, label, left, paperPanel, pictureButton, right, row } from '../../../src/kit';

const SIZE = [536, 576] as const;
/**
 * The usable width leaves 28 free on either side: 536 - 56 = 480. Nearly all positions across the
 * panel are worked out from it.
 */
const INNER = SIZE[0] - 56;

/** Light letters lie on wood. */
const tray = (y: number, height: number) => image(trayPicture(INNER, height), { y, width: INNER, height });
const caption = (tip: string, y: number) =>
  label({ ...left, name: tip, tip, type: 'heading', size: 20, x: -INNER / 2 + 4, y, width: 200 });

/**
 * Returns a plain record and not a component; the node is placed by the caller and the three
 * labels are left for equipinfopanel to fill.
 */
function mainLine(name: string, y: number): MainLine {
  const text = { type: 'number', size: 20, color: '#FFF8E6' } as const;
  const title = label({ ...left, name: 'name', type: 'board', size: 20, color: '#F0D4A4', x: -INNER / 2 + 18, width: 150 });
  // Both numbers are anchored by their right edge. With INNER 480 the value ends at 146 and the
  // profession number, 78 wide, runs from 148 to 226, so the two don't touch.
  const value = label({ ...text, ...right, name: 'value', x: INNER / 2 - 94, width: 130 });
  const profession = label({ ...text, ...right, name: 'profession', size: 18, color: '#B4FBA7', x: INNER / 2 - 14, width: 78 });
  return { node: group({ name, y }, title, value, profession), name: title, value, profession };
}
function sideLine(name: string, x: number, y: number): lockequipattitem {
  // Half of the inner width less 36 gives 204, so that two lines fit side by side.
  const width = INNER / 2 - 36;
  const lblName = label({ ...left, name: 'lblName', type: 'board', size: 18, x: -width / 2, width: width - 80 });
  const lblValue = label({ ...right, name: 'lblValue', type: 'number', size: 18, color: '#FFF8E6', x: width / 2, width: 78 });
  // The lock covers 76 to 100, inside the 24 to 102 kept for the value, so the two share one place
  // at the right end.
  const lock = image(lockPicture(), { name: 'lock', x: width / 2 - 14, width: 24, height: 24 }).node;
  const node = group({ name, x, y, width, height: 28 }, lblName, lblValue, lock);
  return node.with(lockequipattitem, { lblName, lblValue, lock }).getComponent(lockequipattitem)!;
}

export default () => {
  // Made with quality 1 just to have a picture of the right size at the start.
  const banner = image(qualityBoard(1, INNER, 130), { name: 'banner', y: 196, width: INNER, height: 130 });
  const crest = image(null, { name: 'crest', y: 262 });
  const cell = itemCell({ name: 'cell', size: 100, x: -178, y: 196, tells: false });
  // Shared style of the texts on the banner. Each label may override it, as lblClass does with its
  // own x, so the spread has to come first.
  const light = { ...left, x: -114, outline: true } as const;
  const lblName = label({ ...light, name: 'lblName', type: 'heading', size: 27, color: '#FFF6DC', y: 226, width: 180 });
  const lblClass = label({ ...light, name: 'lblClass', type: 'heading', size: 21, color: '#FFE08A', x: 74, y: 226, width: 86 });
  const lblAmount = label({ ...light, name: 'lblAmount', size: 18, weight: 700, y: 194, width: 200 });
  const lblWearer = label({ ...light, name: 'lblWearer', size: 18, color: '#FFF0CC', y: 166, width: 230 });
  const profession = image(null, { name: 'profession', x: 146, y: 184, width: 38, height: 38 });
  const importantmark = image(sealPicture('珍', 32), { name: 'importantmark', x: 92, y: 184, width: 34, height: 34 }).node;
  // Index 0 is the open lock, index 1 the closed one. The button starts with the open picture.
  const lockFrames = [openLock(), lockPicture()];
  const btnLock = pictureButton('btnLock', lockFrames[0], { x: 200, y: 184, width: 46, height: 46 });

  const lblDescription = label({ name: 'lblDescription', size: 17, color: '#7A5A38', y: 117, width: INNER });
  const mainlines = [60, 32].map((y, i) => mainLine(`main${i}`, y));
  // It stands at y = 32, the same height as the second main line, on the left half of the tray.
  const mysteryline = sideLine('mystery', -INNER / 4 + 6, 32);
  const sidelines = [0, 1, 2, 3].map((i) => sideLine(`side${i}`, ((i % 2) - 0.5) * (INNER / 2), -44 - Math.floor(i / 2) * 30));
  // Two suit lines, at -148 and -176, both within the lowest tray, which reaches from -129 to
  // -195.
  const suitlines = [0, 1].map((i) =>
    label({ ...left, name: `suit${i}`, size: 17, x: -INNER / 2 + 18, y: -148 - i * 28, width: INNER - 36 }),
  );
  const does = (name: string, tip: string, kind: 'red' | 'wood' | 'jade') =>
    button(name, { tip, kind, width: 140, height: 52, size: 21 });
  // The names on the left are matched to the buttons by position, so both lists must keep the same
  // order.
  const [btnStrengthen, btnPutOn, btnShare, btnPutIn] = [
    does('btnStrengthen', 'strengthen', 'jade'),
    does('btnPutOn', 'puton', 'red'),
    does('btnShare', 'share_', 'wood'),
    does('btnPutIn', 'putin', 'red'),
  ];
  const buttons = row({ name: 'buttons', y: -238, gap: 16 }, btnStrengthen, btnPutOn, btnShare, btnPutIn);
  const head = [banner, crest, cell, lblName, lblClass, lblAmount, lblWearer, profession, importantmark, btnLock, lblDescription];
  // Each tray is listed before the lines that belong on it, because later children are drawn over
  // earlier ones. The crests passed below are for classes 1 to 6, so class 1 is at index 0.
  return paperPanel(
    'equipinfopanel',
    { size: SIZE },
    ...head,
    caption('baseattribute', 93),
    tray(45, 68),
    ...mainlines.map(({ node }) => node),
    mysteryline,
    caption('classlevelattribute', -4),
    tray(-59, 70),
    ...sidelines,
    caption('suiteffect', -112),
    tray(-162, 66),
    ...suitlines,
    buttons,
  ).with(equipinfopanel, {
    banner,
    crest,
    crests: ([1, 2, 3, 4, 5, 6] as const).map(classCrest),
    cell,
    lblName,
    lblClass,
    lblAmount,
    lblWearer,
    profession,
    btnLock,
    lockFrames,
    importantmark,
    lblDescription,
    mainlines,
    mysteryline,
    sidelines,
    suitlines,
    buttons,
    btnStrengthen,
    btnPutOn,
    btnShare,
    btnPutIn,
  });
};
