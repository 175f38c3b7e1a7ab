/*
 * Builds one storey of the tower, with its background, torches, monster, door and mists, and
 * starts the endless movements of light and fire. Two sets of light and lock are made, one
 * ordinary and one for a guardian, and the component receives both. Clouds are not built here: the
 * component gets an empty holder and the function that makes them, together with the function that
 * draws storeys.
 */
import { emblem } from '../../../src/art/emblem';
import { brazier, floorBoard, floorMist, gateLight, STOREY, storey, veil } from '../../../src/art/ghostvalley/tower';
import { buttonPicture, lockPicture } from '../../../src/art/kit';
import { ghostvalleylevelitem } from '../../../src/contests/ghostvalley/ghostvalleylevelitem';
import { fadeTo, moveTo, repeat, rotateBy, scaleTo, sequence, together } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';

/** Where people stand, below the middle. */
const FLOOR = -74;

/** Light that breathes; before a guardian it turns. */
function light(isGreat: boolean) {
  const glow = image(gateLight(isGreat), { scale: isGreat ? 0.86 : 0.74 }).node;
  // The resting scale is kept before the action begins, so each round swells from it and returns
  // to it: 0.74 to 0.814 and back for an ordinary light.
  const size = glow.scaleX;
  // One breath takes 1.8 seconds. A guardian's light turns 60 degrees in each half, a full circle
  // in 5.4 seconds. The ordinary one turns by 0, which lets both share the same sequence.
  glow.runAction(
    repeat(
      sequence(
        together(fadeTo(0.9, 150), scaleTo(0.9, size * 1.1), rotateBy(0.9, isGreat ? -60 : 0)),
        together(fadeTo(0.9, 255), scaleTo(0.9, size), rotateBy(0.9, isGreat ? -60 : 0)),
      ),
    ),
  );
  const sign = group(
    { name: 'sign', y: -40 },
    image(buttonPicture('red', 'normal', 124, 42), { width: 124, height: 42 }),
    label({ type: 'button', size: 22, tip: 'challenge_', y: 2 }),
  );
  return group({ name: 'sprLightMask_light' }, glow, image(emblem('swords_0'), { width: 64, height: 64, y: 12 }), sign);
}

/**
 * Makes one set of light and lock under a common node. The pieces are returned beside the node, so
 * the component can switch light and lock separately without searching for them.
 */
function parts(name: string, isGreat: boolean) {
  const lblUnlockLv = label({ name: 'lblUnlockLv', type: 'scenery', size: 20, y: -34 });
  const lock = group({ name: 'sprLock' }, image(lockPicture(), { width: 52, height: 52, y: 6 }), lblUnlockLv);
  const glow = light(isGreat);
  return { node: group({ name }, glow, lock), light: glow, lock, lblUnlockLv };
}

/** Two banks of cloud that pass each other. */
function clouds() {
  // Part 0 starts at x 24 and drifts to -24, part 1 the other way round, five seconds each way.
  // Starting at -way means the first move already covers the full distance and the loop closes
  // without a jump.
  const banks = ([0, 1] as const).map((part) => {
    const bank = image(veil(part)).node;
    const way = part ? 24 : -24;
    bank.x = -way;
    bank.runAction(repeat(sequence(moveTo(5, way, 0, 'sineInOut'), moveTo(5, -way, 0, 'sineInOut'))));
    return bank;
  });
  // Reversed, so that part 0 comes last and lies in front of part 1.
  return group({ name: 'cloud' }, ...banks.reverse());
}

/**
 * A torch stands at y 26. Its flicker lasts half a second and ends at scale 1, so the rounds join
 * smoothly. Both torches flicker in step, as their times are the same.
 */
function torch(name: string, x: number) {
  const fire = image(brazier(), { name, x, y: FLOOR + 100 }).node;
  fire.runAction(repeat(sequence(scaleTo(0.16, 1.03, 1.05), scaleTo(0.2, 0.98, 0.97), scaleTo(0.14, 1))));
  return fire;
}

export default () => {
  const sprLevelBg = image(storey(0, false), { name: 'sprLevelBg', ...STOREY });
  const nodeMaskStone = image(storey(0, false, true), { name: 'nodeMaskStone', ...STOREY });
  const fires = [torch('nodeFire1', -148), torch('nodeFire2', 148)];
  // An empty holder at floor height, right of the middle, for the monster.
  const nodeMonster = group({ name: 'nodeMonster', x: 104, y: FLOOR });
  // Both sets lie at the same centre and both start active.
  const [ordinary, great] = [parts('nodeNormal', false), parts('nodeBoss', true)];
  // An empty node with a size of its own, which gives the touch an area without drawing anything.
  const door = group({ name: 'btnDoorArea', width: 520, height: 130, y: -6 });
  touchable(door);
  // The order sets the layers: the stone mask covers background and torches but not the monster,
  // and the door comes last so that the pictures don't lie over its touch area.
  const nodeBg = group({ name: 'nodeBg' }, sprLevelBg, ...fires, nodeMaskStone, nodeMonster, ordinary.node, great.node, door);
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 22, width: 100, x: -187, y: 20 });
  const nodeBars = group({ name: 'nodeBars' }, image(floorBoard(), { x: -187, y: 32 }), lblLevel);
  const nodeMaskFog = image(floorMist(), { name: 'nodeMaskFog', y: -70 }).node;
  const nodeCloud = group({ name: 'nodeCloud' });
  // storey is handed on uncalled, the same function that drew the first pictures above, so the
  // background can be drawn anew. nodeCloud stays empty until something made by clouds is put in.
  return group({ name: 'ghostvalleylevelitem', ...STOREY }, nodeBg, nodeBars, nodeMaskFog, nodeCloud).with(ghostvalleylevelitem, {
    nodeBg,
    sprLevelBg,
    nodeBars,
    nodeMonster,
    nodeMaskStone,
    nodeMaskFog,
    nodeCloud,
    parts: { ordinary, great },
    fires,
    lblLevel,
    sprfLevelBg: { getSpriteFrame: storey },
    cloudPrefab: clouds,
  });
};
