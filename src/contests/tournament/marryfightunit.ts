/*
 * Shows one fighter with his figure, name, power, score and attributes, and passes a tap on the
 * challenge button to a callback. The owner sets that callback once with setFather and then calls
 * setData for each new player. The figure is made on the first setData and reused afterwards.
 */
import { getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getPetCharacter } from '../../data/datamanager';
import { type Button, Component, type Label, type Node } from '../../engine';
import { pet } from '../../generals/pet';
import { PK_RET_WIN, type TPkTournamentPlayer } from '../../proto';
import { type marryattinfoitem, showAttributes } from './marryattinfoitem';

/**
 * Used as the figure's id where a player's ivisualid is 0.
 */
const PLAIN_FACE = 20_001;

/** A suitor in full height: who he is, how strong, and what a victory over him is worth. */
export class marryfightunit extends Component {
  petpos!: Node;
  namelab!: Label;
  powerlab!: Label;
  scorelab!: Label;
  attributes!: readonly marryattinfoitem[];
  deadflag!: Node;
  btnchallenge!: Button;
  private player: TPkTournamentPlayer | null = null;
  /**
   * Does nothing until setFather replaces it.
   */
  private fight: (player: TPkTournamentPlayer) => void = () => {};
  private figure: pet | null = null;

  setFather(fight: (player: TPkTournamentPlayer) => void): void {
    this.fight = fight;
  }
  setShowChallenge(isShown: boolean): void {
    this.btnchallenge.node.active = isShown;
  }
  /** A negative scale looks the other way. */
  setData(withScore: boolean, scale: number, player: TPkTournamentPlayer): void {
    this.player = player;
    this.namelab.text = getTips('zone', player.izoneid, player.snick);
    this.powerlab.text = String(player.ipkscore);
    this.scorelab.node.active = withScore;
    this.scorelab.text = `${getTips('score')}+${player.iwinscore}`;
    showAttributes(this.attributes, player.vattr);
    const isBeaten = player.ipkret === PK_RET_WIN;
    this.deadflag.active = isBeaten;
    this.btnchallenge.interactable = !isBeaten;
    // Each setData hides the button again, so an owner who wants it must call
    // setShowChallenge(true) afterwards, not before.
    this.setShowChallenge(false);
    this.showFigure(player.ivisualid || PLAIN_FACE, scale);
  }
  private showFigure(id: number, scale: number): void {
    if (!this.figure) {
      // Without a figure the field stays null, and the next setData tries again.
      this.figure = getPetCharacter(id, petType.petBody)?.getComponent(pet) ?? null;
      if (this.figure) this.petpos.addChild(this.figure.node);
    }
    if (!this.figure) return;
    this.figure.node.scaleX = scale;
    // Only the width may be negative: -0.69 mirrors the figure, while its height stays at 0.69 and
    // it stands upright.
    this.figure.node.scaleY = Math.abs(scale);
    if (this.figure.petid !== id) this.figure.initHero(id);
  }

  onBtnClick(): void {
    if (this.player) this.fight(this.player);
  }
}
