/*
 * Lays out an activity page with a list of tasks at the left and a pet on a narrow stage at the
 * right. Nodes for the pet and its name start empty and go to the component, along with the list,
 * the time and the power label. The board under the pet pairs a fixed caption with that power
 * label.
 */
import { nameBoard, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, listView } from '../../../src/kit';
import { activityfatepetmoudle } from '../../../src/offers/activities/tasks/activityfatepetmoudle';
import { PAGE } from '../goodcharge/goodchargepanel';
import buildWish, { WISH } from './activityfatepetitem';

const STAGE = { x: 254, width: 252, height: 456 };

export default () => {
  // The list spans x -382 to 114 and the stage's frame begins at 118, so a wider row would run
  // under the frame.
  const list = listView({
    ...{ name: 'list', width: WISH.width, height: 420, x: -134, y: -28, spaceY: 8 },
    ...{ cell: buildWish, bar: false },
  });
  const head = { y: 212, size: 19 } as const;
  // The caption's box ends at x -262 and the time starts at -258, left aligned, so it grows away
  // from the caption.
  const lblTime = label({
    ...head,
    name: 'lblTime',
    type: 'number',
    color: '#2F7A34',
    align: 'left',
    anchor: [0, 0.5],
    x: -258,
    width: 200,
  });
  // Added after the scene and its frame and before the board, so the pet stands in front of the
  // one and behind the other.
  const petnode = group({ name: 'petnode', x: STAGE.x, y: -142, scale: 0.9 });
  const namenode = group({ name: 'namenode', x: STAGE.x, y: -166 });
  const lblPower = label({ name: 'lblPower', type: 'number', size: 21, color: '#FFE6A8', x: STAGE.x + 28, y: -204, width: 110 });
  return group(
    { name: 'activityfatepetmoudle', ...PAGE },
    label({ ...head, type: 'heading', color: '#8A2E26', text: getTips('activitytime') + getTips('colon'), x: -322, width: 120 }),
    lblTime,
    list,
    image(flat(sceneryFor('PetMainScene'), STAGE.width, STAGE.height), STAGE),
    image(stageFrame(STAGE.width + 20, STAGE.height + 20), { x: STAGE.x }),
    petnode,
    image(nameBoard(210, 36), { x: STAGE.x, y: -204 }),
    label({ type: 'board', size: 19, text: '战力', x: STAGE.x - 58, y: -204, width: 60 }),
    ...[namenode, lblPower],
  ).with(activityfatepetmoudle, { list, lblTime, petnode, namenode, lblPower });
};
