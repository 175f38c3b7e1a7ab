type Place = Pick<DOMMatrix, 'a' | 'b' | 'c' | 'd' | 'e' | 'f'>;

const Plain = globalThis.Path2D;

/** A path that can tell how it was made: shapes in the words of SVG, each with the six numbers of its place, or none. */
export class KnownPath extends Plain {
  readonly parts: (readonly [shape: string, place: readonly number[]])[] = [];
  constructor(shape?: string | KnownPath) {
    super(shape);
    if (typeof shape === 'string') this.parts.push([shape, []]);
    else if (shape) this.parts.push(...shape.parts);
  }
  override addPath(path: KnownPath, at?: Place): void {
    super.addPath(path, at);
    for (const [shape, place] of path.parts) {
      const inner = new DOMMatrix(place.length ? [...place] : undefined);
      const { a, b, c, d, e, f } = at ? new DOMMatrix([at.a, at.b, at.c, at.d, at.e, at.f]).multiply(inner) : inner;
      this.parts.push([shape, [a, b, c, d, e, f]]);
    }
  }
}
