import { signMedal } from '../../../src/art/kit';
import { growthArrow, lacquerBoard, lacquerWell } from '../../../src/art/limelight';
import { starconvertmodule } from '../../../src/generals/keepsake/starconvertmodule';
import { button, group, image, pictureButton } from '../../../src/kit';

export default () => {
  const itemnode = group({ name: 'itemnode', x: 170, y: 30 });
  const material = pictureButton('btn1', lacquerWell(124, 124), { x: -170, y: 30 }, image(signMedal('plus', 54)));
  const btncancel = button('btncancel', { tip: 'convert', y: -150, width: 210, height: 64, size: 26 });
  const parts = [
    image(lacquerBoard(720, 440)),
    material,
    image(growthArrow(true), { y: 30, angle: -90, scale: 2 }),
    itemnode,
    btncancel,
  ];
  const ask = pictureButton('btn2', lacquerWell(60, 60), { x: 170, y: -60, opacity: 0 });
  return group(
    { name: '8starconvertmodule', width: 720, height: 440 },
    ...parts,
    ask,
    pictureButton('btnHelp', signMedal('help', 44), { x: 316, y: 176 }),
  ).with(starconvertmodule, { btncancel, itemnode });
};
