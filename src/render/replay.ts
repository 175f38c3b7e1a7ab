/*
 * Paints canvases from flat lists of numbers, in which each code is followed by its operands,
 * while texts and images are given as indexes. `play` takes the runs of one picture in order, the
 * last of which names the canvas that the caller passes in, and `run` turns one run's numbers into
 * calls on that run's brush. Runs share sheets and gradients by id, so whatever makes one has to
 * come before whatever uses it.
 */
import { AMOUNTS, Code, PLAIN, type Run, WORDS } from './dictation';
import { drawnShape, SoftEdges, shapeOf } from './edges';

type Canvas = OffscreenCanvas | HTMLCanvasElement;
type Context = OffscreenCanvasRenderingContext2D | CanvasRenderingContext2D;
interface Sheet {
  readonly canvas: Canvas;
  readonly brush: Context;
}

const RULES = ['nonzero', 'evenodd'] as const;

/** Plays back what was dictated. */
export class Replay {
  private readonly sheets = new Map<number, Sheet>();
  private readonly gradients = new Map<number, CanvasGradient>();

  /** Paints the canvas that the last run belongs to; those that are `kept` stay for later pictures. */
  play(runs: readonly Run[], kept: readonly number[], last: Canvas): void {
    const main = runs.at(-1)!.canvas;
    const brush = last.getContext('2d') as Context;
    // Only an offscreen brush gets soft edges; on a canvas element `Code.Clip` clips directly.
    const edges = brush instanceof OffscreenCanvasRenderingContext2D ? new SoftEdges(brush) : null;
    this.sheets.set(main, { canvas: last, brush });
    try {
      for (const run of runs) this.run(run, run.canvas === main ? edges : null);
      edges?.endAll();
    } finally {
      this.gradients.clear();
      // Reached after a failure too, so the caller's canvas and passing sheets don't stay for the
      // next picture. Ids kept by earlier calls survive without being listed again.
      for (const id of this.sheets.keys()) if (!this.kept.has(id) && !kept.includes(id)) this.sheets.delete(id);
      for (const id of kept) this.kept.add(id);
    }
  }
  private readonly kept = new Set<number>();

  /**
   * An unknown id gets a canvas of 1 × 1, which stays that small until a `Code.Size` in a run of
   * its own.
   */
  private sheetOf(id: number): Sheet {
    let sheet = this.sheets.get(id);
    if (!sheet) {
      const canvas = new OffscreenCanvas(1, 1);
      sheet = { canvas, brush: canvas.getContext('2d')! };
      this.sheets.set(id, sheet);
    }
    return sheet;
  }

  private run({ canvas: id, numbers: n, words, images }: Run, edges: SoftEdges | null): void {
    const { canvas, brush } = this.sheetOf(id);
    const paths: Path2D[] = [];
    // Word numbers count within one run, so the cache can't outlive it.
    const pathOf = (word: number) => (paths[word] ??= new Path2D(words[word]));
    // Where the present path begins; a path doesn't go on from one run to the next.
    let begun = 0;
    // There is no step here: each case has to move `i` past exactly its own operands, or the next
    // operand would be read as a code.
    for (let i = 0; i < n.length; ) {
      const at = i;
      const code = n[i++];
      switch (code) {
        case 0:
          edges?.save();
          brush.save();
          break;
        case 1:
          // Comes first, while the brush still has the state that the next call takes away.
          edges?.restore();
          brush.restore();
          break;
        case 2:
          // The first number after this code; together with `at` it bounds the steps that
          // `drawnShape` reads for a clip.
          begun = i;
          brush.beginPath();
          break;
        case 3:
          brush.closePath();
          break;
        case 4:
          brush.moveTo(n[i++], n[i++]);
          break;
        case 5:
          brush.lineTo(n[i++], n[i++]);
          break;
        case 6:
          brush.quadraticCurveTo(n[i++], n[i++], n[i++], n[i++]);
          break;
        case 7:
          brush.bezierCurveTo(n[i++], n[i++], n[i++], n[i++], n[i++], n[i++]);
          break;
        case Code.Size:
          // Setting a size also empties the canvas and resets the brush, including its transform
          // and styles.
          canvas.width = n[i++];
          canvas.height = n[i++];
          break;
        case Code.Fill:
        case Code.Stroke:
        case Code.Clip: {
          // The rule and the number of parts are followed, for each part, by its word, a length
          // and that many matrix numbers. So 0, 1, 3, 0 after `Code.Fill` fills `words[3]` by the
          // nonzero rule. A negative number of parts skips the loop and leaves `path` null, which
          // means the brush's current path.
          const rule = RULES[n[i++]];
          const parts = n[i++];
          let path: Path2D | null = null;
          let word = -1;
          for (let part = 0; part < parts; part++) {
            word = n[i++];
            const shape = pathOf(word);
            const length = n[i++];
            // A single part without a matrix is the cached path itself. The clip below relies on
            // that identity to tell that `words[word]` describes the whole shape.
            if (parts === 1 && !length) path = shape;
            else (path ??= new Path2D()).addPath(shape, new DOMMatrix([...n.slice(i, i + length)]));
            i += length;
          }
          // No parts means an empty path, not the current one: filling it paints nothing, and
          // clipping to it hides what follows.
          if (parts === 0) path = new Path2D();
          if (code === Code.Stroke) path ? brush.stroke(path) : brush.stroke();
          else if (code === Code.Fill) path ? brush.fill(path, rule) : brush.fill(rule);
          else if (edges) {
            const shape = path
              ? shapeOf(path, parts === 1 && path === paths[word] ? words[word] : 'a')
              : drawnShape(n, begun, at);
            // There is no shape if the canvas was turned while the path was drawn. Then the edge stays hard.
            if (shape) edges.begin(shape, rule);
            else brush.clip(rule);
          } else if (path) brush.clip(path, rule);
          else brush.clip(rule);
          break;
        }
        case Code.RoundRect: {
          const [x, y, w, h, length] = [n[i++], n[i++], n[i++], n[i++], n[i++]];
          brush.roundRect(x, y, w, h, [...n.slice(i, i + length)]);
          i += length;
          break;
        }
        case Code.LineDash: {
          const length = n[i++];
          brush.setLineDash([...n.slice(i, i + length)]);
          i += length;
          break;
        }
        case Code.Gradient: {
          const [id, kind, length] = [n[i++], n[i++], n[i++]];
          const v = n.slice(i, i + length);
          i += length;
          const gradient =
            kind === 0
              ? brush.createLinearGradient(v[0], v[1], v[2], v[3])
              : kind === 1
                ? brush.createRadialGradient(v[0], v[1], v[2], v[3], v[4], v[5])
                : brush.createConicGradient(v[0], v[1], v[2]);
          this.gradients.set(id, gradient);
          break;
        }
        case Code.Stop:
          // Throws if no `Code.Gradient` has made this id during the same `play`.
          this.gradients.get(n[i++])!.addColorStop(n[i++], words[n[i++]]);
          break;
        case Code.GradientStyle:
          brush[WORDS[n[i++]] as 'fillStyle'] = this.gradients.get(n[i++])!;
          break;
        case Code.PatternStyle: {
          const name = WORDS[n[i++]] as 'fillStyle';
          // Takes the sheet as it looks now, so the runs that paint it must come earlier.
          const pattern = brush.createPattern(this.sheetOf(n[i++]).canvas, words[n[i++]])!;
          pattern.setTransform(new DOMMatrix([...n.slice(i, i + 6)]));
          brush[name] = pattern;
          i += 6;
          break;
        }
        case Code.DrawImage: {
          const source = this.sheetOf(n[i++]).canvas;
          const length = n[i++];
          (brush.drawImage as (...values: unknown[]) => void)(source, ...n.slice(i, i + length));
          i += length;
          break;
        }
        case Code.PutImage:
          brush.putImageData(images[n[i++]], n[i++], n[i++]);
          break;
        case Code.FillText:
          brush.fillText(words[n[i++]], n[i++], n[i++]);
          break;
        case Code.StrokeText:
          brush.strokeText(words[n[i++]], n[i++], n[i++]);
          break;
        default:
          // Codes from `Code.Words` up set a text property: `Code.Words + 2` sets the one named by
          // `WORDS[2]`. This is tested before `Code.Amounts`, whose check has no upper limit.
          if (code >= Code.Words) (brush as unknown as Record<string, string>)[WORDS[code - Code.Words]] = words[n[i++]];
          else if (code >= Code.Amounts) brush[AMOUNTS[code - Code.Amounts]] = n[i++];
          else {
            // `count` must equal the operands that were written for this method.
            const [name, count] = PLAIN[code];
            (brush[name] as (...values: number[]) => void)(...n.slice(i, i + count));
            i += count;
          }
      }
    }
  }
}
