import type { Container, WebGLRenderer } from 'pixi.js';
import { reporter } from '../engine/report';
import { display } from './display';

/** Draws the world. If a part can't be drawn, only that part is left out from then on. */
export function drawWhole(top: Container, world: Container): void {
  const { renderer } = display;
  // What fails while the graphics card is gone is nobody's fault.
  if (!renderer || renderer.context.isLost) return;
  try {
    renderer.render(top);
  } catch (error) {
    reporter.error('drawing:', error);
    const draws = () => {
      calm(renderer);
      // Taking the tree out and in makes the renderer build its list of what to draw anew.
      top.removeChild(world);
      top.addChild(world);
      try {
        renderer.render(top);
        return true;
      } catch {
        return false;
      }
    };
    if (!draws()) leaveOut(world, draws);
  }
}

/** Takes out the smallest part of the tree without which the rest can be drawn. */
function leaveOut(part: Container, draws: () => boolean): void {
  const shown = part.children.filter((child) => child.renderable);
  for (const child of shown) child.renderable = false;
  if (!draws()) {
    part.renderable = false;
    draws();
    return;
  }
  for (const child of shown) {
    child.renderable = true;
    if (!draws()) leaveOut(child, draws);
  }
}

/** A frame that broke off leaves the renderer in the middle of masks and filters. */
function calm(renderer: WebGLRenderer): void {
  const { renderTarget, colorMask, filter } = renderer;
  renderTarget.getGpuRenderTarget(renderTarget.rootRenderTarget).maskStackIndex = 0;
  colorMask.setMask(0b1111);
  Object.assign(filter, { _filterStackIndex: 0 });
  renderer.resetState();
}
