import { create, type DescMessage, fromBinary, type MessageInitShape, type MessageShape, toBinary } from '@bufbuild/protobuf';
import { base64Decode, base64Encode } from '@bufbuild/protobuf/wire';
import { Decompress, zlibSync } from 'fflate';

/** Bytes or texts from outside that do not hold what they should. */
export class ProtocolError extends Error {
  override name = 'ProtocolError';
}

/** The whole configuration of a server is about 3 MB; a reply that unfolds to more than this is an attack or damage. */
const MAX_INFLATED = 64 * 1024 * 1024;
/** Deflate unfolds a byte to at most 1,032: a slice this small cannot overshoot the limit by much. */
const INFLATE_SLICE = 4096;

const attempt = <T>(what: string, work: () => T): T => {
  try {
    return work();
  } catch (error) {
    if (error instanceof ProtocolError) throw error;
    throw new ProtocolError(`${what}: ${error instanceof Error ? error.message : error}`);
  }
};

/** The bytes of a message, given whole or as a plain object of its fields. */
export const encode = <D extends DescMessage>(schema: D, message: MessageInitShape<D>): Uint8Array =>
  toBinary(schema, create(schema, message));

/** Reads a whole message or throws a ProtocolError. Fields that the schema does not know are skipped. */
export const decode = <D extends DescMessage>(schema: D, bytes: Uint8Array): MessageShape<D> =>
  attempt(schema.name, () => fromBinary(schema, bytes, { readUnknownFields: false }));

export const bytesToBase64 = (bytes: Uint8Array): string => base64Encode(bytes);
export const base64ToBytes = (text: string): Uint8Array => attempt('base64', () => base64Decode(text));

/** Messages travel inside texts as base64: envelopes, their parameters, records in change notifications. */
export const encodeText = <D extends DescMessage>(schema: D, message: MessageInitShape<D>): string =>
  bytesToBase64(encode(schema, message));
export const decodeText = <D extends DescMessage>(schema: D, text: string): MessageShape<D> =>
  decode(schema, base64ToBytes(text));

function adler32(bytes: Uint8Array): number {
  let [a, b] = [1, 0];
  for (let at = 0; at < bytes.length; ) {
    // So many sums stay exact.
    for (const end = Math.min(at + 4096, bytes.length); at < end; at++) {
      a += bytes[at];
      b += a;
    }
    a %= 65521;
    b %= 65521;
  }
  return b * 65536 + a;
}

function crc32(bytes: Uint8Array): number {
  let crc = -1;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 && 0xedb88320);
  }
  return ~crc >>> 0;
}

/** Whether the checksum at the end of a stream is that of its content; a bare deflate stream has none. */
function isWhole(stream: Uint8Array, content: Uint8Array): boolean {
  const tail = new DataView(stream.buffer, stream.byteOffset, stream.byteLength);
  const [first, second] = stream;
  if (first === 0x1f && second === 0x8b) return tail.getUint32(stream.length - 8, true) === crc32(content);
  const isZlib = (first! & 15) === 8 && first! >> 4 <= 7 && (first! * 256 + second!) % 31 === 0;
  return !isZlib || tail.getUint32(stream.length - 4) === adler32(content);
}

/** Inflates a zlib, gzip or bare deflate stream, up to a size. */
export function inflate(data: Uint8Array, maxSize = MAX_INFLATED): Uint8Array {
  const parts: Uint8Array[] = [];
  let size = 0;
  let ended = false;
  attempt('inflate', () => {
    const stream = new Decompress((part, final) => {
      size += part.length;
      if (size > maxSize) throw new ProtocolError(`inflate: more than ${maxSize} bytes`);
      parts.push(part);
      ended ||= final;
    });
    for (let at = 0; at < data.length; at += INFLATE_SLICE) {
      stream.push(data.subarray(at, at + INFLATE_SLICE), at + INFLATE_SLICE >= data.length);
    }
  });
  if (!ended) throw new ProtocolError('inflate: the data ends too early');
  const whole = new Uint8Array(size);
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  if (!isWhole(data, whole)) throw new ProtocolError('inflate: the data is damaged');
  return whole;
}

const PERCENT = 37;
const LOWER_U = 117;
const hexDigit = (code: number | undefined): number =>
  code === undefined
    ? -1
    : code >= 48 && code <= 57
      ? code - 48
      : (code | 32) >= 97 && (code | 32) <= 102
        ? (code | 32) - 87
        : -1;

function hex(bytes: Uint8Array, from: number, digits: number): number {
  let value = 0;
  for (let i = from; i < from + digits; i++) {
    const digit = hexDigit(bytes[i]);
    if (digit < 0) return -1;
    value = value * 16 + digit;
  }
  return value;
}

/** Undoes the escapes %XX and %uXXXX; a percent sign without digits stands for itself. */
function unescapeBytes(bytes: Uint8Array): Uint16Array {
  const codes = new Uint16Array(bytes.length);
  let length = 0;
  for (let i = 0; i < bytes.length; i++) {
    let code = bytes[i];
    if (code === PERCENT) {
      const wide = bytes[i + 1] === LOWER_U;
      const value = wide ? hex(bytes, i + 2, 4) : hex(bytes, i + 1, 2);
      if (value >= 0) {
        code = value;
        i += wide ? 5 : 2;
      }
    }
    codes[length++] = code;
  }
  return codes.subarray(0, length);
}

/** A compressed payload as text, one character for each byte of the message inside. */
export function unzip(data: Uint8Array | undefined): string {
  if (!data?.length) return '';
  const codes = unescapeBytes(inflate(data));
  const slices: string[] = [];
  for (let at = 0; at < codes.length; at += 8192) slices.push(String.fromCharCode(...codes.subarray(at, at + 8192)));
  return slices.join('');
}

/** The bytes behind a text of one character per byte. */
export function textToBytes(text: string): Uint8Array {
  const bytes = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
  return bytes;
}

/** Compresses message bytes the way `unzip` expects them: percent signs escaped, then deflated. */
export function zip(bytes: Uint8Array): Uint8Array {
  const escaped = new Uint8Array(bytes.length + 2 * bytes.reduce((count, byte) => count + Number(byte === PERCENT), 0));
  let end = 0;
  for (const byte of bytes) {
    escaped[end++] = byte;
    if (byte !== PERCENT) continue;
    escaped[end++] = 50;
    escaped[end++] = 53;
  }
  return zlibSync(escaped);
}
