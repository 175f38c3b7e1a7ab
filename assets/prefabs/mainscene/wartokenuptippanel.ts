/*
 * Builds the full screen notice that the token has gone up a level: a band across the middle with
 * a golden tally, four lit lanterns, the new level and a title. The whole 1280 by 720 node is made
 * touchable, not just the band. The wartokenuptippanel component gets the level, the hint and the
 * player of the light's clip.
 */
import { awardBand } from '../../../src/art/awards';
import { watchLantern, watchTally } from '../../../src/art/nightwatch';
import { ClipPlayer } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';
import { wartokenuptippanel } from '../../../src/offers/wartoken/wartokenuptippanel';
import { effectPrefab } from '../../../src/shell/effectprefab';

const BAND = { width: 1100, height: 240 };
/**
 * Places in steps of 93, the width of a lantern: -372, -279, 279 and 372. The middle is left free
 * for the tally.
 */
const LANTERNS = [-4, -3, 3, 4];

export default () => {
  const light = effectPrefab('effect/award');
  // The same height as the tally, which is added later and so stands in front of the light.
  light.y = 92;
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 78, color: '#FFE08A', outline: true, y: -24, width: 300 });
  const lblHint = label({ name: 'lblHint', type: 'scenery', tip: 'tapspacehide', size: 19, y: -206 });
  const node = group(
    { name: 'wartokenuptippanel', width: 1280, height: 720 },
    image(awardBand(BAND.width, BAND.height), { ...BAND, y: 10 }),
    light,
    ...LANTERNS.map((place) => image(watchLantern(true, 93), { x: place * 93, y: 70, scale: 1.1 })),
    image(watchTally(true), { y: 92, scale: 1.3 }),
    lblLevel,
    label({ type: 'title', text: '巡夜令升级', size: 38, y: -84, width: 400 }),
    lblHint,
  );
  touchable(node).node.name = 'wartokenuptippanel';
  // Relies on the effect having a ClipPlayer on its root node.
  return node.with(wartokenuptippanel, { lblLevel, lblHint, light: light.getComponent(ClipPlayer)! });
};
