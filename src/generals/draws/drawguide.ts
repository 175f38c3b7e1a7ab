import type { newguide } from '../../common/newguide';
import { getDataBy1Key } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { Component, type Node } from '../../engine';
import { LOTTERY_ADVANCED_WANTED, LOTTERY_PRIMARY_WANTED } from '../../proto';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { sceneData, shell } from '../../shell/shell';
import type { drawgeneral1 } from './drawgeneral1';
import type { wantedscene } from './wantedscene';

const GUIDE = 'common/newguide';
const REVEAL = 'wantedscene/drawgeneral1';
/** Above the sheets and whom they bring. */
const ON_TOP = 1999;
/** Seconds for which a new player just looks at whom he has found. */
const WONDER = 3;

type Deed = 'old' | 'golden' | 'again' | 'close' | 'back';

/** What a touch of the guide's target does, step by step, by the guide's number. */
const lessons: Readonly<Record<number, Readonly<Record<number, Deed>>>> = {
  16: { 1: 'old' },
  17: { 2: 'golden' },
  29: { 1: 'golden', 2: 'again', 3: 'close', 4: 'back' },
  30: { 1: 'golden', 2: 'close', 3: 'back' },
  40: { 1: 'golden' },
};
/** Guides whose next step waits until the player has seen the result. */
const patient = [29, 30];

/** Shows a new player how posters are torn. */
export class drawguide extends Component {
  isNewguide = false;
  /** A tap beside the sheet doesn't put it back. */
  newguideCannothide = false;
  private guideid = 0;
  private guideStep = 1;
  private scene!: wantedscene;

  begin(scene: wantedscene): void {
    this.scene = scene;
    const data = shell.SceneData.type === GuideSceneType.WantedFirstGuide ? sceneData<{ indeguideid?: number }>() : null;
    const wanted = Number(data?.indeguideid);
    if (!data || !wanted) return;
    this.isNewguide = true;
    this.guideStep = wanted < 100 ? 1 : wanted % 100;
    this.guideid = data.indeguideid = wanted < 100 ? wanted : Math.floor(wanted / 100);
    this.showNewGuiPanel();
  }
  private readonly showNewGuiPanel = (): void =>
    void openPanel<newguide>(this.scene, GUIDE, this.guideid, { insideStep: this.guideStep }).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });

  onClosed(): void {
    const panel = panelOf<newguide>(this.scene, GUIDE);
    if (!panel || !this.isNewguide) return;
    [this.guideid, this.guideStep] = [panel.guideid, panel.insideStep];
    this.newguideCannothide = false;
    const deed = lessons[this.guideid]?.[this.guideStep];
    const waits = this.perform(deed) && patient.includes(this.guideid);
    if (!this.guideStep) return;
    this.guideStep++;
    if (!waits && this.hasStep) this.scheduleOnce(this.showNewGuiPanel, 0.2);
  }
  private get hasStep(): boolean {
    return this.guideStep <= getDataBy1Key('insidenewguide', this.guideid).length;
  }

  /** What the finger has to lie on, wherever the layout puts it. */
  targetOf(guideId: number, step: number): Node | null {
    const { walls, node } = this.scene;
    const reveal = panelOf<drawgeneral1>(this.scene, REVEAL);
    const targets: Readonly<Record<Deed, Node | null | undefined>> = {
      old: walls[LOTTERY_PRIMARY_WANTED - 1].sheet,
      golden: walls[LOTTERY_ADVANCED_WANTED - 1].sheet,
      again: reveal?.btnAgain.node,
      close: reveal?.btnConfirm.node,
      back: node.find('btnClose'),
    };
    const deed = lessons[guideId]?.[step];
    return (deed && targets[deed]) ?? null;
  }

  /** Whether a result will come of it. */
  private perform(deed: Deed | undefined): boolean {
    const reveal = panelOf<drawgeneral1>(this.scene, REVEAL);
    if (deed === 'old' || deed === 'golden') {
      this.scene.movePaperToCenter(deed === 'old' ? LOTTERY_PRIMARY_WANTED : LOTTERY_ADVANCED_WANTED);
      this.newguideCannothide = true;
      return true;
    }
    if (deed === 'close') reveal?.hide();
    if (deed === 'back') {
      // Whoever has been found wants to see the road.
      mirror.guidepve = true;
      backScene();
    }
    if (deed === 'again') reveal?.oneMoreTime();
    return deed === 'again' && reveal !== null;
  }

  /** The lesson goes on when the player has had a good look. */
  onResult(panel: drawgeneral1): void {
    if (!this.isNewguide) return;
    this.newguideCannothide = false;
    if (!patient.includes(this.guideid)) return;
    panel.isTaught = true;
    this.scheduleOnce(() => {
      panel.isTaught = false;
      panel.showButtons();
      if (this.hasStep) this.showNewGuiPanel();
    }, WONDER);
  }
}
