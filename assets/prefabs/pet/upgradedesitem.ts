/*
 * Builds one row that sets two star rows, one above the other with an arrow between them, beside a
 * holder for costs and a note. The costs holder starts empty, and the component gets the
 * upgradeitem builder as itemPrefab.
 */
import { rowPicture, starPicture } from '../../../src/art/kit';
import { growthArrow } from '../../../src/art/limelight';
import { upgradedesitem } from '../../../src/generals/growth/upgradedesitem';
import { staritem } from '../../../src/generals/staritem';
import { group, image, label } from '../../../src/kit';
import buildStars from '../staritem';
import buildItem from './upgradeitem';

const [WIDTH, HEIGHT] = [500, 118];

export default () => {
  // Returns the staritem component, not the node, because that is what upgradedesitem is given.
  // The builder of the stars must therefore keep attaching a staritem.
  const stars = (y: number) => {
    const row = buildStars().setPosition(-180, y).getComponent(staritem)!;
    row.node.scale = 1.3;
    return row;
  };
  const [curstar, nextstar] = [stars(32), stars(-32)];
  // Takes the same spot as curstar, so the arrow at height 0 stays midway to nextstar whichever of
  // the two is shown.
  const nostar = image(starPicture(false, 24), { name: 'nostar', x: -180, y: 32, width: 24, height: 24 }).node;
  const costs = group({ name: 'costs', x: -92, y: 12 });
  const tiplab = label({ name: 'tiplab', type: 'note', size: 23, x: 60, width: 320 });
  return group(
    { name: 'upgradedesitem', width: WIDTH, height: HEIGHT },
    image(rowPicture(false, WIDTH, HEIGHT - 6), { width: WIDTH, height: HEIGHT - 6 }),
    curstar,
    nostar,
    image(growthArrow(false), { x: -180, width: 20, height: 22 }),
    nextstar,
    costs,
    tiplab,
  ).with(upgradedesitem, { curstar, nextstar, nostar, costs, tiplab, itemPrefab: buildItem });
};
