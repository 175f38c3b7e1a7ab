import { signMedal } from '../../../src/art/kit';
import { button, image } from '../../../src/kit';

/** Share of the button's height that the plus takes. */
const PLUS = 0.48;

/** Wears, takes off and hardens everything at once; the first one shines while something better lies in store. */
export function allatonce(step: number, harden: string, place: { y: number; width: number; height: number; size: number }) {
  const { width, height } = place;
  const make = (name: string, kind: 'red' | 'wood' | 'jade', text: string, x: number) =>
    button(name, { kind, text, x, ...place }).node;
  const btnOneKeyEquip = make('btnOneKeyEquip', 'red', '一键穿戴', -step);
  const plus = signMedal('plus', Math.round(height * PLUS));
  const sprEquipEffect = image(plus, { name: 'sprEquipEffect', x: width / 2 - 9, y: height / 2 - 7, active: false }).node;
  btnOneKeyEquip.addChild(sprEquipEffect);
  const others = [make('btnOneKeyTakeOff', 'wood', '一键卸下', 0), make('btnOneKeyLvUp', 'jade', harden, step)];
  return { btnOneKeyEquip, sprEquipEffect, ownbuttons: [btnOneKeyEquip, ...others] };
}
