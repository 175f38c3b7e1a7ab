/*
 * Cuts a player's head to a circle under a ring, and returns the head for filling in beside the
 * face for placing.
 */
import { faceRing } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { group, image, type Place, window } from '../../../src/kit';

/** A face in a gold ring, only to look at. */
export function roundFace(size: number, place: Place) {
  // Larger than the window that cuts it: 116 units for a size of 100.
  const head = playerHead({ size: size * 1.16 });
  head.touch.active = false;
  const side = size + 6;
  const view = window({ name: 'view', width: size, height: size, shape: 'ellipse' }, head);
  return { head, face: group({ name: 'face', ...place }, view, image(faceRing(), { width: side, height: side })) };
}
