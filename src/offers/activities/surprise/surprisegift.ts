/*
 * Runs the lottery of surprise gifts: the board is built from the player's record and the round's
 * gifts, and a draw is asked of the server before anything moves. The answer is kept in won, a
 * Roll leads the light to the gift, and finish tells the award and builds the board anew. As long
 * as won is set, the board is frozen and no further draw is sent. If the panel is hidden or gone,
 * the light is skipped and the award told as a leftover. Between draws the light strolls slowly
 * round the closed gifts.
 */
import type { beauty } from '../../../beauties/beauty';
import { getBuyTournamentTimesCF, getSurpriseGiftActivityCF, getTips } from '../../../data/configdata';
import { petType } from '../../../data/constants';
import {
  getBeautyCharacter,
  getItemSpriteFrame,
  getPetCharacter,
  getProfileDb,
  isOpenSurpriseGiftActive,
} from '../../../data/datamanager';
import { type Button, Component, type Label, type Node, type Sprite } from '../../../engine';
import type { pet } from '../../../generals/pet';
import type { petdismissitem } from '../../../generals/samsara/petdismissitem';
import { ask, type Won } from '../../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_SANDERS_FAN,
  SURPRISE_GIFT_BUY_TIMES,
  type TCommAward,
  type TSurpriseGiftCF,
  type TSurpriseGridCF,
} from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../../shell/factories';
import { openPanel } from '../../../shell/openpanel';
import type { PanelOwner } from '../../../shell/panelbase';
import type { Prefab } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { tellLeftover, tellOver } from '../leftover';
import { Roll } from './roll';
import type { surprisegiftpreview } from './surprisegiftpreview';

const RULES = 48;
/**
 * The entry in the record's grid for a gift that is already drawn.
 */
const OPENED = 1;
/** The light's pace is told in frames of this length. */
const FRAME = 1 / 60;
/** Frames from place to place while nobody plays. */
const LEISURELY = 60;
/** Between the light's last step and the award. */
const PAUSE = 0.5;
const PROMISED = 15;

/** A round's gifts: the first ones, and those that replace them after the first and the second refresh. */
export const roundsOf = ({ vgift, vrefreshfirstgift, vrefreshtwogift }: TSurpriseGiftCF): readonly TSurpriseGridCF[][] => [
  vgift,
  vrefreshfirstgift,
  vrefreshtwogift,
];

const NEW_LOOKS = 6_000_000;
/** The general or beauty that an award brings, if any; some ids also name a form or a costume. */
function whoComes(id: number): { readonly id: number; readonly isBeauty: boolean; readonly skin?: number } | null {
  // Ids from 30000 to 39999 are beauties and those from 20000 to 29999 generals, as they stand.
  // Longer ids carry more: 9030001 gives beauty 3030001, 8020001 gives general 2020001, and
  // 20012345 gives general 20012 with skin 5, the two digits between them being dropped.
  const kind = Math.floor(id / 10_000);
  const plain = id > 9_000_000 ? id - NEW_LOOKS : id;
  if (kind === 3 || (id > 9_000_000 && id < 20_000_000)) return { id: plain, isBeauty: true };
  if (id > 8_000_000 && id < 9_000_000) return { id: id - NEW_LOOKS, isBeauty: false };
  if (id > 20_000_000) return { id: Math.floor(id / 1000), isBeauty: false, skin: id % 10 };
  return kind === 2 ? { id, isBeauty: false } : null;
}

/** Surprise gifts: a light runs round those that are still closed, and opens one. */
export class surprisegift extends Component implements ActivityModule {
  /** A place for each gift, in the order in which the light passes them. */
  itemNode!: readonly Node[];
  btnExtract!: Button;
  btnRefresh!: Button;
  lblTips!: Label;
  lblRefreshNum!: Label;
  labelNode!: Node;
  beautyNode!: Node;
  iconBtn!: Sprite;
  lblBtn!: Label;
  /** Lies over everything while the light runs: a tap there hurries it. */
  veil!: Node;
  itemprefab?: Prefab;

  private owner: PanelOwner | null = null;
  /**
   * The cells not yet drawn, in board order. The places of the Roll and of the stroll are indexes
   * into this list, not into itemNode.
   */
  private closed: petdismissitem[] = [];
  private lit: petdismissitem | null = null;
  private strolls = false;
  private place = 0;
  /**
   * Frames that have passed but are not used up, fractions included. The run and the stroll share
   * it, so it goes back to 0 when one takes over from the other.
   */
  private frames = 0;
  private roll: Roll | null = null;
  /**
   * Set from the server's answer until finish has told it; it also locks the board and the draw.
   */
  private won: readonly TCommAward[] | null = null;
  private guest = 0;

  readonly taps: Taps = {
    btnExtract: () => this.draw(),
    btnRefresh: () =>
      void commpanelmanager.showOkCancelPanel(this.owner, getTips('refreshgiftconfirm'), () => this.refreshGifts()),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.owner, RULES),
    btnPreview: () => void openPanel<surprisegiftpreview>(this.owner, 'goodcharge/surprisegiftpreview', this.record),
  };

  override onLoad(): void {
    commonprefabmanager.createItemLabel(ITEMID_SANDERS_FAN, this.labelNode, { small: true });
    this.iconBtn.picture = getItemSpriteFrame(ITEMID_SANDERS_FAN);
  }
  override onDisable(): void {
    // What was won is told, wherever the player has gone.
    if (this.won) this.finish(true);
  }

  show(_parameters: ModuleParameters | undefined, owner: PanelOwner | null): void {
    this.owner = owner;
    this.updateView();
  }

  // ---- the board

  private get record() {
    return getProfileDb()?.stsurprisegiftdb;
  }
  private get gifts(): readonly TSurpriseGridCF[] {
    const running = getSurpriseGiftActivityCF(this.record?.iid);
    // The number of refreshes picks the round: 0 the first gifts, 1 the second list, 2 and above
    // the third.
    return running ? roundsOf(running)[Math.min(2, this.record!.irefreshnums)] : [];
  }

  updateView(): void {
    const { record, gifts } = this;
    const running = getSurpriseGiftActivityCF(record?.iid);
    this.lblTips.text = getTips('surprisegifttips', PROMISED);
    // While the light runs towards an award, the list stays as it is.
    if (!record || !running || this.won) return;
    // Lets go of the lit cell before the board is emptied, since makeCell destroys the old cells.
    this.light(null);
    // There must be at least as many places as gifts; places left over are hidden with their
    // parents.
    const cells = gifts.map((gift, i) => this.makeCell(this.itemNode[i], gift));
    for (const [i, holder] of this.itemNode.entries()) holder.parent!.active = i < gifts.length;
    for (const [i, cell] of cells.entries()) cell.showSelectStatusNode(record.vgridinfo[i] === OPENED);
    // With the grid [1, 0, 0] the cells 1 and 2 are closed, and place 0 of the light is then cell
    // 1. A gift without an entry in the grid is left out.
    this.closed = cells.filter((_, i) => i < record.vgridinfo.length && record.vgridinfo[i] !== OPENED);
    // One closed gift alone needs no strolling light.
    Object.assign(this, { strolls: this.closed.length > 1, place: 0, frames: 0 });
    this.showGuest(gifts[0]?.iawardid ?? 0);

    this.lblRefreshNum.text = `(${record.irefreshnums}/${running.irefreshnums})`;
    this.btnRefresh.node.active = this.lblRefreshNum.node.active = running.irefreshnums > 0;
    this.btnRefresh.interactable = record.irefreshnums !== running.irefreshnums;
    const isDone = record.itimes >= gifts.length;
    this.btnExtract.interactable = !isDone;
    const prices = getBuyTournamentTimesCF(SURPRISE_GIFT_BUY_TIMES);
    // Prices are listed by the number of draws already made: after 3 draws, entry 3 is the next
    // price. When all are drawn there is no next one, so the last price paid stays on the button.
    this.lblBtn.text = String(prices?.[isDone ? record.itimes - 1 : record.itimes]?.ishellmoney ?? '');
  }
  private makeCell(holder: Node, { iawardid, iawardnums }: TSurpriseGridCF): petdismissitem {
    holder.stopAllActions();
    holder.destroyAllChildren();
    const node = this.itemprefab!();
    const cell = node.getComponent<petdismissitem>('petdismissitem')!;
    node.scale = 0.6;
    holder.addChild(node);
    cell.setItemData(iawardid, iawardnums, false, true);
    cell.setBgVisible(true);
    cell.setEnableLongClick(true);
    return cell;
  }
  /** The great gift stands in the middle. */
  private showGuest(award: number): void {
    // The figure is built again only when the first gift changes, not at each update of the board.
    if (award === this.guest) return;
    this.guest = award;
    this.beautyNode.destroyAllChildren();
    const who = whoComes(award);
    const node = who && (who.isBeauty ? getBeautyCharacter : getPetCharacter)(who.id, petType.petBody);
    if (!who || !node) return;
    this.beautyNode.addChild(node);
    if (who.isBeauty) node.getComponent<beauty>('beauty')?.setData(who.id);
    else node.getComponent<pet>('pet')?.initHero(who.id, false, 0, who.skin);
  }
  private light(cell: petdismissitem | null): void {
    // The former cell may have been destroyed since it was lit.
    if (this.lit?.isValid) this.lit.showEffect(false);
    cell?.showEffect(true);
    this.lit = cell;
  }

  // ---- requests

  private isOver(): boolean {
    if (isOpenSurpriseGiftActive()) return false;
    tellOver(() => this.isValid && this.updateView());
    return true;
  }
  private refreshGifts(): void {
    const onOk = ({ vawardlist }: Won) => {
      // The award is shown even if the panel has gone meanwhile; only the board needs it to be
      // there.
      void showCommAwardPanel(vawardlist);
      if (this.isValid) this.updateView();
    };
    if (!this.isOver()) ask(cmd.CMD_SURPRISE_GIFT_REFRESH, {}, onOk, { waiting: false });
  }
  private draw(): void {
    if (this.isOver() || this.won) return;
    ask(cmd.CMD_SURPRISE_GIFT_LOTTERY, {}, ({ vawardlist }) => this.onDrawn(vawardlist), { waiting: false });
  }

  // ---- the light runs

  private onDrawn(won: readonly TCommAward[]): void {
    this.won = won;
    // The panel was closed before the answer came, so onDisable had nothing to tell yet. won has
    // to be set before this, because finish reads it.
    if (!this.isValid || !this.node.activeInHierarchy) return this.finish(true);
    // Of equal gifts the last closed one is taken: with ids 7, 9, 7 and a 7 won, place 2. If none
    // fits, the light goes to place 0, and the award told is still the one from the answer.
    const target = this.closed.findLastIndex((cell) => cell.getId() === won[0]?.iawardid);
    this.btnExtract.interactable = false;
    this.strolls = false;
    this.light(null);
    this.veil.active = true;
    Object.assign(this, { frames: 0, roll: new Roll(this.closed.length, Math.max(0, target)) });
  }
  /**
   * Time is turned into whole frames for the Roll: 1/24 of a second is 2.5 frames, so two are run
   * and half a frame is kept for the next call. Without a Roll the loop takes nothing away, and
   * the frames add up for the stroll.
   */
  override update(dt: number): void {
    // A slow device shows fewer of the steps, not a slower light.
    for (this.frames += dt / FRAME; this.frames >= 1 && this.roll; this.frames--) {
      const stops = this.roll.frame();
      if (this.closed[this.roll.position] !== this.lit) this.light(this.closed[this.roll.position] ?? null);
      // stop clears roll, which also ends the loop, so a Roll that has arrived gets no further
      // frame.
      if (stops) this.stop();
    }
    // 60 frames make the light stroll one place a second.
    if (!this.strolls || this.frames < LEISURELY) return;
    this.frames = 0;
    this.place = (this.place + 1) % this.closed.length;
    this.light(this.closed[this.place]);
  }
  private stop(): void {
    this.roll = null;
    this.scheduleOnce(this.finishNow, PAUSE);
  }
  /** At once to where the light is going. */
  readonly hurry = (): void => {
    // The light already stands and only the pause is left: the tap ends that too.
    if (!this.roll) return this.finishNow();
    this.light(this.closed[this.roll.target] ?? null);
    this.stop();
  };
  /**
   * One bound function kept in a field, because unschedule has to be given the same one that
   * scheduleOnce got.
   */
  private readonly finishNow = (): void => this.finish(false);
  private finish(hasLeft: boolean): void {
    this.unschedule(this.finishNow);
    const awards = this.won;
    // Both are cleared before updateView, which would otherwise leave the board as it was.
    this.roll = this.won = null;
    if (hasLeft) tellLeftover(awards);
    else void showCommAwardPanel(awards);
    // Telling the award works without the panel; what follows touches its nodes.
    if (!this.isValid) return;
    this.veil.active = false;
    this.updateView();
  }
}
