/*
 * Draws one book and lets the player learn it. setData() derives the state from two questions,
 * whether the book is owned and whether the school's prestige has reached the book's level, and
 * sets inks, pictures and button to match. A tap on the study button goes to reqStudy(), a tap
 * elsewhere shows the skill. After the answer the item draws itself again with the same values and
 * then tells the callback.
 */
import { getRowObject, getTips } from '../../data/configdata';
import { getEsotericaInfo, getSchoolPrestigeLevel, getSchoolPrestigeTips } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { type Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { skillPicture, skillRing } from '../../generals/growth/skilltexts';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getCanvas } from '../../shell/navigation';

/** What is written on the cover and on the slip, by the level of the book. */
const INKS = [
  ['#31504D', '#587363'],
  ['#3A4D67', '#396479'],
  ['#46384D', '#684981'],
  ['#634726', '#D8B63C'],
] as const;

/** One book of a school: still closed, ready to be learned, or learned. */
export class esotericastudyitem extends Component {
  cover!: Sprite;
  /** By level. */
  covers!: readonly Picture[];
  light!: Node;
  skillicon!: Sprite;
  circle!: Sprite;
  namelab!: Label;
  tipframe!: Sprite;
  /** By level: the last one is written in gold. */
  frames!: readonly Picture[];
  tiplab!: Label;
  learnednode!: Node;
  studybtn!: Button;

  private schoolid = 1;
  private esotericaid = 0;
  private level = 1;
  private onLearned: ((book: number) => void) | null = null;

  setLearnSuccessCallback(run: (book: number) => void): void {
    this.onLearned = run;
  }

  setData(school: number, book: number, level: number): void {
    const skill = getRowObject('petskillbase', book);
    if (!skill) return;
    Object.assign(this, { schoolid: school, esotericaid: book, level });
    // Levels count from 1 and the looks from 0, so level 3 takes look 2. A level without inks of
    // its own, such as 0 or 5, falls back to look 0.
    const look = INKS[level - 1] ? level - 1 : 0;
    const [nameInk, tipInk] = INKS[look];
    // Takes off the title marks around the name, the first of each kind.
    this.namelab.text = skill.skill_name.replace('《', '').replace('》', '');
    this.namelab.node.color = nameInk;
    this.circle.picture = skillRing(book);
    this.skillicon.picture = skillPicture(book);
    this.cover.picture = this.covers[look];
    this.tiplab.text = getSchoolPrestigeTips(level) + getTips('canlearn');
    this.tiplab.node.color = tipInk;
    const isLearned = getEsotericaInfo(book) !== null;
    // At prestige level 2 the books of levels 1 and 2 are open, and that of level 3 shows the slip
    // with the level it needs.
    const isOpen = level <= getSchoolPrestigeLevel(school);
    // Being learned isn't enough for the mark: a book above the school's present level shows the
    // slip instead.
    this.learnednode.active = isLearned && isOpen;
    this.tipframe.node.active = !isOpen;
    this.tipframe.picture = this.frames[look];
    // Light and button share one condition, so a book glows exactly when it can be learned.
    this.light.active = this.studybtn.interactable = isOpen && !isLearned;
  }

  onClickEvent({ target }: ClickEvent): void {
    postEffect(GXMusic.Tap);
    if (target === this.studybtn.node) this.reqStudy();
    else commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.esotericaid, { skill: true });
  }
  reqStudy(): void {
    // Kept from before the request, because setData() could give this item another book until the
    // answer comes.
    const { schoolid, esotericaid, level } = this;
    ask(cmd.CMD_STUDY_ESOTERICA, { isect: schoolid, iesotericaid: esotericaid }, () => {
      if (!this.isValid) return;
      // Drawing again asks getEsotericaInfo anew, which is how the item turns from ready to
      // learned.
      this.setData(schoolid, esotericaid, level);
      this.onLearned?.(esotericaid);
    });
  }
}
