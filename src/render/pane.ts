import {
  BatchableSprite,
  Bounds,
  Container,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Renderer,
  type RenderLayer,
  Texture,
} from 'pixi.js';

/** A container with a picture behind its children. With a sprite for it, twice as much would move with everything that moves. */
export class Pane extends Container {
  quad: BatchableSprite | null = null;
  /** Who draws it; nobody while there is no picture. */
  override renderPipeId = '';

  get texture(): Texture {
    return this.quad?.texture ?? Texture.EMPTY;
  }
  get bounds(): Bounds | undefined {
    return this.quad?.bounds as Bounds | undefined;
  }

  /** Shows the texture in that box; an empty one shows nothing. */
  paint(texture: Texture, x = 0, y = 0, width = 0, height = 0): void {
    const shown = texture !== Texture.EMPTY;
    const group = this.parentRenderGroup;
    if (shown !== Boolean(this.quad)) {
      this.quad = shown ? new BatchableSprite() : null;
      this.renderPipeId = shown ? 'pane' : '';
      if (group) group.structureDidChange = true;
    }
    if (!this.quad) return;
    Object.assign(this.quad, { renderable: this, transform: this.groupTransform, texture });
    this.quad.bounds = new Bounds(x, y, x + width, y + height);
    if (this.didViewUpdate) return;
    this.didViewUpdate = true;
    group?.onChildViewUpdate(this);
  }

  override collectRenderablesSimple(list: InstructionSet, renderer: Renderer, layer: RenderLayer): void {
    this.didViewUpdate = false;
    if (this.quad) renderer.renderPipes.batch.addToBatch(this.quad, list);
    super.collectRenderablesSimple(list, renderer, layer);
  }
}

/** Keeps the renderer's list of what to draw in line with the panes in it. */
class PanePipe {
  static readonly extension = { type: ExtensionType.WebGLPipes, name: 'pane' } as const;

  updateRenderable({ quad }: Pane): void {
    quad?._batcher?.updateElement(quad);
  }
  /** Whether the list has to be made anew, since the texture isn't among those that are drawn together. */
  validateRenderable({ quad }: Pane): boolean {
    return Boolean(quad?._batcher) && !quad!._batcher.checkAndUpdateTexture(quad!, quad!.texture);
  }
}
extensions.add(PanePipe);
