import { reveal } from './reveal';

/** A beauty shows the costume that the player has won for her. */
export class petskinaward extends reveal {
  protected override onNamed(): void {
    this.canhide = true;
  }
}
