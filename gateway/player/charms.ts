import {
  create,
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_DEFENCE_ADD,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_MDEFENCE_ADD,
  PK_ATTRTYPE_TWOATTACK,
  TBeautyGlamourSchema,
  type TGeneralDb,
} from '../../src/proto';
import { byKey, list, num, pairs, rows } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** What the beauties give the troupe, and the sums in which the client shows it. */

/** Levels of all charms of all beauties together. */
export const charmLevelsOf = (player: Player): number =>
  Object.values(player.login.mbeauty).reduce((sum, { vglamourdb }) => vglamourdb.reduce((all, { shlvl }) => all + shlvl, sum), 0);

/** Every beauty's four charms. */
const charmsOf = (player: Player): Bonus[] =>
  Object.values(player.login.mbeauty).flatMap(({ vglamourdb }) =>
    vglamourdb.map(({ shattrtype, ipkattr }): Bonus => [shattrtype, ipkattr]),
  );

/** What the levels of all charms together have reached. */
function milestonesOf(player: Player): Bonus[] {
  const levels = charmLevelsOf(player);
  return rows('t_glamour_all_level_attr')
    .filter((row) => num(row.lvl) <= levels)
    .flatMap((row): Bonus[] => [
      [num(row.attr1_type), num(row.attr1_val)],
      [num(row.attr2_type), num(row.attr2_val)],
    ]);
}

/** Everybody profits of a beauty who has grown fond of the player; whom she stands by gets more, twice if they are meant for each other. */
export function lentByBeauties(player: Player, general: TGeneralDb): Bonus[] {
  const fond = Object.values(player.login.mbeauty).filter(({ shfavorlvl }) => shfavorlvl > 0);
  const companion = byKey('t_beauty_base').get(general.ibeautyid);
  const times = list(companion?.fate_id).includes(general.iid) ? 2 : 1;
  return [
    ...charmsOf(player),
    ...milestonesOf(player),
    ...fond.flatMap(({ iid }) => pairs(byKey('t_beauty_base').get(iid)?.activate_attr)),
    ...pairs(companion?.up_attr).map(([kind, value]): Bonus => [kind, value * times]),
  ];
}

/** The attributes that the sums tell apart, and the kinds that add to each: plain numbers, and hundredths of a percent. */
const summed = {
  hp: [PK_ATTRTYPE_HP, PK_ATTRTYPE_HP_ADD],
  attack: [PK_ATTRTYPE_TWOATTACK, PK_ATTRTYPE_ATTACK_ADD],
  defence: [PK_ATTRTYPE_DEFENCE, PK_ATTRTYPE_DEFENCE_ADD],
  mdefence: [PK_ATTRTYPE_MDEFENCE, PK_ATTRTYPE_MDEFENCE_ADD],
} as const;

/** Brings the sums up to date. */
export function sumCharms(player: Player): void {
  const [charms, milestones] = [charmsOf(player), milestonesOf(player)];
  const total = (bonuses: readonly Bonus[], wanted: number) =>
    bonuses.reduce((sum, [kind, value]) => sum + (kind === wanted ? value : 0), 0);
  const sums = create(TBeautyGlamourSchema, { iallglamourlv: charmLevelsOf(player) });
  for (const name of Object.keys(summed) as (keyof typeof summed)[]) {
    const [plain, rate] = summed[name];
    sums[`ibase${name}`] = total(charms, plain);
    sums[`iextra${name}`] = total(milestones, plain);
    sums[`iall${name}add`] = total([...charms, ...milestones], rate);
  }
  Object.assign(player.touch('stbeautyglamour'), sums);
}
