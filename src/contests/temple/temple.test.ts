/*
 * Plays the shrine from the list of candles through the challenge panel to the fight and its
 * records. Each case enters by visit, which gives the player a score in the dark and overwhelming
 * strength, then taps or calls the components on stage. Some cases write straight into the user
 * data or a private field, to reach a place in the ranking or a waiting time without playing for
 * it. One case feeds a candle made-up keepers to check medals and difficulty.
 */
import { describe, expect, it, test } from 'vitest';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { create, HOT_DATA_DESIGNATION, HOT_DATA_NICK, TCaveSpringDbSchema, THotDataInfoSchema } from '../../proto';
import { shell } from '../../shell/shell';
import { templechallenge } from './templechallenge';
import { templeitem } from './templeitem';
import { wartemplescene } from './wartemplescene';

type Game = Awaited<ReturnType<typeof play>>;

/** In the shrine, with a name in the dark, and stronger than everybody. */
async function visit(score = 100_000): Promise<Game> {
  const game = await play({ level: 60, chapter: 6 });
  const { profile } = game.gateway.everyone(1)[0];
  // The same object goes into the gateway's profile and the player's own, so that both sides agree
  // on group and score.
  profile.stcavespringdb = create(TCaveSpringDbSchema, { igroupid: 1, imyscore: score });
  getProfileDb()!.stcavespringdb = profile.stcavespringdb;
  game.empower();
  await game.go('WarTempleScene');
  await game.run(1);
  return game;
}
/**
 * Candles without a keeper are switched off, so counting the active ones counts the keepers.
 */
const temples = () => stage.scene!.getComponentsInChildren(templeitem).filter(({ node }) => node.active);
const panel = () => stage.scene!.getComponentInChildren(templechallenge)!;
const challenge = async (game: Game) => {
  await game.tap('btnchallenge');
  await game.run(1);
};

test('whoever beats a keeper stands at the candle himself, sees the fight again, and has to rest', async () => {
  const game = await visit();
  expect(temples().length).toBe(6);
  // The last one lies on top.
  await game.tap('btnClick');
  await game.run(1);
  expect(panel().node.active).toBe(true);
  // The third choice means three awakenings; the number comes back below as that of the new
  // keeper.
  await game.tap('toggle3');
  // Whoever the list has there by now, it is the keeper on show who is challenged.
  const keepers = getUserDb('templeInfoList')!;
  // The sixth entry of the list now names the first candle's keeper, while the open panel still
  // holds the one it has shown.
  keepers[5] = keepers[0]!;
  await challenge(game);
  expect(game.node('foeline/pvelinehead')).not.toBeNull();
  stage.scene!.getComponentInChildren(pvelinepanel)!.newGuideSelectPetOpe(0);
  await game.tap('okbtn');
  await game.run(3);
  expect([stage.sceneName, shell.SceneData.fromscene]).toEqual(['FightScene', 'WarTempleScene']);
  // After the victory the player is the keeper, with the three awakenings he had chosen for the
  // fight.
  expect(getUserDb('templePlayerInfo')!.ialreadyeovnum).toBe(3);
  await game.go('WarTempleScene');
  await game.run(1);
  expect(temples()[5].lblZoneNick.text).toBe('1区 阿试');

  await game.tap('btnClick');
  await game.run(1);
  expect(game.node('lblevolutionnum')!.text).toBe('已觉醒3次');
  await game.tap('btnRecord');
  await game.run(1);
  expect(game.node('templerecordpanelitem')!.text).toContain('挑战觉醒3次的对手，得胜');
  await game.tap('btnPlay');
  await game.run(3);
  expect(stage.sceneName).toBe('FightScene');
});

describe('a challenge', () => {
  const lineUp = (game: Game) => game.node('pvelinepanel') !== null;

  it('starts nothing when nobody is sent', async () => {
    const game = await visit();
    await game.tap('btnClick');
    await game.run(1);
    await challenge(game);
    await game.tap('btnclose');
    await game.run(1);
    // Closing the line-up leaves the challenge panel open behind it, and no fight has been
    // recorded.
    expect([lineUp(game), panel().isShowing(), getUserDb('wartemplePkInfo')]).toEqual([false, true, null]);
  });
  // Seconds are rounded up to minutes: 1 gives 1, 61 gives 2. With 0 left there is nothing to wait
  // for, and the line-up opens.
  it.each([
    [1, '歇1分钟'],
    [61, '歇2分钟'],
    [0, ''],
  ])('waits %i more seconds: %s', async (seconds, toast) => {
    const game = await visit();
    await game.tap('btnClick');
    // Set directly before the tap, because the answer for the candle writes this field from the
    // profile.
    Object.assign(panel(), { lastPKTime: getServerTime() + seconds });
    await game.tap('btnchallenge');
    expect([game.toast().includes(toast), lineUp(game)]).toEqual([true, !toast]);
  });
  it('asks for a better place in the dark', async () => {
    const game = await visit();
    // The first candle admits places up to 3, so 4 is just outside and 3 just inside.
    await stage.scene!.getComponentInChildren(wartemplescene)!.showChallenge(1);
    await game.run(1);
    // Whether who has no place may fight, the server says.
    for (const [place, opens] of [
      [4, false],
      [3, true],
      [0, true],
    ] as const) {
      setUserDb('iMyRankIdx', place);
      await game.tap('btnchallenge');
      expect(lineUp(game), `place ${place}`).toBe(opens);
      // The line-up must be gone before the next round, which looks for it again.
      if (opens) await game.tap('btnclose');
    }
  });
});

test('a candle of which nothing can be heard doesn’t show the keeper of the last one', async () => {
  const game = await visit();
  const names = getUserDb('templeInfoList')!.map(({ mhotdata }) => mhotdata[HOT_DATA_NICK]);
  // It can be taken off the scene like this because it is an arrow function and keeps its own
  // this.
  const { showChallenge } = stage.scene!.getComponentInChildren(wartemplescene)!;
  await showChallenge(1);
  await game.run(1);
  panel().hide();
  await game.run(1);
  await game.offline(async () => {
    await showChallenge(4);
    // The name already comes from the list at hand, index 3 for candle 4, while the line that
    // needs the answer is still blank.
    expect([panel().lblname.text, panel().tipslbl.text]).toEqual([names[3], '']);
    await game.run(1);
  });
  // Six different names make the comparison above telling; with the answer lost, the panel has
  // closed itself.
  expect([new Set(names).size, game.node('templechallenge')]).toEqual([6, null]);
});

test('the way to a better place leads into the dark', async () => {
  const game = await visit();
  await game.tap('btnClick');
  await game.run(1);
  await game.tap('mysteryshopbtn');
  await game.run(3);
  expect(stage.sceneName).toBe('DarkNightBattleFieldScene');
});

test('a title of no grade shows no medal and leaves the difficulty as it was', async () => {
  await visit();
  const [temple] = temples();
  const shown = (title: string) => {
    const mhotdata = { [HOT_DATA_NICK]: '守烛人', [HOT_DATA_DESIGNATION]: title };
    temple!.setData(create(THotDataInfoSchema, { mhotdata }), () => {}, 0);
    return [temple!.iconTitle.map(({ active }) => active).indexOf(true), temple!.lbldifficulttips.text, temple!.lblZoneNick.text];
  };
  // The order counts: 50002 sets the medium difficulty, 50004 has grade 4 and must leave that text
  // standing, and 50001 then replaces it.
  expect(shown('50002')).toEqual([1, '普通', '  守烛人']);
  expect(shown('50004')).toEqual([-1, '普通', '  守烛人']);
  expect(shown('50001')).toEqual([0, '困难', '  守烛人']);
});
