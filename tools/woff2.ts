import { brotliCompressSync, brotliDecompressSync, constants } from 'node:zlib';

/** Tables that letters on a screen need, by the numbers that the format gives them. */
const TAGS = new Map([
  ...['cmap', 'head', 'hhea', 'hmtx', 'maxp', 'name', 'OS/2', 'post', 'cvt ', 'fpgm', 'glyf', 'loca', 'prep'].entries(),
  [17, 'gasp'],
  [27, 'GPOS'],
]);
const OTHER_TAG = 63;
const HEADER = 48;
/** Chinese words, without their marks. */
const WORDS = { from: 0x3400, to: 0x9fff };

interface Table {
  readonly number: number;
  /** Once it is unpacked. */
  readonly size: number;
  readonly data: Buffer;
}

/** Reads numbers of the format's several kinds, one after the other. */
class Reader {
  constructor(
    readonly data: Buffer,
    public at = 0,
  ) {}
  byte(): number {
    return this.data[this.at++];
  }
  word(): number {
    return this.byte() * 256 + this.byte();
  }
  /** Seven bits in each byte. */
  long(): number {
    for (let value = 0; ; ) {
      const byte = this.byte();
      value = value * 128 + (byte & 127);
      if (byte < 128) return value;
    }
  }
  /** One byte for small numbers, up to three for larger ones. */
  short(): number {
    const byte = this.byte();
    if (byte === 253) return this.word();
    if (byte === 254) return 506 + this.byte();
    return byte === 255 ? 253 + this.byte() : byte;
  }
}

function long(value: number): number[] {
  const bytes = [value & 127];
  for (let rest = value >>> 7; rest > 0; rest >>>= 7) bytes.unshift((rest & 127) | 128);
  return bytes;
}

/** A font file in the format of the web, with outlines as the format packs them. */
export class Font {
  private readonly tables = new Map<string, Table>();
  /** The number of each character's picture. */
  readonly glyphs: ReadonlyMap<number, number>;

  constructor(private readonly file: Buffer) {
    const reader = new Reader(file, HEADER);
    const list = Array.from({ length: file.readUInt16BE(12) }, () => {
      const flags = reader.byte();
      const number = flags & OTHER_TAG;
      if (number === OTHER_TAG) reader.at += 4;
      const size = reader.long();
      const tag = TAGS.get(number);
      const isPacked = tag === 'glyf' || tag === 'loca';
      if (tag && flags >> 6) throw new Error(`table ${tag} is packed in another way`);
      return { tag, number, size, length: isPacked || flags >> 6 ? reader.long() : size };
    });
    const data = brotliDecompressSync(file.subarray(reader.at, reader.at + file.readUInt32BE(20)));
    let at = 0;
    for (const { tag, number, size, length } of list) {
      if (tag) this.tables.set(tag, { number, size, data: data.subarray(at, at + length) });
      at += length;
    }
    this.glyphs = readCharacters(this.tables.get('cmap')!.data);
  }

  /** The same font with these characters only. */
  with(letters: string): Buffer {
    const codes = [...new Set(letters)].map((letter) => letter.codePointAt(0)!).sort((a, b) => a - b);
    const glyphs = new Map(codes.filter((code) => this.glyphs.has(code)).map((code) => [code, this.glyphs.get(code)!]));
    const kept = new Set(glyphs.values());
    const outlines = keepOutlines(this.tables.get('glyf')!.data, kept);
    const change: Record<string, (data: Buffer) => Buffer> = {
      cmap: () => writeCharacters(glyphs),
      glyf: () => outlines,
      hmtx: (data) => keepWidths(data, this.tables.get('hhea')!.data.readUInt16BE(34), kept),
      // No names of letters.
      post: (data) => Buffer.from([0, 3, 0, 0, ...data.subarray(4, 32)]),
    };
    // Only Latin letters and marks stand closer to some of their neighbours.
    const hasPairs = codes.some((code) => code < WORDS.from || code > WORDS.to);
    const tables = Array.from(this.tables).flatMap(([tag, table]) => {
      if (tag === 'GPOS' && !hasPairs) return [];
      const data = change[tag]?.(table.data) ?? table.data;
      const isPacked = tag === 'glyf' || tag === 'loca';
      return { data, size: isPacked ? table.size : data.length, isPacked, number: table.number };
    });
    const directory = tables.flatMap(({ number, size, isPacked, data }) => [
      number,
      ...long(size),
      ...(isPacked ? long(data.length) : []),
    ]);
    const packed = brotliCompressSync(Buffer.concat(tables.map(({ data }) => data)), {
      params: { [constants.BROTLI_PARAM_MODE]: constants.BROTLI_MODE_FONT },
    });
    const header = Buffer.alloc(HEADER);
    this.file.copy(header, 0, 0, 8);
    const length = HEADER + directory.length + packed.length;
    const padding = (4 - (length % 4)) % 4;
    header.writeUInt32BE(length + padding, 8);
    header.writeUInt16BE(tables.length, 12);
    header.writeUInt32BE(
      tables.reduce((sum, { size }) => sum + ((size + 3) & ~3), 12 + tables.length * 16),
      16,
    );
    header.writeUInt32BE(packed.length, 20);
    this.file.copy(header, 24, 24, 28);
    return Buffer.concat([header, Buffer.from(directory), packed, Buffer.alloc(padding)]);
  }
}

// ---- which character has which picture

function readCharacters(table: Buffer): Map<number, number> {
  const found = new Map<number, number>();
  for (let i = 0; i < table.readUInt16BE(2); i++) {
    const data = table.subarray(table.readUInt32BE(8 + i * 8));
    const word = (at: number) => data.readUInt16BE(at);
    const long = (at: number) => data.readUInt32BE(at);
    if (word(0) === 12)
      for (let run = 0, at = 16; run < long(12); run++, at += 12)
        for (let code = long(at); code <= long(at + 4); code++) found.set(code, long(at + 8) + code - long(at));
    if (word(0) !== 4) continue;
    const runs = word(6) / 2;
    for (let run = 0; run < runs; run++) {
      const [last, first, shift] = [14, 16 + runs * 2, 16 + runs * 4].map((start) => word(start + run * 2));
      const at = 16 + runs * 6 + run * 2;
      for (let code = first; code <= last && code < 0xffff; code++) {
        const glyph = word(at) ? word(at + word(at) + (code - first) * 2) : code;
        if (glyph) found.set(code, (glyph + shift) & 0xffff);
      }
    }
  }
  return found;
}

/** A run for each character, and the one that ends the list. */
function writeCharacters(glyphs: ReadonlyMap<number, number>): Buffer {
  const codes = [...glyphs.keys(), 0xffff];
  const shifts = [...[...glyphs].map(([code, glyph]) => (glyph - code) & 0xffff), 1];
  const count = codes.length;
  const power = Math.floor(Math.log2(count));
  const search = [count * 2, 2 ** power * 2, power, (count - 2 ** power) * 2];
  // One table, for Unicode on Windows, 12 bytes from here.
  const head = [0, 1, 3, 1, 0, 12];
  const words = [...head, 4, 16 + count * 8, 0, ...search, ...codes, 0, ...codes, ...shifts, ...codes.map(() => 0)];
  return Buffer.from(words.flatMap((word) => [word >> 8, word & 255]));
}

// ---- widths and outlines

/** Width and left edge of `full` letters, then only the edges of those that are as wide as the last. */
function keepWidths(table: Buffer, full: number, wanted: ReadonlySet<number>): Buffer {
  const glyphAt = (at: number) => (at < full * 4 ? at >> 2 : (at >> 1) - full);
  return Buffer.from(table.map((byte, i) => (wanted.has(glyphAt(i)) || i >> 2 === full - 1 ? byte : 0)));
}

/** Empties all outlines but the wanted ones and those they are made of, which are wanted, too, from then on. */
function keepOutlines(table: Buffer, wanted: Set<number>): Buffer {
  const count = table.readUInt16BE(4);
  const sizes = Array.from({ length: 7 }, (_, i) => table.readUInt32BE(8 + i * 4));
  let at = 36;
  const streams = sizes.map((size) => new Reader(table.subarray(at, (at += size))));
  const [contours, points, marks, shapes, parts, boxes, programs] = streams;
  const hasBox = Buffer.from(boxes.data.subarray(0, ((count + 31) >> 5) << 2));
  boxes.at = hasBox.length;
  const kept: Buffer[][] = streams.map(() => []);
  const asked = wanted.size;
  for (let glyph = 0; glyph < count; glyph++) {
    const starts = streams.map((stream) => stream.at);
    const outlines = contours.word();
    if (outlines === 0xffff) passParts(parts, shapes, programs, (part) => wanted.has(glyph) && wanted.add(part));
    else if (outlines > 0) {
      let corners = 0;
      for (let i = 0; i < outlines; i++) corners += points.short();
      for (let i = 0; i < corners; i++) {
        const mark = marks.byte() & 127;
        shapes.at += mark < 84 ? 1 : mark < 120 ? 2 : mark < 124 ? 3 : 4;
      }
      programs.at += shapes.short();
    }
    const bit = 128 >> (glyph & 7);
    if (hasBox[glyph >> 3] & bit) boxes.at += 8;
    if (wanted.has(glyph)) for (const [i, { data, at }] of streams.entries()) kept[i].push(data.subarray(starts[i], at));
    else {
      kept[0].push(Buffer.alloc(2));
      hasBox[glyph >> 3] &= ~bit;
    }
  }
  // A part may come before the letter that needs it.
  if (wanted.size > asked) return keepOutlines(table, wanted);
  kept[5].unshift(hasBox);
  const packed = kept.map((pieces) => Buffer.concat(pieces));
  const head = Buffer.from(table.subarray(0, 36));
  for (const [i, { length }] of packed.entries()) head.writeUInt32BE(length, 8 + i * 4);
  return Buffer.concat([head, ...packed, table.subarray(at)]);
}

/** Goes past a letter that is made of others. */
function passParts(parts: Reader, shapes: Reader, programs: Reader, tell: (glyph: number) => void): void {
  let [more, hasProgram] = [true, false];
  while (more) {
    const flags = parts.word();
    tell(parts.word());
    parts.at += flags & 1 ? 4 : 2;
    parts.at += flags & 8 ? 2 : flags & 0x40 ? 4 : flags & 0x80 ? 8 : 0;
    more = (flags & 0x20) !== 0;
    hasProgram ||= (flags & 0x100) !== 0;
  }
  if (hasProgram) programs.at += shapes.short();
}
