import { getTips } from '../../data/configdata';
import { getSkillName } from '../../data/datamanager';
import { Component, call, delay, fadeIn, fadeOut, type Label, scaleTo, sequence, together } from '../../engine';

/** A skill has been learned, or has risen: its name sweeps over the panel. */
export class trialskill extends Component {
  numlab!: Label;
  namelab!: Label;
  tiplab!: Label;

  /** A book that has just been learned. */
  setSchoolData(book: number): void {
    this.setData('', book);
    this.tiplab.text = getTips('successlearnthisskill');
  }
  setData(text: string, skill: number): void {
    this.numlab.text = text;
    this.tiplab.text = '';
    this.namelab.text = getSkillName(skill);
  }

  play(): void {
    const { node } = this;
    node.stopAllActions();
    Object.assign(node, { active: true, opacity: 0, scale: 1.5 });
    const gone = call(() => {
      node.active = false;
    });
    node.runAction(sequence(together(fadeIn(0.2), scaleTo(0.3, 1, 1, 'backOut')), delay(1.1), fadeOut(0.35), gone));
  }
}
