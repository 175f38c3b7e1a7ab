/*
 * Paints a sheet of the effects on one canvas, a cell of 240 by 240 for each distinct look, with
 * its name below. The default export picks the names, sizes the canvas and chooses a telling
 * moment; `draw` then poses a real Figure at that moment and paints its parts slot by slot. Cells
 * are awaited in turn, because fonts may have to load first.
 */
import type { FigureData } from '../../engine/figuredata';
import { Node } from '../../engine/node';
import { Figure } from '../../engine/widgets/figure';
import { loadFonts } from '../fonts';
import { effectFigure, effectNames } from './index';

/** Draws a figure at a moment of its animation, by the same joints as the game. */
export async function draw(
  brush: CanvasRenderingContext2D,
  data: FigureData,
  clip: string,
  time: number,
  x: number,
  y: number,
  scale: number,
): Promise<void> {
  const figure = new Node('effect').addComponent(Figure);
  figure.data = data;
  figure.play(clip);
  figure.update(time);
  for (const slot of data.slots) {
    const part = figure.partOf(slot);
    const pose = figure.poses[data.bones.findIndex((bone) => bone.name === slot.bone)];
    if (!part || pose.opacity <= 0.01) continue;
    if (part.picture.texts) await loadFonts(part.picture.texts);
    const canvas = new OffscreenCanvas(part.picture.width, part.picture.height);
    const own = canvas.getContext('2d');
    if (!own) continue;
    part.picture.paint?.(own);
    brush.save();
    brush.globalAlpha = Math.min(1, pose.opacity);
    brush.translate(x, y);
    brush.scale(scale, scale);
    // Figures count y upwards and the canvas downwards, hence the changed signs of b, c and ty;
    // the pivot is then taken off in picture units.
    brush.transform(pose.a, -pose.b, -pose.c, pose.d, pose.tx, -pose.ty);
    brush.drawImage(canvas, -part.pivotX, -part.pivotY);
    brush.restore();
  }
}

export default async (canvas: HTMLCanvasElement) => {
  const seen = new Set<string>();
  const names = effectNames.filter((name) => {
    const { slots, animations } = effectFigure(name);
    // Names with the same pictures and the same duration count as one look, even if their motion
    // differs.
    const look = slots.map((slot) => slot.picture).join() + animations[name].duration;
    return !seen.has(look) && seen.add(look);
  });
  const columns = 8;
  canvas.width = 1920;
  canvas.height = Math.ceil(names.length / columns) * 240;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#E6CFA0';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  for (const [i, name] of names.entries()) {
    const data = effectFigure(name);
    const { duration, events } = data.animations[name];
    // Shows the moment shortly after the hit: `hit` lasts 0.5 and lands at 0.06, giving min(0.36,
    // 0.18) = 0.18. Effects without a hit are shown at the end of their entrance.
    const time = events?.length ? Math.min(duration * 0.72, events[0].time + 0.12) : duration;
    const [x, y] = [(i % columns) * 240 + 120, Math.floor(i / columns) * 240 + 112];
    brush.save();
    brush.beginPath();
    brush.rect(x - 118, y - 110, 236, 236);
    brush.clip();
    await draw(brush, data, name, time, x, y, duration > 1.4 ? 0.22 : 0.62);
    brush.restore();
    brush.fillStyle = '#3E2415';
    brush.font = '15px sans-serif';
    brush.textAlign = 'center';
    brush.fillText(name, x, y + 122);
  }
};
