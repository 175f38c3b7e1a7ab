/*
 * Draws a place in the melee's ranking, either for a listed player or for the player himself. Both
 * ways end in `showPlace`, which turns rank, power and score into texts, banner and colours. A
 * rank of 0 stands for no place at all.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import { type marryattinfoitem, showAttributes } from './marryattinfoitem';
import { ownTournament } from './phases';

/** How many of each lantern go on to the knockout; they are lit. */
const QUALIFIED = 8;
const LAST_RANK = 99;
const COLOURS = { lit: '#B06A08', plain: '#3E2415' };

/** Somebody's place in the melee. */
export class competitionlistitem extends Component {
  head!: playerhead;
  namelab!: Label;
  powerlab!: Label;
  scorelab!: Label;
  sprite_SilkBanner!: Sprite;
  silkBannerFrames: readonly Picture[] = [];
  label_Ranking!: Label;
  bg!: Node;
  attributes!: readonly marryattinfoitem[];
  index = 0;

  updateItem(index: number, player: TScoreRankPlayer): void {
    this.index = index;
    this.head.createByServerData(player);
    this.head.setPlayer(player.izoneid, player.suid);
    this.namelab.text = player.snick;
    // Ranks count from 1, the list from 0. Power comes before score here, whereas `setMyData`
    // takes them the other way round.
    this.showPlace(index + 1, player.ipkscore, player.iscore);
    showAttributes(this.attributes, player.vattr);
  }
  /** The player himself, who isn't among those listed. */
  setMyData(rank: number, score: number, power: number): void {
    this.head.createMyself();
    this.head.setPlayer();
    this.head.showFramEffect(true);
    this.namelab.text = getProfileDb()?.snick ?? '';
    this.showPlace(rank, power, score);
    showAttributes(this.attributes, ownTournament()?.vattr);
  }
  private showPlace(rank: number, power: number, score: number): void {
    // A missing power is written as 0.
    this.powerlab.text = String(power || 0);
    this.scorelab.text = `${getTips('score')}:${score}`;
    // Rank 0 looks up index -1, which finds no frame, so it needs no check of its own.
    const banner = this.silkBannerFrames[rank - 1];
    this.sprite_SilkBanner.node.active = banner !== undefined;
    this.sprite_SilkBanner.picture = banner ?? null;
    // A banner replaces the number; ranks 1 to 99 without one are numbered, while 0 and 100 read
    // as unranked.
    this.label_Ranking.text = banner ? '' : rank > 0 && rank <= LAST_RANK ? getTips('rankno', rank) : getTips('noranktip');
    // Rank 8 is still lit, rank 9 isn't. This has to be set before the next line, which takes its
    // colours from it.
    this.bg.active = rank > 0 && rank <= QUALIFIED;
    this.namelab.node.color = this.label_Ranking.node.color = this.bg.active ? COLOURS.lit : COLOURS.plain;
  }
}
