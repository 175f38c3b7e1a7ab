/*
 * Plays the ladder through taps and checks what the labels, the scene name and the stored data say
 * afterwards. Tests that need the scene start from climber, which prepares a player and enters it,
 * and those that send a line-up pass through confirm. Between taps the game has to be run on, so
 * that panels and replies can arrive before the next step looks for them. Records reached through
 * own belong to the gateway, while getUserDb holds the client's, and a test may have to change
 * both.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it, test } from 'vitest';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { pveresult } from '../../battle/result/pveresult';
import { configDb } from '../../data/configdata';
import { getUin } from '../../data/datamanager';
import { HOUR, midnight } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { Sprite, services, stage } from '../../engine';
import { topmost } from '../../engine/driver';
import {
  COMMCONF_CROSS_LADDER_OPEN_DAY_TIME,
  create,
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_RANK,
  HOT_DATA_NICK,
  ITEMID_CROSS_LADDER,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  TCaveSpringDbSchema,
  TCrossLadderRoleDbSchema,
  THotDataInfoSchema,
} from '../../proto';
import { shell } from '../../shell/shell';
import { highladderplayeritem } from './highladderplayeritem';
import { AWARDS, highladderrankpanel } from './highladderrankpanel';
import { checkOpening, endText, startText } from './opening';

type Game = Awaited<ReturnType<typeof play>>;

/** Somebody with a name in the dark who beats everybody. */
async function climber(): Promise<Game> {
  // The purchases below cost 20 of these 500, which is where their 480 comes from.
  const game = await play({ level: 60, chapter: 6, items: { [ITEMID_SHELL_MONEY]: 500 } });
  const { profile } = own(game);
  // With this score at 0 a challenge is refused, so it has to be set before anybody is sent.
  profile.stcavespringdb = create(TCaveSpringDbSchema, { igroupid: 1, imyscore: 100_000 });
  game.empower();
  await game.go('HighLadderScene');
  await game.run(1);
  return game;
}
const own = (game: Game) => game.gateway.everyone(1)[0];
/** Sends somebody and closes the line-up; returns what the player is told. */
async function confirm(game: Game, skip: boolean): Promise<string> {
  await game.run(1);
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  // Defence line-ups pass through here too, and they have no foe to show.
  expect(panel.foe.node.active).toBe(panel.type === LINEUP_GENERAL_CROSS_LADDER_ATTACK);
  panel.newGuideSelectPetOpe(0);
  panel.setSkipFightStatus(skip, true);
  await game.tap('okbtn');
  // Read before the game runs on, because an unskipped fight changes the scene during the next
  // run.
  const told = game.toast();
  await game.run(3);
  return told;
}

const players = () => stage.scene!.getComponentsInChildren(highladderplayeritem);

describe('the weekly hours', () => {
  let now: () => number;
  beforeAll(async () => {
    await play({ level: 60 });
  });
  beforeEach(() => {
    // The clock is shared, so a test that replaces it must not leave its own time to those that
    // follow.
    now = services.now;
  });
  afterEach(() => {
    services.now = now;
  });

  // The settings are weekday, hour and length in seconds, with 0 for Sunday. '6|20|14400' starts
  // on Saturday at 20:00 and lasts four hours, so it ends on Sunday at 0:00. Odd seconds are
  // dropped: 5430 is 90 minutes and 30 seconds, shown as 10:30. The last row is one minute short
  // of a week.
  it.each([
    ['6|20|14400', '六 20:00', '日 0:00'],
    ['0|10|7200', '日 10:00', '日 12:00'],
    ['1|9|5430', '一 9:00', '一 10:30'],
    ['1|9|3660', '一 9:00', '一 10:01'],
    ['1|0|604740', '一 0:00', '日 23:59'],
  ])('%s: from %s to %s', (times, start, end) => {
    configDb.mzonecommcfMap![COMMCONF_CROSS_LADDER_OPEN_DAY_TIME] = times;
    expect([startText(), endText()]).toEqual([start, end]);
  });
  it('are told to whoever comes too early', () => {
    configDb.mzonecommcfMap![COMMCONF_CROSS_LADDER_OPEN_DAY_TIME] = '6|20|7200';
    services.now = () => midnight(2026, 3, 4) + 12 * HOUR;
    expect(checkOpening()).toBe(false);
    // Two hours from 20:00 end at 22:00, and 59 past that must still count as open.
    services.now = () => midnight(2026, 3, 7) + 22 * HOUR + 59;
    expect(checkOpening()).toBe(true);
  });
});

/** Whose button lies on top: the last of the first page. */
const LAST = 4;

test('a skipped fight brings the player up, pays, and shows the new places behind its result', async () => {
  const game = await climber();
  expect([game.node('lblMyRank')!.text, players().length]).toEqual(['我的排名：未入榜', 10]);
  // Kept before the fight, because a win gives the player this very place and the cards are filled
  // anew.
  const rank = players()[LAST].lblRank.text;
  await game.tap('btnchallenge');
  await confirm(game, true);
  expect([stage.sceneName, game.node('pveresult') !== null]).toEqual(['HighLadderScene', true]);
  expect(game.node('lblMyRank')!.text).toBe(`我的排名：${rank}`);
  expect(game.node('lblChallengeNum')!.text).toBe('挑战次数：4');
  expect(game.item(ITEMID_CROSS_LADDER)).toBeGreaterThan(0);
});

test('new guards show their strength on the ladder, also after a challenge that came to nothing', async () => {
  const game = await climber();
  await game.tap('btnchallenge');
  await confirm(game, true);
  await game.run(3);
  stage.scene!.getComponentInChildren(pveresult)!.hide();
  await game.run(1);
  // The player's own card is the one without a challenge button. It is looked up at every call,
  // since the cards may have changed in between.
  const strength = () => players().find(({ btnchallenge }) => !btnchallenge.node.active)!.lblPower.text;
  const before = strength();
  // This line-up is opened and closed without sending anybody; the defence saved next must still
  // reach the card.
  await game.tap('btnchallenge');
  await game.run(1);
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('btnDefFormation');
  await game.run(1);
  await game.tap('pvelineitem', 0);
  await game.tap('okbtn');
  await game.run(1);
  expect(Number(strength())).toBeLessThan(Number(before));
});

test('a fight that is watched leads to the battle and back', async () => {
  const game = await climber();
  await game.tap('btnchallenge');
  await confirm(game, false);
  // The way back is read from fromscene, which must name the ladder while the battle is on.
  expect([stage.sceneName, shell.SceneData.fromscene]).toEqual(['FightScene', 'HighLadderScene']);
  expect(getUserDb('highLadderPkInfo')!.stpkreport!.vonerounddata.length).toBeGreaterThan(0);
});

test('who has no fights left buys one and meets the same opponent; a refusal starts nothing later', async () => {
  const game = await climber();
  // Both copies are emptied: the client's decides what the button does, the gateway's has to agree
  // when the fight is asked for.
  own(game).profile.stcrossladderroledb!.ifreetimes = 0;
  getUserDb('stCrossLadderRoleDb')!.ifreetimes = 0;
  const rank = players()[LAST].lblRank.text;
  await game.tap('btnchallenge');
  await game.run(1);
  expect(game.toast()).toContain('明日再来');
  // This confirms the purchase; the line-up for the opponent already chosen follows, and confirm
  // deals with that.
  await game.tap('okbtn');
  await confirm(game, true);
  expect([game.node('lblMyRank')!.text, game.item(ITEMID_SHELL_MONEY)]).toEqual([`我的排名：${rank}`, 480]);
});

test('whoever counts on while his purchase is on its way doesn’t buy at prices that he hasn’t read', async () => {
  const game = await climber();
  await game.tap('btnAdd');
  await game.run(1);
  // The second okbtn comes after the count was raised but before the first purchase is answered.
  // It must buy nothing, so one purchase and 480 remain.
  await game.slow(async () => {
    await game.tap('okbtn');
    await game.tap('rightbtn');
    await game.tap('okbtn');
  });
  expect([getUserDb('stCrossLadderRoleDb')!.ipaytimes, game.item(ITEMID_SHELL_MONEY)]).toEqual([1, 480]);
});

test('whoever has no name in the dark is told so and loses no fight, and changing the defence later starts none', async () => {
  const game = await climber();
  own(game).profile.stcavespringdb!.imyscore = 0;
  await game.tap('btnchallenge');
  expect([await confirm(game, true), game.node('pveresult')]).toEqual([expect.stringContaining('暗夜战场'), null]);
  // The score is restored so that a challenge left over from the refusal would succeed and show up
  // as a result or a lost fight, instead of being refused again unnoticed.
  own(game).profile.stcavespringdb!.imyscore = 100_000;
  await game.tap('btnDefFormation');
  await confirm(game, true);
  expect([game.node('pveresult'), game.node('lblChallengeNum')!.text]).toEqual([null, '挑战次数：5']);
});

test('everything around the ladder opens', async () => {
  const game = await climber();
  for (const [button, panel, text] of [
    ['btnHerotemple', 'nightpeakfamepanel', '区'],
    ['btnRecord', 'darknightbattlefieldrecordpanel', '暂无记录'],
    ['btnRankList', 'highladderrankpanel', '未入榜'],
    ['btnAward', 'highladderrankpanel', '周日 23:59后'],
    ['btnHelp', 'commonhelppanel', '梯子'],
  ] as const) {
    await game.tap(button);
    await game.run(1);
    // The button's name goes along as the message, so a failure tells which row it was.
    expect(game.node(panel)?.text, button).toContain(text);
    // Panels name their close button differently, so the first name that exists is taken.
    await game.tap(['btnclose', 'closebtn'].find((name) => game.node(name))!);
    await game.run(1);
  }
  // Comes last because it leaves the ladder's scene.
  await game.tap('btnExchangeMarket');
  await game.run(3);
  expect(stage.sceneName).toBe('ShopScene');
});

test('three cheers for last week’s heroes put out the red point', async () => {
  const game = await climber();
  const points = () =>
    topmost('btnHerotemple')!
      .getComponentsInChildren(Sprite)
      .filter(({ node }) => node.name === 'redpoint' && node.active);
  expect(points().length).toBe(1);
  await game.tap('btnHerotemple');
  await game.run(1);
  // The point goes out once there are as many likes as heroes, here three.
  for (const place of ['First', 'Second', 'Third']) {
    await game.tap(`btnClickLike${place}`);
    await game.run(1);
  }
  await game.tap('closebtn');
  await game.run(1);
  expect(points().length).toBe(0);
});

test('the award of the player’s own place stands beside the others', async () => {
  const game = await climber();
  const show = async (irankidx: number) => {
    await game.open('highladder/highladderrankpanel', AWARDS, create(TCrossLadderRoleDbSchema, { irankidx }));
    const panel = stage.scene!.getComponentInChildren(highladderrankpanel)!;
    const shown = panel.keepItems.map(({ node }) => node.active);
    const texts = [panel.lblStrYourCurrentRank.text, panel.lbltipkeeprank.node.active];
    // Hidden before the next call, which would otherwise find this panel again instead of its own.
    panel.hide();
    await game.run(1);
    return [shown, ...texts];
  };
  // Place 1 shows three items and place 15 two; 0 means unranked and hides them together with the
  // tip.
  expect(await show(1)).toEqual([[true, true, true], '我的排名：1', true]);
  expect(await show(15)).toEqual([[true, true, false], '我的排名：15', true]);
  expect(await show(0)).toEqual([[false, false, false], '我的排名：未入榜', false]);
});

test('a card tells of another realm, an old defence and the player himself', async () => {
  await climber();
  const card = (izoneid: number, suin: string, more: Record<number, string>) =>
    create(THotDataInfoSchema, {
      izoneid,
      suin,
      mhotdata: { [HOT_DATA_NICK]: '听雪', [HOT_DATA_CROSS_LADDER_RANK]: '7', ...more },
    });
  // One card is filled twice, so the second filling also proves that the strength of 900 is
  // cleared when no score comes. Realm 0 leaves just blanks before the name, and the player's own
  // id hides the button.
  const cell = players()[0];
  const told = (shown: ReturnType<typeof card>) => {
    cell.setData(
      shown,
      () => {},
      () => {},
    );
    return [cell.lblZoneNick.text, cell.lblPower.text, cell.btnchallenge.node.active];
  };
  expect(told(card(3, '77', { [HOT_DATA_CAVE_SPRING_DEFEND_SCORE]: '900' }))).toEqual(['3区 听雪', '900', true]);
  expect(told(card(0, getUin(), {}))).toEqual(['  听雪', '', false]);
});
