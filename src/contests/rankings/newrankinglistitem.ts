/*
 * Draws one banner in the list of rankings and sends the like for its leader. Each update stores
 * the entry first and resets the whole banner, then fills in name, value and like sign if there is
 * a leader. Whether the player has already liked a ranking is read from the profile, by ranking
 * type and not by leader. The like count lives on the leader's data, which the scene hands in and
 * this class changes after a successful like.
 */
import { kindBanner, likeSign } from '../../art/ranking';
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, repeat, type Sprite, scaleTo, sequence } from '../../engine';
import { reqRankLike } from '../../net/requestprotocol';
import { SCORE_RANK_CROSS_LEAGUE, type TScoreRankPlayer } from '../../proto';
import { showAwardAction } from '../../shell/toasts';
import { kinds, scoreText } from './kinds';

/** A ranking among those of a tab. */
export interface KindEntry {
  readonly type: number;
  /** Whoever leads it, null where nobody does; undefined until the server has told. */
  readonly rankdata?: TScoreRankPlayer | null;
  readonly isChosen: boolean;
}

/** The banner of a ranking: whoever leads it, and a sign to clap for them. */
export class newrankinglistitem extends Component {
  index = -1;
  rankbg!: Sprite;
  selectedbox!: Node;
  face!: Node;
  head!: playerhead;
  petname!: Label;
  rankdesclab!: Label;
  icon!: Sprite;
  /** For the career, glamour and power. */
  iconFrames!: Readonly<Record<'career' | 'glamour' | 'power', Picture>>;
  givelikenode!: Node;
  givelike!: Sprite;
  givelikenum!: Label;
  private entry: KindEntry | null = null;

  updateItem(index: number, entry: KindEntry): void {
    // Must come first: the helpers below read the type through getType, which takes it from the
    // stored entry.
    Object.assign(this, { index, entry });
    const { type, rankdata, isChosen } = entry;
    this.selectedbox.active = isChosen;
    // A type without a kind gets its banner by position: index 2 shows banner 3.
    const banner = kinds[type]?.banner ?? index + 1;
    this.rankbg.picture = kindBanner(banner);
    this.rankbg.node.name = `rankbg${banner}`;
    this.face.active = this.givelikenode.active = Boolean(rankdata);
    // Null says that nobody leads, so a notice stands there; undefined means the answer is still
    // awaited, and the name stays blank.
    this.petname.text = rankdata === null ? getTips('noplayerside') : '';
    this.rankdesclab.text = '';
    this.icon.node.active = false;
    if (!rankdata) return;
    this.setPetInfo(rankdata);
    this.setRankDesc(rankdata);
    this.setGiveLike(rankdata);
  }
  getType(): number {
    // Stands for no entry yet.
    return this.entry?.type ?? 0;
  }

  private setPetInfo(leader: TScoreRankPlayer): void {
    const isLeague = this.getType() === SCORE_RANK_CROSS_LEAGUE;
    this.petname.text = isLeague ? `${getTips('league')}：${leader.sleaguename}` : leader.snick;
    this.head.createByServerData(leader);
    this.head.setFrameVisible(false);
    this.head.showNum(false);
  }
  private setRankDesc({ iscore }: TScoreRankPlayer): void {
    const { sign, word } = kinds[this.getType()] ?? {};
    this.icon.node.active = sign !== undefined;
    if (sign) this.icon.picture = this.iconFrames[sign];
    // A campaign score of 12005 is written as 12-5 after its word; other scores are written as
    // they are.
    this.rankdesclab.text = (word ? `${getTips(word)}：` : '') + scoreText(this.getType(), iscore);
  }

  private get isLiked(): boolean {
    // Only the presence of the key counts, not its value. Without a profile nothing is liked yet.
    return this.getType() in (getProfileDb()?.strankrecorddb?.mlikeinfo ?? {});
  }
  /** A hand that waits for the player's praise beats. */
  private setGiveLike({ mlikenums }: TScoreRankPlayer): void {
    const { node } = this.givelike;
    this.givelike.picture = likeSign(this.isLiked);
    // The banner is drawn again and again, so the old beat has to end before another starts, and
    // the scale it stopped at is set back.
    node.stopAllActions();
    node.scale = 1;
    if (!this.isLiked) node.runAction(repeat(sequence(scaleTo(0.6, 1.14), scaleTo(0.6, 0.92))));
    this.givelikenum.text = String(mlikenums[this.getType()] ?? 0);
  }

  /** Leagues are liked as such, not their leaders. */
  reqGiveLike(): void {
    const leader = this.entry?.rankdata;
    const type = this.getType();
    if (!leader || this.isLiked) return;
    const { izoneid, suid, ileaguezoneid, sleagueid } = leader;
    // The zone and the id must come from the same pair, since a league may have another zone id
    // than its leader.
    const [zone, id] = type === SCORE_RANK_CROSS_LEAGUE ? [ileaguezoneid, sleagueid] : [izoneid, suid];
    reqRankLike(zone, id, type, ({ vawardlist }) => {
      showAwardAction(vawardlist);
      // Counted on the leader's own data even if the banner now shows somebody else, so that
      // drawing this leader again gives the new number.
      leader.mlikenums[type] = (leader.mlikenums[type] ?? 0) + 1;
      // Another tab may be open by now.
      if (this.isValid && this.entry?.rankdata === leader) this.setGiveLike(leader);
    });
  }
}
