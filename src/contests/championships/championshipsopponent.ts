/*
 * Fills one opponent's board and figure from a match, and hands that same match back when his
 * button is clicked. championshipsmasterscene supplies both the match and the function to call, so
 * nothing about fights is decided here.
 */
import { characterfullbody } from '../../common/characterfullbody';
import { getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import {
  HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE,
  HOT_DATA_NICK,
  ITEMID_CHAMPIONSHIPS_PK,
  type TChampionShipsMatchInfo,
} from '../../proto';
import { generalOf } from '../people';
import type { championshipsrankicon } from './championshipsrankicon';
import { LEGEND } from './grades';

/** A master's opponent in full height, with what is known of him on the board at his feet. */
export class championshipsopponent extends Component {
  figure!: Node;
  lblName!: Label;
  lblPower!: Label;
  lblStrScore!: Label;
  lblScore!: Label;
  rankicon!: championshipsrankicon;
  costicon!: Sprite;
  lblItemCost!: Label;
  /**
   * Does nothing until setData has replaced it, so an early click has no effect.
   */
  private challenge = (): void => {};

  override onLoad(): void {
    this.costicon.picture = getItemSpriteFrame(ITEMID_CHAMPIONSHIPS_PK);
    // The badge is the same for all legends, so it is set once, and setData only shows or hides
    // it.
    this.rankicon.setData(LEGEND);
  }
  setData(match: TChampionShipsMatchInfo, challenge: (match: TChampionShipsMatchInfo) => void): void {
    this.challenge = () => challenge(match);
    const { stpashotdatainfo: card, igradelvl, irankidx, iscore } = match;
    const texts = card?.mhotdata ?? {};
    const isLegend = igradelvl === LEGEND;
    this.lblName.text = getTips('zone', card?.izoneid ?? 0, texts[HOT_DATA_NICK] ?? '');
    this.lblPower.text = texts[HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE] ?? '0';
    this.lblStrScore.text = `${getTips(isLegend ? 'ranking' : 'score')}：`;
    // A legend in place 7 reads 7; for others an iscore of 12 reads +12.
    this.lblScore.text = isLegend ? String(irankidx) : `+${iscore}`;
    this.rankicon.node.active = isLegend;
    // A fight costs nothing while free ones are left. The text is as of this call and doesn't
    // follow later changes.
    this.lblItemCost.text = (getUserDb('championShipsRoleDb')?.ifreetimes ?? 0) > 0 ? '0' : '1';
    this.figure.getComponent(characterfullbody)!.setCharacterID(generalOf({ mhotdata: texts }), this.figure);
  }
  onBtnClick(): void {
    this.challenge();
  }
}
