import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label } from '../../engine';
import { SHARE_CHANNEL_CROSS, SHARE_CHANNEL_LEAGUE, SHARE_CHANNEL_WORLD } from '../../proto';
import { panelbase } from '../../shell/panelbase';

const channels: Readonly<Record<string, number>> = {
  btnLocalChannel: SHARE_CHANNEL_WORLD,
  btnWorldChannel: SHARE_CHANNEL_CROSS,
  btnLeagueChannel: SHARE_CHANNEL_LEAGUE,
};

/** Where to show a thing: to the zone, to the world or to the league. Who shares it hides the panel when it is done. */
export class selectsharechannelpanel extends panelbase {
  override bHideClickOut = true;
  lblTitle!: Label;
  private callback: ((channel: number) => void) | null = null;

  setTitle(title: string): void {
    this.lblTitle.text = title;
  }
  /** Called with every choice, since the first one may be refused. Without it, the scene gets choices as an event. */
  setCallBack(callback: ((channel: number) => void) | null): void {
    this.callback = callback;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const channel = channels[event.target.name];
    if (!channel) this.hide(true);
    else if (this.callback) this.callback(channel);
    else postEvent(userEvent.selectShareChannel, channel);
  }
}
