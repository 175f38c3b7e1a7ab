/*
 * Builds a scene of 1280 by 720 with two stages side by side, a plus and a question mark above
 * them, a price and the buttons, and hands the parts to petconver. The clips at the top find what
 * they move by the names of child nodes, so those names must agree with the ones that the builders
 * give. The standing lights and the question start their loops while the scene is built. The two
 * flashes and the lightning are built inactive and with their clips not yet played, and petconver
 * receives their nodes.
 */
import { bolt, glow, pillar, ring, sunburst } from '../../../src/art/effect/pieces';
import { currencyBar, signMedal } from '../../../src/art/kit';
import { floorRing } from '../../../src/art/limelight';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { type Clip, ClipPlayer, type Node } from '../../../src/engine';
import { petconver } from '../../../src/generals/samsara/petconver';
import { petactor } from '../../../src/generals/scene/petactor';
import { button, group, image, label, pictureButton, put, touchable } from '../../../src/kit';
import { ITEMID_FIVE_ELE_STONE } from '../../../src/proto';

/** Where both of them stand, beside the middle and above it. */
const SIDE = { x: 292, feet: -122 };

/**
 * Each path names a child of the node that plays the clip, here those made by flash. A key is a
 * time, a value and sometimes an easing: the rays are full at 0.2 s and gone at 0.8 s, while the
 * ring grows from 0.3 to 2.4 and fades. It does not loop, and it ends with both at opacity 0.
 */
const light: Clip = {
  name: 'altar_exchange02',
  seconds: 0.8,
  tracks: [
    {
      path: 'rays',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.2, 255],
        [0.8, 0],
      ],
    },
    {
      path: 'ring',
      property: 'scale',
      keys: [
        [0, 0.3, 'out'],
        [0.8, 2.4],
      ],
    },
    {
      path: 'ring',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.8, 0],
      ],
    },
  ],
};
/**
 * The last key of each track repeats its first, 1 for the scale and 130 for the opacity, so the
 * loop starts again without a jump. Both tracks peak halfway, at 1.2 s.
 */
const doubt: Clip = {
  name: 'altar_exchange03',
  seconds: 2.4,
  loop: true,
  tracks: [
    {
      path: 'sign',
      property: 'scale',
      keys: [
        [0, 1, 'inout'],
        [1.2, 1.08, 'inout'],
        [2.4, 1],
      ],
    },
    {
      path: 'glow',
      property: 'opacity',
      keys: [
        [0, 130, 'inout'],
        [1.2, 220, 'inout'],
        [2.4, 130],
      ],
    },
  ],
};

/** It strikes twice, and once more beside. */
const storm: Clip = {
  name: 'altar_exchange05',
  seconds: 0.7,
  tracks: [
    {
      path: 'first',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.1, 70],
        [0.16, 255],
        [0.42, 0],
      ],
    },
    {
      path: 'second',
      property: 'opacity',
      keys: [
        [0.18, 0],
        [0.22, 255],
        [0.34, 90],
        [0.4, 220],
        [0.7, 0],
      ],
    },
    {
      path: 'glow',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.7, 0],
      ],
    },
  ],
};
/** Calm, as long as somebody stands in it. */
const presence: Clip = {
  name: 'altar_exchange04',
  seconds: 3.2,
  loop: true,
  tracks: [
    {
      path: 'shaft',
      property: 'opacity',
      keys: [
        [0, 170, 'inout'],
        [1.6, 255, 'inout'],
        [3.2, 170],
      ],
    },
  ],
};

/**
 * The three images start at opacity 0, so activating the node is not enough: the storm clip has to
 * be played to make them visible. The node stands 200 above its stage and the glow 200 below the
 * node, which brings the glow back to the ground.
 */
function lightning(): Node {
  const node = group(
    { name: 'lightning', y: 200, active: false },
    image(glow('dark', 460), { name: 'glow', y: -200, width: 460, height: 170, additive: true, opacity: 0 }),
    image(bolt('dark'), { name: 'first', x: -26, opacity: 0 }),
    image(bolt('gold'), { name: 'second', x: 60, angle: 9, opacity: 0 }),
  );
  node.addComponent(ClipPlayer).clips = [storm];
  return node;
}
/**
 * The shaft starts at opacity 170, the first key of the presence clip, so the loop begins without
 * a jump.
 */
function standinglight(): Node {
  const node = group(
    { name: 'standinglight' },
    image(glow('gold', 420), { width: 420, height: 116, additive: true }),
    image(pillar('gold'), { name: 'shaft', y: 262, width: 420, height: 540, additive: true, opacity: 170 }),
  );
  node.addComponent(ClipPlayer).clips = [presence];
  // The clip is assigned before this call because play finds it by name.
  node.getComponent(ClipPlayer)!.play(presence.name);
  return node;
}
/**
 * The name differs from stage to stage, leftlight or rightlight, but the children are called rays
 * and ring in both, so one clip serves the two.
 */
function flash(name: string): Node {
  const node = group(
    { name, y: 160, active: false },
    image(sunburst('gold', 560), { name: 'rays', additive: true, opacity: 0 }),
    image(ring('gold'), { name: 'ring', additive: true, opacity: 0 }),
  );
  node.addComponent(ClipPlayer).clips = [light];
  return node;
}

/** A round stage with somebody on it, his name and his level. */
function stageOf(side: 'left' | 'right') {
  // The light is a child of the figure and shrinks with it: at a scale of 0.66 the shaft of 540
  // units shows about 356.
  const actor = group({ name: 'figure', scale: 0.66 }, standinglight()).with(petactor);
  const namelabelnode = group({ name: 'namelabelnode', y: -54 });
  const level = label({ type: 'number', size: 22, color: '#FFF0CC', width: 84 });
  const badge = group({ name: `${side}petlvbg`, x: -136, y: 4 }, image(currencyBar(92, 32), { width: 92, height: 32 }), level);
  const more = pictureButton(`${side}btnmore`, signMedal('help', 46), { x: 138, y: 6, width: 46, height: 46 }).node;
  // Comes after the button is built, since it replaces the node's size of 46 by 46 with 74 by 74.
  put(more, { width: 74, height: 74 });
  const flashing = flash(`${side}light`);
  // Children are drawn in this order, so the flash appears behind the figure and in front of the
  // floor ring.
  const node = group(
    { name: side, x: side === 'left' ? -SIDE.x : SIDE.x, y: SIDE.feet },
    image(floorRing(), { scale: 0.86 }),
    flashing,
    actor,
    namelabelnode,
    badge,
    more,
  );
  // The figure is handed out as its petactor component, while the flash and the name's place go
  // out as plain nodes.
  return { node, actor: actor.getComponent(petactor)!, namelabelnode, level, more, flashing };
}

/** Two stages under the house's lamps: who is there, and who may come in his place. */
export default () => {
  const [left, right, storming] = [stageOf('left'), stageOf('right'), lightning()];
  // Added once the stage is complete, the lightning becomes its last child and is drawn in front
  // of the figure. It also takes the stage's position, so its centre is at y -122 + 200 = 78 in
  // the scene.
  right.node.addChild(storming);
  const emptysign = group(
    { name: 'emptysign', x: -SIDE.x, y: 30 },
    image(glow('gold', 420), { additive: true, opacity: 150 }),
    image(signMedal('plus', 96), { width: 96, height: 96 }),
  );
  // The doubt clip looks for children called glow and sign. The label sits inside the sign group,
  // so the clip scales the group and leaves the label's own scale alone.
  const question = group(
    { name: 'question', x: SIDE.x, y: 40 },
    image(glow('gold', 460), { name: 'glow', additive: true }),
    group({ name: 'sign' }, label({ type: 'title', text: '？', size: 190, color: '#FFE6A8', outline: true })),
  );
  question.addComponent(ClipPlayer).clips = [doubt];
  question.getComponent(ClipPlayer)!.play(doubt.name);
  // This node has no picture: it is an area for touches over the left stage, from x -457 to -127.
  const leftbg = group({ name: 'leftbg', x: -SIDE.x, y: 40, width: 330, height: 400 });
  touchable(leftbg);
  const nodeTitleTips = label({ name: 'nodeTitleTips', type: 'scenery', tip: 'converttip1', size: 24, y: 212 }).node;
  const arrow = image(signMedal('right', 74, 'gold'), { y: 30 });
  const costnode = group({ name: 'costnode', x: 6, y: 318 });

  const stoneitemvalue = label({ name: 'stoneitemvalue', type: 'number', size: 25, x: 12, width: 80 });
  // Icon and number share the bar without touching: the icon ends at x -29 and the number's space
  // of 80 begins at -28.
  const price = group(
    { name: 'stonenode', y: -229 },
    image(currencyBar(140, 38), { width: 140, height: 38 }),
    image(getItemSpriteFrame(ITEMID_FIVE_ELE_STONE), { name: 'stoneitem', x: -50, width: 42, height: 42 }),
    stoneitemvalue,
  );
  // Shared by three buttons. Save and cancel stand at -130 and 130, which leaves 40 units between
  // them, while convert keeps the middle and overlaps both if all three are shown at once.
  const act = { y: -300, width: 220, height: 74, size: 29 } as const;
  const btnconvert = button('btnconvert', { ...act, tip: 'convert' });
  const btncancel = button('btncancel', { ...act, kind: 'wood', tip: 'cancel', x: 130 }).node;
  const btnok = button('btnok', { ...act, tip: 'save', x: -130 }).node;
  // In each pair handed to petconver, index 0 belongs to the left stage and index 1 to the right
  // one; swapping an order would mix up the sides.
  return group(
    { name: 'petconver', width: 1280, height: 720 },
    left.node,
    right.node,
    emptysign,
    question,
    arrow,
    leftbg,
    nodeTitleTips,
    label({ type: 'scenery', tip: 'converttip2', size: 22, x: -430, y: -300 }),
    costnode,
    price,
    btnconvert,
    btncancel,
    btnok,
    button('exchangebtn', { kind: 'wood', tip: 'exchangemarket', x: 520, y: -300, width: 190, height: 62, size: 24 }),
  ).with(petconver, {
    nodeTitleTips,
    petnode: [left.actor, right.actor],
    namelabelnode: [left.namelabelnode, right.namelabelnode],
    btnmore: [left.more, right.more],
    petlvs: [left.level, right.level],
    stoneitemvalue,
    btnconvert,
    btncancel,
    btnok,
    costnode,
    emptysign,
    leftlight: left.flashing,
    question,
    rightlight: right.flashing,
    lightning: storming,
  });
};
