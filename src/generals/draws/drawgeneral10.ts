/*
 * Shows the results of a draw of ten as a chain of timers. refreshGeneralData() resets everything
 * and starts step(), which lands an ordinary sheet and schedules itself again through land().
 * Before a great one it darkens the row and hands over to meet(), which opens drawgeneral1; the
 * chain then rests until that panel closes and calls resume(). The index next is shared by all of
 * them, and once it passes the last award finish() brings the buttons.
 */
import { getDrawGeneralConsumeParam, mirror } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, fadeTo, type Node, scaleTo, sequence, together } from '../../engine';
import { GENERAL_GOLD_LVL, ITEMID_TALENT_POINT, type TCommAward, type TLotteryParamIn } from '../../proto';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { drawbutton } from './drawbutton';
import { type drawgeneralpaper, findOf } from './drawgeneralpaper';
import type { wantedscene } from './wantedscene';

/** Seconds from one sheet to the next, and of the dark before somebody great. */
const BEAT = 0.21;
const HUSH = 0.75;
const DIM = 70;

/**
 * An award without an item entry counts as quality 0 and lands like an ordinary one.
 */
const isGreat = (award: TCommAward): boolean => (findOf(award)?.quality ?? 0) >= GENERAL_GOLD_LVL;

/** Ten sheets at once: they land one after the other, and where somebody great is coming everything holds its breath. */
export class drawgeneral10 extends panelbase {
  wantedPapers!: drawgeneralpaper[];
  /** Holds the sheets, and grows dark before a great one. */
  row!: Node;
  seam!: Node;
  btnConfirm!: Button;
  btnAgain!: drawbutton;

  wantedScenePanel: wantedscene | null = null;
  private paramIn: TLotteryParamIn | null = null;
  private awards: readonly TCommAward[] = [];
  /**
   * Index of the award whose turn it is. Only land() moves it on, so step(), meet() and resume()
   * speak of the same one.
   */
  private next = 0;
  /** The player has seen enough of the others. */
  private hurried = false;

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.hurry());
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true, 200);
  }

  refreshGeneralData(request: TLotteryParamIn, awards: readonly TCommAward[]): void {
    this.paramIn = request;
    this.btnAgain.show(getDrawGeneralConsumeParam(request.itype, request.ilotterynums));
    // Awards beyond the number of sheets are left out, as land() needs a sheet for each index.
    this.awards = awards.slice(0, this.wantedPapers.length);
    for (const paper of this.wantedPapers) paper.node.active = false;
    this.row.opacity = 255;
    this.seam.active = false;
    this.next = 0;
    this.hurried = false;
    this.setButtons(false);
    // Timers of an earlier draw must go first, or two chains would push next forward together.
    this.unschedule(this.step);
    this.unschedule(this.meet);
    this.scheduleOnce(this.step, 0.01);
  }

  /** One more sheet lands; a great one is met in person first. */
  private readonly step = (): void => {
    const award = this.awards[this.next];
    if (!award) return this.finish();
    if (!isGreat(award)) return this.land();
    this.row.runAction(fadeTo(0.2, DIM));
    this.seam.active = true;
    this.seam.scale = 0.2;
    this.seam.opacity = 0;
    this.seam.runAction(together(fadeTo(0.15, 255), scaleTo(HUSH, 1, 1, 'quadOut')));
    postEffect(GXMusic.SKILL_PRE);
    // The wait is the same for a player in a hurry, so a great one is never skipped.
    this.scheduleOnce(this.meet, HUSH);
  };
  private readonly meet = (): void => {
    // No timer is set here: until resume() is called, nothing more lands.
    this.seam.active = false;
    void this.wantedScenePanel?.showPanelDrawGeneral1(this.awards[this.next]);
  };
  /** Goes on after a rare general has been shown: his sheet lands, and the next ones follow. */
  resume(): void {
    // drawgeneral1 calls this whenever it closes without a request, also when no ten are open or
    // all have landed.
    if (!this.isShowing() || !this.awards[this.next]) return;
    // Stops a fade to the dark that may still run against the one back to full light.
    this.row.stopAllActions();
    this.row.runAction(fadeTo(0.2, 255));
    this.land();
  }

  private land(): void {
    const paper = this.wantedPapers[this.next];
    paper.node.active = true;
    paper.setData(this.awards[this.next], this.paramIn?.itype ?? 0);
    paper.node.stopAllActions();
    paper.node.scale = 0;
    paper.node.runAction(sequence(scaleTo(0.3, 1.2), scaleTo(0.15, 1)));
    postEffect(GXMusic.PetRandom);
    this.next++;
    // A tap shortens only the pause between sheets, from 0.21 to 0.02 seconds; each of them still
    // lands.
    this.scheduleOnce(this.step, this.hurried ? 0.02 : BEAT);
  }
  private hurry(): void {
    this.hurried = true;
  }
  override onClickPanelOut(): void {
    this.hurry();
  }

  /**
   * The points of all ten are told together here, then cleared so that they aren't told again.
   */
  private finish(): void {
    this.setButtons(true);
    if (!(mirror.talentpointadded > 0)) return;
    postEvent(userEvent.showIDnumAward, { id: ITEMID_TALENT_POINT, num: mirror.talentpointadded });
    mirror.talentpointadded = 0;
  }
  private setButtons(active: boolean): void {
    this.btnConfirm.node.active = this.btnAgain.node.active = active;
  }

  protected override readonly taps: Taps = {
    btnConfirm: () => this.hide(),
    btnAgain: () => this.drawAgain(),
  };
  private drawAgain(): void {
    const { paramIn, wantedScenePanel: scene } = this;
    if (paramIn) scene?.reqLottery(paramIn.ioptype, paramIn.itype, paramIn.ilotterynums);
  }
}
