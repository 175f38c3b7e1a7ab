/*
 * Builds the panel that shows won awards: a band, a head with title and turning rays, a layer of
 * lights, a grid of cells and a foot note. The parts that change are handed to the dialawardpanel
 * component.
 */
import { awardBand } from '../../../src/art/awards';
import { dividerPicture } from '../../../src/art/kit';
import { dialawardpanel } from '../../../src/common/dialawardpanel';
import { blink, rays, scatter } from '../../../src/common/moment';
import { ClipPlayer, Layout, type Node, ScrollView } from '../../../src/engine';
import { add, group, image, label, put, scrollList } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/** Rays that open behind the title and then turn slowly. */
function titleRays(): Node {
  const node = put(effectPrefab('effect/scene/award'), { name: 'rays', y: 30, scale: 1.1, opacity: 110 });
  // The widget is taken off if there is one, and the clips are then driven from here through the
  // player.
  node.getComponent(simpleani)?.destroy();
  const player = node.getComponent(ClipPlayer)!;
  const [opening] = player.clips;
  player.first = opening.name;
  // The first clip opens the rays and, when it ends, hands over to the clip named "idle", so the
  // effect must contain one.
  player.onFinished = () => player.play('idle');
  return node;
}

export default () => {
  const band = image(awardBand(), { name: 'band' }).node;
  const lblTitle = label({ name: 'lblTitle', type: 'title', size: 44, y: 36, width: 420, height: 60, outline: true });
  const list = scrollList({ name: 'list', width: 516, height: 113, kind: 'grid', perLine: 5 });
  const cells = list.getComponent(ScrollView)?.content?.getComponent(Layout);
  // Padding takes 10 of the 516 and four gaps of 14 take 56, which leaves 450, or 90 for each of
  // the five cells in a line.
  cells?.set({ spaceX: 14, spaceY: 18, left: 5, right: 5, top: 5, bottom: 9 });
  const curls = [-1, 1].map((side) => image(dividerPicture(200), { x: side * 300, y: 34 }));
  const head = group({ name: 'head' }, titleRays(), ...curls, lblTitle);
  const foot = group({ name: 'foot' }, label({ type: 'note', tip: 'tapspacehide', color: '#E8CFA0', y: -36, width: 300 }));
  // Light lies below the list: its window would cut it.
  const [lights, flash, sparks, glory] = [group({ name: 'lights' }), blink(), scatter(26, 'sparks'), rays()];
  // Added from back to front: the rays first, then the flash, then the sparks over both.
  add(lights, glory, flash.node, sparks);
  return add(group({ name: 'dialawardpanel' }), band, head, lights, list, foot).with(dialawardpanel, {
    ...{ band, list, lblTitle, lights, flash, sparks, glory },
  });
};
