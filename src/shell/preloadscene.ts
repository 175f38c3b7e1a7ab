import { Component, stage } from '../engine';

/** The very first picture: it only opens the logo. */
export class preloadscene extends Component {
  override start(): void {
    void this.open();
  }
  /** Without the logo there is no game, so it is asked for until it comes. */
  private async open(): Promise<void> {
    if (await stage.loadScene('LogoScene')) return;
    if (this.isValid) this.scheduleOnce(() => void this.open(), 2);
  }
}
