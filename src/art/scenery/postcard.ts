import { MaxSceneID, SceneSkip } from '../../data/sceneskip';
import type { Brush, Picture } from '../../engine/picture';
import { scoop } from '../brush';
import { goldLine } from '../kit/surface';
import { sceneryFor } from './index';
import { gradual } from './stage';

/** From here on skip ids lead to shops. */
const SHOPS = 1000;

/** The scenery at which a way leads; panels open over the campaign's map, shops have their own hall. */
export function sceneryOfWay(skipId: number) {
  const scene = skipId < MaxSceneID ? SceneSkip[skipId] : skipId < SHOPS ? 'PveMainScene' : 'ShopScene';
  return sceneryFor(scene ?? 'MainScene');
}

/** A small picture of the place where a way leads. */
export function postcard(skipId: number, width: number, height: number): Picture {
  const { key, parts = [] } = gradual(sceneryOfWay(skipId), width, height);
  const inside = (paint: (brush: Brush) => void) => (brush: Brush) => {
    scoop(brush, 1, 1, width - 2, height - 2, 7);
    brush.clip();
    paint(brush);
  };
  return {
    key: `postcard/${key}`,
    width,
    height,
    parts: [...parts.map(inside), (brush) => goldLine(brush, 1.5, 1.5, width - 3, height - 3, 7)],
  };
}
