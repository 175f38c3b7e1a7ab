/*
 * Builds a name board with a lock line above it and gives the parts to the component. nameTag
 * accepts a place for use inside a larger layout, while the default export builds the same tag
 * without one.
 */
import { lockPicture, nameBoard } from '../../../src/art/kit';
import { entranceinfotips } from '../../../src/city/second/entranceinfotips';
import { group, image, label, type Place } from '../../../src/kit';

/** The board with a place's name, and a line for what keeps it closed. */
export function nameTag(place: Place = {}) {
  const board = image(nameBoard(), { name: 'nodeName', height: 34 });
  const lblName = label({ name: 'lblName', type: 'board', y: 2 });
  const lblOpenLv = label({ name: 'lblOpenLv', type: 'scenery', size: 16, x: 11 });
  // Inactive from the start, so a new tag shows no lock.
  const nodeLock = group({ name: 'nodeLock', y: 27, active: false }, image(lockPicture(), { x: -42, scale: 0.66 }), lblOpenLv);
  return group({ ...place, name: 'entranceinfotips', width: 100, height: 34 }, nodeLock, board, lblName).with(entranceinfotips, {
    nodeName: board.node,
    lblName,
    nodeLock,
    lblOpenLv,
  });
}

export default () => nameTag();
