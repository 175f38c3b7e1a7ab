import { WebGLRenderer } from 'pixi.js';
import { lateLetters } from '../art/fonts';
import { forgetLetters } from '../browser/letters';
import { stage } from '../engine/stage';
import { Label } from '../engine/widgets/label';
import { display } from './display';
import { PixiScreen } from './screen';

const MAX_RATIO = 2;
/** Up to this width, an upright window is a phone that the page asks to turn (index.html). */
const UPRIGHT = 600;

/** The window's size; an upright phone's is the one that it will have once it is turned. */
function windowSize(): [number, number] {
  const [width, height] = [Math.max(1, window.innerWidth), Math.max(1, window.innerHeight)];
  return height > width && width <= UPRIGHT ? [height, width] : [width, height];
}

/** Fills the page with the stage. */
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
    // Milliseconds until it frees the textures that are no longer drawn, and between two looks for them.
    gcMaxUnusedTime: 10_000,
    gcFrequency: 5000,
    // Touches are the engine's business.
    eventFeatures: { move: false, globalMove: false, click: false, wheel: false },
  });
  // Without a graphics card each choice between textures is paid for at every pixel.
  if (software) renderer.limits.maxBatchableTextures = 4;
  display.renderer = renderer;
  const screen = new PixiScreen();
  const fill = () => {
    const ratio = Math.min(MAX_RATIO, window.devicePixelRatio || 1);
    const { width, height } = stage.window;
    renderer.resize(Math.round(width * ratio), Math.round(height * ratio));
    canvas.style.width = `${width}px`;
    canvas.style.height = `${height}px`;
    const density = stage.pixels * ratio;
    screen.world.position.set(Math.round((width * ratio) / 2), Math.round((height * ratio) / 2));
    screen.world.scale.set(density);
    if (density === display.density) return;
    display.density = density;
    screen.refresh();
  };
  const follow = () => {
    stage.resize(...windowSize());
    fill();
  };
  follow();
  stage.resizeListeners.add(fill);
  window.addEventListener('resize', follow);
  const drawAnew = () => {
    display.age++;
    screen.refresh();
  };
  canvas.addEventListener('webglcontextrestored', drawAnew);
  lateLetters.tell = () => {
    forgetLetters();
    for (const tree of stage.trees()) for (const label of tree.getComponentsInChildren(Label)) label.arrange();
    drawAnew();
  };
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
