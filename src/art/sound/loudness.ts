/** How loud samples are to an ear, which hears high notes better than low ones and takes 0.4 seconds to make up its mind. */

type Filter = readonly [b0: number, b1: number, b2: number, a1: number, a2: number];

/** Copies human hearing: high notes sound louder, and below 40 Hz hardly anything is heard. */
function earOf(rate: number): readonly Filter[] {
  const shelf = Math.tan((Math.PI * 1681.97) / rate);
  const lift = 10 ** (4 / 20);
  const bend = lift ** 0.4997 * (shelf / 0.7072);
  const top = 1 + shelf / 0.7072 + shelf ** 2;
  const pass = Math.tan((Math.PI * 38.14) / rate);
  const base = 1 + pass / 0.5003 + pass ** 2;
  return [
    [
      (lift + bend + shelf ** 2) / top,
      (2 * (shelf ** 2 - lift)) / top,
      (lift - bend + shelf ** 2) / top,
      (2 * (shelf ** 2 - 1)) / top,
      (1 - shelf / 0.7072 + shelf ** 2) / top,
    ],
    [1, -2, 1, (2 * (pass ** 2 - 1)) / base, (1 - pass / 0.5003 + pass ** 2) / base],
  ];
}

/** Mean power in each tenth of a second, as the ear hears it. */
function powers(samples: Float32Array, rate: number): number[] {
  const [[b0, b1, b2, a1, a2], [, , , c1, c2]] = earOf(rate);
  const hop = Math.round(rate / 10);
  const out: number[] = [];
  let [x1, x2, y1, y2, z1, z2, sum] = [0, 0, 0, 0, 0, 0, 0];
  for (let i = 0; i < samples.length; i++) {
    const x = samples[i];
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    const z = y - 2 * y1 + y2 - c1 * z1 - c2 * z2;
    [x2, x1, y2, y1, z2, z1] = [x1, x, y1, y, z1, z];
    sum += z * z;
    if ((i + 1) % hop === 0 || i === samples.length - 1) {
      out.push(sum / hop);
      sum = 0;
    }
  }
  return out;
}

/** Loudness units below full scale: of the loudest moment, or of the whole. One channel counts for both ears. */
export function loudness(channels: readonly Float32Array[], rate: number, whole = false): number {
  const sides = channels.map((samples) => powers(samples, rate));
  const both = sides[0].map((power, i) => power + (sides[1] ?? sides[0])[i]);
  const moments = both.map((_, i) => (both[i] + (both[i + 1] ?? 0) + (both[i + 2] ?? 0) + (both[i + 3] ?? 0)) / 4);
  const power = whole ? both.reduce((sum, value) => sum + value) / both.length : Math.max(...moments);
  return -0.691 + 10 * Math.log10(power);
}

/** What is left of a sound on a phone's own speaker, which gives next to nothing below 500 Hz. */
export function onPhone(samples: Float32Array, rate: number): Float32Array {
  const edge = Math.tan((Math.PI * 500) / rate);
  // Two filters in a row, the second one sharper.
  return [0.5412, 1.3066].reduce((heard, sharpness) => {
    const base = 1 + edge / sharpness + edge ** 2;
    const [a1, a2] = [(2 * (edge ** 2 - 1)) / base, (1 - edge / sharpness + edge ** 2) / base];
    let [x1, x2, y1, y2] = [0, 0, 0, 0];
    return heard.map((x) => {
      const y = (x - 2 * x1 + x2) / base - a1 * y1 - a2 * y2;
      [x2, x1, y2, y1] = [x1, x, y1, y];
      return y;
    });
  }, samples);
}
