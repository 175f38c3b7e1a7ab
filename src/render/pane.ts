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

/** A texture in a box, as the renderer draws it. */
class Quad extends BatchableSprite {
  override readonly bounds = new Bounds();
  constructor(pane: Pane) {
    super();
    this.renderable = pane;
    this.transform = pane.groupTransform;
  }
}

/**
 * A container with a picture behind its children. A separate sprite for the picture would have to be moved each time as well.
 */
export class Pane extends Container {
  private quad: Quad | null = null;
  /** Names who keeps it up to date: `PanePipe`, while there is a picture. */
  override renderPipeId = '';

  get bounds(): Bounds | undefined {
    return this.quad?.bounds;
  }

  /** Shows the texture in that box; the empty one shows nothing. */
  paint(texture: Texture, x = 0, y = 0, width = 0, height = 0): void {
    const shown = texture !== Texture.EMPTY;
    const group = this.parentRenderGroup;
    if (shown !== Boolean(this.quad)) {
      this.quad = shown ? new Quad(this) : null;
      this.renderPipeId = shown ? 'pane' : '';
      if (group) group.structureDidChange = true;
    }
    if (!this.quad) return;
    this.quad.texture = texture;
    this.quad.bounds.set(x, y, x + width, y + height);
    if (this.didViewUpdate) return;
    this.didViewUpdate = true;
    group?.onChildViewUpdate(this);
  }

  override collectRenderablesSimple(list: InstructionSet, renderer: Renderer, layer: RenderLayer): void {
    this.didViewUpdate = false;
    if (this.quad) renderer.renderPipes.batch.addToBatch(this.quad, list);
    super.collectRenderablesSimple(list, renderer, layer);
  }

  /** Draws it where it is now. */
  redraw(): void {
    this.quad?._batcher?.updateElement(this.quad);
  }
  /**
   * Whether its texture can be drawn together with the others of its batch. Always true for a pane that hasn't been drawn yet.
   */
  get fits(): boolean {
    return !this.quad?._batcher || this.quad._batcher.checkAndUpdateTexture(this.quad, this.quad.texture);
  }
}

/** Tells the renderer how panes change between two lists of what to draw. */
class PanePipe {
  static readonly extension = { type: ExtensionType.WebGLPipes, name: 'pane' } as const;
  updateRenderable(pane: Pane): void {
    pane.redraw();
  }
  /** True if the renderer has to build its list of what to draw anew. */
  validateRenderable(pane: Pane): boolean {
    return !pane.fits;
  }
}
extensions.add(PanePipe);
