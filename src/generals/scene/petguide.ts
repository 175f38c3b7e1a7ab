import type { newguide } from '../../common/newguide';
import { getDataBy1Key, getGenaralCollectList } from '../../data/configdata';
import { Direction } from '../../data/constants';
import { getCurrentLv, getGuideValue, getKeepSakeConbineData } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { Component, type Node } from '../../engine';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { makeCommAward, showCommAwardPanel } from '../../shell/factories';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { shell } from '../../shell/shell';
import { canClassUp, canLevelUp, pupils } from '../dues';
import type { petmainscene } from './petmainscene';

const GUIDE = 'common/newguide';
const ON_TOP = 999;
const PAUSE = 0.2;
const COLLECTION = 1;
const BEAUTY_TAB = 3;
/** The lesson about calling generals by their keepsakes. */
const KEEPSAKES = 1;
/** Those about levels. */
const LEVELS = [21, 28];
const FIRST_COMPANION = 30005;
const BACK_ON_THE_ROAD = 48;

/** Does a step for the player; true when the next one waits for what comes of it. */
type Step = (scene: petmainscene) => unknown;

/** Whether the keepsakes of somebody in the collection would call him. */
function isComplete(form: number): boolean {
  const [cost] = getKeepSakeConbineData(Math.floor(form / 10)) ?? [];
  return cost !== undefined && cost.total >= cost.consumeAmount;
}
/** Turns to somebody whose keepsakes are complete. */
const turnToNext: Step = ({ list }) => {
  const form = getGenaralCollectList().find(isComplete);
  if (form) list.turnTo(form);
};
/** Who comes is greeted before the lesson goes on. */
const compose: Step = (scene) => {
  const called = makeCommAward(scene.curpetuid, 1);
  scene.deeds.reqCompose(() =>
    showCommAwardPanel([called], () => {
      turnToNext(scene);
      scene.guide.advance();
    }),
  );
  return true;
};
const train: Step = (scene) => {
  scene.training.panel?.setNewguideUplv();
  return true;
};
const openTraining: Step = (scene) => {
  if (!scene.isTraining) scene.switchTrain();
};
const leave: Step = () => backScene();

const someoneWaits = (): boolean => getGenaralCollectList().some(isComplete);

/** What the steps of each guide do, in their order. */
const guides: Readonly<Record<number, readonly Step[]>> = {
  1: [
    (scene) => {
      scene.list.switchTab1(COLLECTION);
      turnToNext(scene);
    },
    compose,
    compose,
    leave,
  ],
  6: [
    (scene) => scene.doMove(Direction.Left, BEAUTY_TAB),
    (scene) => scene.details.panel?.reqBeautyChange(cmd.CMD_SET_BEAUTY, FIRST_COMPANION),
    () => showScene('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: BACK_ON_THE_ROAD } }),
  ],
  21: [openTraining, train, (scene) => scene.changePet(true), train, leave, leave],
  28: [
    openTraining,
    train,
    train,
    (scene) => {
      scene.forcebackscene = true;
      return train(scene);
    },
  ],
};

/** Stars have a button of that name, too. */
const UPGRADE = 'petupgradelv/upgradebtn';
/** The buttons that the steps are about; the others stay where the table says. */
const buttons: Readonly<Record<number, readonly string[]>> = {
  1: ['', '', '', 'closebtn'],
  6: ['moreinfobtn', '', 'closebtn'],
  21: ['trainbtn', UPGRADE, 'rightchangebtn', UPGRADE, 'closebtn', 'closebtn'],
  28: ['trainbtn', UPGRADE, UPGRADE, UPGRADE],
};

/** Leads new players through their generals, step by step. */
export class petguide extends Component {
  private guideid = 0;
  private step = 0;
  private get scene(): petmainscene {
    return this.getComponent<petmainscene>('petmainscene')!;
  }

  begin(guideid: number | undefined): void {
    const { enable, type } = shell.SceneData;
    if (!enable || type !== GuideSceneType.PetFirstGuide || !guideid) return;
    // Whoever has called them by himself has learned it.
    if (guideid === KEEPSAKES && !someoneWaits()) return;
    if (LEVELS.includes(guideid) && !this.turnToPupil()) return;
    this.guideid = guideid;
    this.step = 1;
    this.show();
  }
  /** Somebody of the team who can rise; false when all of them have come as far as they can. */
  private turnToPupil(): boolean {
    const { list, curpetuid } = this.scene;
    if (canLevelUp(curpetuid)) return true;
    const [pupil] = pupils();
    if (pupil) list.changePet(list.findPetIndex(pupil));
    return pupil !== undefined;
  }
  /** Nobody is shown a level that can't be had, nor asked to call somebody whose keepsakes are missing. */
  private isVain(): boolean {
    if (guides[this.guideid]?.[this.step - 1] === compose) return !someoneWaits();
    return buttons[this.guideid]?.[this.step - 1] === UPGRADE && !canLevelUp(this.scene.curpetuid);
  }
  private async show(): Promise<void> {
    while (this.isVain()) this.step++;
    if (this.step > getDataBy1Key('insidenewguide', this.guideid).length) return;
    const panel = await openPanel<newguide>(this.scene, GUIDE, this.guideid, { insideStep: this.step });
    if (panel) panel.node.zIndex = ON_TOP;
  }

  /** What the finger has to lie on, wherever the layout puts it. */
  targetOf(guideId: number, step: number): Node | null {
    const { list, node } = this.scene;
    if (guideId === 1 && step === 1) return list.tabs?.[COLLECTION].node ?? null;
    const path = buttons[guideId]?.[step - 1];
    return path ? node.find(path) : null;
  }
  /** The player has touched what the step pointed at. */
  follow(): void {
    const panel = panelOf<newguide>(this.scene, GUIDE);
    if (!panel || !this.guideid) return;
    const waits = guides[this.guideid]?.[panel.insideStep - 1]?.(this.scene);
    if (waits === true) return;
    this.step++;
    this.scheduleOnce(() => void this.show(), PAUSE);
  }
  /** What the last step waited for has happened. */
  advance(): void {
    if (!this.guideid) return;
    this.step++;
    void this.show();
  }

  /** A newcomer's general can rise in class, and nobody has told him yet where. */
  isInviting(insId: number): boolean {
    const isNew = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_PET_UPGRADE_FIRST);
    return isNew && !this.scene.isTraining && canClassUp(insId);
  }
}
