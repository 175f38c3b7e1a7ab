/*
 * Draws a sprite's picture with one of several faces. A refresh asks the slot for a texture of
 * fitting size, picks the look from the mode, the picture and the settings, changes the face if
 * the look is another, and then sets shape, place and colours. In the plain look there is no face,
 * and the view paints the texture itself. The slot calls refresh again when its picture changes,
 * so a refresh must bear being repeated. The meshes get their triangles from the functions below,
 * which reckon in shares of the box from 0 to 1.
 */
import { Mesh, MeshGeometry, NineSliceSprite, Sprite as PixiSprite, Texture, TilingSprite } from 'pixi.js';
import type { Node } from '../../engine/node';
import { Sprite } from '../../engine/widgets/sprite';
import { clearEffect, setEffect } from '../effects';
import { PictureSlot } from '../pictures';
import type { Part, View } from '../view';

type Face = PixiSprite | NineSliceSprite | TilingSprite | Mesh;
/** A plain picture is painted on the view itself; one with holes is drawn around them. */
type Mode = Sprite['mode'] | 'plain' | 'holes';

const faces: Record<Mode, () => Face | null> = {
  plain: () => null,
  simple: () => new PixiSprite(Texture.EMPTY),
  slice: () => new NineSliceSprite({ texture: Texture.EMPTY }),
  tile: () => new TilingSprite({ texture: Texture.EMPTY }),
  fill: () => new Mesh({ geometry: emptyShape(), texture: Texture.EMPTY }),
  holes: () => new Mesh({ geometry: emptyShape(), texture: Texture.EMPTY }),
};

/** Shows a picture: whole, with corners that keep their size, repeated, or a part of it. */
class SpritePart implements Part {
  display: Face | null = null;
  private mode: Mode = 'plain';
  private readonly slot = new PictureSlot(() => this.refresh());

  constructor(
    private readonly sprite: Sprite,
    private readonly view: View,
  ) {}

  refresh(): void {
    const { sprite, slot } = this;
    const { node, picture } = sprite;
    const { width, height } = node;
    const mode = sprite.mode === 'slice' && !picture?.slice ? 'simple' : sprite.mode;
    const whole = mode === 'simple' || mode === 'fill';
    // The larger stretch decides how fine the picture must be: one of 100 by 50 shown at 200 by 50
    // asks for 2. Slices and tiles ask for 1.
    const share = picture && whole ? Math.max(width / picture.width, height / picture.height) : 1;
    slot.show(picture, share, sprite.effect === 'grey', sprite.fineness);
    const { texture, cover } = slot;
    // Only a simple picture can turn plain or holed. `cover` comes from the slot, so this has to
    // follow `show`.
    const look = mode !== 'simple' ? mode : cover ? 'holes' : this.isPlain() ? 'plain' : mode;
    if (look !== this.mode) this.change(look);
    const [x, y] = [-node.anchorX * width, (node.anchorY - 1) * height];
    const face = this.display;
    if (!face) return this.view.paint(texture, x, y, width, height);
    if (face.texture !== texture) face.texture = texture;
    face.visible = texture !== Texture.EMPTY;
    if (!face.visible) return;
    // The scale is reckoned from the texture, not the picture: a texture 200 wide in a node 100
    // wide gives 0.5.
    if (face instanceof PixiSprite) face.scale.set(width / texture.width, height / texture.height);
    // The geometry is changed, never replaced: with a new one Pixi would keep showing the old part of the texture.
    else if (face instanceof Mesh) Object.assign(face.geometry, look === 'holes' ? boxesOf(cover!, node) : shapeOf(sprite));
    else face.setSize(width, height);
    if (face instanceof NineSliceSprite) [face.leftWidth, face.topHeight, face.rightWidth, face.bottomHeight] = picture!.slice!;
    face.position.set(x, y);
    face.tint = node.color;
    face.blendMode = sprite.additive ? 'add' : sprite.shading ? 'multiply' : 'inherit';
    setEffect(face, node, sprite.effect, sprite.effectAmount);
  }

  /** Whether the view itself can show the picture. Not with colour, light or effects: they would change the children, too. */
  private isPlain(): boolean {
    const { node, additive, shading, effect } = this.sprite;
    // Grey counts as normal since the slot was already asked for a grey picture.
    const isNormal = !additive && !shading && (effect === 'none' || effect === 'grey');
    return this.view.isLowest(this) && node.color === '#ffffff' && isNormal;
  }

  private change(mode: Mode): void {
    // The old face has to go first: `clear` looks at `display` to tell a face from a picture
    // painted on the view.
    this.clear();
    this.mode = mode;
    this.display = faces[mode]();
    this.view.hangParts();
  }
  private clear(): void {
    if (!this.display) return this.view.paint(Texture.EMPTY);
    clearEffect(this.display);
    this.display.destroy();
  }

  free(): void {
    this.clear();
    this.slot.free();
  }
}

const emptyShape = () => {
  const [positions, uvs] = [new Float32Array(6), new Float32Array(6)];
  const geometry = new MeshGeometry({ positions, uvs, indices: new Uint32Array([0, 1, 2]) });
  geometry.batchMode = 'batch';
  return geometry;
};

type Triangles = Pick<MeshGeometry, 'positions' | 'uvs' | 'indices'>;

/**
 * Four numbers make a box: left, top, right, bottom. Two boxes give 16 uvs and 12 indices, and the
 * second box's triangles use the corners 4 to 7.
 */
function boxesOf(cover: Float32Array, { width, height }: Node): Triangles {
  const count = cover.length / 4;
  const uvs = new Float32Array(count * 8);
  const indices = new Uint32Array(count * 6);
  for (let i = 0; i < count; i++) {
    const [left, top, right, bottom] = cover.subarray(i * 4, i * 4 + 4);
    uvs.set([left, top, right, top, right, bottom, left, bottom], i * 8);
    indices.set(
      [0, 1, 2, 0, 2, 3].map((corner) => i * 4 + corner),
      i * 6,
    );
  }
  return { positions: uvs.map((value, i) => value * (i % 2 ? height : width)), uvs, indices };
}

/** The seen part of a filled sprite as a fan of triangles. */
function shapeOf({ fill, node }: Sprite): Triangles {
  const { kind, share } = fill;
  const corners = kind === 'radial' ? slicePoints(share) : barPoints(kind, share);
  const uvs = new Float32Array(corners.flat());
  const positions = uvs.map((value, i) => value * (i % 2 ? node.height : node.width));
  const indices = new Uint32Array(Math.max(1, corners.length - 2) * 3);
  for (let i = 0; i + 2 < corners.length; i++) indices.set([0, i + 1, i + 2], i * 3);
  return { positions, uvs, indices };
}

type Corner = [number, number];

/** `kind` is the direction in which the bar grows. */
function barPoints(kind: 'right' | 'left' | 'up' | 'down', share: number): Corner[] {
  // With a share of 0.3, right gives 0 to 0.3 and left 0.7 to 1. The picture is uncovered, not
  // squeezed, since uvs and positions come from the same corners.
  const [x0, x1] = kind === 'right' ? [0, share] : kind === 'left' ? [1 - share, 1] : [0, 1];
  const [y0, y1] = kind === 'down' ? [0, share] : kind === 'up' ? [1 - share, 1] : [0, 1];
  return [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ];
}

/** A slice of the box, clockwise from twelve. */
function slicePoints(share: number): Corner[] {
  const points: Corner[] = [
    [0.5, 0.5],
    [0.5, 0],
  ];
  // Shares of a full turn at which the edge of the slice passes a corner, in the order of `box`.
  const bend = [0.125, 0.375, 0.625, 0.875];
  const box: Corner[] = [
    [1, 0],
    [1, 1],
    [0, 1],
    [0, 0],
  ];
  bend.forEach((at, i) => {
    if (at < share) points.push(box[i]);
  });
  const angle = share * Math.PI * 2;
  const [dx, dy] = [Math.sin(angle), -Math.cos(angle)];
  // Stretches the direction until it meets the box: a share of 0.25 points right and ends at [1,
  // 0.5]. One of 0.125 ends in the corner [1, 0] itself, so the test above may leave that corner
  // out.
  const reach = 0.5 / Math.max(Math.abs(dx), Math.abs(dy));
  points.push([0.5 + dx * reach, 0.5 + dy * reach]);
  return points;
}

export default [Sprite, (sprite: Sprite, view: View) => new SpritePart(sprite, view)] as const;
