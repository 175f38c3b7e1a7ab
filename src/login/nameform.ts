import { namedice } from '../common/namedice';
import { getTips } from '../data/configdata';
import { Component, call, delay, type EditBox, fadeIn, type Node, sequence } from '../engine';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import { checkWord } from '../shell/webpage';

/** A confession that only lacks its name; the dice know some. */
export class nameform extends Component {
  nodeInputName!: Node;
  editBox!: EditBox;
  /** Called with the new name once it has passed the check for forbidden words. */
  onSigned?: (name: string) => void;
  private dice: namedice | null = null;

  override onLoad(): void {
    this.dice = new namedice(this.editBox, false);
  }

  createInputNameAction(): void {
    this.node.active = true;
    this.nodeInputName.opacity = 0;
    const suggest = call(() => this.dice?.reqGetRandNameList());
    this.nodeInputName.runAction(sequence(delay(0.2), fadeIn(0.5), suggest));
  }
  readonly taps: Taps = {
    btnRandomSignOne: () => this.dice?.roll(),
    btnCreateRole: () => this.sign(),
  };
  private sign(): void {
    const name = this.editBox.text;
    if (!name.trim()) return showToast(getTips('pleaseinputnickname'));
    checkWord(name, (allowed) => {
      if (allowed) this.onSigned?.(name);
      else showToast(getTips('notvalidstring'));
    });
  }
}
