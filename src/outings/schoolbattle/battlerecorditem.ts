/*
 * Turns one stored message into a row: its template and parameters give the sentence, its
 * timestamp gives the age.
 */
import { getTitleTemplateCF } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { secondToAgoString } from '../../data/times';
import { Component, type Label, type RichText } from '../../engine';
import type { TTitleRecordDb } from '../../proto';
import { strFormat } from '../../shell/numbers';

type Values = Readonly<Record<string, string>>;

/** A debate: with whom, how it ended, and when. */
export class battlerecorditem extends Component {
  index = -1;
  contentlab!: RichText;
  timelab!: Label;

  updateItem(index: number, { stmsgtitle, itimestamp }: TTitleRecordDb): void {
    this.index = index;
    this.setData(stmsgtitle?.ntemplateid ?? 0, stmsgtitle?.mparam ?? {});
    // A record stamped later than the server's clock counts as 0 seconds old.
    this.timelab.text = secondToAgoString(Math.max(0, getServerTime() - itimestamp));
  }
  setData(template: number, { player_nick = '', rank_chg = '' }: Values): void {
    const text = getTitleTemplateCF(template)?.smsgcont;
    // The change of place arrives as text: '12' becomes 12, while an empty or unreadable value
    // becomes 0.
    if (text) this.contentlab.text = strFormat(text, player_nick, Number.parseInt(rank_chg, 10) || 0);
  }
}
