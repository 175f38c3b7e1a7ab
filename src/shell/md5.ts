/**
 * Computes an MD5 digest of data held wholly in memory: the input is padded to 64-byte blocks, and
 * each block is folded into four 32-bit words that carry over to the next. Words are read and
 * written little-endian, and the running sums are cut to signed 32 bits with | 0.
 */
const SHIFTS = [
  [7, 12, 17, 22],
  [5, 9, 14, 20],
  [4, 11, 16, 23],
  [6, 10, 15, 21],
];
const SINES = Int32Array.from({ length: 64 }, (_, i) => Math.floor(Math.abs(Math.sin(i + 1)) * 2 ** 32) | 0);

/** The bytes with a 1 bit, zeros and their length in bits, in whole blocks of 64 bytes. */
function pad(bytes: Uint8Array): DataView {
  // The 0x80 byte and the 8 length bytes must fit too: 55 bytes still fill one block of 64, while
  // 56 need a second and give 128.
  const padded = new Uint8Array(((bytes.length + 8) >> 6) * 64 + 64);
  padded.set(bytes);
  padded[bytes.length] = 0x80;
  const view = new DataView(padded.buffer);
  view.setBigUint64(padded.length - 8, BigInt(bytes.length) * 8n, true);
  return view;
}

/** The MD5 digest in lower-case hexadecimal: tells damaged downloads from whole ones. */
export function md5(bytes: Uint8Array): string {
  const view = pad(bytes);
  let [a0, b0, c0, d0] = [0x67452301, 0xefcdab89 | 0, 0x98badcfe | 0, 0x10325476];
  for (let block = 0; block < view.byteLength; block += 64) {
    let [a, b, c, d] = [a0, b0, c0, d0];
    for (let i = 0; i < 64; i++) {
      const round = i >> 4;
      let mixed: number;
      let word: number;
      if (round === 0) [mixed, word] = [(b & c) | (~b & d), i];
      else if (round === 1) [mixed, word] = [(d & b) | (~d & c), (5 * i + 1) & 15];
      else if (round === 2) [mixed, word] = [b ^ c ^ d, (3 * i + 5) & 15];
      else [mixed, word] = [c ^ (b | ~d), (7 * i) & 15];
      const sum = (a + mixed + SINES[i] + view.getInt32(block + word * 4, true)) | 0;
      const shift = SHIFTS[round][i & 3];
      // The right side is worked out in full from the old values before anything is assigned. The
      // >>> fills with zeros, without which a negative sum would spoil the rotation.
      [a, d, c, b] = [d, c, b, (b + ((sum << shift) | (sum >>> (32 - shift)))) | 0];
    }
    [a0, b0, c0, d0] = [(a0 + a) | 0, (b0 + b) | 0, (c0 + c) | 0, (d0 + d) | 0];
  }
  const digest = new DataView(new ArrayBuffer(16));
  for (const [i, part] of [a0, b0, c0, d0].entries()) digest.setInt32(i * 4, part, true);
  return Array.from(new Uint8Array(digest.buffer), (byte) => byte.toString(16).padStart(2, '0')).join('');
}
