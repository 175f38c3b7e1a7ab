/*
 * Builds a board on which a material slot points by an arrow to a product slot marked with a
 * question mark, with a notice and a button below. Of these parts the starconvertmodule component
 * receives just btncancel.
 */
import { signMedal } from '../../../src/art/kit';
import { growthArrow, lacquerBoard, lacquerWell } from '../../../src/art/limelight';
import { starconvertmodule } from '../../../src/generals/keepsake/starconvertmodule';
import { button, group, image, label, pictureButton } from '../../../src/kit';

export default () => {
  // Nobody knows yet what will come of it.
  const product = group({ x: 170, y: 30 }, image(lacquerWell(124, 124)), label({ text: '?', size: 54, color: '#FFE9B0' }));
  const material = pictureButton('btn1', lacquerWell(124, 124), { x: -170, y: 30 }, image(signMedal('plus', 54)));
  // Carries the convert caption in spite of its name, so go by the tip and not by the name when
  // wiring it.
  const btncancel = button('btncancel', { tip: 'convert', y: -150, width: 210, height: 64, size: 26 });
  const parts = [
    image(lacquerBoard(720, 440)),
    material,
    image(growthArrow(true), { y: 30, angle: -90, scale: 2 }),
    product,
    label({ tip: 'temporarynotopen', size: 24, color: '#FFE9B0', y: -84 }),
    btncancel,
  ];
  // Fully transparent and exactly over the product, with the same size and position, so the
  // product's place has a button without a second picture. It is added after the parts to lie on
  // top.
  const ask = pictureButton('btn2', lacquerWell(124, 124), { x: 170, y: 30, opacity: 0 });
  return group(
    { name: '8starconvertmodule', width: 720, height: 440 },
    ...parts,
    ask,
    pictureButton('btnHelp', signMedal('help', 44), { x: 316, y: 176 }),
  ).with(starconvertmodule, { btncancel });
};
