import { eventPicture } from '../../art/schools';
import { getAllData, getDataBy1Key, getRowObject, getTips, type RowObject } from '../../data/configdata';
import { getItemSpriteFrame, getSchoolEvent, getSchoolPrestigeLevel } from '../../data/datamanager';
import type { Label, Node, Sprite } from '../../engine';
import { ask, type Won } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_PRESTIGE_VALUE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';

/** With this standing the schools give more. */
const FULL_STANDING = 4;

interface Owner extends PanelOwner {
  loadInfo?(): void;
}
/** What one of the two answers says, and what it brings. */
interface AnswerWidgets {
  readonly text: Label;
  readonly icon: Sprite;
  /** Stands for the picture where prestige is won. */
  readonly title: Node;
  readonly award: Label;
}

/** The event in the words of the school; most stories are told where they have happened, some elsewhere. */
function storyOf(school: number, event: number): RowObject | undefined {
  const schools = [String(school), ...Object.keys(getAllData('schoolevent'))];
  return schools.flatMap((each) => getDataBy1Key('schoolevent', each)).find((row) => Number(row.event_id) === event);
}

/** Something has happened in the schools: a short story with two ways to end. The oldest comes first. */
export class schooleventpanel extends panelbase {
  declare father: Owner | null;
  countlab!: Label;
  picture!: Sprite;
  titlelab!: Label;
  storylab!: Label;
  costlab!: Label;
  answers!: readonly AnswerWidgets[];

  private schoolid = 1;
  private eventid = 0;

  override show(father: PanelOwner | null, school = 1): void {
    super.show(father);
    this.schoolid = school;
    this.loadInfo();
  }

  loadInfo(): void {
    const events = getSchoolEvent() ?? [];
    if (!events.length) return this.hide(true);
    this.eventid = events[0];
    const story = storyOf(this.schoolid, this.eventid);
    if (!story) return;
    this.countlab.text = `${getTips('remaindisposableeventamount')} ${events.length}`;
    this.picture.picture = eventPicture(Number(story.res_id));
    this.titlelab.text = story.title_des;
    this.storylab.text = story.trigger_event_des;
    for (const [i, id] of [story.answer_a, story.answer_b].entries())
      this.showAnswer(i, getRowObject('schooleventitem', Number(id)));
  }
  private showAnswer(index: number, row: RowObject | null): void {
    const { text, icon, title, award } = this.answers[index];
    const kind = getSchoolPrestigeLevel(this.schoolid) >= FULL_STANDING ? 'full' : 'normal';
    const item = Number(row?.[`${kind}_award_id`]) || 0;
    text.text = row?.trigger_item_des ?? '';
    award.text = `+${row?.[`${kind}_award_value`] ?? 0}`;
    icon.picture = getItemSpriteFrame(item);
    title.active = index === 1 && item === ITEMID_PRESTIGE_VALUE;
    icon.node.active = !title.active;
    if (index === 1) this.costlab.text = row?.item_value ?? '';
  }

  protected override readonly taps: Taps = {
    selectbtn1: () => this.reqDoEvent(0),
    selectbtn2: () => this.reqDoEvent(1),
  };
  /** Answered or not, `onDone` is told. */
  reqDoEvent(answer: 0 | 1, onDone?: () => void): void {
    const told = ({ vawardlist }: Won) => {
      if (!this.isValid) return;
      showAwardAction(vawardlist);
      this.father?.loadInfo?.();
      this.loadInfo();
    };
    const request = { ieventid: this.eventid, ieventtype: answer, isectid: this.schoolid };
    ask(cmd.CMD_DEAL_SECT_EVENT, request, told, { onDone });
  }
}
