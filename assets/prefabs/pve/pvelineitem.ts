/*
 * Builds one place of a line-up: the tile, the sign for an empty place, the lock, the frame of a
 * choice, the foe's element and two bonus lines. The parts are created first, layered by their
 * order in the node, then handed by name to pvelineitem. Several start inactive, so a fresh place
 * hides them until code switches them on. Touches are taken on the tile and passed to the
 * component's onClickEvent.
 */
import { chosenFrame, cornerFlag } from '../../../src/art/cells';
import { charDisc, emptyTile, lockPicture, signMedal } from '../../../src/art/kit';
import { pvelineitem } from '../../../src/battle/lineup/pvelineitem';
import { add, group, image, label, touchable } from '../../../src/kit';
import buildHead from './pvelinehead';

const CAPTION = { type: 'number', size: 15, color: '#FFF0CC', width: 90 } as const;

/** The formation's gifts to a place: caption and value. */
export const bonusLabel = (x: number, y: number) => {
  // The value is a child of the caption, so switching the caption on shows both. Its offset of 44
  // cancels the caption's: for x = 11 the caption sits at -33 and the value starts at 11 again.
  const caption = label({ ...CAPTION, name: 'lblAbility', x: x - 44, y, align: 'right', active: false });
  add(caption, label({ type: 'number', size: 15, name: 'lblValue', x: 44, anchor: [0, 0.5] }));
  return caption;
};

/** Stands before the sign of the foe's element: together they read as "beats fire". */
const edge = (name: string, text: string, colour: string) =>
  add(
    image(cornerFlag(50, 30, colour), { name, x: 36, y: 40, active: false }),
    label({ type: 'button', text, size: 20, x: -8, y: 1 }),
  ).node;

export default () => {
  const headholder = group({ name: 'headholder' });
  const emptymark = image(signMedal('plus', 34), { name: 'emptymark' }).node;
  const lockicon = image(lockPicture(), { name: 'lockicon', y: 10, active: false }).node;
  const locklab = label({ name: 'locklab', size: 16, y: -26 });
  const effect = image(chosenFrame(), { name: 'effect', width: 112, height: 112, active: false }).node;
  const beatsnode = edge('beats', '克', '#2F8A5A');
  const fearsnode = edge('fears', '畏', '#C8341E');
  const foeicon = image(null, { name: 'foeicon', x: 66, y: 41, width: 38, height: 38, active: false });
  const foeturn = label({ type: 'number', size: 16, color: '#FFF0CC', y: 1 });
  add(foeicon, add(image(charDisc('', '#3E5A78', '#16243A', 24), { name: 'turn', x: 14, y: -17 }), foeturn));
  const abilities = [bonusLabel(11, -72), bonusLabel(11, -93)];
  const bonusnode = group({ name: 'bonus' }, ...abilities);
  const place = group({ name: 'place', width: 104, height: 104 }, image(emptyTile(100)));
  const node = group(
    { name: 'pvelineitem', width: 130, height: 104 },
    place,
    emptymark,
    lockicon,
    locklab,
    headholder,
    effect,
    beatsnode,
    fearsnode,
    foeicon,
    bonusnode,
  );
  const edges = { beatsnode, fearsnode, foeicon, foeturn };
  const parts = { headholder, emptymark, lockicon, locklab, effect, ...edges, abilities, bonusnode, headPrefab: buildHead };
  node.with(pvelineitem, parts);
  // The component is looked up at the moment of the touch, and with ?. the touch does nothing if
  // the node does not carry it.
  touchable(place, () => node.getComponent(pvelineitem)?.onClickEvent());
  return node;
};
