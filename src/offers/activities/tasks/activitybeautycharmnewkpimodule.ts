/*
 * Shows today's beauty and a row of lamps, each with a gift for reaching a charm total. updateView
 * sets the lamps from the activity's tiers and the player's record, and calls meet for the figure
 * and the texts only when the activity's type has changed. The lamps come first because one of
 * their gifts may decide which costume she wears. A tap on a waiting lamp asks for its award, and
 * the event posted afterwards tells the rest of the program that the activity's content has
 * changed.
 */
import type { beauty } from '../../../beauties/beauty';
import type { item } from '../../../common/item';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getBeautySkinCfg, getCommConf, getStringValue, getTips } from '../../../data/configdata';
import { petType } from '../../../data/constants';
import {
  getBeautyCharacter,
  getBeautyDb,
  getBeautyName,
  getBeautyNatureInt,
  getItemColor,
  getKpiActiveCF,
  getKpiActiveDB,
  getMainActivitySORPType,
  getTodayBeautyCharmRankBeautyID,
  thingsIn,
} from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { getCurrentZeroTime, getMidNightTimeOfTomorrow, momentText } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type Sprite } from '../../../engine';
import { reqGetScoreAward } from '../../../net/requestprotocol';
import type { TKpiActiveGiftCF, TScoreAward } from '../../../proto';
import { showCommAwardPanel } from '../../../shell/factories';
import { CommSkipScene } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { numbertoChange } from '../../../shell/numbers';
import type { PanelOwner } from '../../../shell/panelbase';
import { resmanager } from '../../../shell/resmanager';
import { showToast } from '../../../shell/toasts';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { tellOver } from '../leftover';

const ACTIVITY = TIME_LIMIT_ACTIVITY_TYPE.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK;
/** The server's number for the targets of an activity is the activity's own number plus this. */
const TARGETS = 10_000;
const BEAUTY_HOUSE = 7;
const RULES = 'beautycharmactiveorderdes';
/** Pieces of costumes; the last two digits name the costume. */
const isCostumePiece = (id: number): boolean => id > 9_000_000 && id < 10_000_000;

/** One of the lamps that the day's charm lights. */
export interface Lamp {
  readonly cell: item;
  readonly numlab: Label;
  readonly targetlab: Label;
  /** Waits to be tapped. */
  readonly tasknode: Node;
}

/** The beauty of whom the whole town talks today, and a gift for each step that brings the player closer to her. */
export class activitybeautycharmnewkpimodule extends Component implements ActivityModule {
  beautyposnode!: Node;
  namelab!: Label;
  natureicon!: Sprite;
  lblActivityTime!: Label;
  lblActivityContent!: Label;
  lblActivityContent3!: Label;
  maintargetlab!: Label;
  lamps!: readonly Lamp[];
  private place = 0;
  private onChange: ((place: number) => void) | null = null;
  /**
   * The type on show, or null before the first complete view. It tells updateView when to meet a
   * new beauty and collect whether the lamps are still current.
   */
  private type: number | null = null;
  private beauty = 0;
  /**
   * The costume she wears if no gift has brought a piece of another one.
   */
  private costume = 1;

  show(
    _parameters: ModuleParameters | undefined,
    _owner: PanelOwner | null,
    place: number,
    onChange: (place: number) => void,
  ): void {
    Object.assign(this, { place, onChange });
    this.updateView();
  }
  updateView(): void {
    const type = getMainActivitySORPType(ACTIVITY);
    const [running, mine] = [getKpiActiveCF(ACTIVITY), getKpiActiveDB(type)];
    // Without the activity or the player's record everything stays as it was.
    if (!running || !mine) return;
    // Tiers beyond the number of lamps are not shown; lamps without a tier are hidden further
    // down.
    const tiers = running.vgift.slice(0, this.lamps.length);
    // The record counts its awards from 1, the lamps from 0: lamp 0 belongs to entry 1.
    for (const [i, tier] of tiers.entries()) this.showTier(this.lamps[i], tier, mine.mscoreaward[i + 1]);
    for (const lamp of this.lamps.slice(tiers.length)) lamp.cell.node.parent!.active = false;
    // The goal is the total of the last tier shown: with tiers of 10, 30 and 60 and a count of 25
    // this reads 25/60.
    this.maintargetlab.text = `${mine.icurcount}/${tiers.at(-1)?.itotalcount ?? 0}`;
    // Each day of the activity belongs to another beauty.
    if (type !== this.type) this.meet();
    // Set only after the comparison above, which needs the old value.
    this.type = type;
    this.updateRedPoint();
  }
  private showTier({ cell, numlab, targetlab, tasknode }: Lamp, tier: TKpiActiveGiftCF, award: TScoreAward | undefined): void {
    // Only the first thing in the packet is shown on the lamp.
    const [thing] = thingsIn(tier.igiftid);
    targetlab.text = String(tier.itotalcount);
    if (thing) {
      cell.setItem(thing.id);
      numlab.text = `x${numbertoChange(thing.num)}`;
      // 9123402 gives costume 2. If several tiers hold such pieces, the last one counts, and meet
      // uses it afterwards.
      if (isCostumePiece(thing.id)) this.costume = thing.id % 100;
    }
    const isTaken = (award?.igettimes ?? 0) > 0;
    // A gift waits when the record names a packet for it and it has not been taken. Without an
    // entry in the record it is neither taken nor waiting.
    const waits = !isTaken && (award?.ibuffpktid ?? 0) > 0;
    cell.showSelectStatusNode(isTaken);
    // tasknode.active still holds the former state here, so the effect is switched only on a
    // change; the next line must not come first.
    if (waits !== tasknode.active) cell.showEquipEffect(waits);
    tasknode.active = waits;
  }
  private meet(): void {
    this.beauty = getTodayBeautyCharmRankBeautyID();
    // From the start of the current day to its end, written as two moments with a word between
    // them.
    const times = [getCurrentZeroTime(), getMidNightTimeOfTomorrow()];
    this.lblActivityTime.text = getTips('activitytime') + getTips('colon') + times.map(momentText).join(getTips('to_'));
    this.lblActivityContent.text =
      getTips('activitycontent') + getTips('colon') + getStringValue('activedes', ACTIVITY, 'active_content');
    this.lblActivityContent3.text = getCommConf(RULES);
    // Emptied before the check, so that no figure of another day is left if there is no beauty
    // today.
    this.beautyposnode.destroyAllChildren();
    if (!this.beauty) return;
    const node = getBeautyCharacter(this.beauty, petType.petBody);
    if (node) this.beautyposnode.addChild(node);
    const figure = node?.getComponent<beauty>('beauty');
    // If no costume is found for this number, setData gets no picture address.
    figure?.setData(this.beauty, getBeautySkinCfg(this.beauty, this.costume)?.skin_url);
    this.namelab.text = getBeautyName(this.beauty);
    this.namelab.node.color = getItemColor(this.beauty);
    const nature = `beautynature${getBeautyNatureInt(this.beauty)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
  }

  updateRedPoint(): void {
    this.onChange?.(this.place);
  }
  onBtnClick(event: ClickEvent): void {
    const { name } = event.target;
    if (name === 'circlebg') this.visit();
    // Only the last character is read: clicktask3 gives 3, so a tier's number must have a single
    // digit.
    if (name.startsWith('clicktask')) this.collect(Number(name.at(-1)));
  }
  private visit(): void {
    // Only a beauty the player has can be visited; otherwise a toast says so.
    if (!getBeautyDb(this.beauty)) return showToast(getTips('nobeauty'));
    CommSkipScene(getCurrentSceneScript(), BEAUTY_HOUSE, true, { type: this.beauty, fromscene: 'MainScene' });
  }
  private collect(tier: number): void {
    if (this.type === null) return;
    // The activity has changed since the lamps were drawn, so a tap would mean another day's gift.
    // The player is told, and the view is drawn again if it still exists.
    if (this.type !== getMainActivitySORPType(ACTIVITY)) return tellOver(() => this.isValid && this.updateView());
    // An activity of type 250 would be asked for as 10250. The answer touches nothing of this
    // component, so it may come after the panel has closed.
    reqGetScoreAward(tier, this.type + TARGETS, ({ vawardlist }) => {
      showCommAwardPanel(vawardlist);
      postEvent(userEvent.refreshactivitycontent);
    });
  }
}
