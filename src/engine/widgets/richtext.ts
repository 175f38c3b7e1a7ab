import { Visual } from '../component';
import type { TouchEvent } from '../input';
import type { Picture } from '../picture';
import { type FontSpec, services } from '../services';
import { hangsOn, legibleSize, pieces, readable, strays, typeset } from '../text';

interface RichStyle {
  readonly color: string;
  readonly size: number;
  readonly bold: boolean;
  readonly underline: boolean;
  readonly outline: { readonly color: string; readonly width: number } | null;
  /** Told to `onLink` when touched. */
  readonly link: string;
}

/** A piece of one line, with its place from the upper left of the node. */
interface RichRun extends RichStyle {
  readonly text: string;
  readonly picture: string;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const TAG = /<(\/?)(\w+)([^<>]*)>/g;
/** Others may write any number: letters of an endless size would leave no place for what stands around them. */
const MOST = { size: 100, outline: 8 };
const within = (most: number, text: string, usual: number): number => Math.min(most, Math.max(1, Number(text) || usual));
const ENTITIES: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&amp;': '&', '&quot;': '"', '&nbsp;': ' ' };

/**
 * A text with marks in it: <color=#d8402a>, <size=24>, <b>, <u>, <outline color=#000 width=2>, <on click="name">, <img src="name"/>, <br/>.
 * What is no known mark is shown as it stands.
 */
export class RichText extends Visual {
  font = 'Noto Serif SC';
  size = 18;
  lineHeight = 0;
  /** 0 never wraps. */
  maxWidth = 0;
  align: 'left' | 'center' | 'right' = 'left';
  /** Finds the pictures named in the text. */
  findPicture: (name: string) => Picture | null = () => null;
  onLink: ((name: string) => void) | null = null;
  runs: readonly RichRun[] = [];
  /** Width of all letters when the text was laid out. Those that hadn't come by then were only guessed at. */
  laidWidth = 0;
  private source = '';
  /** Smaller letters than this couldn't be read where the node stands; the smallest ones that there are. */
  private legible = 0;
  private least = 0;

  get text(): string {
    return this.source;
  }
  set text(text: string) {
    if (text === this.source && !this.hasOutgrown()) return;
    this.source = text;
    this.arrange();
  }
  fontOf(style: RichStyle): FontSpec {
    return { font: this.font, size: style.size, weight: style.bold ? 700 : 400 };
  }
  get lettersWidth(): number {
    return this.runs.reduce((sum, run) => sum + services.measure(run.text, this.fontOf(run)), 0);
  }

  override lateUpdate(): void {
    if (this.hasOutgrown()) this.arrange();
  }

  /** The window or something above the text has got another size. */
  private hasOutgrown(): boolean {
    return strays(this.legible, legibleSize(this.node), this.least);
  }

  /** A touch on the text means the link that is nearest. */
  private onTouchEnd(event: TouchEvent): void {
    const { x, y } = this.node.toNode(event.point);
    const [fromLeft, fromTop] = [x + this.node.anchorX * this.node.width, (1 - this.node.anchorY) * this.node.height - y];
    const away = (run: RichRun) =>
      Math.hypot(
        Math.max(0, run.x - fromLeft, fromLeft - run.x - run.width),
        Math.max(0, run.y - fromTop, fromTop - run.y - run.height),
      );
    const [nearest] = this.runs.filter((run) => run.link).sort((a, b) => away(a) - away(b));
    if (!nearest || away(nearest) > nearest.height / 2) return;
    event.stopPropagation();
    this.onLink?.(nearest.link);
  }

  /** Breaks the text into runs and gives the node their size. */
  arrange(): void {
    const lines: RichRun[][] = [[]];
    let x = 0;
    this.legible = legibleSize(this.node);
    const size = readable(this.size, this.legible);
    const parts = parse(this.source, this.size).map((part) => ({ ...part, size: readable(part.size, this.legible) }));
    this.least = Math.min(size, ...parts.map((part) => part.size));
    for (const part of parts) {
      if (part.text === '\n') {
        lines.push([]);
        x = 0;
        continue;
      }
      const picture = part.picture ? this.findPicture(part.picture) : null;
      const font = this.fontOf(part);
      for (const piece of part.picture ? [''] : pieces(part.text)) {
        const height = picture ? part.size * 1.2 : part.size;
        const width = picture ? (height / picture.height) * picture.width : services.measure(piece, font);
        if (this.maxWidth > 0 && x + width > this.maxWidth + 0.5 && x > 0 && !hangsOn(piece)) {
          lines.push([]);
          x = 0;
          if (!piece.trim() && !picture) continue;
        }
        const line = lines[lines.length - 1];
        const last = line.at(-1);
        if (last && !picture && !last.picture && sameStyle(last, part))
          line[line.length - 1] = { ...last, text: last.text + piece, width: last.width + width };
        else line.push({ ...part, text: piece, x, y: 0, width, height });
        x += width;
      }
    }
    const widths = lines.map((line) => line.reduce((sum, run) => sum + run.width, 0));
    const width = this.maxWidth > 0 && this.align !== 'left' ? this.maxWidth : Math.max(0, ...widths);
    let top = 0;
    this.runs = lines.flatMap((line, i) => {
      const height = (this.lineHeight * size) / this.size || Math.max(size, ...line.map((run) => run.size)) * 1.4;
      const shift = this.align === 'left' ? 0 : (width - widths[i]) * (this.align === 'center' ? 0.5 : 1);
      const placed = line.map((run) => ({ ...run, x: run.x + shift, y: top, height }));
      top += height;
      return placed;
    });
    this.laidWidth = this.lettersWidth;
    this.node.setSize(Math.ceil(width), Math.ceil(top));
    // Without links, touches are for what lies below.
    if (this.runs.some((run) => run.link)) this.node.listen('touchend', this.onTouchEnd, this);
    else this.node.unlisten('touchend', this.onTouchEnd, this);
    this.touch();
  }
}

function sameStyle(a: RichStyle, b: RichStyle): boolean {
  return (
    a.color === b.color &&
    a.size === b.size &&
    a.bold === b.bold &&
    a.underline === b.underline &&
    a.outline === b.outline &&
    a.link === b.link
  );
}

function parse(source: string, size: number): (RichStyle & { text: string; picture: string })[] {
  const parts: (RichStyle & { text: string; picture: string })[] = [];
  const open: { tag: string; style: RichStyle }[] = [];
  let style: RichStyle = { color: '', size, bold: false, underline: false, outline: null, link: '' };
  const put = (text: string) => {
    const plain = typeset(text.replace(/&\w+;/g, (entity) => ENTITIES[entity] ?? entity));
    plain.split('\n').forEach((line, i) => {
      if (i > 0) parts.push({ ...style, text: '\n', picture: '' });
      if (line) parts.push({ ...style, text: line, picture: '' });
    });
  };
  let at = 0;
  for (const match of source.matchAll(TAG)) {
    const [whole, closing, tag, rest] = match;
    const value = (name = '') =>
      (name ? new RegExp(`${name}\\s*=\\s*["']?([^"'\\s/>]+)`) : /^\s*=\s*["']?([^"'\s/>]+)/).exec(rest)?.[1] ?? '';
    let next: RichStyle | null = null;
    if (closing) {
      const index = open.findLastIndex((entry) => entry.tag === tag);
      if (index < 0) continue;
      put(source.slice(at, match.index));
      style = open[index].style;
      open.length = index;
    } else {
      if (tag === 'color') next = { ...style, color: value() };
      else if (tag === 'size') next = { ...style, size: within(MOST.size, value(), size) };
      else if (tag === 'b') next = { ...style, bold: true };
      else if (tag === 'u') next = { ...style, underline: true };
      else if (tag === 'outline')
        next = { ...style, outline: { color: value('color') || '#2A120A', width: within(MOST.outline, value('width'), 1) } };
      else if (tag === 'on') next = { ...style, link: value('click') };
      else if (tag !== 'img' && tag !== 'br') continue;
      put(source.slice(at, match.index));
      if (tag === 'img') parts.push({ ...style, text: '', picture: value('src') });
      else if (tag === 'br') parts.push({ ...style, text: '\n', picture: '' });
      else {
        open.push({ tag, style });
        style = next!;
      }
    }
    at = match.index + whole.length;
  }
  put(source.slice(at));
  return parts;
}
