/*
 * Builds an item that can show a boat, a flagship or a drifting chest, all stacked under one hull,
 * with the boat alone active at first. The clips move the hull and not the pictures, so whichever
 * is shown rolls the same way. The component receives the pictures, both looks of each ship, the
 * player and the time label.
 */
import { driftingChest, raiderBoat, raiderFlagship } from '../../../src/art/fairyland/ships';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';
import { fairylandboatitem } from '../../../src/outings/fairyland/fairylandboatitem';

/** Boats roll; those that are beaten only just keep afloat. */
const rolling = (name: string, seconds: number, lean: number, heave: number): Clip => ({
  name,
  seconds,
  loop: true,
  tracks: [
    {
      path: 'itemnode/hull',
      property: 'angle',
      keys: [
        [0, -lean, 'inout'],
        [seconds / 2, lean, 'inout'],
        [seconds, -lean],
      ],
    },
    {
      path: 'itemnode/hull',
      property: 'y',
      keys: [
        [0, 0, 'inout'],
        [seconds / 3, heave, 'inout'],
        [seconds, 0],
      ],
    },
  ],
});
/**
 * The names ending in 01 are slower and flatter than their partners: pl_airship leans 2 degrees
 * and heaves 6 within 5 seconds, pl_airship01 leans 1 and heaves 2 within 8.
 */
const clips = [
  rolling('pl_airship', 5, 2, 6),
  rolling('pl_airship01', 8, 1, 2),
  rolling('pl_big_airship', 7, 1.4, 6),
  rolling('pl_big_airship01', 10, 0.8, 2),
  rolling('pl_box', 4, 3, 8),
];

export default () => {
  const boatlooks = [raiderBoat(), raiderBoat(true)] as const;
  const shiplooks = [raiderFlagship(), raiderFlagship(true)] as const;
  const boatnode = image(boatlooks[0], { name: 'boatnode', y: 14 });
  const boosboatnode = image(shiplooks[0], { name: 'boosboatnode', y: 40, scale: 1.1, active: false });
  const boxnode = image(driftingChest(), { name: 'boxnode', y: -14, active: false });
  // The tracks look for itemnode/hull from the node that holds the player, so these two names and
  // their nesting must be kept.
  const itemnode = group({ name: 'itemnode' }, group({ name: 'hull' }, boatnode, boosboatnode, boxnode));
  const cdtime = label({ name: 'cdtime', type: 'scenery', size: 28, width: 190, height: 40 });
  const cdtimenode = group({ name: 'cdtimenode' }, cdtime);
  const node = group({ name: 'fairylandboatitem', width: 220, height: 180 }, itemnode, cdtimenode);
  touchable(node);
  const ani = Object.assign(node.addComponent(ClipPlayer), { clips });
  return node.with(fairylandboatitem, {
    itemnode,
    boatnode,
    boosboatnode,
    boxnode,
    boatlooks,
    shiplooks,
    ani,
    cdtimenode,
    cdtime,
  });
};
