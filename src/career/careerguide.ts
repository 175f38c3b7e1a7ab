import type { commonawardpanel } from '../common/commonawardpanel';
import { innerguide, inPanel, lessonFor } from '../common/innerguide';
import { GuideSceneType } from '../data/guidekeys';
import type { Node } from '../engine';
import { backScene } from '../shell/navigation';
import type { careerscene } from './careerscene';
import { Piece } from './careertypes';

const LESSON = 9;
const SETTLED = 0.5;
const PAUSE = 0.3;

/** Leads a new player through the first task, its box, and the first official class. */
export class careerguide extends innerguide<careerscene> {
  /** What closes again when the guide has shown it. */
  preview: commonawardpanel | null = null;
  private opensBox = false;

  constructor(scene: careerscene) {
    super(scene, {}, { pause: PAUSE });
  }
  welcome(): void {
    const lesson = lessonFor(GuideSceneType.CareerFirstGuide);
    if (lesson) this.scene.scheduleOnce(() => this.begin(lesson), SETTLED);
  }

  private get task(): Node | undefined {
    const task = this.scene.daily.list.getListItem(0)?.node;
    return task?.find('btn') ?? task;
  }
  private get rank(): Node | undefined {
    return this.scene.classes.list.getListItem(0)?.node;
  }
  protected override readonly lessons = {
    [LESSON]: [
      { at: () => this.task, awaits: () => this.scene.daily.setDailyTaskNewguideStep(1) },
      // Only if there is a second award: without one the button would lead out of the lesson.
      {
        at: () => this.task,
        isVain: () => !this.scene.daily.canClaim(1),
        awaits: () => this.scene.daily.setDailyTaskNewguideStep(1),
      },
      // Only if the box can be opened.
      {
        at: () => this.scene.daily.boxes[0]?.node,
        isVain: () => !this.scene.daily.canOpen(0),
        run: () => {
          this.opensBox = true;
          this.scene.daily.clickDailyBox(0);
        },
      },
      { at: () => this.preview?.node.find('certainbtn'), isVain: () => !this.opensBox, run: () => this.putAway() },
      { at: () => this.scene.toggles[1]?.node, run: () => this.scene.open(Piece.classes) },
      { at: () => this.rank?.find('btnGet'), awaits: () => this.scene.classes.setCareerGetLvAwardGuide() },
      { at: () => this.rank?.find('btnGetGold'), run: () => this.scene.classes.setCareerGetDayAwardGuide() },
      { at: 'btnClose', run: () => backScene() },
    ],
  };
  private putAway(): void {
    this.preview?.hide();
    inPanel('luckdial/dialawardpanel', (panel) => panel.hide())(this.scene);
  }
}
