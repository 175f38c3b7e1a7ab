import { emblem } from '../../../src/art/emblem';
import { type MedalRing, medalPicture } from '../../../src/art/kit';
import type { Picture } from '../../../src/engine';
import { image, label, type Place, pictureButton, put } from '../../../src/kit';
import { systembutton } from '../../../src/shell/widgets/systembutton';

const SIDE = 64;
const ICON = 40;

/** A small button beside a scene: what it opens, as an icon on a plate, and its name below. */
function systemButton(name: string, icon: Picture, { tip, ring, ...place }: Place & { tip: string; ring?: MedalRing }) {
  const nodeIcon = image(icon, { scale: ICON / icon.width }).node;
  const lblName = label({ type: 'scenery', tip });
  const button = pictureButton(name, medalPicture(ring, SIDE), place, nodeIcon, lblName);
  return put(button.node, { height: 96 }).with(systembutton, { nodeIcon, lblName, defFontSize: 20, defLineHeight: 24 });
}

export default () => systemButton('systembutton', emblem('chest'), { tip: 'ranktitle' });
