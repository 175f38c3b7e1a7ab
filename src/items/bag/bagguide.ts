import type { dialawardpanel } from '../../common/dialawardpanel';
import type { newguide } from '../../common/newguide';
import { getDataBy1Key } from '../../data/configdata';
import { getCurrentLv, getGuideValue, setGuideValue } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { Component, type Node } from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { openPanel, panelOf } from '../../shell/openpanel';
import { shell } from '../../shell/shell';
import { checkCanCompose } from './baglist';
import { type bagscene, COMPOSE } from './bagscene';
import type { itemcomposepanel } from './itemcomposepanel';

const GUIDE = 'common/newguide';
const AWARDS = 'luckdial/dialawardpanel';
const ON_TOP = 999;
/** The scene has settled. */
const SETTLED = 0.3;
const PAUSE = 0.2;
/** The lesson about putting things together. */
const LESSON = 19;

/** Shows new players how keepsakes are put together, and where things are used for the first time. */
export class bagguide extends Component {
  private guideid = 0;
  private step = 0;
  private isPointing = false;

  private get bag(): bagscene {
    return this.getComponent<bagscene>('bagscene')!;
  }
  private get composing(): itemcomposepanel | null {
    return panelOf<itemcomposepanel>(this.bag, COMPOSE);
  }

  begin(): void {
    this.scheduleOnce(() => this.point(), SETTLED);
    const { enable, type, data } = shell.SceneData;
    const guideid = Number((data as { indeguideid?: number } | null | undefined)?.indeguideid);
    if (!enable || type !== GuideSceneType.BagFirstGuide || !guideid) return;
    // Whoever has put everything together by himself has learned it.
    const { chosen } = this.bag.list;
    if (guideid === LESSON && !(chosen && checkCanCompose(chosen.itemCF))) return;
    this.guideid = guideid;
    this.step = 1;
    this.scheduleOnce(this.show, SETTLED);
  }

  // ---- a finger on the use button

  private point(): void {
    this.isPointing = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_BAG_FIRST);
    if (this.isPointing) commonprefabmanager.createClickGuide(this.bag.card.btnUse.node, 0, 0, 1, true);
  }
  forgetFinger(): void {
    if (!this.isPointing) return;
    this.isPointing = false;
    commonprefabmanager.removeClickGuide(this.bag.card.btnUse.node);
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_BAG_FIRST, true);
  }

  // ---- the lesson, step by step

  private readonly show = async (): Promise<void> => {
    if (this.step > getDataBy1Key('insidenewguide', this.guideid).length) return;
    const panel = await openPanel<newguide>(this.bag, GUIDE, this.guideid, { insideStep: this.step });
    if (panel) panel.node.zIndex = ON_TOP;
  };

  /** The player has touched what the step pointed at. */
  follow(): void {
    const panel = panelOf<newguide>(this.bag, GUIDE);
    if (!panel || !this.guideid) return;
    this.step = panel.insideStep;
    const waits = this.guideid === LESSON && this.perform(this.step);
    this.step++;
    if (!waits) this.scheduleOnce(this.show, PAUSE);
  }
  /** True when the next step waits for the server. */
  private perform(step: number): boolean {
    const { bag, composing } = this;
    const item = bag.list.chosen?.itemCF;
    if (step === 1 && item) bag.openCompose(item);
    if (step === 2) composing?.selectCountCtrl.onBtnClickMax(undefined, true);
    if (step === 3 && item && composing) bag.reqCompose(item, composing.selectCountCtrl.current);
    if (step === 4) panelOf<dialawardpanel>(bag, AWARDS)?.hide();
    if (step === 5) bag.leave();
    return step === 3;
  }
  onComposed(): void {
    if (this.guideid === LESSON) void this.show();
  }

  /** What the finger has to lie on, wherever the layout puts it. */
  targetOf(guideId: number, step: number): Node | null {
    if (guideId !== LESSON) return null;
    const { bag, composing } = this;
    const targets = [
      bag.card.btnUse.node,
      composing?.selectCountCtrl.btnmax,
      composing?.btnCompose.node,
      null,
      bag.node.find('closebtn'),
    ];
    return targets[step - 1] ?? null;
  }
}
