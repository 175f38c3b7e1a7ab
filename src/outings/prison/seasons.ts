import { getPrisonServerCF } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';

/** The season that the server last told of: when its fights begin and end, and when those of the next one begin. */
export function prisonSeason(): { begin: number; end: number; next: number } | null {
  const { iid, iopentime = 0, iseasonidx = 0 } = getProfileDb()?.stprisondb ?? {};
  const { ipktime = 0, iresttime = 0 } = getPrisonServerCF(iid) ?? {};
  const length = ipktime + iresttime;
  if (iopentime <= 0 || iseasonidx <= 0 || length <= 0) return null;
  const begin = iopentime + (iseasonidx - 1) * length;
  return { begin, end: begin + ipktime, next: begin + length };
}

export function ifOpenPrison(): boolean {
  const season = prisonSeason();
  const now = getServerTime();
  return season !== null && getProfileDb()!.stprisondb!.iopentime <= now && season.begin <= now && now < season.end;
}
