/*
 * Introduces one general in person and lets the player draw again. After show() a caller sets who
 * it is with setGeneralData() or setGeneralId(), then calls playDrawGeneralEffect(), which picks
 * one of two clips. Events in the clip then drive the rest through onMoment(): scraps, voice,
 * quote and buttons. update() starts the clip once the panel is in sight and spells the quote. The
 * kept request, paramIn, decides whether there are buttons, what another draw asks for, and
 * whether closing lets a row of ten go on.
 */
import { shadowOf } from '../../art/draws/reveal';
import type { Form } from '../../art/puppet';
import type { generalnamelabel } from '../../common/generalnamelabel';
import { getItemCF, getNumberValue, getRowObjectValue, getStringValue } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getDrawGeneralConsumeParam, getPetBaseSkill, getPetCharacter, mirror } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, ClipPlayer, type Label, type Node, type Sprite } from '../../engine';
import { GENERAL_GOLD_LVL, GENERAL_GRADE_MYTH, ITEMID_TALENT_POINT, type TCommAward, type TLotteryParamIn } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getCanvas } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import type { upgradeskill } from '../growth/upgradeskill';
import { formOf, type pet } from '../pet';
import type { drawbutton } from './drawbutton';
import type { drawgeneralpaper } from './drawgeneralpaper';
import type { revealstage } from './revealstage';
import type { wantedscene } from './wantedscene';

/** Seconds for each letter of what he says. */
const LETTER = 0.1;
const SMALL = 'small';
const GREAT = 'reveal';
/** A figure of this height reaches from the holder's place down to the boards. */
const TALLEST = 320;
/** How fast the rest passes when the player taps. */
const HURRY = 60;
/** Colours of the description, by profession. */
const words = ['#f0baa1', '#fbe6bb', '#e7fbf8'];

/** Ids of results may carry a form or a quality behind the general's own five digits. */
function decode(id: number, quality?: number): { general: number; quality?: number } {
  // Six digits end in the form: 200052 is general 20005, and introduce() reads the 2 from the full
  // id. The quality passed in is kept.
  if (id > 200_000 && id < 300_000) return { general: Math.floor(id / 10), quality };
  // Seven digits end in the quality, which replaces the one passed in: 2000105 is general 20001 in
  // quality 5.
  if (id > 2_000_000 && id < 3_000_000) return { general: Math.floor(id / 100), quality: id % 10 };
  return { general: id, quality };
}

/**
 * Somebody steps out of his poster. A great one comes out of the dark: a seam of light, a lamp, ink that gathers into his
 * shadow, and then he himself, with his name and his words. Others are shown on a sheet of paper.
 */
export class drawgeneral1 extends panelbase {
  stage!: revealstage;
  nodeGeneral!: Node;
  petnamenode!: Node;
  extinfonode!: Node;
  professionIcon!: Sprite;
  generalDesc!: Label;
  fontbg!: Node[];
  uplvskillnode!: Node;
  skills!: upgradeskill[];
  lblQuote!: Label;
  /** Tells the player to tap the screen; shown when there are no buttons. */
  hint!: Node;
  btnConfirm!: Button;
  btnAgain!: drawbutton;
  paper!: drawgeneralpaper;

  protected override readonly appearsWhole = true;
  wantedScenePanel: wantedscene | null = null;
  /** Set while a guide runs: every general then gets the great entrance. */
  isNewguide = false;
  /**
   * Set by drawguide while a new player takes his look. The clip's own "buttons" moment is then
   * ignored, and the guide calls showButtons() itself.
   */
  isTaught = false;
  private general: pet | null = null;
  private nameLabel: generalnamelabel | null = null;
  private generalId = 0;
  private generalQuality: number | undefined;
  /**
   * Null when somebody is introduced by id alone; he then gets the great entrance.
   */
  private commAward: TCommAward | null = null;
  /**
   * Null means no buttons, and that hide() wakes the panel of ten.
   */
  private paramIn: TLotteryParamIn | null = null;
  private quote = '';
  /**
   * Seconds left before the next letter of the quote; it may drop below zero within a frame.
   */
  private untilLetter = 0;
  private updatingQuote = false;

  private get player(): ClipPlayer {
    return this.getComponent(ClipPlayer)!;
  }

  override onLoad(): void {
    super.onLoad();
    // One body is made for the panel's whole life, and introduce() turns it into whoever is shown.
    // Without it the name, words and buttons still work, hence the optional calls on it.
    this.general = getPetCharacter(20_001, petType.petBody)?.getComponent<pet>('pet') ?? null;
    if (this.general) this.nodeGeneral.addChild(this.general.node);
    this.nameLabel = commonprefabmanager.createGeneralNameLabel(this.petnamenode);
    this.nameLabel?.isShowDissolution(false);
    this.nameLabel?.node.setAnchor(0, 0.5);
    this.node.listen('touchend', () => this.onTapped());
    this.player.onEvent = (event) => this.onMoment(event);
  }

  override show(father: PanelOwner | null): void {
    super.show(father, true, true, 1);
    // Both flags are cleared here, so setGeneralData() has to come after show() or the guide's
    // great entrance is lost.
    this.isNewguide = this.isTaught = false;
  }

  // ---- who it is

  setGeneralData(award: TCommAward, request?: TLotteryParamIn, quality?: number, isNewguide = false): void {
    // This must run before the award is kept, because setGeneralId() sets commAward to null.
    this.setGeneralId(award.iawardid, request, quality);
    this.commAward = award;
    this.isNewguide = isNewguide;
  }

  /** Without a request there are no buttons, and a tap closes the panel. */
  setGeneralId(id: number, request?: TLotteryParamIn, quality?: number): void {
    const who = decode(id, quality);
    this.commAward = null;
    this.generalQuality = who.quality;
    const row = getRowObjectValue('petbase', who.general, ['general_id', 'name', 'quote']);
    if (row?.general_id) this.introduce(id, who.general, row.quote);
    this.paramIn = request ?? null;
    // Null leaves the price on the button as it was, which doesn't matter since the next line
    // hides the button.
    this.btnAgain.show(request ? getDrawGeneralConsumeParam(request.itype, request.ilotterynums) : null);
    this.btnConfirm.node.active = this.btnAgain.node.active = request !== undefined;
  }

  private introduce(id: number, general: number, quote: string): void {
    const quality = this.generalQuality;
    this.generalId = general;
    // The figure gets the full id with its form or quality, while the tables below are asked with
    // the five digits.
    this.general?.initHero(id);
    const height = this.general?.getHeight() ?? 0;
    // Low figures stand 320 below the holder, tall ones half their height below it but never
    // deeper than 320: a height of 200 gives -320, 500 gives -250, and 800 gives -320 again.
    this.general?.node.setPosition(0, height < TALLEST ? -TALLEST : Math.max(-height / 2, -TALLEST));
    this.nameLabel?.setGeneralData(general);
    if (quality) {
      this.nameLabel?.setQualityData(quality);
      this.general?.resetSkin(general, true, quality);
    }
    // The form comes from the last digit of a six-digit id (200052 gives 2), otherwise from the
    // quality, and is 1 when neither is known. The shadows must show the same form as the figure.
    const form = (id > 200_000 && id < 300_000 ? id % 10 : quality ? formOf(general, quality) : 1) as Form;
    const isHighest = getNumberValue('petbase', general, 'grade') >= GENERAL_GRADE_MYTH;
    this.stage.dress(isHighest ? 'red' : 'gold', shadowOf(general, form, 'thick'), shadowOf(general, form, 'pricked'));
    this.setExtInfo(general);
    this.quote = quote;
    this.lblQuote.text = '';
  }
  private setExtInfo(general: number): void {
    // Professions count from 1, so the ground at index 0 and the first colour belong to profession
    // 1. An empty entry is treated as 1.
    const profession = getStringValue('petbase', general, 'profession_type') || '1';
    const icon = resmanager.picture('smallicon', `skillcareerfont${profession}`);
    this.professionIcon.picture = icon ?? null;
    this.generalDesc.text = getStringValue('petbase', general, 'short_desc');
    this.fontbg.forEach((ground, i) => {
      ground.active = i + 1 === Number(profession);
    });
    this.generalDesc.node.color = words[Number(profession) - 1] ?? this.generalDesc.node.color;
    const { petbaseskillArr, petbaseskillArrUnlockLv } = getPetBaseSkill(general);
    for (const [i, cell] of this.skills.entries()) {
      // A cell beyond the end of the skill list compares undefined with 0, which is false, and so
      // is hidden too.
      cell.node.active = petbaseskillArr[i] > 0;
      if (!cell.node.active) continue;
      cell.setItem(petbaseskillArr[i], true);
      cell.setSkillDialogFather(this.uplvskillnode);
      cell.tellsWhenTapped = true;
      cell.setBlockUp(false, petbaseskillArrUnlockLv[i]);
    }
  }

  // ---- the show

  private get isGreat(): boolean {
    if (this.isNewguide || !this.commAward) return true;
    // The quality in which he came goes first, and the item's own is used when that is missing or
    // 0. If neither is known he counts as great.
    const quality = this.generalQuality || getItemCF(this.commAward.iawardid)?.shquality;
    return !quality || quality >= GENERAL_GOLD_LVL;
  }

  /**
   * Needs the general to be set already. It clears what an earlier show left behind, since the
   * panel is used again for the next draw.
   */
  playDrawGeneralEffect(): void {
    const { isGreat, commAward, paramIn, player } = this;
    this.hideButtons();
    this.updatingQuote = false;
    this.lblQuote.text = '';
    this.stage.node.active = isGreat;
    this.paper.node.active = !isGreat;
    if (!isGreat && commAward) this.paper.setData(commAward, paramIn?.itype ?? 0);
    // It begins once he can be seen.
    player.speed = 0;
    player.play(isGreat ? GREAT : SMALL);
  }

  private onMoment(event: string): void {
    // Names that the clips fire and this table lacks are passed over.
    const moments: Readonly<Record<string, () => void>> = {
      scraps: () => this.stage.scatter(),
      steps: () => this.tellTalent(),
      voice: () => postEffect(`pet_${this.generalId}`),
      quote: () => {
        this.updatingQuote = true;
        this.untilLetter = 0;
      },
      buttons: () => !this.isTaught && this.showButtons(),
    };
    moments[event]?.();
  }
  /** Points that he has brought along. */
  private tellTalent(): void {
    // Without buttons the points stay in the mirror, where drawgeneral10 can still tell them once
    // its last sheet has landed.
    if (!this.btnConfirm.node.active || !(mirror.talentpointadded > 0)) return;
    postEvent(userEvent.showIDnumAward, { id: ITEMID_TALENT_POINT, num: mirror.talentpointadded });
    // Cleared so that the same points aren't announced twice.
    mirror.talentpointadded = 0;
  }

  override update(dt: number): void {
    // Only a speed of 0 is changed, so a player who has already tapped keeps HURRY.
    if (!this.player.speed && this.node.inSight) this.player.speed = 1;
    if (!this.updatingQuote) return;
    // A long frame writes several letters: from 0, a dt of 0.25 goes to -0.25, -0.15 and -0.05,
    // each giving a letter, and stops at 0.05. The letters follow dt and not the clip's speed.
    for (this.untilLetter -= dt; this.untilLetter <= 0 && this.updatingQuote; this.untilLetter += LETTER) {
      // The text already on the label is the only record of progress, so nothing else may write to
      // it while the quote runs. An empty quote ends after one round.
      this.lblQuote.text = this.quote.slice(0, this.lblQuote.text.length + 1);
      this.updatingQuote = this.lblQuote.text.length < this.quote.length;
    }
  }

  // ---- taps

  /** The first tap hurries the show to its end, another one beside the buttons goes on. */
  private onTapped(): void {
    if (this.player.playing) this.player.speed = HURRY;
    else if (this.btnConfirm.interactable) this.hide();
  }
  /**
   * A tap outside the panel counts the same as one on it: it hurries first and closes later.
   */
  override onClickPanelOut(): void {
    this.onTapped();
  }
  hideButtons(): void {
    this.setButtons(false);
  }
  showButtons(): void {
    this.setButtons(true);
  }
  /**
   * Buttons are made invisible and unusable but stay active, because their active flag already
   * tells whether there is a request. Being interactable is set on inactive buttons as well, since
   * onTapped() waits for it before closing.
   */
  private setButtons(usable: boolean): void {
    this.hint.active = usable && !this.btnConfirm.node.active;
    for (const { node } of [this.btnConfirm, this.btnAgain]) {
      node.opacity = usable ? 255 : 0;
      node.getComponent(Button)!.interactable = usable;
    }
  }

  protected override readonly taps: Taps = {
    skillbtn: () => commpanelmanager.showCommonGeneralInfoPanel(getCanvas(), this.generalId),
    btnConfirm: () => this.hide(),
    btnAgain: () => this.oneMoreTime(),
  };
  /**
   * Also called by the guide's lesson. The panel stays open here, and without a request nothing
   * happens.
   */
  oneMoreTime(): void {
    const { paramIn } = this;
    if (paramIn) this.wantedScenePanel?.reqLottery(paramIn.ioptype, paramIn.itype, paramIn.ilotterynums);
  }

  override hide(): void {
    this.updatingQuote = false;
    this.player.stop();
    super.hide();
    // Only after this panel is hidden may the next sheet land. resume() checks for itself whether
    // a row of ten is waiting.
    if (!this.paramIn) this.wantedScenePanel?.drawGeneral10?.resume();
  }
}
