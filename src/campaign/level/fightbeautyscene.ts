import { innerguide, inPanel } from '../../common/innerguide';
import { getCommConfInt, getRowObject, getStringValue } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getMeiliValue, getProfileDb, getPveCurrentLevelData, ownBeauties } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Label, type Node, over, type ProgressBar } from '../../engine';
import { COMMCONF_BEAUTY_PVE_COEFFICIENT, PK_RET_FAIL } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { sceneData } from '../../shell/shell';
import type { pvebeautypanel } from './pvebeautypanel';
import { specialscene } from './specialscene';

const CHOICE = 'pve/pvebeautypanel';
const SINGLE_LINE = 1;
/** First somebody asks, then the player chooses; from here on the chosen ones answer. */
const Step = { Task: 1, Choice: 2, Answers: 3, End: 6 } as const;
const Guides = { Contest: 8, Lost: 36 } as const;
/** The contest explains itself in the land where it first comes up. */
const EXPLAINED = { record: 801, chapter: 4 };

/** A contest of charms: up to three beauties answer somebody's wish, and the server has decided how well. */
export class fightbeautyscene extends specialscene {
  progressnode!: Node;
  scoreprogress!: ProgressBar;
  scorelab!: Label;
  /** Shown beside a beauty whom the wish favours. */
  perlab!: Node;

  step: number = Step.Task;
  private total = 0;
  private beautylist: readonly number[] = [];

  private get row() {
    const { plotid } = sceneData<{ plotid: number }>() ?? { plotid: 0 };
    return getRowObject('pvebeauty', plotid);
  }

  override start(): void {
    super.start();
    this.runStep();
  }
  /** The picker's three places; an empty one is 0. */
  setBeautyList(slots: readonly number[]): void {
    this.beautylist = slots.filter((id) => id > 0);
  }
  getCurrentBeautyId(): number {
    return this.beautylist[this.step - Step.Answers] ?? 0;
  }

  private runStep(): void {
    const { step, row } = this;
    this.progressnode.active = step > Step.Choice;
    if (step === Step.Choice) {
      void openPanel<panelbase>(this, CHOICE, sceneData());
      return this.offerGuide();
    }
    const beauty = this.getCurrentBeautyId();
    if (step >= Step.End || (step >= Step.Answers && !beauty)) {
      const result = getUserDb('pkReport')?.shpkret ?? PK_RET_FAIL;
      return void commpanelmanager.showPveResultPanel(this, FightType.Pve, result, { hidePlayAgain: true });
    }
    if (!row) return this.goOn();
    if (step === Step.Task) return this.answer(Number(row.client_id), row.client_name, row.client_msg);
    this.count(beauty, row);
    this.answer(beauty, getStringValue('beautybase', beauty, 'name'), row[`beauty_${step - Step.Choice}`]);
  }
  private answer(npcid: number, name: string, content: string): void {
    void this.talk({ type: SINGLE_LINE, npcid, name, content }, false);
  }
  private goOn(): void {
    this.step++;
    this.scheduleOnce(() => this.runStep());
  }

  /** Her two charms that count, and more of them if the wish is after her heart. */
  private count(beauty: number, row: Readonly<Record<string, string>>): void {
    const charm = getMeiliValue(beauty, Number(row.glamour1)) + getMeiliValue(beauty, Number(row.glamour2));
    const isFavoured = row.beauty.split('|').includes(String(beauty));
    this.scorelab.text = String(charm);
    this.perlab.active = isFavoured;
    const from = this.scoreprogress.progress;
    this.total += isFavoured ? (charm * getCommConfInt(COMMCONF_BEAUTY_PVE_COEFFICIENT)) / 10_000 : charm;
    const to = Math.min(1, this.total / Math.max(1, Number(row.score)));
    this.node.runAction(
      over(0.8, () => (share) => {
        this.scoreprogress.progress = from + (to - from) * share;
      }),
    );
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'pvebeautypanel' || name === 'conversation') this.goOn();
  }

  // ---- guides

  private offerGuide(): void {
    const known = getProfileDb()?.stsysguiderecorddb?.msysguiderecord[EXPLAINED.record] !== undefined;
    if (known || getPveCurrentLevelData().chapter !== EXPLAINED.chapter) return;
    this.scheduleOnce(() => this.guide.begin(Guides.Contest), 0.3);
  }
  /** Leads to what makes beauties more charming. */
  showFirstFailGuide(): void {
    this.guide.begin(Guides.Lost);
  }
  readonly guide = new innerguide(this, {
    [Guides.Contest]: [
      { at: 'pvebeautylistitem', run: inPanel<pvebeautypanel>(CHOICE, (panel) => panel.newGuideClickItem(1)) },
      // The other places are the player's to fill, and he says himself when he is ready.
      { isVain: () => ownBeauties().length < 2 },
    ],
    [Guides.Lost]: [{ at: 'beautybtn', run: () => this.goToHer() }],
  });
  private goToHer(): void {
    const data = { indeguideid: Guides.Lost, guideStep: 2 };
    showScene('BeautyHouseScene', { usefromscene: true, fromscene: 'PveMainScene', data });
  }
}
