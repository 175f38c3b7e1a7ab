import 'pixi.js/filters';
import { getTestContext, unsafeEvalSupported, WebGLRenderer } from 'pixi.js';
import { FONT_BRUSH } from '../art/brush';
import { fontOf, lateLetters, loadFonts } from '../art/fonts';
import { forgetLetters } from '../browser/letters';
import { fetchFile } from '../engine/fetchfile';
import { stage } from '../engine/stage';
import { Label } from '../engine/widgets/label';
import { display } from './display';
import { KnownPath } from './paths';
import { pictures } from './pictures';
import { PixiScreen } from './screen';

const MAX_RATIO = 2;
/** Pixels of the picture for one of the window's. */
const fineness = (): number => Math.min(MAX_RATIO, window.devicePixelRatio || 1);
/**
 * An upright phone, which the page asks to turn (index.html). Half a tablet or a narrow window can't be turned. It is asked
 * anew each time: Safari renews an old answer only after everybody has heard that the window has changed.
 */
const isUpright = (): boolean => window.matchMedia('(orientation: portrait) and (max-device-width: 600px)').matches;
/** Milliseconds after which a phone's keyboard is gone. */
const KEYBOARD = 600;

/** Seconds without a graphics card after which the player reads what to do. */
const PATIENCE = 5;

/** The window's size; an upright phone's is the one that it will have once it is turned. */
function windowSize(): [number, number] {
  const [width, height] = [Math.max(1, window.innerWidth), Math.max(1, window.innerHeight)];
  return stage.awaitsTurn ? [height, width] : [width, height];
}

/** What the page asks of an upright phone is written in the game's letters. */
function loadRequest(): void {
  const text = document.querySelector('.turn')?.textContent;
  if (text) void loadFonts([{ font: fontOf(FONT_BRUSH, 24), text }]);
}

const isTyping = (): boolean => /INPUT|TEXTAREA/.test(document.activeElement?.tagName ?? '');

/** Painters make canvases with `OffscreenCanvas`. Browsers without it get ordinary canvas elements instead. */
function PageCanvas(width: number, height: number): HTMLCanvasElement {
  return Object.assign(document.createElement('canvas'), { width, height });
}

interface AnyCanvas {
  getContext(kind: string, settings?: object): unknown;
}
/**
 * Chromium can be told to take software for a graphics card. Canvases that count on it are painted slowly, and lose parts of
 * what is clipped; those that will be read don't.
 */
function paintWithoutCard(): void {
  for (const { prototype } of [HTMLCanvasElement, OffscreenCanvas] as { prototype: AnyCanvas }[]) {
    const { getContext } = prototype;
    prototype.getContext = function (kind, settings) {
      return getContext.call(this, kind, kind === '2d' ? { willReadFrequently: true, ...settings } : settings);
    };
  }
}

/** Fills the page with the stage. */
export async function openWindow(canvas: HTMLCanvasElement): Promise<PixiScreen> {
  globalThis.OffscreenCanvas ??= PageCanvas as never;
  const software = drawsBySoftware();
  if (software) paintWithoutCard();
  // Without painters, as where the page's rules allow no workers, the page paints by itself.
  if (!software) findPainters().catch(() => {});
  // Pixi compiles functions, which a page's rules may forbid. A second try would wait for a clock that doesn't run yet.
  if (!unsafeEvalSupported()) await fetchFile(() => import('pixi.js/unsafe-eval'), 1);
  const renderer = new WebGLRenderer();
  await renderer.init({
    canvas,
    background: '#120805',
    // Without a graphics card this would cost as much as all other drawing; pictures have soft edges anyway.
    antialias: !software,
    width: 16,
    height: 16,
    // Milliseconds until it frees the textures that are no longer drawn, and between two looks for them.
    gcMaxUnusedTime: 10_000,
    gcFrequency: 5000,
    // Pixi would load all its extensions by itself (touches, accessibility, pages above the picture); the game only uses
    // filters.
    skipExtensionImports: true,
  });
  // Without a graphics card, choosing between many textures costs time at every pixel.
  if (software) renderer.limits.maxBatchableTextures = 4;
  display.renderer = renderer;
  const screen = new PixiScreen();
  let ratio = 1;
  const fill = () => {
    ratio = fineness();
    const { height, curtain } = stage.window;
    const width = stage.window.width - curtain * 2;
    renderer.resize(Math.round(width * ratio), Math.round(height * ratio));
    // A finger on the curtains is heard, too.
    canvas.style.padding = `0 ${curtain}px`;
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
    // Some browsers take the height of a phone's keyboard off the window.
    if (isTyping() && window.innerWidth === stage.window.width && window.innerHeight < stage.window.height) return;
    stage.awaitsTurn = isUpright();
    stage.resize(...windowSize());
    fill();
    if (stage.awaitsTurn) loadRequest();
  };
  follow();
  stage.resizeListeners.add(fill);
  // A phone may have been turned while another page was open; Safari tells only that the player is back.
  for (const change of ['resize', 'pageshow']) window.addEventListener(change, follow);
  // A window that moves to a finer screen may keep its size, and nothing tells.
  setInterval(() => ratio !== fineness() && fill(), 1000);
  // What was taken for the keyboard may have been the browser's bars.
  window.addEventListener('blur', () => setTimeout(follow, KEYBOARD), true);
  const drawAnew = () => {
    display.age++;
    screen.refresh();
  };
  canvas.addEventListener('webglcontextrestored', () => {
    // Pixi keeps what it learnt of shaders, also while the card was gone and told nothing.
    Object.assign(renderer.uniformGroup, { _uniformGroupSyncHash: {} });
    drawAnew();
  });
  watchCard(renderer);
  lateLetters.tell = () => {
    forgetLetters();
    for (const tree of stage.trees()) for (const label of tree.getComponentsInChildren(Label)) label.arrange();
    drawAnew();
  };
  stage.screen = screen;
  return screen;
}

/** After a second crash of the graphics card browsers keep it back for two minutes, and show a white page. */
function watchCard({ context }: WebGLRenderer): void {
  const sorry = document.getElementById('lost')!;
  let gone = 0;
  setInterval(() => {
    gone = context.isLost && !document.hidden ? gone + 1 : 0;
    sorry.hidden = gone < PATIENCE;
  }, 1000);
}

/**
 * Starts the painters. This isn't done without a graphics card: workers would then wait for the page with each canvas, and be
 * no faster.
 */
async function findPainters(): Promise<void> {
  if (typeof Worker === 'undefined' || typeof OffscreenCanvasRenderingContext2D === 'undefined') return;
  // This path writes down its own steps, so that painters can be sent it and keep it.
  Object.assign(globalThis, { Path2D: KnownPath });
  const { Painters } = await import('./painters');
  const painters = new Painters();
  await painters.ready;
  pictures.painters = painters;
}

function drawsBySoftware(): boolean {
  // The renderer's own context for such questions: a second one would be wasted.
  const gl = getTestContext();
  const names = gl.getExtension('WEBGL_debug_renderer_info');
  const name = names ? gl.getParameter(names.UNMASKED_RENDERER_WEBGL) : '';
  return /SwiftShader|llvmpipe|softpipe|Basic Render/i.test(name);
}
