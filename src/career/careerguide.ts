import type { commonawardpanel } from '../common/commonawardpanel';
import type { dialawardpanel } from '../common/dialawardpanel';
import type { newguide } from '../common/newguide';
import { getDataBy1Key } from '../data/configdata';
import { GuideSceneType } from '../data/guidekeys';
import { Component, type Node } from '../engine';
import { backScene } from '../shell/navigation';
import { openPanel, panelOf } from '../shell/openpanel';
import { shell } from '../shell/shell';
import type { careerscene } from './careerscene';
import { Piece } from './careertypes';

const GUIDE = 'common/newguide';
const AWARDS = 'luckdial/dialawardpanel';
const ON_TOP = 999;
const PAUSE = 0.3;
const SETTLED = 0.5;

/** Leads a new player through the first task, its box, and the first official class. */
export class careerguide extends Component {
  /** What closes again when the guide has shown it. */
  preview: commonawardpanel | null = null;

  private guideid = 0;
  private step = 0;
  private get scene(): careerscene {
    return this.getComponent<careerscene>('careerscene')!;
  }

  begin(): void {
    const { enable, type, data } = shell.SceneData;
    const guideid = Number((data as { indeguideid?: number } | null | undefined)?.indeguideid);
    if (!enable || type !== GuideSceneType.CareerFirstGuide || !guideid) return;
    Object.assign(this, { guideid, step: 1 });
    this.scheduleOnce(this.show, SETTLED);
  }
  private readonly show = async (): Promise<void> => {
    if (!this.step || this.step > getDataBy1Key('insidenewguide', this.guideid).length) return;
    const panel = await openPanel<newguide>(this.scene, GUIDE, this.guideid, { insideStep: this.step });
    if (panel) panel.node.zIndex = ON_TOP;
  };

  /** The player has touched what the step pointed at. */
  follow(): void {
    const panel = panelOf<newguide>(this.scene, GUIDE);
    if (!panel || !this.guideid) return;
    this.step = panel.insideStep;
    const waits = this.perform(this.step);
    this.step++;
    if (!waits) this.scheduleOnce(this.show, PAUSE);
  }
  /** True when the next step waits until the award has come. */
  private perform(step: number): boolean {
    const { daily, classes } = this.scene;
    if (step === 1) return daily.setDailyTaskNewguideStep(1);
    // A second award where there is one; nobody is sent away in the middle of the lesson.
    if (step === 2) return daily.canClaim(1) && daily.setDailyTaskNewguideStep(1);
    if (step === 3) daily.clickDailyBox(0);
    if (step === 4) {
      this.preview?.hide();
      panelOf<dialawardpanel>(this.scene, AWARDS)?.hide();
    }
    if (step === 5) this.scene.open(Piece.classes);
    if (step === 6) return classes.setCareerGetLvAwardGuide();
    if (step === 7) classes.setCareerGetDayAwardGuide();
    if (step === 8) backScene();
    return false;
  }
  /** What the guide may have waited for has come. */
  goOn(): void {
    if (this.guideid) void this.show();
  }

  /** What the finger has to lie on, wherever the layout puts it. */
  targetOf(step: number): Node | null {
    const { daily, classes, toggles, node } = this.scene;
    const task = daily.list.getListItem(0)?.node;
    const rank = classes.list.getListItem(0)?.node;
    const targets = [
      task?.find('btn') ?? task,
      task?.find('btn') ?? task,
      daily.boxes[0]?.node,
      this.preview?.node.find('certainbtn'),
      toggles[1]?.node,
      rank?.find('btnGet'),
      rank?.find('btnGetGold'),
      node.find('btnClose'),
    ];
    return targets[step - 1] ?? null;
  }
}
