import type { RowObject } from '../data/config/rows';
import { getGuidance } from '../data/configdata';
import type { Label, Node, RichText } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { beckon } from './beckon';
import { figureOf } from './storyfigure';

/** A talk, a sentence for each tap. Its owner may act between two of them: hide it for a while, or send somebody else. */
export class guidance extends panelbase {
  posnode!: Node;
  namelab!: Label;
  contentlab!: RichText;
  nexttipsnode!: Node;

  /** Told the talk and the sentence that the player has read. */
  whenSentenceOver: ((talk: number, sentence: number) => void) | null = null;
  private sentences: readonly RowObject[] = [];
  private at = -1;
  private nickname = '';

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.goOn());
    beckon(this.nexttipsnode);
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
  }

  /** Nothing is said before the owner asks for the first sentence. */
  setGuidance(talk: number): void {
    this.sentences = getGuidance(talk);
    this.at = -1;
  }
  setPlayerNickname(nickname: string): void {
    this.nickname = nickname;
  }
  /** Who stands there: a general or a beauty; nobody for any other number. */
  setBodyImage(id = 0): void {
    this.posnode.destroyAllChildren();
    const figure = id > 20_000 ? figureOf(id) : null;
    if (figure) this.posnode.addChild(figure);
  }
  setVisible(visible: boolean): void {
    this.node.active = visible;
  }

  refreshNextContent(): void {
    this.setVisible(true);
    const sentence = this.sentences[++this.at];
    if (!sentence) return this.hide();
    const { roleid, rolename, content } = sentence;
    this.namelab.text = roleid === '0' ? this.nickname : roleid === '1' ? rolename : '';
    this.namelab.node.parent!.active = this.namelab.text !== '';
    this.contentlab.text = content;
  }
  private goOn(): void {
    const sentence = this.sentences[this.at];
    if (sentence) this.whenSentenceOver?.(Number(sentence.stepid), Number(sentence.talkid));
    if (this.node.active) this.refreshNextContent();
  }
}
