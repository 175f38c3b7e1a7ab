import { Visual } from '../component';

/** Looks at its node's children from a place of its own: they move and grow against it. */
export class Camera extends Visual {
  private at = { x: 0, y: 0 };
  private near = 1;

  get x(): number {
    return this.at.x;
  }
  get y(): number {
    return this.at.y;
  }
  get zoom(): number {
    return this.near;
  }
  /** Puts the point of the world in the middle of the screen. */
  look(x: number, y: number, zoom = this.near): void {
    this.at = { x, y };
    this.near = zoom;
    this.node.scale = zoom;
    this.node.setPosition(-x * zoom, -y * zoom);
  }
}
