import { sceneryFor } from '../art/scenery';
import { postcard } from '../art/scenery/postcard';
import { trialPicture } from '../art/trials';
import { MaxSceneID, SceneSkip } from '../data/sceneskip';
import type { Sprite } from '../engine';
import { INSTANCE_MECHANIC_CITY } from '../proto';

/** From here on skip ids lead to shops. */
const SHOPS = 1000;
/** The city of puppets has a view of its own, which is painted larger than it is shown. */
const PUPPETS = { skipId: 503, larger: 2.4 };

/** The scenery at which a way leads; panels open over the campaign's map, shops have their own hall. */
export function sceneryOfWay(skipId: number) {
  const scene = skipId < MaxSceneID ? SceneSkip[skipId] : skipId < SHOPS ? 'PveMainScene' : 'ShopScene';
  return sceneryFor(scene ?? 'MainScene');
}

/** Shows in the sprite's box where a way leads. */
export function showWay(view: Sprite, skipId: number): void {
  const { width, height } = view.node;
  const [wide, high] = [width, height].map((side) => Math.round(side * PUPPETS.larger));
  const isCity = skipId === PUPPETS.skipId;
  view.picture = isCity ? trialPicture(INSTANCE_MECHANIC_CITY, wide, high) : postcard(sceneryOfWay(skipId), width, height);
}
