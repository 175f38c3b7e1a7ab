/*
 * Lets the player back one of the two fighters in a match with one of several stakes. Opening the
 * panel fills both sides from the match, shows the stakes already known and then asks the server
 * for the current state. Its reply updates the odds, the popularity and the number of guesses
 * left. A tick only selects a stake; the support button sends it, and success starts the same
 * request again.
 */
import { getCommConf, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getItemSpriteFrame, getPetCharacter } from '../../data/datamanager';
import { type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import {
  COMMCONF_PK_TOURNAMENT_STAKE_USE_ITEM,
  ParamWrapper_SORP as cmd,
  type TPkTournamentMatchPlayerDb,
  type TPkTournamentPlayerDb,
} from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';
import { numbertoChange } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { matchesOf } from './matches';
import { ownTournament } from './phases';

const PLAIN_FACE = 20_001;
/**
 * Looked up with round - 1, for rounds before SEMIFINAL only.
 */
const NEXT = [16, 8, 4];
const SEMIFINAL = 4;

/** One of the two whom the player can back: how popular he is, what he pays, and the three stakes. */
export class quizside extends Component {
  person!: Node;
  namelab!: Label;
  wintip!: Label;
  totalsupportlab!: Label;
  itemicons!: readonly Sprite[];
  itemlabs!: readonly Label[];
  checkicons!: readonly Node[];
  supportbtn!: Node;
  alreadytip!: Node;
  /**
   * Replaced at every refresh; support reads from it whom to back.
   */
  fighter!: TPkTournamentPlayerDb;
  /** -1 for none. */
  option = -1;
  private figure: pet | null = null;

  /** `look` is 1 to the right and -1 to the left. */
  enter(fighter: TPkTournamentPlayerDb, look: number, options: readonly (readonly [item: number, count: number])[]): void {
    this.fighter = fighter;
    this.namelab.text = fighter.stplayer?.snick ?? '';
    for (const [i, [item, count]] of options.entries()) {
      // Options beyond the icons or labels at hand are passed over.
      if (this.itemicons[i]) this.itemicons[i].picture = getItemSpriteFrame(item);
      if (this.itemlabs[i]) this.itemlabs[i].text = numbertoChange(count);
    }
    // The side is reused for every match, so a tick left from the last one has to go.
    this.choose(-1);
    const id = fighter.stplayer?.ivisualid || PLAIN_FACE;
    if (!this.figure) {
      this.figure = getPetCharacter(id, petType.petBody)?.getComponent(pet) ?? null;
      if (this.figure) this.person.addChild(this.figure.node);
    }
    if (this.figure) this.figure.node.scaleX = look;
    this.figure?.initHero(id);
    this.refresh(fighter);
  }
  refresh(fighter: TPkTournamentPlayerDb): void {
    this.fighter = fighter;
    // Ten-thousandths, shown with two decimals: 15000 reads "1.50".
    this.wintip.text = getTips('losspercentwhenwin', (fighter.ioverride / 10_000).toFixed(2));
    this.totalsupportlab.text = getTips('popularitytip', numbertoChange(fighter.isupportyb));
  }
  choose(option: number): void {
    this.option = option;
    // An option of -1 equals no index, so it clears every tick.
    for (const [i, icon] of this.checkicons.entries()) icon.active = i === option;
  }
  isFighter(zone: number, uin: string): boolean {
    // Zone and uin must both agree. A side whose stplayer is missing matches nobody.
    return this.fighter.stplayer?.izoneid === zone && this.fighter.stplayer.suid === uin;
  }
}

/** A guess who wins a match: one of three stakes on one of the two. */
export class myquizpanel extends panelbase {
  override bHideClickOut = true;
  sides!: readonly [quizside, quizside];
  remainquiztimelab!: Label;
  private round = 1;
  /**
   * Null until the server has answered; support turns the player away only at exactly 0.
   */
  private leftstakenum: number | null = null;

  override show(father: PanelOwner, match: TPkTournamentMatchPlayerDb, round: number): void {
    super.show(father, true, true);
    this.round = round;
    this.leftstakenum = null;
    this.remainquiztimelab.text = '';
    // Entries are parted by "|", item and count by ":", so "5:100|5:200" becomes [[5, 100], [5,
    // 200]].
    const options = getCommConf(COMMCONF_PK_TOURNAMENT_STAKE_USE_ITEM)
      .split('|')
      .map((entry) => entry.split(':').map(Number) as [number, number]);
    // Both places of the match must be filled before it is shown here, since enter reads from each
    // fighter at once.
    this.sides[0].enter(match.stiniplayer!, 1, options);
    this.sides[1].enter(match.stpasplayer!, -1, options);
    // Drawn from what is known already, so that the buttons fit before the reply comes.
    this.showGuess();
    this.reqAllPkTournamentWinnerDb();
  }

  private readonly reqAllPkTournamentWinnerDb = (): void =>
    ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, () => this.refresh(), { waiting: false });
  /** Whom the player has backed already; nobody gets a second stake. */
  private showGuess(): void {
    // A stake counts only for the round it was made in; those of other rounds leave this match
    // open.
    const guesses = (ownTournament()?.vstake ?? []).filter(({ intop }) => intop === this.round);
    const backed = this.sides.map((side) => guesses.some(({ izoneid, suin }) => side.isFighter(izoneid, suin)));
    for (const [i, side] of this.sides.entries()) {
      // One backed side takes the button from both, while the note appears only at the side that
      // was backed.
      side.supportbtn.active = !backed.includes(true);
      side.alreadytip.active = backed[i];
    }
  }
  private refresh(): void {
    this.showGuess();
    const { istakenums = 0 } = ownTournament() ?? {};
    const all = matchesOf(this.round).flatMap(({ stiniplayer, stpasplayer }) => [stiniplayer, stpasplayer]);
    for (const side of this.sides) {
      // Fighters are matched by identity, not by position. One who isn't found keeps the numbers
      // he had.
      const known = all.find((fighter) => fighter?.stplayer && side.isFighter(fighter.stplayer.izoneid, fighter.stplayer.suid));
      if (known) side.refresh(known);
    }
    this.leftstakenum = istakenums;
    // Round 2 puts NEXT[1], which is 8, into the text; round 5 takes the text "leftquiztimes1"
    // instead.
    this.remainquiztimelab.text =
      this.round < SEMIFINAL
        ? getTips('leftquiztimes', NEXT[this.round - 1], istakenums)
        : getTips(`leftquiztimes${this.round - SEMIFINAL}`, istakenums);
  }

  private choose(place: number, option: number): void {
    // At most one tick stands across both sides. Tapping the ticked stake again clears it, and a
    // choice on one side clears the other.
    for (const [i, side] of this.sides.entries()) side.choose(i === place && side.option !== option ? option : -1);
  }
  private support({ option, fighter }: quizside): void {
    if (this.leftstakenum === 0) return showToast(getTips('nostaketimes'));
    if (option < 0) return showToast(getTips('selectonetip'));
    const { izoneid = 0, suid = '' } = fighter.stplayer ?? {};
    // Stakes are counted from 1 for the server, so the first option, 0, is sent as 1.
    ask(cmd.CMD_PK_TOURNAMENT_STAKE, { sstakerealuin: zoneIDuin(izoneid, suid), istakenums: option + 1 }, () => {
      showToast(getTips('guesssuccess'));
      this.reqAllPkTournamentWinnerDb();
    });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnclose') return this.hide(true);
    // Every name that doesn't begin with "left" counts as the right side.
    const place = name.startsWith('left') ? 0 : 1;
    // "leftcheckbtn2" gives the digit 2 and so option 1 on the left. A name without this ending is
    // taken as the support button of its side.
    const option = /checkbtn(\d)$/.exec(name)?.[1];
    if (option) this.choose(place, Number(option) - 1);
    else this.support(this.sides[place]);
  }
}
