/*
 * Shows films and web pages as page elements laid over the canvas, outside what Pixi draws.
 * Refreshing a part compares its widget with the address last used and attaches or removes the
 * element. While attached, its placing function sits in the shared overlays set, which the screen
 * runs through on each draw. Freeing a part takes both away again.
 */
import { VideoPlayer, WebView } from '../../engine/widgets/external';
import { overlays, placeOver } from '../overlays';
import type { Part } from '../view';

/** An element of the page that lies over the node's box. */
abstract class OverlayPart<E extends HTMLElement> implements Part {
  readonly display = null;
  constructor(
    protected readonly visual: VideoPlayer | WebView,
    protected readonly element: E,
  ) {
    element.style.cssText = 'position:fixed;border:0;background:#120805';
  }
  /** The node may move with its parents, of which it hears nothing. */
  readonly place = () => placeOver(this.element, this.visual.node);
  protected show(shown: boolean): void {
    if (shown === this.element.isConnected) return;
    if (shown) {
      document.body.append(this.element);
      overlays.add(this.place);
      this.place();
    } else {
      this.element.remove();
      overlays.delete(this.place);
    }
  }
  abstract refresh(): void;
  free(): void {
    this.show(false);
  }
}

class FilmPart extends OverlayPart<HTMLVideoElement> {
  private url = '';
  constructor(private readonly film: VideoPlayer) {
    super(film, document.createElement('video'));
    this.element.playsInline = true;
    // Touches go to the game below, which may offer to skip.
    this.element.style.pointerEvents = 'none';
    this.element.onended = () => film.finish();
    this.element.onerror = () => this.fail();
  }
  private fail(): void {
    if (!this.film.playing) return;
    this.film.stop();
    this.film.onFailed?.();
  }
  refresh(): void {
    const { element, film } = this;
    this.show(film.playing);
    if (!film.playing) {
      element.pause();
      // With the address forgotten, the same film gets its source set again and starts from the
      // beginning next time.
      this.url = '';
      return;
    }
    if (this.url === film.url) return;
    this.url = film.url;
    element.src = film.url;
    // An AbortError only means that a pause or a new source cut the start short, so it is no
    // failure.
    element.play().catch((error: Error) => error.name !== 'AbortError' && this.fail());
  }
  override free(): void {
    this.element.pause();
    super.free();
  }
}

class PagePart extends OverlayPart<HTMLIFrameElement> {
  private url = '';
  constructor(private readonly page: WebView) {
    super(page, document.createElement('iframe'));
    // A foreign page may run and ask, but not take the game's window over.
    this.element.setAttribute('sandbox', 'allow-scripts allow-forms allow-same-origin allow-popups');
    this.element.onload = () => this.url && page.onLoaded?.();
  }
  refresh(): void {
    const { url } = this.page;
    if (url === this.url) return;
    // Stored before the check, so a refused address is reported once and not on each refresh.
    this.url = url;
    // A relative address takes the protocol of the game's own page; one with javascript: or data:
    // is refused.
    const allowed = url === '' || /^https?:$/.test(new URL(url, location.href).protocol);
    if (!allowed) return this.page.onFailed?.();
    if (url) this.element.src = url;
    this.show(url !== '');
  }
}

export const film = [VideoPlayer, (player: VideoPlayer) => new FilmPart(player)] as const;
export const page = [WebView, (view: WebView) => new PagePart(view)] as const;
