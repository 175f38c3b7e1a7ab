import { getStringValue } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import { postEffect } from '../../shell/music';

const FIRST_BEAUTY = 30_000;
/** Every beauty has ten lines in the table of talks; the last is for her third cup. */
const lineOf = (beauty: number): number => 1000 + (beauty - FIRST_BEAUTY) * 10 + 9;

/** A board with what she says when she has had enough. */
export class tipsywords extends Component {
  lblWords!: Label;

  say(beauty: number): void {
    this.lblWords.text = getStringValue('beautytalk', lineOf(beauty), 'dialogue');
    postEffect(`beautysound_${getStringValue('beautytalk', lineOf(beauty), 'sound')}`);
  }
}
