import { innerguide } from '../../common/innerguide';
import { getTips } from '../../data/configdata';
import { getServerTime, mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  LINEUP_GENERAL_TEAM_PK_TOURNAMENT,
  PK_RET_WIN,
  type TPkTournamentMatchPlayerDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { isLearned } from '../../shell/lessons';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import type { battleinfopanel } from './battleinfopanel';
import type { crossbattlepanel } from './crossbattlepanel';
import type { luandoupanel } from './luandoupanel';
import { isBehind } from './matches';

/** Seconds until the server is asked once more about a fight that it hasn't told of. */
const ASK_AGAIN = 3;
const BRACKET = 'duelmarry/battleinfopanel';
/** What the tournament's lesson has to say here. */
const GUIDE = { id: 52, step: 6 };
const battles: readonly (string | undefined)[] = ['FightScene', 'MutiFightScene'];

interface MeleeData {
  /** The player has just drawn his lantern. */
  readonly hasDrawn?: boolean;
}

/** The ground where suitors fight: in the melee, or in the knockout that the scene's type asks for. */
export class battlemarryscene extends scenebase {
  override readonly mood = 'contest';
  /** The fighters' heads are where the news would run. */
  override isShowRunHorse = false;
  melee!: luandoupanel;
  knockout!: crossbattlepanel;
  /** Light below the five ways at the knockout's foot. */
  crossbottlebtnicons!: readonly Node[];
  private isKnockout = false;
  private lastSecond = 0;
  private askedAt = 0;

  override onLoad(): void {
    super.onLoad();
    const { enable, type } = shell.SceneData;
    this.isKnockout = enable && Boolean(type);
    this.melee.hidePanel();
    this.knockout.hidePanel();
    this.initBottomBtnStatus();
    this.loadInfo();
    if (mirror.bShowBattleninfo) this.showBattleInfoPanel();
  }
  override start(): void {
    super.start();
    if (!this.isKnockout) return;
    const show = () => {
      this.loadInfo();
      if (this.knockout.needsTeam && !isLearned(100 * GUIDE.id + GUIDE.step)) this.guide.begin(GUIDE.id, GUIDE.step);
    };
    ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, show, { waiting: false });
  }
  override update(): void {
    const now = getServerTime();
    if (now === this.lastSecond || !this.isKnockout) return;
    this.lastSecond = now;
    this.knockout.manageTime(now);
    if (isBehind(now) && now >= this.askedAt + ASK_AGAIN) this.followFights(now);
  }
  /** Whoever waits before the board sees each turn as it is fought. */
  private followFights(now: number): void {
    this.askedAt = now;
    const refresh = () => {
      this.knockout.refresh();
      panelOf<battleinfopanel>(this, BRACKET)?.refresh();
    };
    ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, refresh, { waiting: false });
  }

  private loadInfo(): void {
    const { enable, fromscene, result = 0, isbackscene } = shell.SceneData;
    if (this.isKnockout) return this.knockout.showPanel(this, result);
    const isBack = enable && battles.includes(fromscene);
    const hasDrawn = !isbackscene && sceneData<MeleeData>()?.hasDrawn;
    this.melee.showPanel(this, isBack, hasDrawn);
    if (isBack && result && getUserDb('pkReport')?.shpkret === PK_RET_WIN) showToast(`${getTips('score')}+${result}`);
  }

  // What the views open

  showPanelBuyTimes(kind: number): void {
    void commpanelmanager.showBuyTimespanel(this, kind);
  }
  showLinePanel(lineUp: number): void {
    void commpanelmanager.showPveLinePanel(this, lineUp);
  }
  showMyQuizPanel(match: TPkTournamentMatchPlayerDb, round: number): void {
    void openPanel(this, 'duelmarry/myquizpanel', match, round);
  }
  /** 1 the player's guesses, 2 his matches. */
  showBigGameAndQuizResultPanel(kind: number): void {
    void openPanel(this, 'duelmarry/biggameandquizresultpanel', kind);
  }
  showBigGameTotalValuePanel(): void {
    void openPanel(this, 'duelmarry/biggametotalvaluepanel');
  }
  showBigGameAwardPanel(): void {
    void openPanel(this, 'duelmarry/biggameawardpanel');
  }
  showBattleInfoPanel(): void {
    void openPanel(this, BRACKET);
  }

  setBottomBtnStatus(place: number): void {
    for (const [i, icon] of this.crossbottlebtnicons.entries()) icon.active = i === place;
  }
  private initBottomBtnStatus(): void {
    this.setBottomBtnStatus(-1);
  }
  onPanelRemoveEvent(name: string): void {
    const fromFoot = ['pvelinepanel', 'biggameandquizresultpanel', 'biggametotalvaluepanel', 'biggameawardpanel'];
    if (fromFoot.includes(name)) this.initBottomBtnStatus();
    // A guess may have been the last one.
    if (name === 'myquizpanel') this.knockout.refresh();
  }

  /** It begins on the square; whoever has come through to the knockout chooses there who fights for him. */
  readonly guide = new innerguide(this, {
    [GUIDE.id]: [...[{}, {}, {}, {}, {}], { at: 'linebtn', run: () => this.showLinePanel(LINEUP_GENERAL_TEAM_PK_TOURNAMENT) }],
  });

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'closebtn') backScene(true);
    else if (this.isKnockout) this.knockout.onTap(event);
    else if (event.target.name === 'awardbtn') void openPanel(this, 'duelmarry/battlescorerewardpanel');
    else if (event.target.name === 'rankbtn') void openPanel(this, 'duelmarry/competitionlistpanel');
    else this.melee.onTap(event);
  }
}
