import { closeMedal, shade, signMedal } from '../../../src/art/kit';
import type { Scenery } from '../../../src/art/scenery';
import { add, EVERYWHERE, group, image, type Part, pictureButton, pin, titleSign, touchable } from '../../../src/kit';
import { scenerybehind } from '../../../src/shell/backdrop';

/**
 * What both wheels stand on: a place of their own that covers the screen, with name, tickets, help and cross along its upper
 * edge. Over it all lies what hurries the wheel, and only the help above that.
 */
export function wheelStage(name: string, title: string, scenery: Scenery, dimmed: number, ...parts: Part[]) {
  const nodeItemLabel = pin(group({ name: 'nodeItemLabel', width: 184, height: 46 }), { right: 142, top: 12 });
  const close = pin(pictureButton('closebtn', closeMedal(52)).node, { right: 8, top: 8 });
  const help = pin(pictureButton('btnHelp', signMedal('help', 48, 'gold')).node, { right: 72, top: 10 });
  const nodeHurry = group({ name: 'nodeHurry', ...EVERYWHERE, active: false });
  touchable(nodeHurry);
  const root = group(
    // Higher than any screen, it is never scaled.
    { name, width: 1280, height: 721 },
    scenerybehind(scenery),
    image(shade(dimmed), EVERYWHERE),
    ...parts,
    pin(titleSign(title), { left: 12, top: 4 }),
    nodeItemLabel,
    close,
  );
  add(root, nodeHurry, help);
  return { root, nodeItemLabel, nodeHurry };
}
