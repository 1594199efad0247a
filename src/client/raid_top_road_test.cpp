// The screens before a battle against a guardian dragon: the group's, and the one that guards a floor.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "client/testing/raid_ways.h"
#include "client/testing/sound_watch.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/input/input_locks.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "modes/raid/enemy/battle_detail_screen.h"
#include "modes/raid/enemy/boss_summary.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stamina.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class RaidTopRoad : public RaidWays {
 protected:
  static constexpr auto Blessing = "bless_torch", More = "_staminaMagnificationPlusButton";
  static constexpr std::uint32_t Unbeatable = 90'000'000;

  void StartInRaid(const Prepare& prepare = [](auto&, auto&) {}) { RaidWays::StartInRaid(20, prepare); }
  void WaitUntilReady() { WaitFor("_menuButton"); }
  void LeaveResultFor(const char* scene) {
    WaitUntil([&, this] {
      if (IsTouchable("_okButton")) app->stage.Tap("_okButton");
      return app->stage.world.activeScene().name == scene;
    });
  }

  std::uint32_t StaminaOnServer() { return sandbox::StaminaNow(*RunOnServer().raids).amount; }
  std::uint32_t BlessingsOnServer() const {
    return app->server.game.player.AmountOf(EnumItemType::TOWER_BLESS, Blessing);
  }
  void ExpectNothingHeld() const { EXPECT_FALSE(TouchCover::IsUp()); }
};

TEST_F(RaidTopRoad, ABattleCostsWhatWasChosen) {
  StartInRaid();
  Look("raid_top");
  Touch("_blessDetailButton");
  WaitFor("OK");
  Look("raid_damage_explained");
  Touch("OK");
  auto shown = [this] { return TextOf("_staminaMagnificationText") + " " + TextOf("_damageDealtPercentText"); };
  EXPECT_EQ(shown(), "×1 +0%");
  Touch("_maxButton");
  EXPECT_EQ(shown(), "×1 +45%");
  EXPECT_FALSE(IsTouchable("_plusButton"));
  Touch("_staminaMagnificationMaxButton");
  EXPECT_FALSE(IsTouchable(More));
  Touch("_maxButton");
  EXPECT_EQ(shown(), "×3 +335%") << "nine blessings";
  Touch("_staminaMagnificationResetButton");
  EXPECT_EQ(shown(), "×1 +45%") << "a cheaper battle takes fewer";
  Touch(More);
  Touch("_minusButton");
  EXPECT_EQ(shown(), "×2 +130%");
  EXPECT_EQ(TextOf("_useStaminaText"), "消費40");

  std::uint32_t stamina = StaminaOnServer(), blessings = BlessingsOnServer();
  std::uint32_t hp = RunOnServer().groupBoss->MaxHp = RunOnServer().groupBoss->CurrentHp = Unbeatable;
  Fight();
  EXPECT_EQ(StaminaOnServer(), stamina - 40);
  EXPECT_EQ(BlessingsOnServer(), blessings - 2);
  LeaveResultFor("Raid");
  WaitUntilReady();
  EXPECT_LT(RunOnServer().groupBoss->CurrentHp, hp);
  EXPECT_EQ(TextOf("_dragonHpText"),
            Format("{0}/{1}", RunOnServer().groupBoss->CurrentHp, RunOnServer().groupBoss->MaxHp).str());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), StaminaOnServer());
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::TOWER_BLESS, Blessing), BlessingsOnServer());
  EXPECT_EQ(shown(), "×1 +0%") << "what it costs is chosen for each battle";
}

TEST_F(RaidTopRoad, ABlessingOfAnotherKindCanBeUsed) {
  constexpr auto Fire = "bless_ember";
  StartInRaid([](SandboxPlayer& who, sandbox::TowerRun&) {
    for (auto kind : {Fire, "bless_memory", "bless_banner"}) who.Give({{EnumItemType::TOWER_BLESS, kind, 2}});
  });
  app->stage.PressAt(app->stage.MiddleOf("_materialRow/_thumbnailController"));  // works like the button below it
  app->stage.Release();
  WaitFor("熾火の護符");
  Look("raid_blessing_kinds");
  Touch("熾火の護符");
  WaitFor(BattleButton);
  Touch("_maxButton");
  Look("raid_top_other_blessing");
  Touch(BattleButton);
  WaitForScene("Battle");
  EXPECT_EQ(app->server.game.player.AmountOf(EnumItemType::TOWER_BLESS, Fire), 0u);
  EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->ActiveBlessListArray[0]->ItemId, Fire);
}

TEST_F(RaidTopRoad, WhatItsShopSellsCanBeUsedAtOnce) {
  StartInRaid(
      [](SandboxPlayer& who, sandbox::TowerRun&) { FindById(who.items, &sandbox::Item::id, Blessing)->amount = 2; });
  Touch("_maxButton");
  Touch("RaidTop/_shopButton");
  WaitFor("ShopMainModal/_buttonClose");
  Look("raid_shop");
  EXPECT_TRUE(app->stage.IsShown("登り手のパック")) << "the list begins at what the tower recommends";
  app->server.game.Change([](SandboxPlayer& who) { who.Give({{EnumItemType::TOWER_BLESS, Blessing, 1}}); });  // bought
  VeldenManager::state->items->amountsByType[EnumItemType::TOWER_BLESS][Blessing] = BlessingsOnServer();
  Touch("ShopMainModal/_buttonClose");
  WaitUntilReady();
  EXPECT_EQ(TextOf("_damageDealtPercentText"), "+30%") << "the choice stays";
  Touch("_plusButton");
  EXPECT_EQ(TextOf("_damageDealtPercentText"), "+45%");
}

TEST_F(RaidTopRoad, AKeptBonusIsOneOfThoseOffered) {
  StartInTower(20, 0, [](auto&, auto&) {});
  for (auto [kept, shown] : {std::pair(0u, "×1"), {2, "×2"}, {4, "×3"}}) {
    RaidLocalData file = RaidLocalData::Load();
    file.StaminaBonusByTower["hoshimi"] = kept;
    file.Save();
    Touch("_raidButton");
    WaitForScene("Raid");
    WaitFor("_menuButton");
    EXPECT_EQ(TextOf("_staminaMagnificationText"), shown) << kept;
    app->stage.Wait(1);
    app->stage.PressBack();
    WaitForScene("Tower");
  }
}

TEST_F(RaidTopRoad, ARefusedStartCostsNothing) {
  StartInRaid([](SandboxPlayer&, sandbox::TowerRun& run) { run.raids->amount = 20; });
  std::uint32_t stamina = StaminaOnServer(), blessings = BlessingsOnServer();
  Touch("_plusButton");
  RaidLocalData kept = RaidLocalData::Load();
  kept.StaminaBonusByTower["hoshimi"] = 2;
  kept.Save();
  for (const char* call : {"raid/resource", "raid/battle/start"}) {
    SCOPED_TRACE(call);
    RunOnServer().groupBoss->CurrentHp -= 100;  // others fight on
    BreakCall(call);
    Touch(BattleButton);
    Touch("OK");
    MendCall(call);
    WaitFor(BattleButton);
    ExpectNothingHeld();
  }
  EXPECT_EQ(TextOf("_dragonHpText"),
            Format("{0}/{1}", RunOnServer().groupBoss->CurrentHp, RunOnServer().groupBoss->MaxHp).str());
  EXPECT_EQ(app->stage.world.activeScene().name, "Raid");
  EXPECT_EQ(StaminaOnServer(), stamina);
  EXPECT_EQ(BlessingsOnServer(), blessings);
  EXPECT_EQ(RaidLocalData::Load().StaminaBonusByTower["hoshimi"], 2u) << "if the app were killed now";
  EXPECT_EQ(TextOf("_damageDealtPercentText"), "+15%");
  Touch("_staminaMagnificationPlusButton");
  Touch(BattleButton);
  WaitUntil([this] { return app->stage.IsShown("守護竜戦スタミナ不足"); });
}

TEST_F(RaidTopRoad, AStartWhoseAnswerIsLostIsPaidOnce) {
  StartInRaid();
  std::uint32_t stamina = StaminaOnServer();
  app->server.On("api/raid/battle/start", [this](const FakeCall& sent) {
    app->server.Answer(sent);
    return FakeAnswer{.fault = FakeAnswer::DROPPED};
  });
  Touch(BattleButton);
  WaitFor("リトライ");
  EXPECT_EQ(StaminaOnServer(), stamina - 20);
  MendCall("raid/battle/start");
  Touch("リトライ");
  WaitForScene("Battle");
  EXPECT_EQ(StaminaOnServer(), stamina - 20);
}

TEST_F(RaidTopRoad, AStartWhoseAnswerIsLostIsPaidOnceAlsoWhenThePlayerBeginsAnew) {
  StartInRaid([](SandboxPlayer&, sandbox::TowerRun& run) { run.raids->amount = 20; });  // just enough
  std::uint32_t stamina = StaminaOnServer(), blessings = BlessingsOnServer();
  Touch("_plusButton");
  LoseAnswer("raid/battle/start");
  Touch(BattleButton);
  Touch("キャンセル");
  MendCall("raid/battle/start");
  std::uint32_t left = BlessingsOnServer();
  EXPECT_LT(left, blessings);
  WaitFor(BattleButton);
  ExpectNothingHeld();
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), StaminaOnServer());
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::TOWER_BLESS, Blessing), left);
  Touch(BattleButton);
  WaitForScene("Battle");
  EXPECT_EQ(StaminaOnServer(), stamina - 20);
  EXPECT_EQ(BlessingsOnServer(), left);
  EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->ActiveBlessListArray.Length(), 1);
}

TEST_F(RaidTopRoad, WhoGivesUpHasDoneNothing) {
  ShowBattles();
  StartInRaid();
  std::uint32_t hp = RunOnServer().groupBoss->CurrentHp, stamina = StaminaOnServer();
  Touch(BattleButton);
  WaitFor("_FightBtn");
  app->stage.Wait(1);
  Look("raid_battle");
  Touch("_FightBtn");
  WaitFor("_ReturnBtn");
  app->stage.Wait(1);
  Look("raid_battle_target");
  constexpr auto Note = "最速では演出を省きます";
  while (!app->stage.IsShown(Note)) Touch("_speedBtn");
  const Transform& card = app->stage.Find("_SkillDetailBase").transform;
  EXPECT_FALSE(card.LocalRect().Contains(Interface::FromScreen(card, app->stage.MiddleOf(Note))))
      << "the skill's card hides it";

  Touch("_menuBtn");
  Touch("_retireBtn");
  Touch("リタイアする");
  WaitForScene("Raid");
  WaitUntilReady();
  EXPECT_EQ(RunOnServer().groupBoss->CurrentHp, hp);
  EXPECT_EQ(StaminaOnServer(), stamina - 20);
  EXPECT_FALSE(app->server.game.player.raid);
  ExpectNothingHeld();
}

TEST_F(RaidTopRoad, WhatOthersHaveWonLeadsToItsResult) {
  StartInRaid();
  std::uint32_t stamina = StaminaOnServer();
  RunOnServer().groupBoss->CurrentHp = 0;
  BreakCall("raid/reward/defeat/receive");
  Touch(BattleButton);
  Touch("OK");
  WaitUntilReady();
  ExpectNothingHeld();
  LoseAnswerAndCancel("raid/reward/defeat/receive", [this] { Touch(BattleButton); });
  WaitUntilReady();
  Touch(BattleButton);
  WaitForScene("RaidResult");
  EXPECT_EQ(RunOnServer().defeats, 1u);
  EXPECT_EQ(CountCalls("api/raid/battle/start"), 0);
  EXPECT_EQ(StaminaOnServer(), stamina);
}

TEST_F(RaidTopRoad, AnotherGroupsDragonIsShownFirst) {
  StartInRaid();
  RunOnServer().groupBoss->RaidBossLevel += 1;  // as that of the next group
  Touch(BattleButton);
  WaitFor("OK");
  Look("raid_top_other_dragon");
  Touch("OK");
  WaitUntil([this] { return app->stage.IsShown(Format("Lv.{0}", RunOnServer().groupBoss->RaidBossLevel)); });
  WaitUntilReady();
  EXPECT_EQ(CountCalls("api/raid/battle/start"), 0);
}

TEST_F(RaidTopRoad, WithoutStaminaItOffersToRecover) {
  StartInRaid([](SandboxPlayer&, sandbox::TowerRun& run) { run.raids->amount = 20; });
  Touch(More);
  Touch(BattleButton);
  WaitFor("はい");
  Look("raid_top_short_of_stamina");
  Touch("はい");
  WaitFor("閉じる");
  Look("raid_stamina_recovery");
  Touch("閉じる");
  Touch("_staminaMagnificationMinusButton");
  Touch(BattleButton);  // just enough
  WaitForScene("Battle");
  EXPECT_EQ(StaminaOnServer(), 0u);
}

TEST_F(RaidTopRoad, WithoutSupportItAsksFirst) {
  StartInRaid();
  Touch("_supportPartyFormationButton");
  WaitUntil([this] { return IsTouchable("_verticalViewController/_informationButton"); });
  app->stage.PressBack();
  WaitUntilReady();
  TowerCommon::state->ChosenSupportParty = nullptr;
  TowerCommon::state->IsSupportPartyChosen = true;
  Touch(BattleButton);
  WaitFor("バトル開始");
  WaitFor("いいえ");
  Look("raid_top_without_support");
  Touch("いいえ");
  WaitUntilReady();
  EXPECT_EQ(CountCalls("api/raid/battle/start"), 0);
}

TEST_F(RaidTopRoad, WithoutAPartyThereIsNoBattle) {
  StartInRaid([](SandboxPlayer& who, sandbox::TowerRun&) {
    who.AddCount("party/against_dragons");  // the servers form one for him, a single time
    for (auto& party : who.parties)
      if (party->type == static_cast<std::uint32_t>(EnumPartyType::TOWER))
        for (auto& tag : party->tags) tag->rider = tag->tavrin = "なし";
  });
  TowerCommon::state->RaidGroups[0]->ExpiredAt = 1;
  WaitUntil([this] { return app->stage.IsShown("期限切れ"); });
  Look("raid_top_no_party");
  EXPECT_FALSE(IsTouchable(BattleButton));
  EXPECT_TRUE(IsTouchable("_myPartyFormationButton"));
}

TEST_F(RaidTopRoad, WithoutADragonTheGroupCanPrepare) {
  StartInRaid();
  RunOnServer().groupBoss = TowerCommon::state->CurrentRaidBoss = nullptr;
  Touch(BattleButton);
  Touch("OK");
  WaitUntil([this] { return app->stage.IsShown("いま戦える守護竜はいません"); });
  Look("raid_top_no_dragon");
  EXPECT_FALSE(IsTouchable(BattleButton));
  EXPECT_FALSE(IsTouchable("_monsterDetailButton"));
  EXPECT_FALSE(IsTouchable(More));
  Touch("_myPartyFormationButton");
  WaitFor("_raidPartyEditButton");
  Touch("_raidPartyEditButton");
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  app->stage.PressBack();
  WaitForScene("Raid");
  WaitFor("_raidPartyEditButton");  // where the player was
}

TEST_F(RaidTopRoad, WhoHasGrownMeanwhileCountsAmongTheExplorers) {
  StartInRaid([](SandboxPlayer& who, sandbox::TowerRun&) { sandbox::RiderOf(who, "rider_mio").level = 1; });
  GoByFooter("_buildupButton");
  WaitFor("_breedBuildupButton");
  app->server.game.Change([](SandboxPlayer& who) { sandbox::RiderOf(who, "rider_mio").level = 61; });
  app->stage.PressBack();
  WaitForScene("Raid");
  WaitUntilReady();
  EXPECT_EQ(TowerCommon::state->RegularTagList[0]->RiderId, "rider_mio") << "their bonus counts in the battle";
}

TEST_F(RaidTopRoad, ADragonIsReadInDetail) {
  StartInRaid();
  Touch("_monsterDetailButton");
  WaitFor("特性");
  Look("raid_enemy_resistances");
  EXPECT_EQ(TextOf("RaidEnemyInfoModal/_nameText"), TextOf("_dragonDisplayNameText"));
  Touch("特性");
  Look("raid_enemy_passives");
  Touch("討伐報酬");
  Look("raid_enemy_rewards");
  EXPECT_FALSE(app->stage.IsShown("討伐報酬はありません"));
  Touch("閉じる");
  Touch("_damageRankButton");
  Touch("閉じる");
  Touch("_menuButton");
  WaitFor("_closeButton");
  app->stage.PressBack();
  Touch("_towerButton");
  WaitForScene("Tower");
  WaitUntil([this] { return IsTouchable("_crossingButton"); });
  Touch("_protectionListButton");
  WaitFor("閉じる");
  Look("raid_blessing");
  EXPECT_EQ(TextOf("RaidProtectionListModal/_amountText/value"), std::to_string(BlessingsOnServer()));
  Touch("閉じる");
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForScene("Home");  // the raid was left
}

TEST_F(RaidTopRoad, BackInTheTowerTheWayLeadsHome) {
  StartInRaid();
  Touch("_menuButton");
  Touch("_friendButton");
  WaitForScene("TowerLog");
  WaitFor("_towerButton");
  Touch("_towerButton");
  WaitForScene("Tower");
  WaitFor("_crossingButton");
  app->stage.Wait(1);
  app->stage.PressBack();  // must lead neither to the friends nor to the raid
  WaitUntil([this] { return app->stage.world.activeScene().name != "Tower"; });
  EXPECT_EQ(app->stage.world.activeScene().name, "Home");
}

// What the servers don't answer is shown as it was last known, and the player can always leave.
TEST_F(RaidTopRoad, AnyOfItsCallsMayFail) {
  StartInTower(20, 0, [](auto&, auto&) {});
  for (const char* call : {"raid/resource", "party/list", "tower/resource", "tower/user_log/list"}) {
    SCOPED_TRACE(call);
    WaitUntil([this] { return IsTouchable("_crossingButton"); });
    bool isAskedBefore = std::string(call) == "raid/resource";  // by the button
    BreakCall(call);
    Touch("_raidButton");
    if (isAskedBefore) {
      Touch("OK");
      MendCall(call);
      continue;
    }
    WaitForScene("Raid");
    WaitUntil([this] {
      if (IsTouchable("OK")) app->stage.Tap("OK");
      return IsTouchable("_towerButton");
    });
    ExpectNothingHeld();
    MendCall(call);
    EXPECT_TRUE(app->stage.IsShown("_dragonHpText"));
    app->stage.Wait(1);
    app->stage.PressBack();
    WaitForScene("Tower");
  }
  WaitUntil([this] { return IsTouchable("_crossingButton"); });
  constexpr auto ToTitle = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 4})";
  app->server.On("api/party/list", {.status = 400, .body = ToTitle});
  Touch("_raidButton");
  Touch("タイトル");
  WaitForScene("Title");
}

// ---- the end of a floor

TEST_F(RaidTopRoad, AFloorsBossKeepsItsWounds) {
  StartInTower(30, FullProgress, [](SandboxPlayer&, sandbox::TowerRun& run) { MeetFloorBoss(run); });
  SoundWatch watch;
  WaitUntilReady();
  app->stage.Wait(2);  // the dragon leaps, and turns around
  Look("floor_boss_top");
  EXPECT_THAT(watch.Faults(), testing::IsEmpty());
  Touch("_blessDetailButton");
  WaitFor("OK");
  EXPECT_THAT(app->stage.Texts(), testing::Not(Contains(HasSubstr("消費スタミナ"))));
  Look("floor_boss_damage");
  Touch("OK");
  Touch("_monsterDetailButton");
  Touch("討伐報酬");
  EXPECT_TRUE(app->stage.IsShown("討伐報酬はありません"));
  Look("floor_boss_rewards");
  Touch("閉じる");
  EXPECT_EQ(TextOf("_useStaminaText"), "消費0");
  std::uint32_t stamina = StaminaOnServer(),
                hp = RunOnServer().floorBoss->MaxHp = RunOnServer().floorBoss->CurrentHp = Unbeatable;
  Touch("_plusButton");
  BreakCall("raid/battle/start");
  Touch(BattleButton);
  Touch("OK");
  MendCall("raid/battle/start");
  Fight();
  EXPECT_EQ(StaminaOnServer(), stamina);
  std::uint32_t left = RunOnServer().floorBoss->CurrentHp;
  EXPECT_LT(left, hp);
  LeaveResultFor("Tower");
  EXPECT_EQ(RunOnServer().floor, 30u);
  WaitUntil([this] {
    if (IsTouchable("閉じる")) app->stage.Tap("閉じる");
    return app->stage.IsShown("探索率後退");
  });
  Touch("OK");
  WaitFor("_crossingButton");
  EXPECT_EQ(RunOnServer().floorBoss->CurrentHp, left);

  app->server.game.Change([](SandboxPlayer& who) {
    who.towers[0]->progress = FullProgress;
    who.towers[0]->floorBoss->CurrentHp = 1;
  });
  Touch("_raidButton");
  WaitForScene("Raid");
  WaitUntilReady();
  Touch("_towerButton");
  WaitForScene("Tower");
  Fight();
  WaitUntil([this] {
    for (const char* next : {"_okButton", "_staging", "閉じる"})
      if (IsTouchable(next)) app->stage.Tap(next);
    return app->stage.world.activeScene().name == "Tower" && IsTouchable("_crossingButton");
  });
  EXPECT_EQ(RunOnServer().floor, 31u);
}

// Nothing in the game opens these two screens.
TEST_F(RaidTopRoad, ABattleIsPreparedOnFourPages) {
  StartInRaid();
  SubScreen<RaidBattleDetailScreen> detail(RaidBattleDetailScreen::PREFAB);
  auto closing = detail.Closed();  // from here on it can be left
  WaitFor("_recoveryTowerSoulButton");
  Look("raid_battle_detail");
  EXPECT_EQ(TextOf("_staminaAfterText"), "80");
  for (const char* page : {"守護竜", "特効", "報酬"}) Touch(page);
  EXPECT_EQ(detail->ShownPage(), RaidBattleDetailScreen::Page::REWARD);
  Touch("守護竜");
  Look("raid_battle_detail_dragon");
  app->stage.PressBack();
  WaitUntilReady();

  auto* summary = Templates::Create<RaidBossSummary>(RaidBossSummary::PREFAB);
  summary->Set(*TowerFloors::GetRaidBossInfo(/*isSolo=*/false), {.MaxHp = 20000, .CurrentHp = 12000, .Damage = 3000});
  EXPECT_EQ(TextOf("_enemyHpText"), "12000/20000");
}

}  // namespace
}  // namespace velden
