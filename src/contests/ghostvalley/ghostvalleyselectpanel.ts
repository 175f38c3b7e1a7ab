import { openGuide } from '../../common/innerguide';
import { getTips } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import { getProfileDb, getSecrtTally } from '../../data/datamanager';
import { getWeekendDay } from '../../data/times';
import { type Button, type ClickEvent, fadeTo, type Label, type Node, repeat, sequence } from '../../engine';
import { showScene } from '../../shell/navigation';
import { getChineseNumber } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { daysOf, isForClimber } from './towers';

/** Side by side; the guide that leads into one of them has a step for each. */
const towers = [
  { name: 'waterbtn', kind: ATT_TYPE.ATT_WATER },
  { name: 'firebtn', kind: ATT_TYPE.ATT_FIRE },
  { name: 'woodbtn', kind: ATT_TYPE.ATT_WOOD },
] as const;
const SCENE = 'GhostValleyScene';
const [CHOICE, TOWER] = [50, 51];
const PRESSED = 0.95;
/** What Sunday is called when days are counted. */
const SUNDAY = 100;

interface Door {
  readonly enterbtn: Button;
  readonly timelabel: Label;
  readonly timebg: Node;
  readonly blacklayer: Node;
}

/** Breathes, so that one sees where to go. */
function pulse(node: Node): void {
  node.runAction(repeat(sequence(fadeTo(1, 180), fadeTo(1, 255))));
}

/** The door to the valley: the whole of it every day, and its towers of water, fire and wood on theirs. */
export class ghostvalleyselectpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  mainbtn!: Node;
  doors!: readonly Door[];

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private loadInfo(): void {
    for (const node of [this.mainbtn, ...this.doors.map(({ enterbtn }) => enterbtn.node)]) {
      node.stopAllActions();
      node.opacity = 255;
    }
    pulse(this.mainbtn);
    for (const [i, { enterbtn, timelabel, timebg, blacklayer }] of this.doors.entries()) {
      const days = daysOf(towers[i].kind);
      const isOpen = days.includes(getWeekendDay());
      timelabel.text = getTips('openeveryweek', days.map((day) => getChineseNumber(day || SUNDAY)).join('/'));
      timebg.active = blacklayer.active = !isOpen;
      enterbtn.zoom = isOpen ? PRESSED : 1;
      if (isOpen) pulse(enterbtn.node);
    }
    const first = towers.findIndex(({ kind }) => isForClimber(kind));
    if (first >= 0) this.checkNewguideAttrGhost(first);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnclose') return this.hide();
    if (name === 'mainbtn') return showScene(SCENE);
    const i = towers.findIndex((tower) => tower.name === name);
    const door = this.doors[i];
    if (door?.blacklayer.active) showToast(door.timelabel.text);
    else if (door) showScene(SCENE, { data: { atttype: towers[i].kind } });
  }

  // ---- the first visit

  /** Whoever has never been led into a tower is shown the first that is open and lets in one of his people, while he has a tally for it. */
  private checkNewguideAttrGhost(first: number): void {
    const seen = getProfileDb()?.stsysguiderecorddb?.msysguiderecord ?? {};
    if (!getSecrtTally() || towers.some((_, i) => seen[100 * CHOICE + i + 1] !== undefined)) return;
    this.scheduleOnce(() => this.lead(first), 0.3);
  }
  private lead(index: number): void {
    const { father } = this;
    if (!father) return;
    // The guide covers the whole scene, but knows only this panel.
    const host = {
      node: father.node,
      insideTarget: () => this.doors[index].enterbtn.node,
      onPanelRemoveEvent: () => showScene(SCENE, { data: { indeguideid: TOWER, atttype: towers[index].kind } }),
    };
    void openGuide(host, CHOICE, { insideStep: index + 1 });
  }
}
