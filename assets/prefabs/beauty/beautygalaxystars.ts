/*
 * Lays out the page on which the stars stand. For each arrangement it makes a hidden group of
 * empty places, and `beautygalaxystars` gets these groups together with the star builder and the
 * pictures for signs and links.
 */
import { linkLine, SIGN, skySign } from '../../../src/art/constellations';
import { beautygalaxystars } from '../../../src/beauties/stars/beautygalaxystars';
import { ToggleGroup } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';
import buildStar from './beautygalaxystar';

export const PAGE = { width: 640, height: 470 } as const;

/** Where the stars stand, by arrangement. */
const arrangements = [
  [
    [-206, -52],
    [-112, 84],
    [6, -24],
    [124, 104],
    [206, -104],
  ],
  [
    [-206, 30],
    [-150, -110],
    [-80, 106],
    [40, -36],
    [140, 106],
    [206, -90],
  ],
] as const;

export default () => {
  // `group0` has five places and `group1` six, named from `pos0` in the order of the table. Each
  // group has its own ToggleGroup, so choices in one are kept apart from the other.
  const nodeStarGroup = arrangements.map((places, i) => {
    const node = group({ name: `group${i}`, active: false }, ...places.map(([x, y], k) => group({ name: `pos${k}`, x, y })));
    node.addComponent(ToggleGroup);
    return node;
  });
  const sprSign = image(null, { name: 'sprSign', ...SIGN, opacity: 43 });
  const lblNotOpen = label({ name: 'lblNotOpen', type: 'scenery', size: 40, tip: 'staytuned' });
  // `buildStar` and `skySign` are handed over as functions, to be called when needed, while the
  // link line is a finished picture.
  return group({ name: 'beautygalaxystars', ...PAGE }, sprSign, ...nodeStarGroup, lblNotOpen).with(beautygalaxystars, {
    nodeStarGroup,
    lblNotOpen,
    sprSign,
    prfbStar: buildStar,
    sprfLinkLine: linkLine(),
    sprfSigns: skySign,
  });
};
