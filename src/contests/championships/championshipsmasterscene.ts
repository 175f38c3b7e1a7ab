/*
 * Runs the stage of the masters around one request: refresh asks for opponents, loadInfo redraws
 * the flag, and enter brings the figures in, at once on arrival or after a short search when
 * others were asked for. The matches are read from the user data when they are needed, not kept
 * here. Choosing an opponent sets rival and leaves the fight to championshipsstage; too few
 * players or a changed grade lead back to the road.
 */
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, moveTo, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT, type TChampionShipsMatchInfo } from '../../proto';
import { backScene } from '../../shell/navigation';
import type { championshipsopponent } from './championshipsopponent';
import { championshipsstage, type Rival } from './championshipsstage';
import { MASTER } from './grades';

/** Where the three come from and how long it takes them: the first drops onto the stage, the others step in from its sides. */
const entrances = [
  { x: 0, y: 600, seconds: 0.8 },
  { x: -360, y: 0, seconds: 0.6 },
  { x: 360, y: 0, seconds: 0.6 },
] as const;
/** Buttons over the figures, from the left, and whom they show. */
const positions: Readonly<Record<string, number>> = { pos1: 1, pos2: 0, pos3: 2 };

/** The stage of the masters: three opponents as they stand there, and others whenever the player asks for them. */
export class championshipsmasterscene extends championshipsstage {
  search!: Node;
  /** In the middle, at the left and at the right. */
  opponents!: readonly championshipsopponent[];
  protected rival: Rival | null = null;

  protected override readonly eachMorning = (): void => this.refresh(true);

  override onLoad(): void {
    super.onLoad();
    // Nobody is seen until enter has a match for him.
    for (const { node } of this.opponents) node.active = false;
  }
  override start(): void {
    super.start();
    this.refresh(false);
  }

  private refresh(isSearched: boolean): void {
    ask(cmd.CMD_CHAMPIONSHIPS_REFRESH, {}, () => this.isValid && this.loadInfo(isSearched), {
      onFail: ({ shresultid }) => shresultid === RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT && this.onClosed(),
    });
  }
  private loadInfo(isSearched: boolean): void {
    const { role } = this;
    if (!role) return;
    this.flag.setData(role.igradelvl, role.itotalscore, role.irankidx);
    // A search still under way would otherwise cut the new one short. enter is a field holding one
    // function, so that unschedule gets the same one that was scheduled.
    this.unschedule(this.enter);
    this.search.active = isSearched;
    if (isSearched) {
      for (const { node } of this.opponents) node.active = false;
      // The search lasts from 1 to just under 4 seconds, though the answer has already come.
      this.scheduleOnce(this.enter, 1 + 3 * Math.random());
    } else this.enter();
    this.leaveUnless(MASTER);
  }
  private get matches(): readonly TChampionShipsMatchInfo[] {
    return getUserDb('championShipsMatchInfoList') ?? [];
  }
  private readonly enter = (): void => {
    this.search.active = false;
    for (const [i, opponent] of this.opponents.entries()) {
      // One index ties together an opponent, his match and his entrance, so entrances needs an
      // entry for each opponent. Where matches run short, the figure stays hidden.
      const match = this.matches[i];
      const { node } = opponent;
      node.stopAllActions();
      node.active = match !== undefined;
      if (!match) continue;
      const { x, y, seconds } = entrances[i];
      opponent.setData(match, this.goFight);
      // Positions count from each figure's own place, which is why they all move to 0, 0. Without
      // stopAllActions above, a move still running would pull at the same node.
      node.setPosition(x, y);
      node.runAction(moveTo(seconds, 0, 0, 'elasticOut'));
    }
  };

  // ---- fights

  private readonly goFight = ({ stpashotdatainfo }: TChampionShipsMatchInfo): void => {
    // A match without a card leaves rival null, and then confirming the line-up starts no fight.
    if (this.chooseTeam()) this.rival = stpashotdatainfo ?? null;
  };
  protected onClosed(): void {
    backScene();
  }
  protected lookAgain(): void {
    this.refresh(true);
  }
  protected onResultSeen(): void {
    this.refresh(true);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'refreshbtn') this.refresh(true);
    // Names other than pos1 to pos3 give index -1, where there is no match, so other buttons open
    // no card.
    const card = this.matches[positions[name] ?? -1]?.stpashotdatainfo;
    if (card) postEvent(userEvent.clickedHeadImage, { zoneID: card.izoneid, uin: card.suin });
  }
}
