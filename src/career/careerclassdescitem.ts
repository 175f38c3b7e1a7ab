/*
 * Draws one class with its privilege, lit or faded by isHeld.
 */
import { Component, type Label, type Node } from '../engine';

export interface PrivilegeEntry {
  readonly title: string;
  readonly text: string;
  readonly isHeld: boolean;
}

const [HELD, LOCKED] = ['#5A2A14', '#8F877A'];

/** A class and its privilege. */
export class careerclassdescitem extends Component {
  index = -1;
  lblTitle!: Label;
  lblText!: Label;
  /** Lit beside what the player holds. */
  lamp!: Node;

  updateItem(_index: number, { title, text, isHeld }: PrivilegeEntry): void {
    this.lblTitle.text = title;
    this.lblText.text = text;
    // Both cases set a value here and for the colours, so a cell that is filled again keeps
    // nothing of its last entry.
    this.lamp.opacity = isHeld ? 255 : 90;
    for (const { node } of [this.lblTitle, this.lblText]) node.color = isHeld ? HELD : LOCKED;
  }
}
