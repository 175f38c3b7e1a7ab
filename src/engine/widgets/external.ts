import { Visual } from '../component';

/** Shows a film; the screen plays the file, or a scene of the game stands in for it. */
export class VideoPlayer extends Visual {
  url = '';
  onFinished: (() => void) | null = null;
  onFailed: (() => void) | null = null;
  playing = false;

  play(url = this.url): void {
    this.url = url;
    this.playing = true;
    this.touch();
  }
  stop(): void {
    this.playing = false;
    this.touch();
  }
  /** Told by the screen at the end of the film. */
  finish(): void {
    if (!this.playing) return;
    this.stop();
    this.onFinished?.();
  }
}

/** Shows a page of the web in the node's box. */
export class WebView extends Visual {
  private address = '';
  onLoaded: (() => void) | null = null;
  onFailed: (() => void) | null = null;

  get url(): string {
    return this.address;
  }
  set url(url: string) {
    this.address = url;
    this.touch();
  }
}
