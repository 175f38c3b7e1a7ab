import { STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import { BOARDS, floorRing, LAMP, LAND, lampLight, landSky, stageBoards } from '../../../src/art/limelight';
import { petactor } from '../../../src/generals/scene/petactor';
import { group, image, type Part, type Place, window } from '../../../src/kit';

interface Look extends Place {
  width: number;
  height: number;
  /** Where the boards begin before the land. */
  floor: number;
  /** Size of the land and its lamp. */
  land?: number;
  /** Size of the general, and how far below the boards' edge he stands. */
  scale?: number;
  ahead?: number;
}

/** A small stage in a frame, for a general who is looked at. */
export function nook({ floor, land = 0.62, scale = 0.45, ahead = 22, ...place }: Look, ...more: Part[]) {
  const figure = group({ name: 'figure', y: floor - ahead, scale }, image(floorRing())).with(petactor);
  const lamp = LAMP.side * land;
  const node = group(
    { name: 'nook', ...place },
    window(
      { width: place.width - 2 * STAGE_FRAME, height: place.height - 2 * STAGE_FRAME },
      image(landSky('palace'), { y: floor + (LAND.height * land) / 2, width: LAND.width * land, height: LAND.height * land }),
      image(lampLight('palace'), { y: floor + 88, width: lamp, height: lamp }),
      image(stageBoards(), { y: floor - (BOARDS.foot - BOARDS.top) / 2 }),
      figure,
    ),
    image(stageFrame(place.width, place.height)),
    ...more,
  );
  return { node, actor: figure.getComponent(petactor)! };
}
