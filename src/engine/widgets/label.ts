import { Visual } from '../component';
import { type FontSpec, services } from '../services';
import { fitting, legibleSize, readable, strays, typeset, wrap } from '../text';

export interface LabelStyle {
  font: string;
  size: number;
  weight: number;
  /** Distance from line to line; 0 takes 1.35 times the size. */
  lineHeight: number;
  spacing: number;
  align: 'left' | 'center' | 'right';
  valign: 'top' | 'center' | 'bottom';
  /** `none`: the node grows with the text; `clip`: cut at the box; `shrink`: smaller letters until it fits; `height`: wraps at the width and grows downward. */
  overflow: 'none' | 'clip' | 'shrink' | 'height';
  wraps: boolean;
  /** A single line ends with 「…」 where it is too long for the smallest letters, close together. */
  shortens: boolean;
  /** Full-width marks that meet keep their width, as in a field for typing. */
  whole: boolean;
  /** Lines that have no room below each other, even with the smallest letters, follow each other on one. */
  joins: boolean;
  outline: { color: string; width: number } | null;
  shadow: { color: string; x: number; y: number; blur: number } | null;
  underline: boolean;
  /** From the top of the letters to their foot, in place of the node's colour. */
  gradient: readonly [string, string] | null;
}

const LABEL_STYLE: LabelStyle = {
  font: 'Noto Serif SC',
  size: 18,
  weight: 400,
  lineHeight: 0,
  spacing: 0,
  align: 'center',
  valign: 'center',
  overflow: 'none',
  wraps: false,
  shortens: false,
  whole: false,
  joins: false,
  outline: null,
  shadow: null,
  underline: false,
  gradient: null,
};

/** A text without its numbers: a price may rise while somebody goes on tapping. */
export const wordsIn = (text: string): string => text.replace(/[\d.,]/g, '');

/** Texts that shrink to fit keep at least this size. */
const SMALLEST = 8;
/** By this part of their size letters may overlap without touching each other. */
const CLOSEST = 0.08;

/** Shows a text in the colour of its node. */
export class Label extends Visual {
  private shown = '';
  private look: LabelStyle = LABEL_STYLE;
  /** The lines as they stand on the screen, and the size of letters that made them fit. */
  lines: readonly string[] = [''];
  fittedSize = LABEL_STYLE.size;
  private fittedSpacing = 0;
  /** Width of the widest line when the text was laid out. Letters that hadn't come by then were only guessed at. */
  laidWidth = 0;
  /** Smaller letters than this couldn't be read where the node stands. */
  private legible = 0;

  get text(): string {
    return this.shown;
  }
  set text(text: string) {
    const string = String(text ?? '');
    if (string === this.shown) return;
    this.shown = string;
    this.arrange();
  }
  get style(): Readonly<LabelStyle> {
    return this.look;
  }
  setStyle(style: Partial<LabelStyle>): this {
    this.look = { ...this.look, ...style };
    this.arrange();
    return this;
  }

  get lineHeight(): number {
    return (this.look.lineHeight || this.look.size * 1.35) * (this.fittedSize / this.look.size);
  }
  fontAt(size = this.fittedSize): FontSpec {
    const { font, weight, whole } = this.look;
    return { font, size, weight, spacing: this.fittedSpacing, whole };
  }
  /** Width of the widest line. */
  get textWidth(): number {
    return Math.max(...this.lines.map((line) => services.measure(line, this.fontAt())));
  }
  get textHeight(): number {
    return this.lines.length * this.lineHeight;
  }

  override onLoad(): void {
    this.node.listen('resize', this.onBox, this);
  }
  private onBox(): void {
    if (this.look.overflow !== 'none') this.arrange();
  }

  /** The window or something above the text has got another size. */
  override lateUpdate(): void {
    if (strays(this.legible, legibleSize(this.node), this.fittedSize)) this.arrange();
  }

  private arranging = false;
  /** Breaks the text into lines and fits it to the box, or the box to it. */
  arrange(shown = this.shown): void {
    if (this.arranging) return;
    this.arranging = true;
    const { overflow, wraps, size } = this.look;
    const { width, height } = this.node;
    this.legible = legibleSize(this.node);
    this.fittedSize = readable(size, this.legible);
    this.fittedSpacing = this.look.spacing;
    const least = Math.min(this.fittedSize, Math.max(SMALLEST, this.legible));
    const text = typeset(shown);
    const broken = () => ((wraps || overflow === 'height') && width > 0 ? wrap(text, this.fontAt(), width) : text.split('\n'));
    this.lines = broken();
    const isHigh = () => this.textHeight > height * 1.08 + 0.5;
    if (overflow === 'shrink' && width > 0 && height > 0) {
      while (this.fittedSize > least && (this.textWidth > width + 0.5 || isHigh())) {
        this.fittedSize = Math.max(least, this.fittedSize - Math.max(0.5, this.fittedSize * 0.04));
        this.lines = broken();
      }
      if (this.lines.length === 1) this.squeeze(width + 0.5);
      else if (isHigh()) {
        this.fittedSpacing = -this.fittedSize * CLOSEST;
        this.lines = broken();
        if (this.look.joins && isHigh() && shown.includes('\n')) {
          this.arranging = false;
          return this.arrange(shown.replaceAll('\n', ' '));
        }
      }
    }
    if (overflow === 'none')
      this.node.setSize(wraps && width > 0 ? width : Math.ceil(this.textWidth), Math.ceil(this.textHeight));
    if (overflow === 'height') this.node.setSize(width, Math.ceil(this.textHeight));
    this.laidWidth = this.textWidth;
    this.arranging = false;
    this.touch();
  }
  private squeeze(width: number): void {
    const letters = [...this.lines[0]];
    const over = this.textWidth - width;
    if (over <= 0) return;
    const [spacing, closest] = [this.fittedSpacing - over / letters.length, -this.fittedSize * CLOSEST];
    this.fittedSpacing = Math.max(spacing, closest);
    // Letters that just fit may still be measured a rounding error too wide.
    if (spacing >= closest || !this.look.shortens || letters.length < 2) return;
    const cut = (length: number) => {
      this.lines = [`${letters.slice(0, length).join('')}…`];
      return this.textWidth <= width;
    };
    cut(Math.max(1, fitting(letters.length - 1, cut)));
  }
}
