import { getAllChampionShipsGradeCF, getChampionShipsGradeCF, getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  AWARD_GET_STATUS_OVER,
  ParamWrapper_SORP as cmd,
  RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT,
} from '../../proto';
import { showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { CityEntry } from './championshipscity';
import { championshipsstage, type Rival } from './championshipsstage';
import { CHAMPIONSHIPS } from './contests';
import { LEGEND, MASTER } from './grades';
import type { selectopponentpanel } from './selectopponentpanel';
import { isChampion } from './selectopponentpanelitem';

const POLL = 60;
/** From one city to the next; the player's own stands second from the left. */
const STEP = 400;
/** Below this grade nobody gets to see the ranks. */
const RANKS_FROM = 10;
const OPPONENTS = 'championships/selectopponentpanel';
const PROMOTION = 'championshipsresult';

/** The road of the championships: fourteen cities, from the village stage to the finale, and the player on his way. */
export class championshipsscene extends championshipsstage {
  cities!: listview;
  /** As of the last time that the cities were drawn, 0 before. */
  private grade = 0;

  protected override readonly eachMorning = (): void => this.reqGetInfo();

  override start(): void {
    super.start();
    this.reqGetInfo();
    this.schedule(this.refreshCityUnlock, POLL);
  }

  // ---- what the player sees

  private reqGetInfo(): void {
    ask(cmd.CMD_CHAMPIONSHIPS_INFO, {}, () => this.isValid && this.loadInfo());
  }
  private loadInfo(): void {
    const { role } = this;
    if (!role) return;
    this.flag.setData(role.igradelvl, role.itotalscore, role.irankidx);
    this.buildList();
    if (!this.hasMoved) return;
    this.opponents?.hide();
    void openPanel(this, `championships/${PROMOTION}`);
  }
  /** A visit begins at the player's own city; after that he stays where he has scrolled to. */
  private buildList(): void {
    const { igradelvl: own, mgradeawardstatus: taken } = this.role!;
    const isFirst = !this.grade;
    this.grade = own;
    const grades = Object.values(getAllChampionShipsGradeCF() ?? {}).sort((a, b) => a.igradelvl - b.igradelvl);
    if (!grades.length) return;
    const statusOf = (grade: number) => {
      if (taken[grade] === undefined) return AWARD_GET_STATUS_INIT;
      return taken[grade] ? AWARD_GET_STATUS_OVER : AWARD_GET_STATUS_COMPLETED;
    };
    const play = (grade: number) => this.play(grade);
    const entries = grades
      .slice(0, LEGEND)
      .map((config): CityEntry => ({ config, own, play, status: statusOf(config.igradelvl) }));
    const beyond: CityEntry = { config: null, own, play, status: AWARD_GET_STATUS_INIT };
    const before = Math.max(0, own - 2);
    this.cities.show([...entries, beyond], { at: isFirst ? before : undefined });
    if (isFirst) this.cities.setListOffset({ x: STEP * before, y: 0 });
  }
  private readonly refreshCityUnlock = (): void => {
    const needed = this.role && getChampionShipsGradeCF(this.role.igradelvl)?.iunlocknum;
    if (needed && needed > mirror.champoonShipsGradeNums) this.reqGetInfo();
  };

  // ---- opponents

  private play(grade: number): void {
    if (grade >= LEGEND) showScene('ChampionshipsLegendScene');
    else if (grade === MASTER) showScene('ChampionshipsMasterScene');
    else void this.showSelectOpponentPanel();
  }
  private get opponents(): selectopponentpanel | null {
    return panelOf<selectopponentpanel>(this, OPPONENTS);
  }
  private async showSelectOpponentPanel(): Promise<void> {
    const panel = await openPanel<selectopponentpanel>(this, OPPONENTS);
    panel?.reqCaveSpringRefresh(CHAMPIONSHIPS);
  }
  /** The panel of the opponents asks for others by this name. */
  reqCaveSpringRefresh(): void {
    ask(cmd.CMD_CHAMPIONSHIPS_REFRESH, {}, () => this.isValid && this.opponents?.refreshOpponents(), {
      onFail: ({ shresultid }) => this.isValid && shresultid === RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT && this.onClosed(),
    });
  }

  // ---- fights

  protected get rival(): Rival | null {
    const chosen = this.opponents?.currentMatchInfo;
    return (chosen && isChampion(chosen) && chosen.stpashotdatainfo) || null;
  }
  protected override onFought(): void {
    this.reqCaveSpringRefresh();
  }
  protected lookAgain(): void {
    this.reqCaveSpringRefresh();
    this.reqGetInfo();
  }
  protected onClosed(): void {
    this.opponents?.hide();
    this.reqGetInfo();
  }
  protected onResultSeen(): void {
    this.loadInfo();
  }
  override onPanelRemoveEvent(name: string): void {
    super.onPanelRemoveEvent(name);
    if (name !== PROMOTION || !this.role) return;
    // The promotion has been shown, so the new grade's stage can be entered.
    mirror.championShipsoldgradelvl = 0;
    this.role.igradelvlold = this.role.igradelvl;
  }

  protected override showRanks(): void {
    if (this.grade < RANKS_FROM) showToast(getTips('diamondrankcanlook'));
    else super.showRanks();
  }
}
