/*
 * Fills one row of the applicants' list from an application and the matching player card, which
 * the list panel has already paired.
 */
import type { playerhead } from '../common/playerhead';
import { getServerTime } from '../data/datamanager';
import { secondToAgoString } from '../data/times';
import { Component, type Label } from '../engine';
import { HOT_DATA_FIGHT_SCORE, HOT_DATA_NICK, HOT_DATA_VIP_LEVEL, type THotDataInfo, type TLeagueApplyDb } from '../proto';
import { numberOf } from './member';

const LONG_AGO = 10;

interface Applicant {
  readonly application: TLeagueApplyDb;
  readonly card: THotDataInfo;
}

/** Somebody who would like to join, and since when they wait. */
export class leagueapplylistitem extends Component {
  head!: playerhead;
  lblName!: Label;
  lblPower!: Label;
  lblVip!: Label;
  lblSince!: Label;
  /**
   * Kept for the list panel, which reads from the tapped row whom a decision is about.
   */
  application!: TLeagueApplyDb;

  updateItem(_index: number, { application, card }: Applicant): void {
    this.application = application;
    this.head.createByHotData(card.mhotdata);
    this.head.setPlayer(card.izoneid, card.suin);
    this.lblName.text = card.mhotdata[HOT_DATA_NICK] ?? '';
    this.lblPower.text = String(numberOf(card, HOT_DATA_FIGHT_SCORE));
    this.lblVip.text = `VIP${numberOf(card, HOT_DATA_VIP_LEVEL)}`;
    // Measured against the server's time, not the device's clock: applied at 1000 and drawn at
    // 1600 gives 600.
    this.lblSince.text = secondToAgoString(getServerTime() - application.iapplytime, LONG_AGO);
  }
}
