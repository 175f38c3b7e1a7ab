import { cleared } from '../../art/doors';
import { MOON, ROOM, roomPicture } from '../../art/rooms';
import { shower } from '../../common/moment';
import { getStringValue } from '../../data/configdata';
import { ClipPlayer, fadeIn, type Label, type Node, type Picture } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { reveal } from './reveal';

const PATIENCE = 3;
/** Track of her face. */
const MOOD = 1;
/** Seconds for each character that she says. */
const LETTER = 0.1;
/** Characters in a line of hers, and after which of them a new one begins. */
const LINE = 9;
const PARTS = /[^，；：！？。]*[，；：！？。]|[^，；：！？。]+/g;

/** Breaks her words before she says them, so that none jumps to the next line; long ones into halves. */
export const inLines = (words: string): string =>
  (words.match(PARTS) ?? [])
    .flatMap((part) => {
      const length = Math.ceil(part.length / Math.ceil(part.length / LINE));
      return part.match(new RegExp(`.{1,${length}}[，；：！？。]?`, 'g')) ?? [];
    })
    .join('\n');

/** A new beauty introduces herself among falling petals, with a word of her own. */
export class petals extends reveal {
  deslab!: Label;
  /** Her words stand on it. */
  paper!: Node;
  /** Fly from her sleeves when she smiles. */
  joy!: readonly Node[];
  private quote = '';
  private isTyping = false;
  private untilLetter = 0;

  override setBeautyName(name?: string): void {
    super.setBeautyName(name);
    this.quote = inLines(getStringValue('beautybase', this.beautyid, 'quote')) || this.quote;
    this.deslab.text = '';
    this.paper.opacity = 0;
  }
  protected override onNamed(): void {
    this.scheduleOnce(() => (this.canhide = true), PATIENCE);
    resmanager.loadPrefabAsyn('effect/obtain', (prefab) => {
      if (!this.isValid) return;
      const seal = this.node.getChild('obtain') ?? prefab();
      if (!seal.parent) this.node.addChild(seal);
      seal.getComponent(ClipPlayer)?.play('obtain');
    });
  }
  /** She receives at home, before her round window. */
  protected override ground(): Picture {
    return cleared(roomPicture(this.beautyid, false), MOON.x - ROOM.left);
  }
  protected override onStanding(): void {
    this.isTyping = this.quote.length > 0;
    if (this.isTyping) this.paper.runAction(fadeIn(0.12));
    this.actor?.play('greet');
    this.actor?.queue('idle', true);
    this.actor?.play('mood_calm', true, MOOD);
  }
  /** With the last word. */
  private smile(): void {
    this.actor?.play('mood_smile', true, MOOD);
    for (const petals of this.joy) petals.runAction(shower());
  }
  override update(dt: number): void {
    if (!this.isTyping) return;
    for (this.untilLetter -= dt; this.untilLetter <= 0 && this.isTyping; this.untilLetter += LETTER) this.sayOn();
    if (!this.isTyping) this.smile();
  }
  private sayOn(): void {
    const said = this.deslab.text.length + 1;
    this.deslab.text = this.quote.slice(0, this.quote[said] === '\n' ? said + 1 : said);
    this.isTyping = this.deslab.text.length < this.quote.length;
  }
}
