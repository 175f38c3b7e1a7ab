/*
 * Builds the dialog in which talent points are spent: four tabs for the kinds, the points left and
 * the combat force beside them, the list of talents, and the buttons at the foot. Rows of the list
 * are made by the builder of pettalentitem, and the pettalentpanel component receives the list,
 * toggles and labels to fill.
 */
import { nameBoard } from '../../../src/art/kit';
import { pettalentpanel } from '../../../src/generals/talents/pettalentpanel';
import { button, group, image, label, listView, paperPanel, tabs } from '../../../src/kit';
import buildRow from './pettalentitem';

/** Four kinds of talents on tabs, the points above, and the buttons below. */
export default () => {
  const kinds = tabs(
    [1, 2, 3, 4].map((type) => ({ name: `toggle${type}`, tip: `talenttype${type}` })),
    { x: -206, y: 210, tabWidth: 116, gap: 8 },
  );
  // The caption ends at 40 and the value begins at 52, both counted from the group, so the gap
  // stays 12 however long the translated caption is.
  const figure = (tip: string, x: number, width: number) => {
    const value = label({ type: 'number', size: 27, color: '#FFE6A8', x: 52, width, anchor: [0, 0.5], align: 'left' });
    return { value, node: group({ x, y: 210 }, label({ tip, type: 'board', size: 23, x: 40, anchor: [1, 0.5] }), value) };
  };
  // The widths keep both values on the board drawn below, which spans 59 to 445: the points run
  // from 192 to 242, the force from 334 to 444.
  const [points, power] = [figure('talentleft', 140, 50), figure('combatforce', 282, 110)];
  const talentlist = listView({ name: 'talentlist', y: -10, width: 896, height: 356, spaceY: 4, cell: buildRow });
  const typelab = label({ type: 'heading', size: 24, x: -420, y: -232, width: 280, anchor: [0, 0.5], align: 'left' });
  const btnreset = button('btnreset', { kind: 'wood', tip: 'talentreset', size: 26, x: 94, y: -232, width: 170, height: 66 });
  return paperPanel(
    'pettalentpanel',
    { size: [960, 580], title: 'talentpoint', valance: 'fretwork' },
    image(nameBoard(386, 52), { x: 252, y: 210, width: 386, height: 52 }),
    kinds.node,
    points.node,
    power.node,
    talentlist,
    typelab,
    btnreset,
    button('btnsave', { tip: 'save_', size: 28, x: 318, y: -232, width: 220, height: 70 }),
  ).with(pettalentpanel, {
    toggles: kinds.toggles,
    talentlist,
    leftlab: points.value,
    powerlab: power.value,
    typelab,
    btnreset,
  });
};
