import type { FigureData } from '../../engine/figuredata';
import { Node } from '../../engine/node';
import type { Brush } from '../../engine/picture';
import { Figure } from '../../engine/widgets/figure';

/** Draws a figure as it stands at a moment of an animation, its feet at (0, 0), y downward. */
export function drawFigure(brush: Brush, data: FigureData, animation = '', time = 0, hidden: readonly string[] = []): void {
  const figure = new Node('still').addComponent(Figure);
  figure.data = data;
  if (animation && figure.play(animation)) figure.update(time);
  const index = new Map(data.bones.map((bone, i) => [bone.name, i]));
  for (const slot of data.slots) {
    const part = figure.partOf(slot);
    if (!part?.picture.paint || hidden.includes(slot.name)) continue;
    const { a, b, c, d, tx, ty } = figure.poses[index.get(slot.bone)!];
    const scale = part.scale ?? 1;
    brush.save();
    brush.transform(a, -b, -c, d, tx, -ty);
    brush.scale(scale, scale);
    brush.translate(-part.pivotX, -part.pivotY);
    part.picture.paint(brush);
    brush.restore();
  }
}
