/*
 * Builds the 1280 by 720 loading screen from two sceneries, three walking figures and a strip of
 * texts at the foot. The figures are children of the stage scenery and not of the screen, so they
 * move and hide with it. The loading component gets both sceneries as one list, battle first and
 * stage second, along with the labels and the strip.
 */
import { stripPicture } from '../../../src/art/kit';
import { generalFigure } from '../../../src/art/puppet';
import { loadingScenery, sceneryFor } from '../../../src/art/scenery';
import { Figure } from '../../../src/engine';
import { add, atFoot, group, image, label, put } from '../../../src/kit';
import { scenerybehind } from '../../../src/shell/backdrop';
import { loading } from '../../../src/shell/loading';

/** Three friends who walk on the spot while the stage is being set. */
function walkers() {
  const ground = loadingScenery().places.ground;
  // The middle figure stands on the scenery's ground point and the others 150 to each side: (i -
  // 1) * 150 gives -150, 0 and 150.
  const troupe = [20004, 20012, 20003].map((id, i) => {
    const node = group({ name: `walker_${i}`, x: ground.x + (i - 1) * 150, y: ground.y, scale: 0.82 });
    const figure = node.addComponent(Figure);
    figure.data = generalFigure(id, 0, 'battle');
    figure.play('walk', true);
    return node;
  });
  return group({ name: 'walkers' }, ...troupe);
}

export default () => {
  const battle = scenerybehind(sceneryFor('FightScene'));
  const stage = add(put(scenerybehind(loadingScenery()), { name: 'stage' }), walkers());
  const loadinglab = label({ name: 'loadinglab', type: 'scenery', size: 20, width: 320, x: 390, y: -232 });
  const tipslab = label({ name: 'tipslab', type: 'board', size: 20, width: 170, x: -355, align: 'right' });
  const desclab = label({ name: 'desclab', color: '#FFF0CC', size: 18, width: 640, height: 52, lines: 2, x: 64, align: 'left' });
  const bottomnode = add(image(stripPicture(940, 64), { name: 'bottomnode', width: 940, height: 64, y: -300 }), tipslab, desclab);
  return group({ name: 'loading', width: 1280, height: 720 }, battle, stage, atFoot(bottomnode, loadinglab)).with(loading, {
    backgrounds: [battle, stage],
    loadinglab,
    tipslab,
    desclab,
    bottomnode: bottomnode.node,
  });
};
