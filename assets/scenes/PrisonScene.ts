/*
 * Builds the inside of the prison tower: two sceneries over one another, a cell at each foothold
 * of `FEET`, a climbing figure, and the controls round them. The moonlit scenery, the eclipsed one
 * and its sparks all exist from the start and are handed to `prisonscene`, as are the cells and
 * the message for going deeper. Cells keep the order of `FEET`, although their holders enter the
 * tree reversed.
 */
import { emblem } from '../../src/art/emblem';
import { emberPicture } from '../../src/art/prison/lamps';
import { FEET, towerScenery } from '../../src/art/prison/tower';
import { itemCell } from '../../src/common/cells';
import { getTips } from '../../src/data/configdata';
import { Figure, Particles } from '../../src/engine';
import { group, image, label, pin, row, sceneRoot, titleSign, wayBack } from '../../src/kit';
import { prisonitem } from '../../src/outings/prison/prisonitem';
import { prisonscene } from '../../src/outings/prison/prisonscene';
import { scenerybehind } from '../../src/shell/backdrop';
import buildVeil from '../prefabs/blacklayer';
import buildWoodwork from '../prefabs/common/woodwork';
import { medal } from '../prefabs/mainscene/medal';
import buildCell from '../prefabs/prison/prisonitem';

/** Height of whoever climbs. */
const CLIMBER = 88;

export default () => {
  const bg1 = scenerybehind(towerScenery('moon'), { grows: false });
  const bg2 = scenerybehind(towerScenery('eclipse'), { grows: false });
  // Lies at the lower edge of the stage. With an area 1300 wide, the sparks rise along its whole
  // width of 1280.
  const bg2effect = group({ name: 'bg2effect', y: -360 });
  const sparks = bg2effect.addComponent(Particles);
  sparks.picture = emberPicture();
  // Overwrites the rules named here and leaves the others at their defaults.
  Object.assign(sparks.rules, {
    rate: 9,
    life: [5, 9],
    speed: [50, 110],
    direction: [70, 110],
    scale: [0.3, 0.9],
    endScale: 0.2,
    area: [1300, 40],
    additive: true,
  });
  // From the farthest lamp to the nearest.
  const holders = FEET.map(([x, y], i) => group({ name: `pos${i + 1}`, x: x - 640, y: 360 - y, zIndex: 20 - i }, buildCell()));
  // Relies on the cell being the first child of its holder; index i matches the holder named `pos`
  // with i + 1.
  const cells = holders.map((holder) => holder.children[0].getComponent(prisonitem)!);
  // Counts the figure as 300 high: 88 / 300 gives a scale of about 0.29.
  const figure = group({ name: 'climber', scale: CLIMBER / 300 });
  const climber = figure.addComponent(Figure);
  // Reversed, `pos1` comes last among the holders, which agrees with its having the highest
  // zIndex, 20. `toReversed` returns a copy and leaves `holders` as it is.
  const posnode = group({ name: 'posnode' }, ...holders.toReversed(), figure);

  const bufficon = [0, 1, 2].map(() => itemCell({ size: 72 }));
  const blessings = row({ name: 'bufficon', gap: 16 }, ...bufficon);
  const eclipse = image(null, { name: 'eclipse', y: 96, width: 420, height: 420 });
  const switchaninode = group(
    { name: 'switchaninode', active: false },
    eclipse,
    titleSign(getTips('deepinsidethprison'), { y: -96, scale: 1.5 }),
    label({ name: 'switchanilab2', type: 'scenery', size: 27, tip: 'deepinsidethprisondesc', y: -190 }),
    label({ type: 'scenery', size: 21, color: '#D8B890', tip: 'click_anywhere_to_continue', y: -250 }),
  );
  const toplab = label({ name: 'toplab', type: 'scenery', size: 24, width: 520, align: 'right', active: false });
  const veil = buildVeil();
  const ways = [
    medal('penetraliumbtn', { pictures: [emblem('lamp')], tip: 'penetralium', side: 92, size: 24 }),
    medal('boxbtn', { pictures: [emblem('chest')], text: '宝箱', side: 92, size: 24 }),
  ];
  // Taken by position, so the order in `ways` decides which medal is pinned higher: 168 from the
  // bottom against 40.
  const [altar, boxes] = ways;
  pin(altar!, { right: 34, bottom: 168 });
  pin(boxes!, { right: 34, bottom: 40 });
  const back = wayBack('closebtn');
  pin(blessings, { left: 146, top: 18 });
  pin(toplab, { right: 34, top: 36 });
  const tower = [bg1, bg2, bg2effect, posnode, buildWoodwork()];
  // The veil follows the controls in order to cover them, and `switchaninode` follows the veil so
  // that its message isn't covered. The layer's component is looked up by name instead of by
  // class.
  return sceneRoot(...tower, blessings, toplab, ...ways, back, veil, switchaninode).with(prisonscene, {
    ...{ cells, climber, bg1, bg2, bg2effect, toplab, bufficon, switchaninode, eclipse },
    blacklayer: veil.getComponent('blacklayer')!,
  });
};
