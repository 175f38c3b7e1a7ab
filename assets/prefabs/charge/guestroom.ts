import { stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { add, image } from '../../../src/kit';

/** The framed view of a scene in which somebody stands who comes with the offer. */
export const guestroom = (scene: string, place: { x: number; y: number; width: number; height: number }) =>
  add(image(flat(sceneryFor(scene), place.width, place.height), place), image(stageFrame(place.width + 20, place.height + 20)));
