/*
 * Shows a small plate with an icon, a name and the condition for opening. The root is called
 * openfunc, unlike its component, which matters to a lookup by name.
 */
import { nameBoard } from '../../../src/art/kit';
import { funcopeninfo } from '../../../src/common/funcopeninfo';
import { group, image, label, touchable } from '../../../src/kit';

/** The next feature that a higher level opens. */
export default () => {
  const [width, height] = [208, 58];
  // Measured from the left edge: 30 - 104 = -74, so the icon begins 10 inside the plate.
  const funcicon = image(null, { name: 'funcicon', x: 30 - width / 2, width: 40, height: 40 });
  const text = { x: 24, width: width - 66, align: 'left' } as const;
  const namelab = label({ ...text, type: 'board', size: 17, y: 11 });
  const openconditionlab = label({ ...text, type: 'note', size: 14, color: '#F0DDB4', y: -11 });
  return group(
    { name: 'openfunc', width, height },
    touchable(image(nameBoard(width, height), { width, height }).node),
    funcicon,
    namelab,
    openconditionlab,
  ).with(funcopeninfo, { funcicon, namelab, openconditionlab });
};
