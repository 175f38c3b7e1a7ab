import { STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import { roomCutout } from '../../../src/art/rooms';
import { figureOf, group, image, type Place, window } from '../../../src/kit';

/** In her room somebody stands here, and is so high. */
const STANDS = { x: 240, y: -296, tall: 570 };
/** Of the room, more is seen than she would need. */
const FAR = 1.1;
/** From the frame's inner edge. */
const FEET = 22;

interface Look extends Place {
  width: number;
  height: number;
  tall: number;
  /** Where she stands, from the middle of the frame. */
  stands?: number;
  /** Beauties live behind a moon window, or in rooms with an open front. */
  open?: boolean;
}

/** A beauty at home, in a frame: she looks after whatever the panel is about. */
export function hostRoom(who: number, { tall, stands = 0, open = false, ...place }: Look) {
  const [width, height] = [place.width, place.height].map((side) => side - 2 * STAGE_FRAME);
  const scale = (tall / STANDS.tall) * FAR;
  const feet = FEET - height / 2;
  // What of the room lies in the frame's middle.
  const view = { width, height, scale, x: STANDS.x - stands / scale, y: STANDS.y - feet / scale };
  return group(
    { name: 'hostroom', ...place },
    window(
      { name: 'inside', width, height },
      image(roomCutout(who, open, view), { name: 'room' }),
      figureOf(who, { tall, x: stands, y: feet }),
    ),
    image(stageFrame(place.width, place.height)),
  );
}
