import { beckon } from '../../common/beckon';
import { characterfullbody } from '../../common/characterfullbody';
import type { item } from '../../common/item';
import type { RowObject } from '../../data/config/rows';
import { getTravelBeautyConversation, getTravelRandGrid } from '../../data/configdata';
import { getBeautyName, type TravelEvent } from '../../data/datamanager';
import { type Button, type ClickEvent, fetchFile, type Label, moveTo, type Node, type RichText } from '../../engine';
import { TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE, TRAVEL_GRID_EVENT_NO_DISPOSE } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/widgets/cells';
import type { progressbar } from '../../shell/widgets/progressbar';

const STEP = 10;
const FAREWELL = 2;
/** Where she stands while the answers are beside her, and while she has the last word. */
const PLACE = { beside: -330, middle: 0 };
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

type Speak = (figure: number, name: string, words: string) => void;
type Select = (a: string, b: string, heard: (answer: Answer) => void) => void;
/** A talk in a file of its own: it says sentence after sentence, and may end with a question that has two answers. */
export type Script = (speak: Speak, select: Select) => void;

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
  /** Both of them, on their board. */
  promised!: Node;
  /** Shown while a tap goes on. */
  nexttipsnode!: Node;
  make!: { readonly gift: Prefab };

  private event: TravelEvent | null = null;
  private talk: RowObject = {};
  private milestones: Milestone[] = [];
  private line = 0;
  private progress = 0;
  private ended = false;
  /** What a tap anywhere does, unless an answer is awaited. */
  private next: (() => void) | null = null;
  /** Who has asked, if it wasn't the beauty on the way. */
  private heard: ((answer: Answer) => void) | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.next?.());
    beckon(this.nexttipsnode);
  }
  override show(father: PanelOwner | null, event: TravelEvent | null = null): void {
    super.show(father, true, true);
    if (event) this.loadTravelBeautyEvent(event);
  }

  loadTravelBeautyEvent(event: TravelEvent): void {
    const row = getTravelRandGrid(event.irandtype, event.irandidx);
    const beauty = Number(row?.id);
    const talk = getTravelBeautyConversation(beauty, Number(row?.part));
    Object.assign(this, { event, line: 0, progress: 0, ended: false, heard: null });
    if (!row || !talk) return this.hide();
    this.talk = talk;
    this.milestones = row.strategy_award.split('|').map((entry) => {
      const [progress, id, count] = entry.split(':').map(Number);
      return { progress, id, count };
    });
    this.stage.getComponent(characterfullbody)!.setCharacterID(beauty, this.stage);
    this.lblName.text = getBeautyName(beauty);
    this.promised.active = true;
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
    this.stand(PLACE.beside);
    this.await(null);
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
    if (this.ended || this.next) return;
    const answer = event.target === this.buttonA.node ? 'A' : 'B';
    if (this.heard) {
      this.hide();
      this.heard(answer);
    } else if (event.target === this.buttonC.node) this.end();
    else this.answer(answer);
  }
  private answer(answer: Answer): void {
    if (answer === this.part('answerWhenSelectA')) {
      this.progress += STEP;
      this.showMilestones();
      return this.nextLine();
    }
    this.choices(false);
    this.lblSpeakWords.text = this.talk.answerWhenSelectB;
    this.stand(PLACE.middle);
    // Set a little later, or the tap that chose the answer would close the panel as well.
    this.scheduleOnce(() => this.await(() => this.leave()), 0.1);
  }
  private stand(x: number): void {
    this.stage.stopAllActions();
    this.stage.runAction(moveTo(0.2, x, this.stage.y, 'quadOut'));
  }
  private await(next: (() => void) | null): void {
    this.next = next;
    this.nexttipsnode.active = next !== null;
  }

  // ---- a talk in a file of its own

  async loadScript(load: () => Promise<{ default: Script }>): Promise<void> {
    const { default: script } = await fetchFile(load);
    if (!this.isShowing()) return;
    const sentences: Parameters<Speak>[] = [];
    const questions: Parameters<Select>[] = [];
    script(
      (...sentence) => void sentences.push(sentence),
      (...question) => void questions.push(question),
    );
    Object.assign(this, { event: null, ended: false, heard: null });
    this.promised.active = false;
    this.tell(sentences, questions.at(-1));
  }
  /** The first of the sentences; a tap leads to the next one, and the last may ask for an answer. */
  private tell([sentence, ...others]: Parameters<Speak>[], question?: Parameters<Select>): void {
    if (!sentence) return this.hide();
    const [figure, name, words] = sentence;
    const asks = question && !others.length;
    this.stage.getComponent(characterfullbody)!.setCharacterID(figure, this.stage);
    this.stand(asks ? PLACE.beside : PLACE.middle);
    this.lblName.text = name;
    this.lblSpeakWords.text = words;
    this.choices(false);
    this.await(asks ? null : () => this.tell(others, question));
    if (!asks) return;
    const [a, b, heard] = question;
    this.heard = heard;
    for (const [button, text] of [
      [this.buttonA, a],
      [this.buttonB, b],
    ] as const) {
      button.node.active = true;
      setButtonString(button, text);
    }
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
