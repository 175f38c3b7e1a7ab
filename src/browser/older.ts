/** What the game uses and browsers of the years up to 2023 lack. src/main.ts asks for it only there. */
export {};

/** Not as plain properties: those would turn up in every loop over an array's keys. */
function fill<Self>(owner: object, methods: object & ThisType<Self>): void {
  // `in` also finds inherited methods, so whatever the browser has itself stays.
  for (const [name, value] of Object.entries(methods))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
}

type IsIt = (entry: unknown, i: number, list: unknown[]) => unknown;

// The parent of `Uint8Array` is shared by all typed arrays, so one prototype serves them all.
for (const { prototype } of [Array, Object.getPrototypeOf(Uint8Array)])
  fill<unknown[]>(prototype, {
    findLastIndex(isIt: IsIt, self?: unknown) {
      let i = this.length - 1;
      while (i >= 0 && !isIt.call(self, this[i], i, this)) i--;
      return i;
    },
    findLast(isIt: IsIt, self?: unknown) {
      // Without a match the index is -1, and reading that place gives undefined.
      return this[this.findLastIndex(isIt, self)];
    },
    toReversed() {
      return this.slice().reverse();
    },
    toSorted(compare?: (a: unknown, b: unknown) => number) {
      return this.slice().sort(compare);
    },
    with(at: number, value: unknown) {
      // Negative places count from the end: in a list of 3, -1 becomes 2, while -4 becomes -1 and
      // throws.
      const index = at < 0 ? this.length + at : at;
      if (!(index >= 0 && index < this.length)) throw new RangeError(`No place ${at} in ${this.length}`);
      const copy = this.slice();
      copy[index] = value;
      return copy;
    },
  });
// Only for plain arrays: typed ones have a fixed length and no `splice`.
fill<unknown[]>(Array.prototype, {
  toSpliced(...change: [number, number]) {
    const copy = this.slice();
    copy.splice(...change);
    return copy;
  },
});

const corners = {
  /** From the top left corner on; as much of each radius as there is room for. */
  roundRect(x: number, y: number, width: number, height: number, radii: number | number[] = 0) {
    // Clockwise from the top left, with missing radii taken as in CSS: [8, 4] becomes 8, 4, 8, 4.
    const [a, b = a, c = a, d = b] = [radii].flat();
    const [w, h] = [Math.abs(width), Math.abs(height)];
    // One factor shrinks all the radii alike, so that the corners keep their proportions. Two
    // radii of 80 on a side of 100 give 100 / 160 = 0.625, thus 50 each. `|| 1` avoids dividing by
    // a sum of zero.
    const room = Math.min(1, w / (a + b || 1), w / (c + d || 1), h / (a + d || 1), h / (b + c || 1));
    const [right, bottom] = [x + width, y + height];
    // The sign lets a box of negative width start towards its left.
    this.moveTo(x + a * room * Math.sign(width), y);
    this.arcTo(right, y, right, bottom, b * room);
    this.arcTo(right, bottom, x, bottom, c * room);
    this.arcTo(x, bottom, x, y, d * room);
    this.arcTo(x, y, right, y, a * room);
    this.closePath();
    this.moveTo(x, y);
  },
} as object & ThisType<CanvasPath>;
for (const name of ['CanvasRenderingContext2D', 'OffscreenCanvasRenderingContext2D', 'Path2D'] as const)
  if (globalThis[name]) fill(globalThis[name].prototype, corners);

fill<HTMLFormElement>(HTMLFormElement.prototype, {
  requestSubmit() {
    // A new button submits by default once it is in the form. Its click checks the fields and
    // fires the submit event, which `submit()` would skip.
    const button = document.createElement('button');
    this.append(button);
    button.click();
    button.remove();
  },
});
// A static method, so it goes onto the class itself and not its prototype.
fill(AbortSignal, {
  timeout(milliseconds: number) {
    const waiting = new AbortController();
    setTimeout(() => waiting.abort(), milliseconds);
    return waiting.signal;
  },
});
