/*
 * Starts the game in the page: it opens the window, connects browser, touches, pictures and
 * resources to the engine, then starts the clock, opens the channel and loads the first scene. The
 * steps are awaited in turn, and a failure in one of them ends in the handler at the bottom, which
 * reports it and shows the page's own notice.
 */
import { openBrowser } from './browser';
import { listenToTouches } from './browser/touch';
import { openChannel } from './channels/openchannel';
import { reporter } from './engine/report';
import { services } from './engine/services';
import { stage } from './engine/stage';
import { startClock } from './render/clock';
import { toWindow, toWorld } from './render/frame';
import { preparePictures } from './render/pictures';
import { openWindow } from './render/window';
import { openResources } from './resources';

async function main(): Promise<void> {
  // The page says which browser it takes.
  if (!CSS.supports('accent-color', 'red')) return;
  // Browsers without this lack more of what the game uses.
  if (!Array.prototype.toSorted) await import('./browser/older');
  const query = new URLSearchParams(location.search);
  const canvas = document.getElementById('stage') as HTMLCanvasElement;
  await openWindow(canvas);
  openBrowser(({ x, y, width, height }) => {
    // The upper left corner in the world is (x, y + height), since y grows upwards there and
    // downwards in the window.
    const [from, to] = [toWindow(x, y + height), toWindow(x + width, y)];
    return { left: from.x, top: from.y, width: to.x - from.x, height: to.y - from.y };
  });
  services.prepare = preparePictures;
  openResources();
  listenToTouches(canvas, toWorld);

  // With `?driver` a development page leaves the clock to somebody else.
  if (!import.meta.env.DEV || !query.has('driver')) startClock();
  if (import.meta.env.DEV) await (await import('./workshop/standin')).openStandIn(query.get('standin'));
  await openChannel();
  if (import.meta.env.DEV) await (await import('./workshop')).openWorkshop(query);
  // A scene that an earlier step has loaded is kept.
  if (!stage.scene) await stage.loadScene(query.get('scene') ?? 'PreloadScene');
}

main().catch((error) => {
  reporter.error('The game did not start:', error);
  document.getElementById('failed')!.hidden = false;
});
