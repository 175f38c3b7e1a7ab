import { barPicture } from '../../../src/art/kit';
import { ProgressBar } from '../../../src/engine';
import { image, type Place, valueBar } from '../../../src/kit';

/** A bar that shows where one stands, and paler behind it how far one would come. */
export function growthBar(look: Place & { width: number; height?: number }) {
  const { width, height = 26 } = look;
  const bar = valueBar('gold', { ...look, height, text: true });
  const ahead = image(barPicture('jade', 'fill', width, height), { name: 'front', width, height, mode: 'fill' });
  bar.node.addChild(ahead.node, -1);
  bar.frontprogress = ahead.node.addComponent(ProgressBar);
  bar.frontprogress.bar = ahead;
  return bar;
}
