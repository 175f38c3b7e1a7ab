/*
 * Shows a ranking as a podium and a list, in one of two modes that onLoad picks from the scene's
 * name and that show needs already set. For the hunt, the tabs switch between ranking and awards,
 * and a countdown runs to the season's end. Over the championships both tabs use the ranking page,
 * and each choice requests its list anew. The rows held in players feed the podium, the list, the
 * player's rank and the awards, so loadRanks has to follow whenever they change.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { inPlaces } from '../../contests/battlefield/darknightbattlefieldrankitem';
import type { podium } from '../../contests/rankings/podium';
import { getPacketCF, getTips, getTypeRankAwardCF } from '../../data/configdata';
import { getLeagueSelfDataDB, getServerTime, isOwnZoneIdUin } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { Label, type Node, type RichText, stage, type Toggle } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import type { TGetScoreRankParamOut, TScoreRankPlayer } from '../../proto';
import {
  copy,
  RANK_TYPE_LEAGUE_FATWA,
  SCORE_RANK_CHAMPIONSHIPS_LEGEND,
  SCORE_RANK_CHAMPIONSHIPS_MASTER,
  SCORE_RANK_LEAGUE_FATWA,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { endOfSeason } from './season';

const CHAMPIONSHIPS = ['ChampionshipsScene', 'ChampionshipsMasterScene', 'ChampionshipsLegendScene'];
/**
 * From this grade on the panel opens on the legends: 13 still gets the masters, 14 doesn't.
 */
const LEGEND_GRADE = 14;
const PLACES = 100;
const HELD = '#A5C8A1';

/** Who hunts best and what that brings, or over the championships who plays best: masters and legends. Owners ask for the ranking first. */
export class leaguechasekillrankpanel extends panelbase {
  toggles!: readonly Toggle[];
  /**
   * Not the engine's stage, which onLoad reads without this.
   */
  stage!: podium;
  /** The ranking, and what its places bring. */
  pages!: readonly Node[];
  ranks!: listview;
  lblMyRank!: Label;
  lblRemain!: Label;
  awards!: listview;
  current!: RichText;
  lblBest!: Label;
  /** What the player's place would bring. */
  keep!: Node;
  hint!: Node;
  /**
   * Their number also limits how many items of a gift are shown.
   */
  held!: readonly item[];
  private ofChampionships = false;
  /** Legends keep their scores to themselves. */
  private hidesScore = false;

  override onLoad(): void {
    super.onLoad();
    this.ofChampionships = CHAMPIONSHIPS.includes(stage.sceneName);
    const captions = this.ofChampionships ? ['masterrank', 'legendrank'] : ['scorerank', 'rankaward'];
    for (const [i, { node }] of this.toggles.entries())
      for (const label of node.getComponentsInChildren(Label)) label.text = getTips(captions[i]);
    this.lblMyRank.node.active = this.ofChampionships;
  }
  override show(father: PanelOwner | null, { vplayers = [] }: Partial<TGetScoreRankParamOut> = {}): void {
    super.show(father);
    this.players = vplayers;
    const role = getUserDb('championShipsRoleDb');
    const tab = this.ofChampionships && role && role.igradelvl >= LEGEND_GRADE ? 1 : 0;
    this.toggles[tab].checked = true;
    this.hidesScore = tab === 1;
    this.loadRanks();
    if (!this.ofChampionships) this.loadAwards();
    // Page 0 is right for either tab of the championships, as only the hunt has a second page to
    // open.
    this.open(0);
    // The ranking that the owner has asked for may belong to the other tab.
    if (this.ofChampionships && role) this.choose(tab);
    // Fills in the countdown at once instead of leaving it to the next second.
    this.tickCallback();
  }
  /** Each second, from owners whose ranking has seasons. */
  tickCallback(): void {
    const end = this.ofChampionships ? null : endOfSeason(getServerTime());
    if (end !== null) this.lblRemain.text = `${getTips('remaintime')} ${getCountDownTime(end, true).countdown}`;
  }

  private open(page: number): void {
    for (const [i, node] of this.pages.entries()) node.active = i === page;
  }
  private choose(tab: number): void {
    if (!this.ofChampionships) return this.open(tab);
    const ofLegends = tab === 1;
    // Has to be compared before hidesScore changes. Choosing the same tab again keeps its rows
    // until the answer arrives.
    if (ofLegends !== this.hidesScore) this.clear();
    this.hidesScore = ofLegends;
    const type = tab ? SCORE_RANK_CHAMPIONSHIPS_LEGEND : SCORE_RANK_CHAMPIONSHIPS_MASTER;
    reqGetScoreRank(0, 1, PLACES, type, ({ vplayers }) => {
      // An answer may come late. If the player taps legends and then masters, the legends' answer
      // finds hidesScore false and is dropped.
      if (!this.isValid || ofLegends !== this.hidesScore) return;
      this.players = vplayers;
      this.loadRanks();
    });
  }

  /** Neither masters stand among the legends, nor legends among the masters. */
  private clear(): void {
    this.stage.clear();
    this.ranks.clearList();
    this.lblMyRank.text = '';
  }

  private players: readonly TScoreRankPlayer[] = [];
  private get rank(): number {
    // Index 4 gives place 5. A player who isn't listed gives -1 and so 0, which the rest of the
    // class takes as having no place.
    return 1 + this.players.findIndex(({ izoneid, suid }) => isOwnZoneIdUin(izoneid, suid));
  }
  private loadRanks(): void {
    const { players, rank } = this;
    this.stage.show(players, SCORE_RANK_LEAGUE_FATWA);
    // The rows read their score from icavespringscore, so it's filled in on copies and the players
    // themselves stay unchanged.
    const rows = players.map((player) => copy(player, { icavespringscore: player.ipkscore }));
    this.ranks.show(inPlaces(rows, this.hidesScore), { at: 0 });
    this.lblMyRank.text = rank ? `${getTips('myrank')}：${rank}` : getTips('noranktip');
    this.current.text = `<color=${HELD}><u>${rank}</u></color>`;
  }
  private loadAwards(): void {
    const steps = getTypeRankAwardCF(RANK_TYPE_LEAGUE_FATWA)?.vrankawardcf;
    if (!steps) return;
    this.awards.show(steps, { at: 0 });
    const { rank } = this;
    // Both ends of a step belong to it.
    const step = steps.find(({ irankmin, irankmax }) => irankmin <= rank && rank <= irankmax);
    this.keep.active = step !== undefined;
    this.hint.active = !rank;
    // Without a step or a packet the cells are filled from an empty list.
    fillCells(this.held, getPacketCF(step?.igiftid ?? 0)?.vitemlist.slice(0, this.held.length) ?? []);
    // Not every server tells of past seasons.
    const past = getLeagueSelfDataDB()?.stfatwamyinfo?.ihistorymaxrank || rank;
    // A smaller place is better: 12 before and 5 now gives 5, while 3 before and 5 now stays 3.
    // Without a place now the earlier one stands, and with neither the 0 turns into the tip.
    this.lblBest.text = String(Math.min(past, rank || past) || getTips('noranktip'));
  }

  protected override readonly taps: Taps = {
    toggle_ScoreRank: () => this.choose(0),
    toggle_RankAward: () => this.choose(1),
  };
}
