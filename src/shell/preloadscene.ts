import { Component, stage } from '../engine';

/** The very first picture: it only opens the logo. */
export class preloadscene extends Component {
  /** Before its first frame: where the logo has come along with the first script, nobody waits for this picture. */
  override onLoad(): void {
    void this.open();
  }
  /** Without the logo there is no game, so it is asked for until it comes. */
  private async open(): Promise<void> {
    if (await stage.loadScene('LogoScene')) return;
    if (this.isValid) this.scheduleOnce(() => void this.open(), 2);
  }
}
