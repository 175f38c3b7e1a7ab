/*
 * Plays the training board from tap to result, against a gateway whose player the tests can reach
 * into. A shared opener starts a rich player, sets the general's growth on both sides and redraws
 * the board; the tests then tap, and compare what was promised with what the general became.
 * Promises, prices and counts must be read before the tap that changes them. Some tests alter only
 * one side on purpose, either to provoke a refusal or because nothing will be sent.
 */
import { describe, expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { getGeneralDb, getOwnPet, getPetName, getUin, mirror, ownGenerals } from '../../data/datamanager';
import { Button, services } from '../../engine';
import { topmost } from '../../engine/driver';
import { input } from '../../engine/input';
import {
  GENERAL_LOCK_OP,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  type TGeneralDb,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { petmainscene } from '../scene/petmainscene';

const [AWAKENING, CHEST] = [4101, 1003];
const rich = {
  [ITEMID_MONEY]: 90_000_000,
  [ITEMID_GENERAL_EXP_STUFF]: 1_000_000,
  [ITEMID_GENERAL_CLASS_UP]: 1000,
  [ITEMID_GANWUDAN]: 500,
  [AWAKENING]: 300,
};
/** Somebody golden and somebody purple of each element. */
const company = { 20031: 1, 20009: 1, 20003: 1, 20004: 1, 20001: 1, 20010: 1 };
/** Two of the second quality of each element. */
const apprentices = { 20042: 1, 20048: 1, 20038: 1, 20046: 1, 20041: 1, 20044: 1, 20051: 1, 20054: 1 };

/** The training board, open for the general who stands first in the list, grown as the test wants him. */
async function board(growth: Partial<TGeneralDb> = {}, items: Readonly<Record<number, number>> = {}) {
  // The test's own items come last, so a test can take away one of the riches by setting it to 0.
  const game = await play({ level: 60, chapter: 6, stage: 1, items: { ...rich, ...items } });
  await game.go('PetMainScene');
  await game.tap('trainbtn');
  const login = () => game.gateway.player(1, getUin())!.login;
  const id = mirror.petmainpetuid;
  // The gateway's record and the client's copy both get the growth. With only one of them changed,
  // the board would offer a step that the gateway reckons from another level.
  for (const record of [login().mallgeneral[id], getGeneralDb(id)]) Object.assign(record!, growth);
  // The growth came in without a reply, so going to another tab and back makes the board show it.
  await game.tap('toggle3');
  await game.tap('toggle1');
  // The general is a function because a reply may put another record in the place of the one held
  // now.
  return { ...game, login, general: () => getGeneralDb(id)! };
}
type Board = Awaited<ReturnType<typeof board>>;

/** Whoever comes first, for each place that takes others. */
async function choose(game: Board): Promise<void> {
  // Runs until no empty place is left, so each round has to fill one.
  while (game.node('addpetbtn')) {
    await game.tap('addpetbtn');
    await game.tap('upgradeitem');
    // He is in a line-up, which he leaves when asked.
    if (game.node('okbtn')) await game.tap('okbtn');
    await game.tap('comfirmbtn');
  }
}
/**
 * Takes runs of digits without their signs: "+12 (35)" gives 12 and 35. A node without digits
 * gives an empty list.
 */
const numbersOn = (game: Board, name: string): number[] => (game.node(name)!.text.match(/\d+/g) ?? []).map(Number);

describe('the training board', () => {
  it('raises levels to the end of a class, and what the breakthrough promises comes true', async () => {
    const game = await board({ shlvl: 30, shclasslvl: 1 });
    // A hasty second tap costs nothing.
    game.tap('upgradebtn');
    await game.tap('upgradebtn');
    // Two taps but one step of five levels, from 30 to 35; had both counted, he would stand at 40.
    expect(game.general().shlvl).toBe(35);
    await game.tap('upgradebtn');
    // Level 40 ends the first class, so the button for levels gives way to the breakthrough.
    expect([game.general().shlvl, game.node('upgradebtn')]).toEqual([40, null]);
    const promised = numbersOn(game, 'upclassnode');
    await game.tap('upclassbtn');
    expect(game.node('yesnocommonpanel')!.text).toMatch(/x8000.*x15/);
    await game.tap('okbtn');
    expect(game.general()).toMatchObject({ shclasslvl: 2, shlvl: 40 });
    const { ihp, iattack, idefence, imdefence, ipenetrate } = game.general().stpkattr!;
    // The board shows other numbers as well, so the real attributes need only be among those read.
    expect(promised).toEqual(expect.arrayContaining([ihp, iattack, idefence, imdefence, ipenetrate]));
    await game.run(4);
    expect(game.node('unlockskillpanel')).not.toBeNull();
    // A tap in its middle closes it.
    for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, 0, -150);
    await game.run(1);
    expect(game.node('unlockskillpanel')).toBeNull();
  });

  it('names those who are given away for a breakthrough', async () => {
    const game = await board({ shlvl: 80, shclasslvl: 3 }, apprentices);
    await game.tap('addpetbtn');
    for (const place of [0, 1]) await game.tap('upgradechoosepetpanel/upgradeitem', place);
    await game.tap('comfirmbtn');
    // Gathered from everybody owned before anybody goes, the trained general included, so a
    // question that names him and the two who leave counts 3.
    const others = ownGenerals().map(({ iid }) => getPetName(iid));
    await game.tap('upclassbtn');
    const question = game.node('yesnocommonpanel')!.text;
    expect([question, others.filter((name) => question.includes(name)).length]).toEqual([expect.stringContaining('x50000'), 3]);
    await game.tap('okbtn');
    expect([game.general().shclasslvl, ownGenerals().length]).toEqual([4, others.length - 2]);
  });

  it('keeps who has been ticked when the news of the travellers comes late', async () => {
    const game = await board({ shlvl: 80, shclasslvl: 3 }, apprentices);
    // Marks somebody as travelling in the client's copy alone, so the late news has something to
    // correct.
    ownGenerals().at(-1)!.bfly = true;
    const { http } = services;
    const late: (() => void)[] = [];
    // Holds every request back instead of sending it, so the ticks are made before any answer can
    // come.
    services.http = (request) => {
      late.push(() => http(request));
      return { abort() {} };
    };
    await game.tap('addpetbtn');
    for (const place of [0, 1]) await game.tap('upgradechoosepetpanel/upgradeitem', place);
    services.http = http;
    // Without a request held back, the rest would prove nothing about late news.
    expect(late).not.toEqual([]);
    for (const send of late) send();
    await game.run(0.5);
    await game.tap('comfirmbtn');
    // No empty place on the board means that both ticks outlived the answers.
    expect(game.node('addpetbtn')).toBeNull();
  });

  it('tells what lacks, and spends nothing', async () => {
    const game = await board({ shlvl: 35, shclasslvl: 1 }, { [ITEMID_GENERAL_EXP_STUFF]: 0 });
    const money = game.item(ITEMID_MONEY);
    await game.tap('upgradebtn');
    // Level and money are compared together, since a refused step must touch neither.
    expect([game.general().shlvl, game.item(ITEMID_MONEY)]).toEqual([35, money]);
    expect(game.node('commonitemnotenoughpanel')).not.toBeNull();
    expect(getCurrentSceneScript()!.node.find('uplvnode')!.find('upgradebtn')!.getComponent(Button)!.inviting).toBe(false);
  });

  it('leads to the chest in which the missing needles lie', async () => {
    // No needles but one chest: the first way offered has to end in the bag, with that chest on
    // the card.
    const game = await board({ shlvl: 40, shclasslvl: 1 }, { [ITEMID_GENERAL_CLASS_UP]: 0, [CHEST]: 1 });
    await game.tap('upclassbtn');
    await game.tap('gotobtn', 0);
    await game.run(2);
    expect([game.scene(), game.node('card')?.text]).toEqual(['BagScene', expect.stringContaining('铁箱')]);
  });

  it('gives a star for others, and the aptitudes that it has shown', async () => {
    const game = await board({ shqualitylvl: 5 }, company);
    await game.tap('toggle2');
    // Taken before the choice, as the yardstick for the refusal, the no and the yes that follow.
    const [before, money] = [ownGenerals().length, game.item(ITEMID_MONEY)];
    const promised = numbersOn(game, 'upqualitynode');
    await choose(game);
    // Generals in the line-up aren't given away.
    const team = Object.keys(getOwnPet()!).map((id) => [id, { $typeName: 'Google.SORP.TTeamGeneralDb', iid: Number(id) }]);
    // Puts everybody into the line-up at the gateway only. The client knows nothing of it and lets
    // the step through, so the refusal comes from the gateway.
    game.login().mtypegeneralteam[1].mgeneralteam = Object.fromEntries(team);
    await game.tap('upclassbtn');
    await game.tap('okbtn');
    expect([game.general().shqualitylvl, game.item(ITEMID_MONEY), game.toast()]).toEqual([
      5,
      money,
      expect.stringContaining('走不开'),
    ]);

    // With the line-up empty again, the same choice can go through.
    game.login().mtypegeneralteam[1].mgeneralteam = {};
    await game.tap('upclassbtn');
    // Who goes and what it costs is told first, and a no keeps them.
    const material = ownGenerals().map(({ iid }) => getPetName(iid));
    const question = game.node('yesnocommonpanel')!.text;
    expect([question, material.filter((name) => question.includes(name)).length]).toEqual([expect.stringContaining('x80000'), 3]);
    await game.tap('cancelbtn');
    expect([game.general().shqualitylvl, game.item(ITEMID_MONEY), ownGenerals().length]).toEqual([5, money, before]);
    // Nobody is chosen anew here, so this also shows that the no has kept the choice.
    await game.tap('upclassbtn');
    await game.tap('okbtn');
    const { ihp, iattack, idefence, imdefence, ispeed } = game.general().stabilily!;
    expect(game.general().shqualitylvl).toBe(6);
    expect(promised).toEqual(expect.arrayContaining([ihp, iattack, idefence, imdefence, ispeed]));
    expect(Object.keys(getOwnPet()!)).toHaveLength(before - 2);
  });

  it('promises nothing more after the last star', async () => {
    const game = await board({ shqualitylvl: 20 });
    await game.tap('toggle2');
    expect(game.node('upqualitynode/jiantou')).not.toBeNull();
    // Changing the client's copy is enough, as this test only looks at the board and sends no
    // step.
    Object.assign(game.general(), { shqualitylvl: 21 });
    await game.tap('toggle1');
    await game.tap('toggle2');
    expect(game.node('upqualitynode/jiantou')).toBeNull();
  });

  it.each(['arrives', 'gets lost'])('the arrows lead to those who are left, also when the answer %s', async (fate) => {
    const game = await board({ shqualitylvl: 5 }, company);
    await game.tap('toggle2');
    await choose(game);
    // Counted after the choice and before the step, which takes two generals.
    const before = ownGenerals().length;
    const raise = async () => {
      await game.tap('upclassbtn');
      await game.tap('okbtn');
      // Long enough for all tries to get an answer.
      await game.run(20);
    };
    if (fate === 'arrives') await raise();
    else await game.deaf(raise);
    // Leaves time for the list to catch up, which matters most when the answer was lost although
    // the gateway had taken the two.
    await game.run(90);
    const { list } = getCurrentSceneScript() as petmainscene;
    const listed = Array.from({ length: list.getListCount() }, (_, i) => list.getGeneral(i)!.igeneralinsid);
    expect(listed).toHaveLength(before - 2);
    // The plain sort compares numbers as text, which does no harm because both sides are sorted
    // alike.
    expect(listed.sort()).toEqual(Object.keys(getOwnPet()!).map(Number).sort());
  });

  it('a general who is locked can’t be chosen, and says why', async () => {
    const game = await board({ shqualitylvl: 5 }, company);
    // Adds the lock to whatever other flags are set, in the client's copies, which the choice is
    // checked against.
    for (const general of ownGenerals()) general.ilockflag |= GENERAL_LOCK_OP;
    await game.tap('toggle2');
    await game.tap('addpetbtn');
    await game.tap('upgradeitem');
    expect(game.toast()).toContain('已锁定');
    await game.tap('comfirmbtn');
    // The place is still empty after confirming, so the tap on a locked general chose nobody.
    expect(game.node('addpetbtn')).not.toBeNull();
  });

  it('awakens, as long as there is something left to light', async () => {
    // Whoever carries this lamp has a tenth more life.
    const game = await board({ shstarlvl: 0 }, { 50004: 1 });
    await game.tap('toggle3');
    // Kept from before the awakening, because the board is to show the difference, with the lamp's
    // tenth counted in.
    const { ihp } = game.general().stpkattr!;
    const gains = numbersOn(game, 'petupgradestar');
    await game.tap('upgradebtn');
    expect(game.general().shstarlvl).toBe(1);
    expect(gains).toContain(game.general().stpkattr!.ihp - ihp);
    // Sets the last awakening by hand; the two tabs after it make the board draw itself again.
    Object.assign(game.general(), { shstarlvl: 25 });
    await game.tap('toggle1');
    await game.tap('toggle3');
    expect([game.node('upgradebtn'), game.node('maxlabel')!.text]).toEqual([null, '已达觉醒最高等级']);
  });

  it('lets a quick thumb awaken on, up to where keepsakes are asked for', async () => {
    const game = await board({ shstarlvl: 2 });
    await game.tap('toggle3');
    // Read afresh from the button on top each time, since its price changes with the awakening.
    const price = () => topmost('upgradebtn')!.getComponent(Button)!.price;
    const prices = [price()];
    // No time is run between the taps, and yet both have to count: from 2 to 4.
    for (let i = 0; i < 2; i++) {
      await game.tap('upgradebtn');
      prices.push(price());
    }
    expect(game.general().shstarlvl).toBe(4);
    // The steps to 3 and to 4 cost the same. The next price ends in a further item, a five-digit
    // id that begins with 8.
    expect(prices).toEqual([prices[0], prices[0], expect.stringMatching(/,8\d{4}$/)]);
  });

  it('leads from a skill to its practice', async () => {
    const game = await board({ shlvl: 35, shclasslvl: 1 });
    await game.tap('upgradeskill');
    await game.run(1.5);
    await game.tap('petskill');
    const pills = game.item(ITEMID_GANWUDAN);
    const skills = () => Object.values(game.general().mskill);
    // One tap needn't be enough, so it goes on until some skill has left level 1, with 40 taps as
    // the limit that keeps a failure from running forever.
    for (let tries = 0; tries < 40 && skills().every(({ shlvl }) => shlvl === 1); tries++) await game.tap('upgradebtn');
    expect(skills().filter(({ shlvl }) => shlvl === 2)).toHaveLength(1);
    expect(game.item(ITEMID_GANWUDAN)).toBeLessThan(pills);
    for (let steps = 0; steps < 2; steps++) await game.tap('closebtn');
    // The board underneath must show the new level too, as a number of its own and not as a digit
    // of 12 or 20.
    expect(game.node('uplvnode')!.text).toMatch(/\b2\b/);
  });
});
