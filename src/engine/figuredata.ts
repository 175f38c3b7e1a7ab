import type { Picture } from './picture';

/** A joint. Angles are degrees, counter-clockwise, y upward; offsets are from the parent joint. */
export interface BoneData {
  readonly name: string;
  /** Name of an earlier bone; none for the root. */
  readonly parent?: string;
  readonly x?: number;
  readonly y?: number;
  readonly angle?: number;
  readonly scaleX?: number;
  readonly scaleY?: number;
  /** Keeps its own angle in the world whatever its parents do (weapons, hanging sleeves). */
  readonly level?: boolean;
}

/** A place in the draw order that shows one picture on a bone. */
export interface SlotData {
  readonly name: string;
  readonly bone: string;
  /** Name of the picture shown at rest, looked up in the skin; none hides the slot. */
  readonly picture?: string;
}

/** A picture fixed to a bone: the pivot is the bone's place inside the picture, in picture units from the upper left. */
export interface SkinPart {
  readonly picture: Picture;
  readonly pivotX: number;
  readonly pivotY: number;
  /** Size on the figure is picture size times this; 1 if left out. */
  readonly scale?: number;
}

export type Ease = 'linear' | 'in' | 'out' | 'inout' | 'backout' | 'hold';
/** Time in seconds, value, and the way from this key to the next one. */
export type Key = readonly [time: number, value: number, ease?: Ease];

export interface FigureAnimation {
  readonly duration: number;
  /** Values are added to the rest pose (angle, x, y) or multiplied with it (scaleX, scaleY, opacity). */
  readonly tracks: readonly {
    readonly bone: string;
    readonly property: 'angle' | 'x' | 'y' | 'scaleX' | 'scaleY' | 'opacity';
    readonly keys: readonly Key[];
  }[];
  /** Pictures swapped on the way; '' hides the slot. */
  readonly swaps?: readonly { readonly slot: string; readonly keys: readonly (readonly [time: number, picture: string])[] }[];
  readonly events?: readonly { readonly time: number; readonly name: string }[];
}

/** A jointed figure: bones, what is drawn on them, costumes and motions. Origin between the feet. */
export interface FigureData {
  readonly key: string;
  readonly width: number;
  readonly height: number;
  readonly bones: readonly BoneData[];
  /** Back to front. */
  readonly slots: readonly SlotData[];
  /** Costumes; 'default' always exists and fills what another one lacks. */
  readonly skins: Readonly<Record<string, Readonly<Record<string, SkinPart>>>>;
  readonly animations: Readonly<Record<string, FigureAnimation>>;
}
