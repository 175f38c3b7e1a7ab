/*
 * Makes the buttons shared by the draw results: a confirm button at a fixed x, and a draw button
 * that shows an action above its cost. drawButton returns its component, so callers can keep it as
 * a field; the default export turns that into a node for use as a prefab.
 */
import { INK } from '../../../src/art/brush';
import { emblem } from '../../../src/art/emblem';
import { type ButtonKind, buttonPicture, buttonText } from '../../../src/art/kit';
import { Button } from '../../../src/engine';
import { drawbutton } from '../../../src/generals/draws/drawbutton';
import { add, button, image, label, nodeOf, type Place, row, toOwner } from '../../../src/kit';

/** All results are confirmed at the same place, so that a finger that goes on tapping there never pays for another draw. */
export const CONFIRM = 218;
/**
 * Callers choose the height but not the x.
 */
export const confirmButton = (y: number) =>
  button('btnConfirm', { kind: 'wood', tip: 'confirm__', width: 194, height: 62, size: 25, x: CONFIRM, y });

interface DrawButtonLook extends Place {
  kind?: ButtonKind;
  text?: string;
  tip?: string;
}

/**
 * The pictures are painted for one exact size, so each size needs its own set of four.
 */
const facesOf = (kind: ButtonKind, width: number, height: number) => ({
  normal: buttonPicture(kind, 'normal', width, height),
  hover: buttonPicture(kind, 'hover', width, height),
  pressed: buttonPicture(kind, 'pressed', width, height),
  disabled: buttonPicture(kind, 'disabled', width, height),
});

/** What is done above, and below it what that costs. */
export function drawButton(name: string, { kind = 'wood', text, tip, ...place }: DrawButtonLook = {}): drawbutton {
  const { width = 158, height = 72 } = place;
  // Two sets of faces: first the button's own kind, then jade. `inks` below keeps the same order,
  // so one index selects a face and its matching text colour.
  const faces = [facesOf(kind, width, height), facesOf('jade', width, height)];
  // Width and height come after `...place`, so that the defaults of 158 and 72 hold when the
  // caller gives none.
  const body = image(faces[0].normal, { ...place, name, width, height });
  const lblTitle = label({
    name: 'lblTitle',
    type: 'button',
    size: 25,
    text,
    tip,
    y: 13,
    width: width - 20,
    color: buttonText[kind],
  });
  const iconCost = image(emblem('36'), { name: 'iconCost', width: 32, height: 32 });
  const lblCost = label({
    name: 'lblCost',
    type: 'number',
    size: 24,
    color: '#FBE2AD',
    style: { outline: { color: INK, width: 3 } },
  });
  add(body, lblTitle, row({ name: 'price', gap: 5, y: -15, height: 32 }, iconCost, lblCost));
  const touch = body.node.addComponent(Button).onClick(toOwner);
  // The touch needs both the sprite it repaints and the set of pictures it takes from. Whoever
  // changes to the other faces must replace `pictures` too.
  touch.sprite = body;
  touch.pictures = faces[0];
  body.node.with(drawbutton, { lblTitle, iconCost, lblCost });
  return Object.assign(body.node.getComponent(drawbutton)!, { faces, inks: [buttonText[kind], buttonText.jade] });
}

export default () => nodeOf(drawButton('btnAgain', { tip: 'tear1pieceagain' }));
