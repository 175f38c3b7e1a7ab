import { getNumberValue, getStringValue } from '../data/configdata';
import { getCurrentLv } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Align, Component, call, type Label, moveTo, type Sprite, sequence } from '../engine';
import { showToast } from '../shell/toasts';
import { entryIcon } from './entryicon';
import { openingAt } from './openings';

const SLIDE_TAG = 1;

/** The level at which the next feature opens; 0 when nothing more does. An empty title ends what is announced. */
function nextOpening(level: number): number {
  for (let at = level + 1; getStringValue('userLevel', at, 'sys_title'); at++) if (openingAt(at)) return at;
  return 0;
}

/** A small board with the next feature that a higher level opens. */
export class funcopeninfo extends Component {
  funcicon!: Sprite;
  namelab!: Label;
  openconditionlab!: Label;
  private rest: number | null = null;
  private level = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, () => this.show(true), this);
  }

  /** Slides down to its place, unless it is to be there at once. */
  show(still = false): void {
    const level = nextOpening(getCurrentLv());
    this.level = level;
    this.node.active = level > 0;
    if (!level) return;
    this.namelab.text = getStringValue('userLevel', level, 'sys_title');
    this.openconditionlab.text = getStringValue('userLevel', level, 'sys_condition');
    this.funcicon.picture = entryIcon(getNumberValue('userLevel', level, 'pic_url'));
    if (still) return;
    const { node } = this;
    const place = node.getComponent(Align)!;
    const [from, way] = [(this.rest ??= place.bottom!), node.height + 10];
    node.stopActionByTag(SLIDE_TAG);
    place.set({ bottom: from });
    // It stays there when the window changes.
    const arrive = call(() => place.set({ bottom: from - way }));
    node.runAction(sequence(moveTo(0.3, node.x, node.y - way, 'backOut'), arrive), SLIDE_TAG);
  }
  /** What it will be good for. */
  onBtnClick(): void {
    showToast(getStringValue('userLevel', this.level, 'sys_desc'));
  }
}
