/*
 * Builds the two layers of light for a place, a frame with sparks and a disc of rays. Each gets
 * two clips named by the caller: a short burst that raises an event near its end, and a loop to
 * follow it. The loops carry on from the values the bursts end with, so the burst has to be played
 * first.
 */
import { twinkle } from '../../../../src/art/cells';
import { sunburst } from '../../../../src/art/effect/pieces';
import { runningLamp } from '../../../../src/art/wheels';
import { type Clip, ClipPlayer, type Node } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

/** What shines on a place of the great wheel where the light has stopped: it bursts out, tells "onPlayEnd", and stays. */

const BURST = 0.5;
/**
 * Just before the end, at 0.49 of 0.5, so the event still lies within the burst.
 */
const end = { time: BURST - 0.01, name: 'onPlayEnd' };

/**
 * Gives back the node itself, so a builder can end with this call.
 */
function withClips(node: Node, clips: Clip[]): Node {
  node.addComponent(ClipPlayer).clips = clips;
  return node;
}

/** Above the prize: a frame that settles on it, and sparks at its corners. */
export function placeFrame(name: string, [begins, stays]: readonly [string, string], width: number, height: number): Node {
  // The sign picks one of two opposite corners: on a 104 by 104 place the sparks sit about 43 from
  // the middle each way.
  const spark = (sign: number) =>
    image(twinkle(), { x: (sign * width) / 2.4, y: (sign * height) / 2.4, width: 44, height: 44, additive: true });
  const sparks = group({ name: 'sparks' }, spark(1), spark(-1));
  const node = group({ name }, image(runningLamp(width, height), { name: 'frame', additive: true }), sparks);
  // The burst ends with frame and sparks at 255, where the loop begins, so the change does not
  // show. In the loop the sparks dim twice while the frame dims once.
  return withClips(node, [
    {
      ...{ name: begins, seconds: BURST, events: [end] },
      tracks: [
        {
          path: 'frame',
          property: 'scale',
          keys: [
            [0, 1.7, 'out'],
            [0.3, 0.96],
            [BURST, 1],
          ],
        },
        {
          path: 'frame',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.15, 255],
          ],
        },
        {
          path: 'sparks',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.3, 0],
            [BURST, 255],
          ],
        },
      ],
    },
    {
      ...{ name: stays, seconds: 1.6, loop: true },
      tracks: [
        {
          path: 'frame',
          property: 'opacity',
          keys: [
            [0, 255, 'inout'],
            [0.8, 120, 'inout'],
            [1.6, 255],
          ],
        },
        {
          path: 'sparks',
          property: 'angle',
          keys: [
            [0, 0],
            [1.6, 0],
          ],
        },
        {
          path: 'sparks',
          property: 'opacity',
          keys: [
            [0, 255, 'inout'],
            [0.4, 60, 'inout'],
            [0.8, 255, 'inout'],
            [1.2, 60, 'inout'],
            [1.6, 255],
          ],
        },
      ],
    },
  ]);
}

/** Below the prize: rays that turn. */
export function placeRays(name: string, [begins, stays]: readonly [string, string], size: number): Node {
  const node = group({ name }, image(sunburst('gold', size), { name: 'rays', additive: true }));
  // The loop keys only the angle; size 1 and opacity 220 are what the burst leaves behind. A full
  // turn in 20 seconds is 18 degrees a second, and 0 and -360 look alike, so the loop has no seam.
  return withClips(node, [
    {
      ...{ name: begins, seconds: BURST, events: [end] },
      tracks: [
        {
          path: 'rays',
          property: 'scale',
          keys: [
            [0, 0.2, 'out'],
            [BURST, 1],
          ],
        },
        {
          path: 'rays',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.2, 220],
          ],
        },
      ],
    },
    {
      name: stays,
      seconds: 20,
      loop: true,
      tracks: [
        {
          path: 'rays',
          property: 'angle',
          keys: [
            [0, 0],
            [20, -360],
          ],
        },
      ],
    },
  ]);
}
