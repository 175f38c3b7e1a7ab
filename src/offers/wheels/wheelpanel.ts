import type { itemlabel } from '../../common/itemlabel';
import { BuyType } from '../../data/constants';
import { GXMusic } from '../../data/gxmusic';
import type { ClickEvent, Component, Node } from '../../engine';
import type { TCommAward } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { playMood, postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { type Draw, showWon, Unseen } from '../unseen';

interface Game extends Component {
  onPass: (() => void) | null;
  startRoll(index: number): void;
  setFinishCallback(run: () => void): void;
  gameIsRolling(): boolean;
  hurry(): void;
}

/** Clacks of the wheel come no faster. */
const CLACK = 0.07;

/**
 * What both wheels do: nothing else happens while they turn, a tap hurries them, and what was won is shown wherever the
 * player is by then, also after his connection or the whole game was gone.
 */
export abstract class wheelpanel extends panelbase {
  /** Lies over everything but the help while the wheel turns. */
  nodeHurry!: Node;
  /** Won and not yet shown. */
  private won: readonly TCommAward[] | null = null;
  private sinceClack = 0;

  protected abstract get game(): Game;
  protected abstract readonly draw: Pick<Draw, 'had' | 'send'>;
  private turns!: Unseen;
  /** The wheel has stopped; the awards come next. */
  protected abstract onRollFinish(): void;
  protected isShown(_award: TCommAward): boolean {
    return true;
  }

  // ---- coming and going

  override onEnable(): void {
    playMood(this, 'fair');
  }
  override onDisable(): void {
    playMood(this, null);
  }
  override onLoad(): void {
    super.onLoad();
    this.game.setFinishCallback(() => this.finish());
    this.game.onPass = () => this.clack();
    this.turns = new Unseen({
      name: this.node.name,
      ...this.draw,
      show: (count, awards, cell) => this.roll(count, cell, awards),
    });
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    this.nodeHurry.active = false;
    this.turns.recall();
  }
  override hide(): void {
    if (!this.won) super.hide();
  }
  override onChangeScene(): void {
    super.onChangeScene();
    this.showAwards();
  }
  override onBtnClick(event: ClickEvent): void {
    if (this.won && event.target.name !== 'btnHelp') this.game.hurry();
    else super.onBtnClick(event);
  }

  // ---- turning

  protected turnWheel(count: number): void {
    this.turns.ask(count);
  }
  /** A single turn is played, several are shown at once. */
  private roll(count: number, cell: number, awards: readonly TCommAward[]): void {
    this.won = awards;
    if (!this.isValid || !this.isShowing()) return this.showAwards();
    if (this.isPlayed(count)) this.game.startRoll(cell);
    // If the wheel isn't turning, the result is shown at once.
    if (!this.game.gameIsRolling()) return this.finish();
    this.nodeHurry.active = true;
  }
  protected isPlayed(_count: number): boolean {
    return true;
  }
  private finish(): void {
    this.nodeHurry.active = false;
    this.onRollFinish();
    this.showAwards();
  }
  private showAwards(): void {
    const { won } = this;
    this.won = null;
    if (!won) return;
    this.turns.seen();
    showWon(won.filter((award) => this.isShown(award)));
  }

  private clack(): void {
    if (this.sinceClack < CLACK) return;
    this.sinceClack = 0;
    postEffect(GXMusic.Tap, true);
  }
  override lateUpdate(dt: number): void {
    this.sinceClack += dt;
  }

  // ---- tickets

  /** How many the player has, and the way to more. */
  protected showTickets(id: number, home: Node): itemlabel | null {
    const label = commonprefabmanager.createItemLabel(id, home);
    label?.setButtonModel(1);
    label?.setBtnAddCallback(() => this.buyTickets(id));
    return label;
  }
  protected buyTickets(id: number): void {
    void commpanelmanager.showCommonBuyPanel(this, BuyType.BuyItem, id);
  }
}
