import { bundlePicture, KNOT } from '../../../src/art/bundle';
import { closeMedal } from '../../../src/art/kit';
import { LAMP, lampLight } from '../../../src/art/limelight';
import { add, group, image, label, type Part, type Place, pictureButton } from '../../../src/kit';

/** Letters on the cloth: what it is, and what is told beside it. */
export const ON_CLOTH = { title: '#FFEFC0', text: '#FFE3B0', accent: '#FFD25A' } as const;
const HEM = '#5E100E';

interface Look {
  size: readonly [number, number];
  title: string;
  /** Middle of the title. */
  x: number;
}

/** A red bundle that has been untied: what lies on it is a gift. Takes the place of a panel's wood and paper. */
export function bundlePanel(name: string, { size: [width, height], title, x }: Look, ...children: Part[]) {
  const cloth = { width: width + KNOT * 2, height: height + KNOT * 2 };
  return group(
    // The knots are seen on small screens, too.
    { name, ...cloth },
    image(bundlePicture(cloth.width, cloth.height), { name: 'bg', ...cloth }),
    label({
      ...{ name: 'lblTitle', type: 'title', text: title, size: 56, color: ON_CLOTH.title, x, y: height / 2 - 62, width: 440 },
      style: { spacing: 10, outline: { color: HEM, width: 7 } },
    }),
    ...children,
    pictureButton('btnclose', closeMedal(), { x: width / 2 - 30, y: height / 2 - 30 }),
  );
}

/** The lamp before which somebody stands who comes with the gifts; `radius` is that of its disc. */
export const lampBehind = (place: Place & { radius: number }, ...who: Part[]) =>
  add(
    group({ ...place, name: 'lamp' }),
    image(lampLight('palace'), {
      width: (LAMP.side * place.radius) / LAMP.radius,
      height: (LAMP.side * place.radius) / LAMP.radius,
    }),
    ...who,
  );
