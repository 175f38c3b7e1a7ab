/*
 * Sets up two kite choices, one normal and one luxury, and hands the chosen kind and public
 * setting on to whoever opened the panel.
 */
import { FLYING_KITE_LUXURY, FLYING_KITE_NORMAL } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { platformstartuppanelitem } from './platformstartuppanelitem';

/** Whoever sends kites up. */
interface Launcher extends PanelOwner {
  reqFlyingKiteOpen?(kind: number, publicType: number): void;
}

/** Two kites to choose from before the player takes off. */
export class platformstartuppanel extends panelbase<Launcher> {
  override bHideClickOut = true;
  normal!: platformstartuppanelitem;
  luxury!: platformstartuppanelitem;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.normal.setMode(FLYING_KITE_NORMAL);
    this.luxury.setMode(FLYING_KITE_LUXURY);
  }
  startupFlyKite(kind: number, publicType: number): void {
    // Nothing is sent when the opener is null or lacks this optional method.
    this.father?.reqFlyingKiteOpen?.(kind, publicType);
  }
}
