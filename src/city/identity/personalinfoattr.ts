/*
 * Shows one resource that refills with time, as a count, a full mark and a countdown. A table
 * turns the kind into a uniform reading of the player's data, and the component draws it without
 * knowing which resource it is. The countdown works from server time; when it runs out, the data
 * is read again, which either starts the next countdown or ends it.
 */
import { energyLimit, regainEnergy } from '../../beauties/house/energy';
import { getCommConfInt, getConfigStruct, getTips } from '../../data/configdata';
import { PLAYER_ATTR_TYPE } from '../../data/constants';
import {
  getCurIdle,
  getIdleTime,
  getLastAwardTime,
  getLeagueSelfDataDB,
  getProfileDb,
  getServerTime,
  getStoreTime,
} from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { Component, type Label, type Picture, reporter, type Sprite } from '../../engine';
import * as proto from '../../proto';

/**
 * A snapshot: the numbers don't follow the profile, so a new reading is taken whenever something
 * may have changed.
 */
interface Reading {
  current: number;
  max: number;
  /** Server time of the last point. */
  last: number;
  /** Seconds from point to point. */
  interval: number;
  frame: number;
  name: string;
}

const readings: Readonly<Record<number, (profile: proto.TProfileDb) => Reading>> = {
  [PLAYER_ATTR_TYPE.ENERGY]: (profile) => {
    // Must come first: it credits the points that have fallen due, and the fields read below would
    // otherwise be out of date.
    regainEnergy();
    return {
      current: profile.ienergy,
      last: profile.ilastwriteenergytime,
      max: energyLimit(),
      interval: getCommConfInt(proto.COMMCONF_ENERGY_RESUME_INTERVAL),
      frame: 0,
      name: getTips('attrenergy'),
    };
  },
  [PLAYER_ATTR_TYPE.ACT_POINT]: () => {
    // Without a league record the count and the time are 0.
    const hunt = getLeagueSelfDataDB()?.stfatwamyinfo;
    return {
      current: hunt?.iactpoint ?? 0,
      last: hunt?.ilastwriteactpointtime ?? 0,
      max: getCommConfInt(proto.COMMCONF_LEAGUE_ACT_POINT_UP_LIMIT),
      interval: getCommConfInt(proto.COMMCONF_LEAGUE_ACT_POINT_RESUME_INTERVAL),
      frame: 2,
      name: getTips('darkshadowpavilion'),
    };
  },
  [PLAYER_ATTR_TYPE.IDLE_AWARD]: () => {
    // Before the first collection the time counts from the beginning; without an income there is no countdown.
    const last = getCurIdle() ? Math.max(getLastAwardTime(), getIdleTime()) : Number.NaN;
    // With last = 1000 and an interval of 600 the award is ready from 1601 on; at 1600 itself
    // current is still 0. If last is NaN the comparison is false, so it stays 0.
    const interval = getStoreTime();
    return {
      current: last + interval < getServerTime() ? 1 : 0,
      last,
      interval,
      max: 1,
      frame: 1,
      name: getTips('attridleaward'),
    };
  },
  [PLAYER_ATTR_TYPE.SECRETTALLY]: (profile) => ({
    current: profile.isecrettally,
    last: profile.ilastwritesecrettallytime,
    max: getCommConfInt(proto.COMMCONF_SECRET_TALLY_UP_LIMIT),
    interval: getCommConfInt(proto.COMMCONF_SECRET_TALLY_RESUME_INTERVAL),
    frame: 3,
    name: getConfigStruct('mitemcfMap', proto.ITEMID_SECRET_TALLY)?.sitemname ?? '',
  }),
};

/** Something that comes back with time: how much there is, and when the next point comes. */
export class personalinfoattr extends Component {
  icon!: Sprite;
  lblNum!: Label;
  lblCountdown!: Label;
  lblFull!: Label;
  lblName!: Label;
  /** Energy, idle award, act points, secret tallies. */
  iconFrames: readonly Picture[] = [];
  private kind = 0;
  private shown: Reading | null = null;

  override onLoad(): void {
    this.lblFull.text = getTips('full');
  }

  /** `kind` is one of PLAYER_ATTR_TYPE. */
  setData(kind: number): void {
    this.kind = kind;
    this.initSecretTallyRecharge();
  }

  initSecretTallyRecharge(): void {
    const reading = this.initCurrentAttr();
    if (!reading) return;
    // Must be set before setCoinResumeTime, which reaches it through `remaining`.
    this.shown = reading;
    this.updateNum(reading);
    this.setCoinResumeTime(reading);
  }
  private initCurrentAttr(): Reading | null {
    const profile = getProfileDb();
    if (!profile) return null;
    // An unknown kind has no entry; it is reported and the display stays as it was. A missing
    // profile ends silently.
    const reading = readings[this.kind]?.(profile);
    if (!reading) reporter.error('error....... unknow attr:', this.kind);
    return reading ?? null;
  }
  private updateNum({ current, max, frame, name }: Reading): void {
    this.lblNum.text = `${current}/${max}`;
    // Counts above the limit, such as 12/10, are also full.
    this.lblFull.node.active = current >= max;
    this.icon.picture = this.iconFrames[frame] ?? null;
    this.lblName.text = name;
  }
  /** Seconds until the next point, also after a device has slept. */
  private get remaining(): number {
    const { last, interval } = this.shown!;
    return last + interval - getServerTime();
  }
  private setCoinResumeTime({ current, max }: Reading): void {
    // Each new reading passes through here, so the old timer is dropped first and taken up again
    // only if something is still missing.
    this.unschedule(this.countDown);
    // NaN marks a resource that isn't growing; without this test its countdown would run with no
    // time to show.
    const waits = current < max && !Number.isNaN(this.remaining);
    this.lblCountdown.node.active = waits;
    if (!waits) return;
    this.updateSecretTallyRechargeCD();
    this.schedule(this.countDown, 1);
  }
  private updateSecretTallyRechargeCD(): void {
    if (this.remaining > 0) this.lblCountdown.text = secondToString(this.remaining);
  }

  private readonly countDown = (): void => {
    // At zero or below everything is read again, so a device that slept past several points shows
    // the present count at once.
    if (this.remaining > 0) return this.updateSecretTallyRechargeCD();
    this.initSecretTallyRecharge();
  };
}
