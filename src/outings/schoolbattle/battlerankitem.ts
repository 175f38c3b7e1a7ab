/*
 * Fills one row of the ladder list from a player's card; updateItem takes the place from the row's
 * index and setData does the drawing.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { isOwnZoneIdUin } from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import { HOT_DATA_FIGHT_SCORE, HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import type { placemark } from './cards';

/** One of the first of the ladder: place, face, name and power. */
export class battlerankitem extends Component {
  index = -1;
  place!: placemark;
  head!: playerhead;
  namelab!: Label;
  powerlab!: Label;

  updateItem(index: number, card: THotDataInfo): void {
    this.index = index;
    // The place is counted, not read from the card: index 0 shows 1, so the list must come in
    // ladder order.
    this.setData(index + 1, card);
  }
  setData(rank: number, { izoneid, suin, mhotdata }: THotDataInfo): void {
    this.place.show(rank, getTips('rankno', rank));
    this.head.createByHotData(mhotdata);
    this.head.setPlayer(izoneid, suin);
    this.head.showFramEffect(isOwnZoneIdUin(izoneid, suin));
    // A missing entry empties the label.
    this.namelab.text = mhotdata[HOT_DATA_NICK] ?? '';
    this.powerlab.text = mhotdata[HOT_DATA_FIGHT_SCORE] ?? '';
  }
}
