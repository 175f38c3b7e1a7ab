import { characterfullbody } from '../../common/characterfullbody';
import type { item } from '../../common/item';
import type { RowObject } from '../../data/config/rows';
import { getTravelBeautyConversation, getTravelRandGrid } from '../../data/configdata';
import { getBeautyName, type TravelEvent } from '../../data/datamanager';
import type { Button, ClickEvent, Label, Node, RichText } from '../../engine';
import { TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE, TRAVEL_GRID_EVENT_NO_DISPOSE } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/widgets/cells';
import type { progressbar } from '../../shell/widgets/progressbar';

const STEP = 10;
const FAREWELL = 2;
const REACHED = '#A6D672';
const AHEAD = '#909192';

interface Owner extends PanelOwner {
  reqTravelGridEvent?(index: number, type: number): void;
}
interface Milestone {
  readonly progress: number;
  readonly id: number;
  readonly count: number;
}
type Answer = 'A' | 'B';

/** A beauty met on the way asks some questions: each right answer brings the player closer to her gifts, a wrong one ends it. */
export class conversation extends panelbase<Owner> {
  stage!: Node;
  lblName!: Label;
  lblSpeakWords!: RichText;
  buttonA!: Button;
  buttonB!: Button;
  buttonC!: Button;
  beautyProgress!: progressbar;
  /** Gifts above the bar, as far along as they are promised. */
  gifts!: Node;
  make!: { readonly gift: Prefab };

  private event: TravelEvent | null = null;
  private talk: RowObject = {};
  private milestones: Milestone[] = [];
  private line = 0;
  private progress = 0;
  /** The answer was wrong; the next tap closes the panel. */
  private isWrong = false;
  private ended = false;

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.isWrong && this.leave());
  }
  override show(father: PanelOwner | null, event: TravelEvent | null = null): void {
    super.show(father, true, true);
    if (event) this.loadTravelBeautyEvent(event);
  }

  loadTravelBeautyEvent(event: TravelEvent): void {
    const row = getTravelRandGrid(event.irandtype, event.irandidx);
    const beauty = Number(row?.id);
    const talk = getTravelBeautyConversation(beauty, Number(row?.part));
    Object.assign(this, { event, line: 0, progress: 0, isWrong: false, ended: false });
    if (!row || !talk) return this.hide();
    this.talk = talk;
    this.milestones = row.strategy_award.split('|').map((entry) => {
      const [progress, id, count] = entry.split(':').map(Number);
      return { progress, id, count };
    });
    this.stage.getComponent(characterfullbody)!.setCharacterID(beauty, this.stage);
    this.lblName.text = getBeautyName(beauty);
    this.showMilestones();
    this.nextLine();
  }
  /** One of the lists that go with the lines of the talk. */
  private part(column: string): string {
    return (this.talk[column] ?? '').split('|')[this.line - 1] ?? '';
  }

  private get reached(): number {
    return this.milestones.filter(({ progress }) => progress <= this.progress).length;
  }
  private showMilestones(): void {
    const { beautyProgress: bar, gifts, milestones, progress } = this;
    const most = milestones.at(-1)?.progress || 1;
    for (const old of [...gifts.children]) old.destroy();
    for (const { progress: at, id, count } of milestones) {
      const gift = this.make.gift();
      const isReached = at <= progress;
      gifts.addChild(gift.setPosition((bar.node.width * at) / most - bar.node.width / 2, 0));
      const cell = gift.getComponentInChildren<item>('item');
      cell?.setItem(id, count);
      if (!isReached) cell?.setGray();
      const number = gift.find('progress')?.getComponent<Label>('Label');
      if (number) number.text = String(at);
      if (number) number.node.color = isReached ? REACHED : AHEAD;
    }
    bar.setMaxAndCurrent(most, progress, true);
  }

  private nextLine(): void {
    if (this.line >= this.talk.content.split('|').length) return this.end();
    this.line++;
    this.lblSpeakWords.text = this.part('content');
    this.choices(true);
    setButtonString(this.buttonA, this.part('selectionA'));
    setButtonString(this.buttonB, this.part('selectionB'));
  }
  private choices(shown: boolean): void {
    this.buttonA.node.active = shown;
    this.buttonB.node.active = shown;
    this.buttonC.node.active = shown && this.reached > 0;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (this.ended || this.isWrong) return;
    if (event.target === this.buttonC.node) this.end();
    else this.answer(event.target === this.buttonA.node ? 'A' : 'B');
  }
  private answer(answer: Answer): void {
    if (answer === this.part('answerWhenSelectA')) {
      this.progress += STEP;
      this.showMilestones();
      return this.nextLine();
    }
    this.choices(false);
    this.lblSpeakWords.text = this.talk.answerWhenSelectB;
    // Set a little later, or the tap that chose the answer would close the panel as well.
    this.scheduleOnce(() => (this.isWrong = true), 0.1);
  }

  // ---- the end

  private settle(type: number): void {
    this.ended = true;
    if (this.event) this.father?.reqTravelGridEvent?.(this.event.idx, type);
  }
  private leave(): void {
    if (this.ended) return;
    this.settle(TRAVEL_GRID_EVENT_NO_DISPOSE);
    this.hide();
  }
  private end(): void {
    this.choices(false);
    this.settle(TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE + this.reached - 1);
    this.scheduleOnce(() => this.hide(), FAREWELL);
  }
}
