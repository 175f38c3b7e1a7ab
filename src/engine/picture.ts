/** What painters draw on; the context is scaled already, so they always draw in picture units, y downward. */
export type Brush = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/**
 * A picture that a sprite can show. The engine only knows its size; the renderer paints it
 * once, when it is first seen, and keeps the texture under its key.
 */
export interface Picture {
  /** Equal keys mean equal pictures. */
  readonly key: string;
  readonly width: number;
  readonly height: number;
  /** Insets of the nine-slice: left, top, right, bottom. */
  readonly slice?: readonly [number, number, number, number];
  /** Draws the whole picture from (0, 0) to (width, height). */
  readonly paint?: (brush: Brush) => void;
  /** Painters that do so together, one on top of the other: a large picture is then painted over several frames. */
  readonly parts?: readonly ((brush: Brush) => void)[];
  /** An image file that is shown in place of a painted picture. */
  readonly url?: string;
  /** Characters that must be loaded, font by font, before painting. */
  readonly texts?: readonly { readonly font: string; readonly text: string }[];
}
