import { getZoneID } from '../../data/datamanager';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import type { PanelOwner } from '../../shell/panelbase';
import { heldKite } from './kites';

/** A scene or panel that can take the player to a kite. */
export interface Harbour extends PanelOwner {
  enterShipClick?(kite: { readonly zoneId: number; readonly uid: string }): void;
  reqFlyingKiteGetInfo?(zone: number, uin: string): void;
}

/** Looks for somebody's kite by the owner's number, and goes there. */
export function searchKite(text: string, harbour: Harbour | null): void {
  ask(cmd.CMD_FLYING_KITE_SEARCH, { isearchzoneid: getZoneID(), ssearchuin: text }, () => {
    const kite = heldKite();
    if (kite) harbour?.reqFlyingKiteGetInfo?.(kite.izoneid, kite.suin);
  });
}
