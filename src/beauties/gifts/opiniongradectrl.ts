/*
 * A popup with three alternative parts, for favour gained, a level reached and a run of equal
 * results in the guessing game, beside a figure of the beauty. The caller fills in a part, names
 * the beauty through createNpc and starts the animation. The figure is built once and given new
 * data on later calls.
 */
import { getConfigStruct } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getProfileDb } from '../../data/datamanager';
import { ClipPlayer, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { BEAUTY_WINE_CON_DRAW, ITEMTYPE_BEAUTY } from '../../proto';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { beauty } from '../beauty';

/**
 * Stands in when the id given isn't an item of the beauty type.
 */
const SOMEBODY = 30004;
const SCALE = 0.8;
/** Cups after which she has had enough. */
const DRUNK = 3;

interface GuessResult {
  readonly wineResult: number;
  readonly continueFavor: number;
}

/** A beauty has grown fonder of the player: she shows herself, with by how much, and goes again. */
export class opiniongradectrl extends Component {
  valueupnode!: Node;
  levelupnode!: Node;
  nodeContinueFavor!: Node;
  blackbg!: Node;
  posnode!: Node;
  lblGain!: Label;
  favorBar!: progressbar;
  lblCurLevel!: Label;
  lblNextLevel!: Label;
  lblContinue!: Label;
  sprContinue!: Sprite;
  /** Rounds in a row that ended in a draw, were won, were lost. */
  continueFrames!: readonly Picture[];
  drunkFrame!: Picture;
  /**
   * Set by createNpc and used to look up her cups, so createNpc has to run before a round's result
   * is shown.
   */
  npcid = 0;
  private figure: beauty | null = null;

  setLevelUpData(current: number, next: number): void {
    this.showOnly(this.levelupnode);
    this.lblCurLevel.text = String(current);
    this.lblNextLevel.text = String(next);
  }
  setValueUpData(gain: number, favour: number, most: number): void {
    this.showOnly(this.valueupnode);
    this.blackbg.active = false;
    this.lblGain.text = `+${gain}`;
    // Puts the bar back to where it stood before the gift, then hands it the new value: a gain of
    // 70 that leads to 105 of 100 starts at 35 / 100 = 0.35. A maximum of 0 skips this division.
    if (most) this.favorBar.setPercent((favour - gain) / most);
    this.favorBar.setMaxAndCurrent(most, favour, true);
  }
  private showOnly(part: Node): void {
    for (const each of [this.valueupnode, this.levelupnode, this.nodeContinueFavor]) each.active = each === part;
  }
  /** More than one round has ended the same way, which counts extra. */
  setFingerGuessResult(result: GuessResult | null): void {
    // The result's distance from the draw constant picks the picture, 0 for a draw, 1 for won, 2
    // for lost. Other results find none, and the part is hidden.
    const row = result ? this.continueFrames[result.wineResult - BEAUTY_WINE_CON_DRAW] : undefined;
    this.nodeContinueFavor.active = row !== undefined;
    if (!row || !result) return;
    const cups = getProfileDb()?.stdrinkinfo?.mdrink[this.npcid]?.icurbeautywine;
    // Only exactly three cups bring the drunk picture; it replaces that of the result, while the
    // extra favour is still shown.
    this.sprContinue.picture = cups === DRUNK ? this.drunkFrame : row;
    this.lblContinue.text = `+${result.continueFavor}`;
  }

  createNpc(id: number): void {
    this.blackbg.active = true;
    this.npcid = id;
    if (!this.figure) {
      const node = getBeautyCharacter(id, petType.petBody);
      // No figure is remembered here, so the next call tries again; the popup goes on without her.
      if (!node) return;
      node.scale = SCALE;
      this.posnode.addChild(node);
      this.figure = node.getComponent<beauty>('beauty');
    }
    // Runs on each call, as the same figure may have to show a different beauty than last time.
    this.figure?.setData(getConfigStruct('mitemcfMap', id)?.shitemtype === ITEMTYPE_BEAUTY ? id : SOMEBODY);
  }
  playAnimation(): void {
    this.getComponent(ClipPlayer)?.play('opiniongrade');
  }
}
