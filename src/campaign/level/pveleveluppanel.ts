import { getNumberValue, getRowNum, getStringValue } from '../../data/configdata';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { delay, fadeIn, type Label, type Node, sequence } from '../../engine';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { pvelvuptaskitem } from './pvelvuptaskitem';

const SHOWN = 3;
/** The levels stand here when nothing is to be listed. */
const ALONE = -120;

const opens = (level: number): boolean => !['', '0'].includes(getStringValue('userLevel', level, 'sys_title'));

/** The player has risen: from which level to which, and what opens next. */
export class pveleveluppanel extends panelbase {
  override bHideClickOut = true;
  tasknode!: Node;
  beforelvlab!: Label;
  curlvLab!: Label;
  topnode!: Node;
  undernode!: Node;
  underbg!: Node;
  aninode!: simpleani;
  buildItem?: Prefab;

  /** The first of the listed levels that is reached and has a guide; 0 for none. The owner reads it when the panel has gone. */
  curOpenSysLv = 0;
  private before = 0;
  private now = 0;
  private top: number | null = null;

  override show(father: PanelOwner | null, before: number, now: number): void {
    super.show(father);
    this.before = before;
    this.now = now;
    this.curOpenSysLv = 0;
    this.beforelvlab.text = String(before);
    this.curlvLab.text = String(now);
    postEffect('systemunlock');
    this.aninode.playAni('shengji');
    this.underbg.opacity = 0;
    this.underbg.runAction(sequence(delay(0.1), fadeIn(0.3)));

    const levels: number[] = [];
    for (let level = before + 1; level < getRowNum('userLevel') && levels.length < SHOWN; level++)
      if (opens(level)) levels.push(level);
    for (const old of [...this.tasknode.children]) old.destroy();
    for (const [i, level] of levels.entries()) this.list(level, i + 1);
    this.undernode.active = levels.length > 0;
    this.top ??= this.topnode.y;
    this.topnode.y = levels.length ? this.top : ALONE;
  }
  private list(level: number, place: number): void {
    const node = this.buildItem!();
    this.tasknode.addChild(node);
    const reached = level <= this.now;
    node.getComponent<pvelvuptaskitem>('pvelvuptaskitem')!.setData(level, reached, place);
    if (reached && !this.curOpenSysLv && getNumberValue('userLevel', level, 'guide_id') > 0) this.curOpenSysLv = level;
  }
  override hide(): void {
    if (this.bExit) return;
    super.hide(true);
    postEvent(userEvent.lvuppopfirstcharge, { beforeLv: this.before, curLv: this.now });
  }
}
