import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node, type RichText } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP } from '../../proto';

const NUMBER = '#FF9630';
/** Seconds before a season that should be over is asked for again. */
const PATIENCE = 10;

/** The championships' board beside the road: which season runs, or when the next one begins. */
export class seasonboard extends Component {
  /** The board itself; it goes when nobody knows of a season. */
  board!: Node;
  lblSeason!: RichText;
  lblPhase!: Label;
  lblLeft!: Label;
  lblWinner!: Label;
  /** How many take part; between two seasons a word instead. */
  gamers!: Node;
  lblGamers!: Label;
  resting!: Node;
  private askAgain = 0;

  override start(): void {
    this.showChampionshipInfo();
  }

  showChampionshipInfo(): void {
    this.askAgain = getServerTime() + PATIENCE;
    ask(ParamWrapper_SORP.CMD_CHAMPION_GET_SEASON, {}, () => this.refresh(), {
      onFail: () => {
        this.board.active = false;
      },
    });
  }

  private refresh(): void {
    const season = getUserDb('championShipsSeasonInfoData');
    if (!season) return;
    const { slasttop, iseasonno, igamers } = season;
    const rests = this.refreshTime();
    const [tip, number] = rests ? ['nextsession', iseasonno + 1] : ['currentsession', iseasonno];
    this.lblSeason.text = `<color=#ffffff>${getTips(tip)} </color><color=${NUMBER}>${number}</color><color=#ffffff> ${getTips('session')}</color>`;
    this.lblWinner.text = slasttop || getTips('noplayerside');
    this.lblGamers.text = igamers + getTips('people');
    this.gamers.active = !rests;
    this.resting.active = rests;
  }

  /** Tells how long the season or the rest after it still lasts; true while it is the rest. */
  private refreshTime(): boolean {
    const season = getUserDb('championShipsSeasonInfoData');
    if (!season) return false;
    const { iendtime, inextstarttime } = season;
    const now = getServerTime();
    const rests = now > iendtime && now < inextstarttime;
    this.lblPhase.text = getTips(rests ? 'nextopentime' : 'restofthesession');
    this.lblLeft.text = getCountDownTime(rests ? inextstarttime : iendtime, true).countdown;
    return rests;
  }

  override update(): void {
    const season = getUserDb('championShipsSeasonInfoData');
    if (!season || !this.board.active) return;
    const now = getServerTime();
    if (now <= season.inextstarttime) this.refreshTime();
    else if (now >= this.askAgain) this.showChampionshipInfo();
  }
}
