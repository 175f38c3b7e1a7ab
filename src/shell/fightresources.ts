import { getNumberValue } from '../data/configdata';
import { EMBATTLE_BEAUTY_IDS } from '../data/constants';
import { getUserDb } from '../data/userdata';
import { reporter } from '../engine';
import { AO_BEAUTY_BATTLE_FIELD } from '../proto';
import { resmanager } from './resmanager';

const effectKey = (kind: string, number: number): string => `${kind}${String(number).padStart(2, '0')}`;

/** The effects of the skills that a stored report uses. */
function reportEffects(): { keys: string[]; beauties: readonly number[] } {
  const keys = new Set(['skillhurt02']);
  let beauties: readonly number[] = [];
  const attacks =
    getUserDb('pkReport')?.vonerounddata.flatMap((round) => round.vpksingle.flatMap((fight) => fight.vattack)) ?? [];
  for (const { shinitype, iskillid } of attacks) {
    if (shinitype === AO_BEAUTY_BATTLE_FIELD) {
      if (iskillid === 1) {
        keys.add('beatyfieldskill1').add('skillhurt11');
        beauties = EMBATTLE_BEAUTY_IDS;
      } else if (iskillid === 2) keys.add('skillhurt13');
      else if (iskillid !== 3) reporter.error('beauty battle field , unsuported id:', iskillid);
    } else if (iskillid > 0) {
      const [attack, hurt] = ['atteff', 'hurteff'].map((column) => getNumberValue('petskillbase', iskillid, column));
      if (attack > 0) keys.add(effectKey('skill', attack));
      if (hurt > 0) keys.add(effectKey('skillhurt', hurt));
    }
  }
  return { keys: [...keys], beauties };
}

/** Everything that the stored battle report needs on the screen. */
export function loadFightResource(done: () => void): void {
  const report = getUserDb('pkReport');
  if (!report) return done();
  const { keys, beauties } = reportEffects();
  resmanager.loadFightPetAndBeautyResource(beauties, report, () => {
    resmanager.resetLoader(0);
    resmanager.loadFightSceneResource(keys, (finished) => {
      if (finished) done();
    });
  });
}
