import type { TPKReport } from '../../proto';
import { copy } from '../../proto/fields';

/** Both sides have somebody. */
export const hasFighters = (report: TPKReport | null): report is TPKReport =>
  Boolean(report?.vinigenerals.length && report.vpasgenerals.length);

/** The report with the duels that can be shown: between two who stand in the line-ups. */
export function showable(report: TPKReport): TPKReport {
  const { vinigenerals, vpasgenerals, vonerounddata } = report;
  const duels = vonerounddata.filter(({ shinipos, shpaspos }) => vinigenerals[shinipos - 1] && vpasgenerals[shpaspos - 1]);
  return duels.length < vonerounddata.length ? copy(report, { vonerounddata: duels }) : report;
}
