import { getTips } from '../data/configdata';
import { getProfileDb } from '../data/datamanager';
import { ClipPlayer, Component, type Label } from '../engine';

/** A street of the city: the player walks up to the regent's posters and finds his own beside another. */
export class market extends Component {
  /** Names on the regent's poster, on the player's own poster, and above the player. */
  lblName!: Label;
  lblOwn!: Label;
  lblName1!: Label;

  override onLoad(): void {
    this.lblName.text = getTips('houyingname');
    this.lblOwn.text = this.lblName1.text = getProfileDb()?.snick ?? '';
  }

  /** The other's poster is in the player's hands. */
  takeOff(): void {
    this.lblName.node.parent!.active = false;
  }

  /** Goes on along the street; `after` follows on the next turn of the clock. */
  play(clip: string, after: () => void): void {
    const player = this.getComponent(ClipPlayer)!;
    player.onFinished = () => this.scheduleOnce(after);
    player.play(clip);
  }
}
