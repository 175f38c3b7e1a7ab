import type { FigureData } from '../../engine/figuredata';
import { Node } from '../../engine/node';
import type { Brush } from '../../engine/picture';
import { Figure } from '../../engine/widgets/figure';

interface Still {
  skin?: string;
  /** The moment of an animation; without one it stands at ease. */
  animation?: string;
  time?: number;
  /** Slots that are left out. */
  hidden?: readonly string[];
  /** Only what reaches into this box is drawn: its left, top, right and bottom. */
  within?: readonly [number, number, number, number];
}

/** Draws a figure as it stands, its feet at (0, 0), y downward. */
export function drawFigure(
  brush: Brush,
  data: FigureData,
  { skin = 'default', animation, time = 0, hidden = [], within }: Still = {},
): void {
  const figure = new Node('still').addComponent(Figure);
  figure.data = data;
  figure.skin = skin;
  if (animation && figure.play(animation)) figure.update(time);
  const index = new Map(data.bones.map((bone, i) => [bone.name, i]));
  for (const slot of data.slots) {
    const part = figure.partOf(slot);
    if (!part?.picture.paint || hidden.includes(slot.name)) continue;
    const { a, b, c, d, tx, ty, opacity } = figure.poses[index.get(slot.bone)!];
    const { picture, pivotX, pivotY, scale = 1 } = part;
    if (within) {
      const corners = [-pivotX, picture.width - pivotX].flatMap((x) =>
        [-pivotY, picture.height - pivotY].map((y) => [(a * x - c * y) * scale + tx, (d * y - b * x) * scale - ty]),
      );
      const [xs, ys] = [corners.map(([x]) => x), corners.map(([, y]) => y)];
      const [left, top, right, bottom] = within;
      if (Math.max(...xs) < left || Math.min(...xs) > right || Math.max(...ys) < top || Math.min(...ys) > bottom) continue;
    }
    brush.save();
    brush.globalAlpha *= opacity;
    brush.transform(a, -b, -c, d, tx, -ty);
    brush.scale(scale, scale);
    brush.translate(-pivotX, -pivotY);
    picture.paint!(brush);
    brush.restore();
  }
}
