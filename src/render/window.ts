import { WebGLRenderer } from 'pixi.js';
import { DESIGN, stage } from '../engine/stage';
import { display } from './display';
import { frame } from './frame';
import { pictures } from './pictures';
import { PixiScreen } from './screen';

const MAX_RATIO = 2;

/**
 * Fills the page with the stage. The whole design is always in sight: a wider window shows more at its sides,
 * a higher one more above and below.
 */
export async function openWindow(canvas: HTMLCanvasElement): Promise<PixiScreen> {
  const software = drawsBySoftware();
  const renderer = new WebGLRenderer();
  await renderer.init({
    canvas,
    background: '#120805',
    // Costs a processor as much as all the rest; pictures bring soft edges of their own.
    antialias: !software,
    width: 16,
    height: 16,
    // Touches are the engine's business.
    eventFeatures: { move: false, globalMove: false, click: false, wheel: false },
  });
  // Without a graphics card each choice between textures is paid for at every pixel.
  if (software) renderer.limits.maxBatchableTextures = 4;
  display.renderer = renderer;
  const screen = new PixiScreen();
  const fill = () => {
    const [width, height] = [Math.max(1, window.innerWidth), Math.max(1, window.innerHeight)];
    const ratio = Math.min(MAX_RATIO, window.devicePixelRatio || 1);
    frame.scale = Math.min(width / DESIGN.width, height / DESIGN.height);
    frame.x = width / 2;
    frame.y = height / 2;
    renderer.resize(Math.round(width * ratio), Math.round(height * ratio));
    canvas.style.width = `${width}px`;
    canvas.style.height = `${height}px`;
    const density = frame.scale * ratio;
    screen.world.position.set(Math.round((width * ratio) / 2), Math.round((height * ratio) / 2));
    screen.world.scale.set(density);
    if (density !== display.density) {
      display.density = density;
      pictures.repaint();
      screen.refresh();
    }
    stage.resize(width / frame.scale, height / frame.scale);
  };
  fill();
  window.addEventListener('resize', fill);
  canvas.addEventListener('webglcontextrestored', () => {
    display.age++;
    pictures.repaint();
    screen.refresh();
  });
  stage.screen = screen;
  return screen;
}

function drawsBySoftware(): boolean {
  const gl = document.createElement('canvas').getContext('webgl2');
  const names = gl?.getExtension('WEBGL_debug_renderer_info');
  const name = names ? gl!.getParameter(names.UNMASKED_RENDERER_WEBGL) : '';
  gl?.getExtension('WEBGL_lose_context')?.loseContext();
  return /SwiftShader|llvmpipe|softpipe|Basic Render/i.test(name);
}
