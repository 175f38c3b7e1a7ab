/*
 * Builds one tile that holds every stage of a plot at once: bare ground with an arrow, a house, a
 * scaffold with a time plate, and a bubble to harvest from. Each stage starts inactive or without
 * a picture, so a fresh tile shows nothing until its component sets it up. The plot and the bubble
 * take taps separately, and the bubble's tap goes back to the component on the tile.
 */
import { houseSize, plot, scaffold, storeBubble } from '../../../src/art/fairyland/houses';
import { currencyBar } from '../../../src/art/kit';
import { seatArrow } from '../../../src/art/kites/scenery';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { add, group, image, label, touchable } from '../../../src/kit';
import { fairylandbuilditem } from '../../../src/outings/fairyland/fairylandbuilditem';

/** The drop breathes while its store fills, and jumps when there is no more room. */
const clips: Clip[] = [
  {
    name: 'build_circle01',
    seconds: 2.4,
    loop: true,
    tracks: [
      {
        path: 'drop',
        property: 'y',
        keys: [
          [0, 0, 'inout'],
          [1.2, 4, 'inout'],
          [2.4, 0],
        ],
      },
      {
        path: 'drop',
        property: 'scale',
        keys: [
          [0, 0.72, 'backout'],
          [0.35, 1],
          [2.4, 1],
        ],
      },
    ],
  },
  {
    name: 'build_circle02',
    seconds: 1.4,
    loop: true,
    tracks: [
      {
        path: 'drop',
        property: 'y',
        keys: [
          [0, 0, 'out'],
          [0.3, 12, 'in'],
          [0.6, 0],
          [1.4, 0],
        ],
      },
      {
        path: 'drop',
        property: 'scale',
        keys: [
          [0, 1],
          [1.4, 1],
        ],
      },
    ],
  },
];

/**
 * The player sits on the arrow itself. The 44 at both ends is also the y at which arrownode is
 * placed, so the arrow doesn't jump when the clip begins; change both together.
 */
const arrowClip: Clip = {
  name: 'point',
  seconds: 1,
  loop: true,
  tracks: [
    {
      path: '',
      property: 'y',
      keys: [
        [0, 44, 'inout'],
        [0.5, 53, 'inout'],
        [1, 44],
      ],
    },
  ],
};

/**
 * Measured for an ordinary house, not for the main one.
 */
const HOUSE = houseSize(false);
/**
 * An anchor at the foot of the house, as a share of its height: a foot 30 up in a picture 120 high
 * would give 0.25. Scaling then leaves the foot where it stands.
 */
const foot = [0.5, HOUSE.foot / HOUSE.height] as const;

/** A place on the isles: ground, workmen, or a house. */
export default () => {
  const plotlooks = [plot(false), plot(true)] as const;
  const basetipnode = image(plotlooks[0], { name: 'basetipnode', scale: 0.94 });
  const arrownode = image(seatArrow(), { name: 'arrownode', y: 44 }).node;
  Object.assign(arrownode.addComponent(ClipPlayer), { clips: [arrowClip], first: 'point' });
  const buildtipnode = group({ name: 'buildtipnode', active: false }, basetipnode, arrownode);
  const buildsprite = image(null, {
    name: 'buildsprite',
    width: HOUSE.width,
    height: HOUSE.height,
    anchor: foot,
    y: -12,
    scale: 0.9,
  });
  // As a child of buildsprite the sails are scaled, moved and hidden together with the house.
  const sails = image(null, { name: 'sails', width: 128, height: 128, active: false });
  add(buildsprite, sails);
  // It has the y and scale of buildsprite, so the scaffold stands on the same spot as the house.
  const buildingnode = image(scaffold(), { name: 'buildingnode', anchor: [0.5, 0.08], y: -12, scale: 0.9, active: false }).node;

  const timelabel = label({ name: 'timelabel', type: 'number', size: 21, color: '#FFF0CC', width: 104, height: 30 });
  const timenode = add(
    image(currencyBar(120, 34), { name: 'timenode', y: -8, width: 120, height: 34, active: false }),
    timelabel,
  ).node;
  const bubblelooks = [storeBubble(false), storeBubble(true)] as const;
  const bubblesprite = image(bubblelooks[0], { name: 'look' });
  const icon = image(null, { name: 'icon', y: 6, width: 40, height: 40 });
  // The clips write y and scale on drop. The place of the bubble is therefore kept one level
  // above, on harvestnode, and its fixed scale of 0.84 one level below, where no track can
  // overwrite them.
  const harvestnode = group(
    { name: 'harvestnode', x: 48, y: 78, width: 82, height: 84, active: false },
    group({ name: 'drop' }, group({ scale: 0.84 }, bubblesprite, icon)),
  );
  // No first clip is named, so the choice between the two is left to whoever holds the player.
  const bubble = Object.assign(harvestnode.addComponent(ClipPlayer), { clips });
  const tile = group(
    { name: 'fairylandbuilditem', width: 124, height: 112 },
    group({ name: 'touch', width: 120, height: 106, y: 12 }),
    ...[buildtipnode, buildsprite, buildingnode, timenode, harvestnode],
  ).with(fairylandbuilditem, {
    ...{ buildtipnode, basetipnode, plotlooks, arrownode, buildsprite, sails, buildingnode, timenode, timelabel },
    ...{ harvestnode, bubble, bubblesprite, bubblelooks, icon },
  });
  // The tap area is a node of its own, smaller than the tile and 12 higher. It comes first among
  // the children, so the bubble lies above it.
  touchable(tile.getChild('touch')!);
  // The component is looked up at each tap, which needs it to stay on the tile.
  touchable(harvestnode, () => tile.getComponent(fairylandbuilditem)!.onBtnHarvestClick());
  return tile;
};
