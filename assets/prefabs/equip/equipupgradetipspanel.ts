/*
 * Builds a panel that shows a piece before and after an upgrade, with a list of attribute rows
 * below and one button to confirm. Classes and stars each have an area with old value, arrow and
 * new value, and both areas take the same place beside the cell. The attribute rows are not built
 * here: the component gets their builder together with the measures it needs to fit the panel to
 * them.
 */
import { trayPicture } from '../../../src/art/awards';
import { signMedal, starPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { Align } from '../../../src/engine';
import { equipupgradetipspanel } from '../../../src/items/equipment/equipupgradetipspanel';
import { button, group, image, label, paperPanel } from '../../../src/kit';
import buildRow from '../petmainscene/detail/abilityincreaseitem';

/**
 * Used for the panel and again as baseHeight, so both start from the same value.
 */
const HEIGHT = 500;
const ROW = 44;
/**
 * Six rows of 44 and 8 units above and below give 280.
 */
const TRAY = { width: 490, height: 6 * ROW + 16 };

export default () => {
  const cell = itemCell({ name: 'cell', size: 100, x: -160, tells: false });
  // Makes a new node for each area, since one node cannot hang in both.
  const arrow = () => image(signMedal('right', 32), { x: 60 });
  const value = { type: 'heading', size: 28, outline: true } as const;
  const [oldclass, newclass] = [label({ ...value, x: -24, y: -12, width: 110 }), label({ ...value, x: 146, y: -12, width: 110 })];
  const classarea = group(
    { name: 'classarea' },
    label({ size: 18, text: '品级等级', x: 60, y: 32 }),
    oldclass,
    arrow(),
    newclass,
  );
  // The middle between -36 and 156 is 60, where the arrow stands.
  const [oldstars, newstars] = [-36, 156].map((x, i) => group({ name: i ? 'newstars' : 'oldstars', x, width: 140, height: 30 }));
  const stararea = group({ name: 'stararea' }, oldstars, arrow(), newstars);
  const head = group({ name: 'head' }, cell, classarea, stararea);
  const attributes = group({ name: 'attributes' });
  // Puts the upper edge at 8 and the lower at -272, so the first row has its margin above the
  // group's origin.
  const tray = image(trayPicture(TRAY.width, TRAY.height), { name: 'tray', y: 8 - TRAY.height / 2, ...TRAY });
  const rows = group({ name: 'rows' }, tray, attributes);
  const btnOK = button('btnOK', { tip: 'anotherconfirm', kind: 'red', width: 160, height: 54 });
  const panel = paperPanel(
    'equipupgradetipspanel',
    { size: [560, HEIGHT], title: 'equipstarlvup', valance: 'fretwork' },
    head,
    rows,
    btnOK,
  );
  // The panel grows with a sixth row.
  const hang = (node: typeof head, edges: Parameters<Align['set']>[0]) => node.addComponent(Align).set(edges);
  // Head and rows hold on to the upper edge and the button to the lower one, so extra height opens
  // up between them.
  hang(head, { top: 96 });
  hang(rows, { top: 164 });
  hang(btnOK.node, { bottom: 28 });
  return panel.with(equipupgradetipspanel, {
    cell,
    attributes,
    tray: tray.node,
    classarea,
    oldclass,
    newclass,
    stararea,
    oldstars,
    newstars,
    starFrames: [starPicture(false, 26), starPicture(true, 26)],
    make: { row: buildRow },
    baseHeight: HEIGHT,
    rowHeight: ROW,
  });
};
