/*
 * Draws one foe in a row and lets the player take revenge once. updateItem stores the entry, and
 * onBtnClick turns it into the revenge request for the panel's opener.
 */
import { getTips } from '../../data/configdata';
import { type Button, Component, type Label } from '../../engine';
import { FLYING_KITE_ALREADY_REVENGE, type TFlyingKiteEnemy } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { momentOf } from './moments';
import type { TravelOwner } from './travelmanner';

interface FoeEntry {
  readonly foe: TFlyingKiteEnemy;
  readonly avenger: TravelOwner | null;
}

/** Somebody who troubled a kite of the player's. */
export class travelplayinfopanelitemenemyinfo extends Component {
  index = -1;
  lblNumber!: Label;
  lblFoe!: Label;
  lblTime!: Label;
  btnRevenge!: Button;
  private entry: FoeEntry | null = null;

  updateItem(index: number, entry: FoeEntry): void {
    const { snick, suin, itroubletime, istatus } = entry.foe;
    this.entry = entry;
    this.lblNumber.text = String(index + 1);
    this.lblFoe.text = getTips('accountSS', snick, suin);
    this.lblTime.text = getTips('destroytimeS') + momentOf(itroubletime);
    const done = istatus === FLYING_KITE_ALREADY_REVENGE;
    // Set both ways, so a row filled again for another foe doesn't keep the old state.
    this.btnRevenge.interactable = !done;
    setButtonString(this.btnRevenge, getTips(done ? 'hasrevenged' : 'revenge'));
  }

  onBtnClick(): void {
    if (!this.entry) return;
    // The time goes along with zone and number, since the same foe may have troubled the player
    // more than once.
    const { izoneid, suin, itroubletime } = this.entry.foe;
    // The question mark after the method matters too: an opener that has no such dialog makes the
    // tap do nothing.
    this.entry.avenger?.showTravelMannerConfirmDialog?.({
      ...{ isTravel: false, zoneID: izoneid, uin: suin, troubleTime: itroubletime },
    });
  }
}
