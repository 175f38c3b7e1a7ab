import { innerguide, type Lessons, lessonFor, type Step } from '../../common/innerguide';
import { Direction } from '../../data/constants';
import { getCurrentLv, getGeneralDb, getGuideValue, getOnLineList, mirror } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { ParamWrapper_SORP as cmd, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { canCallAnybody, canClassUp, canLevelUp, pupils } from '../dues';
import type { keepsakecombinepanel } from '../keepsake/keepsakecombinepanel';
import type { petmainscene } from './petmainscene';

const BEAUTY_TAB = 3;
const CALLING = 'pet/keepsakecombinepanel';
/** The lesson about calling generals by their keepsakes. */
const KEEPSAKES = 1;
/** The one in which the first beauty gets her place beside somebody. */
const COMPANION = 6;
/** The lessons about raising a general's level. */
const LEVELS = [21, 28];
const FIRST_COMPANION = 30005;
const BACK_ON_THE_ROAD = 48;

/** Calls a general by his keepsakes. The lesson goes on after he has been presented. */
const call: Step<petmainscene> = {
  at: 'btnCompound',
  isVain: () => !canCallAnybody(),
  awaits: (scene) => panelOf<keepsakecombinepanel>(scene, CALLING)?.callOne(() => scene.guide.goOn()) ?? true,
};
const openTraining: Step<petmainscene> = { at: 'trainbtn', run: (scene) => scene.isTraining || scene.switchTrain() };
/** Raises a level; left out when the general can't rise. The page of stars has an `upgradebtn`, too, hence the path. */
const train: Step<petmainscene> = {
  at: 'petupgradelv/upgradebtn',
  isVain: ({ curpetuid }) => !canLevelUp(curpetuid),
  awaits: ({ training }) => training.panel?.setNewguideUplv(),
};
const leave: Step<petmainscene> = { at: 'closebtn', run: () => backScene() };

const lessons: Lessons<petmainscene> = {
  [KEEPSAKES]: [
    { at: 'btnkeepsake', run: (scene) => void openPanel(scene, CALLING, true) },
    // Only one general is called in the lesson, even if there are keepsakes for more.
    call,
  ],
  [COMPANION]: [
    {
      at: 'moreinfobtn',
      run: (scene) => {
        // The list of those who are free opens, wherever the player has been before.
        mirror.noShowBeautyPanel = false;
        scene.doMove(Direction.Left, BEAUTY_TAB);
      },
    },
    {
      at: 'btnPutOn',
      run: (scene) => scene.details.panel?.reqBeautyChange(cmd.CMD_SET_BEAUTY, FIRST_COMPANION),
    },
    {
      at: 'closebtn',
      run: () => showScene('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: BACK_ON_THE_ROAD } }, true),
    },
  ],
  21: [
    openTraining,
    train,
    { at: 'rightchangebtn', run: (scene) => scene.guide.turnToPupil(scene.curpetuid) || scene.changePet(true) },
    train,
    { ...leave, run: (scene) => scene.isTraining && scene.switchTrain() },
    {
      ...leave,
      run: () => {
        // The city then leads on to the campaign.
        mirror.guidepve = true;
        backScene();
      },
    },
  ],
  28: [
    openTraining,
    train,
    train,
    {
      ...train,
      awaits: (scene) => {
        scene.forcebackscene = true;
        scene.training.panel?.setNewguideUplv();
      },
    },
  ],
};

/** Leads new players through their generals. */
export class petguide extends innerguide<petmainscene> {
  protected override readonly lessons = lessons;

  welcome(): void {
    const lesson = lessonFor(GuideSceneType.PetFirstGuide);
    if (!lesson) return;
    // Whoever has called them by himself has learned it.
    if (lesson === KEEPSAKES && !canCallAnybody()) return;
    // She is given to the strongest in the line-up who has no companion yet.
    const team = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {}).map(({ iid }) => getGeneralDb(iid));
    const [first] = team
      .filter((general) => general !== null)
      .filter(({ ibeautyid }) => !ibeautyid)
      .sort((a, b) => b.iscore - a.iscore);
    if (lesson === COMPANION && first) this.scene.list.changePet(this.scene.list.findPetIndex(first.igeneralinsid));
    if (!LEVELS.includes(lesson) || this.turnToPupil()) this.begin(lesson);
  }
  /** The least trained of the team, but not `except`; false when all of them have come as far as they can. */
  turnToPupil(except = 0): boolean {
    const { list } = this.scene;
    const level = (insId: number) => getGeneralDb(insId)?.shlvl ?? 0;
    const [pupil] = pupils()
      .filter((insId) => insId !== except)
      .sort((a, b) => level(a) - level(b));
    if (pupil) list.changePet(list.findPetIndex(pupil));
    return pupil !== undefined;
  }
  /** A newcomer's general can rise in class, and nobody has told him yet where. */
  isInviting(insId: number): boolean {
    const isNew = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_PET_UPGRADE_FIRST);
    return isNew && !this.scene.isTraining && canClassUp(insId);
  }
}
