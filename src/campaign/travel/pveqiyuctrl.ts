import { getTips } from '../../data/configdata';
import { type Action, Component, type Label } from '../../engine';
import { simpleani } from '../../shell/widgets/simpleani';

/** Announces what is met on the way: a board swings in with a sign, and the name in up to four characters. */
export class pveqiyuctrl extends Component {
  /** Nothing for whoever always says the same. */
  namelab?: Label[];

  /** The number of the name; what has none says nothing. */
  setData(number: number): void {
    if (!number) return;
    const name = [...getTips(`eventname${number}`)];
    this.namelab?.forEach((label, i) => {
      label.text = name[i] ?? '';
      label.node.active = i < name.length;
    });
  }
  /** Lasts as long as the announcement. */
  createPreEventAction(clip: string): Action {
    return this.getComponent(simpleani)!.createTimeAnimation(clip, true);
  }
}
