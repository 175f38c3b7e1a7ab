/*
 * Loads what the stored battle report will need and builds it once ahead of time. The report is
 * first reduced to effect keys and beauties; then fighters are loaded, and after them the scene's
 * prefabs and effects, each stage starting in the callback of the one before. Fonts are fetched
 * alongside. If there is a screen, `rehearse` gathers faces, bodies, effects and the skill banner
 * under one node and hands it over. `done` depends on the loads, not on fonts or rehearsal.
 */
import { FONT_DISPLAY } from '../art/brush';
import { fontOf, loadFonts } from '../art/fonts';
import type { beautyfight } from '../battle/widgets/beautyfight';
import type { head } from '../battle/widgets/head';
import type { hero } from '../battle/widgets/hero';
import type { skillnamectrl } from '../battle/widgets/skillnamectrl';
import { getNumberValue, getTips } from '../data/configdata';
import { EMBATTLE_BEAUTY_IDS, petType } from '../data/constants';
import { getBeautyCharacter, getPetCharacter, getPetName, getSkillName } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { aside, Node, reporter, stage } from '../engine';
import { AO_BEAUTY_BATTLE_FIELD, type TPKReport } from '../proto';
import { fightersOf, type Prefab, resmanager } from './resmanager';
import { battlePrefabs } from './resourcetables';
import { shell } from './shell';

const twoDigits = (number: number): string => String(number).padStart(2, '0');
/**
 * Kind and number make the prefab's key: 'skillhurt' and 2 give 'skillhurt02'.
 */
const effectKey = (kind: string, number: number): string => kind + twoDigits(number);

const attacksOf = ({ vonerounddata }: TPKReport) =>
  vonerounddata.flatMap((round) => round.vpksingle.flatMap((fight) => fight.vattack));

/** The effects of the skills that a report uses. */
function reportEffects(report: TPKReport): { keys: string[]; beauties: readonly number[] } {
  // A set, since the same skill comes up in many attacks. 'skillhurt02' is loaded whatever the
  // report holds.
  const keys = new Set(['skillhurt02']);
  let beauties: readonly number[] = [];
  for (const { shinitype, iskillid } of attacksOf(report)) {
    if (shinitype === AO_BEAUTY_BATTLE_FIELD) {
      if (iskillid === 1) {
        keys.add('beatyfieldskill1').add('skillhurt11');
        // Only this skill asks for the beauties; otherwise the list stays empty.
        beauties = EMBATTLE_BEAUTY_IDS;
      } else if (iskillid === 2) keys.add('skillhurt13');
      else if (iskillid !== 3) reporter.error('beauty battle field , unsuported id:', iskillid);
    } else if (iskillid > 0) {
      // A column of 0 means no effect of that kind, so a skill may add two keys, one or none.
      const [attack, hurt] = ['atteff', 'hurteff'].map((column) => getNumberValue('petskillbase', iskillid, column));
      if (attack > 0) keys.add(effectKey('skill', attack));
      if (hurt > 0) keys.add(effectKey('skillhurt', hurt));
    }
  }
  return { keys: [...keys], beauties };
}

/** All letters of the skills' names on one banner: whichever comes for the first time takes three times as long to write. */
function copybook(report: TPKReport): Node[] {
  // An id of 0 becomes an empty list, which `flatMap` drops, so attacks without a skill give no
  // name.
  const skills = attacksOf(report).flatMap(({ iskillid }) => iskillid || []);
  const banner = resmanager.getPrefabCache('skillname', 0)?.().getComponent<skillnamectrl>('skillnamectrl');
  if (!banner || !skills.length) return [];
  // Any skill will do here: its text is replaced below by the collected letters.
  banner.setData(skills[0]);
  const letters = new Set(skills.map(getSkillName).join(''));
  const { node, style } = banner.namelab;
  // Wide enough for one full-size square per letter: 12 letters at size 40 make 480.
  node.width = letters.size * style.size;
  banner.namelab.text = [...letters].join('');
  return [banner.node];
}

/** Names that come too late would be over before they are seen. */
function fetchLetters(report: TPKReport): void {
  // A monster's own name goes before the pet's; an empty one falls back to it.
  const names = fightersOf(report).map(({ igeneralid, smonstername }) => smonstername || getPetName(igeneralid));
  const text = names.join('') + getTips('roundtips', 1);
  void loadFonts([{ font: fontOf(FONT_DISPLAY, 1), text }]);
}

/** Has fighters, effects and names made ready before the first blow: most effects are over before they could be. */
function rehearse(report: TPKReport, keys: readonly string[], buildFace: Prefab): void {
  const fighters = fightersOf(report);
  const faces = fighters.map(({ igeneralid, shqualitylvl, imonsterid }, i) => {
    const face = buildFace();
    face.getComponent<head>('head')?.initHeroHead(igeneralid, 0, 1, shqualitylvl, i % 2 === 0, imonsterid);
    return face;
  });
  const bodies = fighters.flatMap(({ igeneralid, ihp, iscore, shqualitylvl, shlvl, shskinid }) => {
    const body = getPetCharacter(igeneralid, petType.petFightBody);
    body?.getComponent<hero>('hero')?.initHero(0, igeneralid, ihp, iscore, shqualitylvl, shlvl, true, 0, false, shskinid);
    // A missing character is dropped from the list, so `bodies` can be shorter than `fighters`.
    return body ?? [];
  });
  // Only duels show the beauties' figures.
  const singers = shell.SceneData.scene === 'FightScene' ? fighters.slice(0, 2) : [];
  const beauties = singers.flatMap(({ ibeautyid, shbeautyshape }) => {
    const body = ibeautyid ? getBeautyCharacter(ibeautyid, petType.petFightBody) : null;
    const singer = body?.getComponent<beautyfight>('beautyfight');
    // Skins are counted from 1 and shapes from 0: shape 0 wears '01'.
    singer?.setSkin(twoDigits(shbeautyshape + 1));
    singer?.setData(ibeautyid);
    return body ?? [];
  });
  const effects = keys.flatMap((key) => resmanager.buildAhead(key));
  const all = new Node('fight');
  const [first, others] = [bodies.slice(0, 2), bodies.slice(2)];
  // The order is deliberate: the first two fighters stand ahead of the effects, the remaining ones
  // behind them.
  for (const node of [...faces, ...first, ...beauties, ...effects, ...others, ...copybook(report)]) all.addChild(node);
  void stage.screen?.rehearse(all, true);
}

/** Everything that the stored battle report needs on the screen. */
export function loadFightResource(done: () => void): void {
  // Without a report there is nothing to load, and `done` is called at once, before this function
  // returns.
  const report = getUserDb('pkReport');
  if (!report) return done();
  const { keys, beauties } = reportEffects(report);
  fetchLetters(report);
  resmanager.loadFightPetAndBeautyResource(beauties, report, () => {
    resmanager.resetLoader(0);
    resmanager.loadFightSceneResource(keys, (finished) => {
      // The callback also comes with a false `finished`; going on then would start the fight
      // before its prefabs are there.
      if (!finished) return;
      const all = [...Object.keys(battlePrefabs), ...keys];
      // The face prefab is fetched separately because `rehearse` needs its builder; without a
      // screen this is left out and `done` still follows.
      if (stage.screen) resmanager.loadPrefabAsyn('pve/fighthead', (face) => aside(() => rehearse(report, all, face)));
      done();
    });
  });
}
