/*
 * Builds the level-up scene: on the left a hero under a lamp with the old and new level numbers,
 * on the right a scroll listing what has opened. Everything the component animates is handed over
 * as a field, and the list is left empty with feature as the builder of its rows. Child order
 * matters throughout, since later children are drawn over earlier ones.
 */
import { dividerPicture, medalPicture, sealPicture } from '../../../src/art/kit';
import { LAMP, lampLight } from '../../../src/art/limelight';
import { RODS, scrollPicture } from '../../../src/art/moments';
import { pveleveluppanel } from '../../../src/campaign/level/pveleveluppanel';
import { pvelvuptaskitem } from '../../../src/campaign/level/pvelvuptaskitem';
import { blink, rays, scatter, skyLanterns } from '../../../src/common/moment';
import { DESIGN, Figure } from '../../../src/engine';
import { column, group, image, label, titleSign } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const SCROLL = 560;
const ROW = { width: 510, height: 88 };
/** Of the lamp, over the number. */
const LIGHT = 166;

/**
 * One row of the scroll. The icon has no picture yet and the seal is hidden; both are left to the
 * component.
 */
function feature() {
  const icon = image(null, { name: 'icon', x: -218, width: 34, height: 34 });
  const text = { align: 'left', x: -20, width: 320 } as const;
  const titlelab = label({ ...text, name: 'titlelab', type: 'heading', size: 27, y: 18 });
  const tiplabe = label({ ...text, name: 'tiplabe', type: 'note', size: 21, y: -18 });
  const lvlab = label({ name: 'lvlab', type: 'note', size: 18, x: 142, y: 18, width: 104, align: 'right' });
  const seal = image(sealPicture('开', 46), { name: 'seal', x: 226, width: 46, height: 46, active: false }).node;
  // The divider lies at -44, half the row's height of 88, so it marks the lower edge and separates
  // the row from the next.
  const xiantiao = image(dividerPicture(460), { name: 'xiantiao', y: -44, width: 460 }).node;
  const plate = image(medalPicture('red', 56), { x: -218 });
  return group({ name: 'pvelvuptaskitem', ...ROW }, plate, icon, titlelab, tiplabe, lvlab, seal, xiantiao).with(pvelvuptaskitem, {
    icon,
    titlelab,
    tiplabe,
    lvlab,
    seal,
    xiantiao,
  });
}

/** In print: a brushed 11 is two strokes. */
const level = (name: string) =>
  label({
    name,
    type: 'number',
    size: 132,
    y: -20,
    color: '#FFE08A',
    style: { spacing: 0, outline: { color: '#4A1408', width: 8 } },
  });

export default () => {
  const light = effectPrefab('effect/shengji');
  light.y = LIGHT;
  const lamp = image(lampLight('palace'), { name: 'lamp', y: LIGHT, width: LAMP.side, height: LAMP.side }).node;
  // Keeps the Figure component, not its node, because the component is what gets handed over.
  const hero = group({ name: 'hero', y: 40, scale: 0.94 }).addComponent(Figure);
  // Both numbers stand on the same spot at y -20, so the new one can take the place of the old.
  const [beforelvlab, curlvLab] = [level('beforelvlab'), level('curlvLab')];
  const caption = label({ name: 'caption', type: 'scenery', tip: 'level__', size: 18, x: -188, y: -72 }).node;
  const lblVit = label({ name: 'lblVit', type: 'scenery', size: 20, y: -108 });
  // These are taken by position, so the names must keep the order of the calls. Unlike its
  // neighbours, blink() gives an object whose node is placed below.
  const [glory, flash, embers, sparks] = [rays({ y: LIGHT }), blink(), scatter(24, 'embers'), scatter(34, 'sparks')];
  const sign = titleSign('升级', { y: 372 });
  const topnode = group(
    { name: 'topnode', x: -312, y: -120 },
    // Whatever he holds up stays behind the sign.
    ...[glory, lamp, light, hero, sign, flash.node, caption, beforelvlab, embers, curlvLab, lblVit, sparks],
  );
  // Anchored at its top and only as high as the rods, so it starts rolled up and any added height
  // extends it downwards. Rows of 510 leave 25 on either side of the 560 wide paper.
  const underbg = image(scrollPicture(SCROLL), { name: 'underbg', anchor: [0.5, 1], width: SCROLL, height: RODS }).node;
  const tasknode = column({ name: 'tasknode', width: ROW.width, spaceY: 2 });
  const undernode = group({ name: 'undernode', x: 274, y: 46 }, underbg, tasknode);
  // Transparent but active, so it can be faded in without being switched on.
  const hint = label({ name: 'hint', type: 'scenery', tip: 'tapspacehide', y: -270, opacity: 0 }).node;
  // First among the root's children, so the lanterns stay behind everything else.
  const lanterns = skyLanterns();
  // It reaches from top to bottom of every screen, and has no width: all taps reach the veil.
  return group({ name: 'pveleveluppanel', width: 0, height: DESIGN.height + 1 }, lanterns, topnode, undernode, hint).with(
    pveleveluppanel,
    {
      ...{ tasknode, beforelvlab, curlvLab, topnode, undernode, underbg, hint, lanterns, buildItem: feature },
      ...{ aninode: light.getComponent(simpleani)!, lamp, hero, caption, lblVit, glory, flash, embers, sparks },
    },
  );
};
