import { lettersReady } from '../../browser/letters';
import { services } from '../../engine/services';
import { Label } from '../../engine/widgets/label';
import { drawLetters, TextSprite, wholePixels } from '../lettering';
import type { Part } from '../view';

/** The lines of a label, drawn as one picture no larger than the text. */
class LabelPart implements Part {
  readonly display = new TextSprite();
  constructor(private readonly label: Label) {}

  refresh(): void {
    const { display, label } = this;
    const { node, style, lines } = label;
    if (!label.text.trim()) return display.clear();
    const font = label.fontAt();
    const ready = lettersReady(font, label.text + lines.join(''), () => {
      if (label.isValid) label.arrange();
    });
    // A text waits for its font, and isn't shown in another one meanwhile.
    // While it is transparent it isn't painted either: its text may still change letter by letter.
    if (!ready || !node.opacity) return;
    const { lineHeight } = label;
    const widths = lines.map((line) => services.measure(line, font));
    const width = Math.max(...widths);
    // It was laid out before its letters came, and another text has fetched them since.
    if (width !== label.laidWidth) return label.arrange();
    const height = lines.length * lineHeight;
    // Brush strokes, outlines and shadows reach out of the letters' boxes.
    const { outline, shadow } = style;
    const cast = shadow ? Math.max(Math.abs(shadow.x), Math.abs(shadow.y)) + shadow.blur : 0;
    const edge = wholePixels(font.size * 0.25 + (outline?.width ?? 0) + cast);
    const x = { left: 0, center: (node.width - width) / 2, right: node.width - width }[style.align];
    const y = { top: 0, center: (node.height - height) / 2, bottom: node.height - height }[style.valign];
    const clip = style.overflow === 'clip' ? [-x, -y, node.width, node.height] : null;
    const key = [lines.join('\n'), node.color, font.size, JSON.stringify(style), clip].join('|');
    display.write(node, key, width + edge * 2, height + edge * 2, (brush) => {
      brush.translate(edge, edge);
      if (clip) {
        brush.beginPath();
        brush.rect(clip[0], clip[1], clip[2], clip[3]);
        brush.clip();
      }
      lines.forEach((line, i) => {
        const shift = { left: 0, center: (width - widths[i]) / 2, right: width - widths[i] }[style.align];
        drawLetters(brush, line, shift, (i + 0.5) * lineHeight, font, { ...style, color: node.color });
      });
    });
    display.position.set(x - node.anchorX * node.width - edge, y + (node.anchorY - 1) * node.height - edge);
  }
  free(): void {
    this.display.clear();
  }
}

export default [Label, (label: Label) => new LabelPart(label)] as const;
