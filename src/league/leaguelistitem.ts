/*
 * Fills one row of the league list from the hot data the server keeps as text. updateItem parses
 * the numbers, writes the labels and derives from the entry terms whether the league takes the
 * player in at once. The result stays in isOpen and league, which the list panel reads when the
 * row's button is tapped.
 */
import { getTips } from '../data/configdata';
import { type Button, Component, type Label, type Picture, type Sprite } from '../engine';
import {
  HOT_DATA_LEAGUE_LVL,
  HOT_DATA_LEAGUE_MEMBER_CNT,
  HOT_DATA_LEAGUE_NAME,
  HOT_DATA_LEAGUE_NOTE,
  HOT_DATA_LEAGUE_QUICK_APPLY,
  type THotDataInfo,
} from '../proto';
import { setButtonString } from '../shell/nodes';
import { hasApplied, isMember, type LeagueKey, letsIn, roomAt } from './terms';

/** A league that can be joined: its name and level, what it says of itself, how full it is. */
export class leaguelistitem extends Component {
  lamp!: Sprite;
  lamps!: readonly Picture[];
  lblName!: Label;
  lblLevel!: Label;
  lblMembers!: Label;
  lblDeclaration!: Label;
  btn!: Button;
  league: LeagueKey = { izoneid: 0, ileagueid: 0 };
  /** Nobody has to be asked. */
  isOpen = false;

  updateItem(_index: number, { suin, izoneid, mhotdata }: THotDataInfo): void {
    this.league = { izoneid, ileagueid: Number.parseInt(suin, 10) };
    // The picture follows from the id, so a league keeps its lamp wherever it stands in the list;
    // with 5 pictures, id 12 gets picture 2.
    this.lamp.picture = this.lamps[this.league.ileagueid % this.lamps.length];
    const level = Number.parseInt(mhotdata[HOT_DATA_LEAGUE_LVL] ?? '', 10) || 0;
    const members = Number.parseInt(mhotdata[HOT_DATA_LEAGUE_MEMBER_CNT] ?? '', 10) || 0;
    // Without a level or a member count room stays 0, which blanks the member label and keeps the
    // button from reading 'join'.
    const room = level && members ? roomAt(level) : 0;
    this.lblName.text = mhotdata[HOT_DATA_LEAGUE_NAME] ?? '';
    this.lblLevel.text = level ? getTips('lvtips', level) : '';
    this.lblMembers.text = room ? `${getTips('leaguenormal')}${getTips('colon')}${members}/${room}` : '';
    this.lblDeclaration.text = mhotdata[HOT_DATA_LEAGUE_NOTE] || getTips('leagueannouncetip');
    // '1_30_5000' gives open 1, lowest 30 and weakest 5000; a missing text leaves weakest
    // undefined, and the league then counts as not open.
    const [open, lowest, weakest] = (mhotdata[HOT_DATA_LEAGUE_QUICK_APPLY] ?? '').split('_').map(Number);
    this.isOpen = weakest !== undefined && letsIn(open === 1, lowest!, weakest);
    this.btn.node.active = !isMember();
    // An open league keeps its live button even after an application; only one that must be asked
    // shows it as already sent.
    if (!this.isOpen && hasApplied(this.league)) this.markApplied();
    else this.label(this.isOpen && members < room ? 'join' : 'apply', true);
  }
  markApplied(): void {
    this.label('alreadyapply', false);
  }
  private label(tip: string, enabled: boolean): void {
    setButtonString(this.btn, getTips(tip));
    this.btn.interactable = enabled;
  }
}
