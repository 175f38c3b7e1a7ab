/*
 * Builds the mission hall: a sideways list of slips hanging from a beam, a state row and purse
 * holders above it, and a button to get tasks with a refresh label below. State, arrows and the
 * empty picture start inactive, so they do not show before there is data. leaguetaskpanel gets the
 * list twice, as the list itself and as its ScrollView.
 */
import { closeMedal, signMedal } from '../../../src/art/kit';
import { quietHall, SLIP, slipBeam } from '../../../src/art/leagueslips';
import { getTips } from '../../../src/data/configdata';
import { ScrollView } from '../../../src/engine';
import { button, group, image, label, paperPanel, pictureButton, row, scrollList } from '../../../src/kit';
import { leaguetaskpanel } from '../../../src/league/leaguetaskpanel';
import buildSlip from './leaguetaskitem';

const [WIDTH, HEIGHT] = [1060, 570];
const GAP = 18;
const BEAM = { width: 960, y: 178 };

export default () => {
  const lblLevel = label({ name: 'lblLevel', type: 'heading', size: 24 });
  const lblCount = label({ name: 'lblCount', type: 'number', size: 21 });
  const caption = label({ size: 19, text: getTips('missionamount') + getTips('colon') });
  const state = row({ name: 'state', x: -478, y: 220, anchor: [0, 0.5], gap: 14, active: false }, lblLevel, caption, lblCount);
  const purse = [group({ name: 'copper', x: 222, y: 220 }), group({ name: 'jade', x: 410, y: 220 })] as const;
  // The window fits three slips and the two gaps between them. Its y puts the upper edge at 178,
  // the height of the beam, whatever the slip height is.
  const slips = scrollList({
    name: 'slips',
    kind: 'row',
    width: SLIP.width * 3 + GAP * 2,
    height: SLIP.height,
    y: BEAM.y - SLIP.height / 2,
    gap: GAP,
    cell: buildSlip,
  });
  // The sign goes into the name as well, giving pageleft and pageright.
  const arrow = (sign: 'left' | 'right', x: number) =>
    pictureButton(`page${sign}`, signMedal(sign, 44), { x, y: -10, active: false }).node;
  const arrows = [arrow('left', -477), arrow('right', 477)];
  const empty = group(
    { name: 'empty', active: false },
    image(quietHall(), { x: 34, y: 16 }),
    label({ type: 'heading', size: 26, tip: 'noavaliablemission', y: -138 }),
  );
  const gettaskbtn = button('gettaskbtn', { kind: 'jade', tip: 'gettask', width: 190, height: 54, y: -228 });
  gettaskbtn.zoom = 1.05;
  const lblRefresh = label({ name: 'lblRefresh', type: 'number', size: 19, width: 200, align: 'left', x: 212, y: -228 });
  // The beam follows the slips so that it covers their upper ends. With close set to false,
  // backbtn at (522, 277) is the way out in the corner.
  return paperPanel(
    'leaguetaskpanel',
    { size: [WIDTH, HEIGHT], title: 'missionhall', close: false, valance: 'lantern' },
    state,
    ...purse,
    slips,
    image(slipBeam(BEAM.width), { name: 'beam', y: BEAM.y }),
    empty,
    ...arrows,
    gettaskbtn,
    lblRefresh,
    pictureButton('backbtn', closeMedal(), { x: WIDTH / 2 - 8, y: HEIGHT / 2 - 8 }),
  ).with(leaguetaskpanel, {
    slips,
    strip: slips.getComponent(ScrollView)!,
    arrows,
    empty,
    state,
    lblLevel,
    lblCount,
    purse,
    gettaskbtn,
    lblRefresh,
  });
};
