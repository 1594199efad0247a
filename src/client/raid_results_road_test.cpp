// After a battle against a guardian dragon: its result, the group's when the dragon has fallen, and what is left of
// both when the app is killed.
#include <gmock/gmock.h>

#include <fstream>

#include "api/box/tavrins.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower_calls.h"
#include "basics/utility.h"
#include "client/testing/belongings.h"
#include "client/testing/raid_ways.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/resources/render_textures.h"
#include "master/enums/items.h"
#include "master/pack/table_text.h"
#include "master/tower/towers.h"
#include "modes/raid/result/defeat_screen.h"
#include "state/holdings.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_floors.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"
#include "storage/numbered_settings.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class RaidResultsRoad : public RaidWays {
 protected:
  static constexpr auto Ok = "_okButton", TitlePrompt = "画面をタッチしてスタート";

  void Weaken(std::uint32_t damageOfMine) {  // to the last blow
    auto& boss = *RunOnServer().groupBoss;
    if (damageOfMine) {
      sandbox::ServerSide side;
      AttackGroupBoss(app->server.game.player, RunOnServer(), damageOfMine);
    }
    boss.CurrentHp = 1;
  }
  void NextPage() {
    Touch(Ok);
    WaitFor(Ok);
  }
  std::vector<std::string> Music() const {
    std::vector<std::string> pieces;
    for (auto* source : app->stage.world.FindAll<AudioSource>())
      if (source->IsPlaying() && source->loop) pieces.push_back(source->clip->name.str());
    return pieces;
  }
  // As in an app that is older than the game's data.
  static void ShipRiders(std::string_view rows) {
    namespace fs = std::filesystem;
    AppPaths& paths = Platform::Current().paths;
    fs::path all = paths.shipped.str(), old = (paths.cache + "/shipped").str();
    fs::create_directories(old / "Tutorial_Master");
    for (const char* same : {"Tutorial_Asset", "Tutorial_Master/master_rider_resource.pack"})
      fs::create_symlink(all / same, old / same);
    std::ofstream(old / "Tutorial_Master/master_rider.pack") << PackTable("master_rider", rows);
    paths.shipped = old.string();
  }
  void OpenMembersProfile() {
    Touch("_rankingVerticalController/_profileButton");
    WaitFor("_emblemViewButton");
  }
  // Confirms everything that refused calls ask, until the player is in this scene.
  void PassTo(const char* scene) {
    WaitUntil([&, this] {
      for (const char* next : {"PopupOk/_button1", Ok})
        if (IsTouchable(next)) app->stage.Tap(next);
      return app->stage.world.activeScene().name == scene;
    });
    WaitUntil([] { return !TouchCover::IsUp(); });
  }
  void SeeWhatOthersHaveWon() {  // without the player's last blow
    StartInRaid(70);
    Weaken(30'000);
    RunOnServer().groupBoss->CurrentHp = 0;
    Touch(BattleButton);
    PassTo("RaidResult");
    PassTo("Tower");
  }
  static bool HasBestClass() {
    return RaidLocalData::Load().BestClassByRanking.ContainsKey(RaidLocalData::RankingOf("hoshimi"));
  }
  std::uint32_t KurelOnServer() const { return app->server.game.player.AmountOf(EnumItemType::CURRENCY, "クレル"); }
  std::uint32_t KurelHere() const { return Holdings::GetItemAmount(EnumItemType::CURRENCY, "クレル"); }
};

TEST_F(RaidResultsRoad, ABattleTellsWhatItHasDone) {
  StartInRaid(20, [](auto&, sandbox::TowerRun& run) { run.groupBoss->CurrentHp = run.groupBoss->MaxHp = 900'000; });
  Fight();
  app->stage.Wait(1);
  Look("raid_result");
  std::uint32_t damage = 900'000 - RunOnServer().groupBoss->CurrentHp;
  EXPECT_GT(damage, 0u);
  EXPECT_EQ(TextOf("_damageDealtPtText/value"), std::to_string(damage));
  EXPECT_EQ(TextOf("_nowDamageRankingPtText/value"), "1位");
  EXPECT_EQ(TextOf("_hpText"), std::to_string(900'000 - damage) + "/900000");
  EXPECT_TRUE(app->stage.IsShown("戦闘終了"));
  EXPECT_THAT(Music(), testing::Contains("story"));
  Touch(Ok);
  app->stage.PressBack();  // waits for the news
  app->stage.Wait(5);
  Look("raid_proficiency");

  BreakCall("raid/battle/result_end");
  app->stage.PressBack();
  Touch("OK");
  WaitForScene("Raid");
  WaitFor("_menuButton");
  EXPECT_TRUE(app->server.game.player.raid) << "the next login offers it again";
}

TEST_F(RaidResultsRoad, UnheardCallsAreSentAgainOnTheWayBack) {
  StartInRaid(20, [](auto&, sandbox::TowerRun& run) { run.groupBoss->CurrentHp = run.groupBoss->MaxHp = 900'000; });
  for (const char* call : {"raid/battle/end", "raid/battle/result_end", "raid/resource"}) {
    SCOPED_TRACE(call);
    bool isInBattle = std::string(call) == "raid/battle/end";
    Touch(BattleButton);
    WaitForScene("Battle");
    if (isInBattle) LeaveUnanswered(call);
    FightBattle();
    if (isInBattle) RetryLater(call);
    WaitForScene("RaidBattleResult");
    NextPage();
    if (!isInBattle) LeaveUnanswered(call);
    Touch(Ok);
    if (!isInBattle) RetryLater(call);
    WaitForScene("Raid");
    WaitFor("_menuButton");
    EXPECT_FALSE(app->server.game.player.raid);
  }
}

TEST_F(RaidResultsRoad, TheLastBlowIsPaidOnceAndTheNextDragonComes) {
  StartInRaid(70, [](SandboxPlayer& who, auto&) { who.relations.Clear(); });  // anybody can still be followed
  Weaken(30'000);
  Fight();
  WaitFor(Ok);
  EXPECT_THAT(Music(), testing::Contains("victory"));
  std::uint32_t kurel = KurelOnServer();
  NextPage();
  Touch(Ok);
  WaitForScene("RaidResult");
  Film("raid_score", [this] { return IsTouchable(Ok); });
  Look("raid_defeat_score");
  EXPECT_EQ(TextOf("_scoreDetail/_scoreText/value"), std::to_string(RunOnServer().defeatPoints));
  Touch("_followButton");
  WaitFor("閉じる");
  OpenMembersProfile();
  Touch("_emblemViewButton");
  WaitFor("HonorificListModal/_buttonClose");
  app->stage.PressBack();
  WaitFor("_emblemViewButton");
  Touch("_closeButton");
  WaitFor("閉じる");
  int follows = CountCalls("api/friend/");
  Touch("_rankingVerticalController/_followToggleButton");
  WaitUntil([&] { return CountCalls("api/friend/") > follows && !TouchCover::IsUp(); });
  Touch("閉じる");
  WaitFor("閉じる");
  Look("raid_defeat_follow");
  Touch("閉じる");
  WaitFor(Ok);
  app->stage.Wait(1);
  Look("raid_defeat_rewards");
  EXPECT_EQ(TextOf("_remain_next_point_text_B601_02/value"), Format("{0}pt", 5000 - RunOnServer().defeatPoints));
  NextPage();
  Look("raid_defeat_members");
  for (bool byKey : {false, true}) {  // no footer leads back from here
    OpenMembersProfile();
    if (!byKey) Look("raid_defeat_member_profile");
    byKey ? app->stage.PressBack() : Touch("_closeButton");
    WaitFor("_bulkLikeButton");
  }
  Touch("_bulkLikeButton");
  WaitUntil([this] { return CountCalls("api/like/") > 0 && !TouchCover::IsUp(); });
  app->stage.PressBack();
  WaitForScene("Tower");
  WaitFor("_raidButton");
  Look("tower_climb_with_dragon");
  EXPECT_EQ(KurelOnServer(), kurel);
  EXPECT_FALSE(TowerFloors::IsDefeatUnseen());
  EXPECT_EQ(RunOnServer().defeats, 1u);
  EXPECT_EQ(RunOnServer().groupBoss->CurrentHp, RunOnServer().groupBoss->MaxHp);
  EXPECT_EQ(CountCalls("api/raid/battle/result_end"), 1);
}

TEST_F(RaidResultsRoad, WhatDoesNotFitIsSaidToLieInThePresentBox) {
  auto tellsOfPresents = testing::Contains(testing::HasSubstr("プレゼントボックスに送られました。"));
  StartInRaid(70, [](SandboxPlayer& who, auto&) { GiveAllThatFits(who); });
  Weaken(30'000);
  Fight();
  WaitFor(Ok);
  NextPage();
  Touch(Ok);
  WaitForScene("RaidResult");
  WaitFor(Ok);
  NextPage();
  Look("raid_defeat_rewards_full");
  EXPECT_THAT(app->stage.Texts(), tellsOfPresents);

  StartInRaid(20, [](SandboxPlayer& who, auto&) { GiveAllThatFits(who); });
  Weaken(5'000);
  RunOnServer().groupBoss->CurrentHp = 0;
  Touch(BattleButton);
  WaitForScene("RaidResult");
  Touch("OK");
  NextPage();
  EXPECT_THAT(app->stage.Texts(), tellsOfPresents) << "others have won";

  StartInTower(30, FullProgress, [](SandboxPlayer& who, sandbox::TowerRun& run) {
    GiveAllThatFits(who);
    MeetFloorBoss(run);
    run.floorBoss->CurrentHp = 1;
  });
  Fight();
  WaitFor(Ok);
  NextPage();
  Touch(Ok);
  WaitUntil([this] { return IsTouchable("_staging") && app->stage.IsShown("_clearFloorText"); });
  Look("floor_boss_clear_full");
  EXPECT_THAT(app->stage.Texts(), tellsOfPresents) << "a floor's boss has fallen";
}

TEST_F(RaidResultsRoad, WhatOthersHaveWonIsPaidOnceThoughTheAppIsKilled) {
  StartInRaid(20);
  Weaken(5'000);
  RunOnServer().groupBoss->CurrentHp = 0;
  std::uint32_t before = KurelOnServer();
  Touch(BattleButton);
  WaitForScene("RaidResult");
  WaitFor("OK");
  Look("raid_defeat_by_others");
  std::uint32_t paid = KurelOnServer();
  EXPECT_GT(paid, before);
  EXPECT_EQ(KurelHere(), paid);

  Start();
  ArriveAtHome();
  EnterTower();
  Touch("_raidButton");
  WaitForScene("RaidResult");
  Touch("OK");
  NextPage();
  NextPage();
  BreakCall("raid/battle/result_end");
  Touch(Ok);
  Touch("OK");
  MendCall("raid/battle/result_end");
  WaitForScene("Tower");
  Touch("_raidButton");  // it has not been seen, as far as the servers know
  PassTo("RaidResult");
  PassTo("Tower");
  EXPECT_EQ(KurelOnServer(), paid);
  EXPECT_EQ(RunOnServer().defeats, 1u);
}

TEST_F(RaidResultsRoad, WhatOthersHaveWonCountsForTheMissions) {
  SeeWhatOthersHaveWon();
  WaitFor("_raidButton");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

// Others win before the player does, and the servers don't tell what the dragon has brought.
TEST_F(RaidResultsRoad, WithoutAnAnswerNoOtherDragonsRewardsAreShown) {
  SeeWhatOthersHaveWon();
  Touch("_raidButton");
  WaitForScene("Raid");
  WaitFor("_menuButton");

  Weaken(30'000);
  BreakCall("raid/reward/defeat/receive");
  Touch(BattleButton);
  WaitForScene("Battle");
  RunOnServer().groupBoss->CurrentHp = 0;
  FightBattle();
  PassTo("RaidResult");
  WaitFor(Ok);
  EXPECT_EQ(TextOf("_scoreDetail/_scoreText/value"), "0");
  NextPage();
  Look("raid_defeat_rewards_unheard");
  EXPECT_FALSE(app->stage.IsShown("_rewardList_defeat"));
  EXPECT_TRUE(app->stage.IsShown("報酬を読み込めませんでした"));
  PassTo("Tower");
}

TEST_F(RaidResultsRoad, WhoHasNotFoughtIsToldSo) {
  StartInRaid(20);
  std::uint32_t kurel = KurelOnServer();
  RunOnServer().groupBoss->CurrentHp = 0;
  Touch(BattleButton);
  WaitForScene("RaidResult");
  WaitFor("OK");
  Look("raid_defeat_without_part");
  Touch("OK");
  WaitForScene("Tower");
  EXPECT_EQ(KurelOnServer(), kurel);
  EXPECT_GT(RunOnServer().groupBoss->CurrentHp, 0u);

  RunOnServer().groupBoss->CurrentHp = 0;  // for the result screen that nothing in the game opens
  Touch("_raidButton");
  WaitForScene("RaidResult");
  WaitFor("OK");
  app->stage.world.FindOne<RaidDefeatScreen>()->gameObject().Destroy();
  Touch("OK");
  Templates::Create(MissedRaidDefeatScreen::PREFAB);
  app->stage.Wait(1);
  Look("raid_no_attack");
  Touch(Ok);
  WaitForScene("Raid");
}

TEST_F(RaidResultsRoad, AResultIsShownAfterARestart) {
  StartInRaid(20);
  Weaken(0);
  Fight();
  std::uint32_t kurel = KurelOnServer();
  for (const char* call : {"raid/battle/result", ""}) {
    Start();
    if (*call) BreakCall(call);
    Touch(TitlePrompt);
    Touch("はい");
    if (*call) {
      Touch("OK");
      WaitForScene("Home");
      continue;
    }
  }
  WaitForScene("RaidBattleResult");
  app->stage.Wait(1);
  EXPECT_EQ(TextOf("_hpText").substr(0, 2), "0/");
  PassTo("RaidResult");
  PassTo("Tower");
  EXPECT_EQ(KurelOnServer(), kurel);
  EXPECT_EQ(RunOnServer().defeats, 1u);
  EXPECT_FALSE(app->server.game.player.raid);
}

TEST_F(RaidResultsRoad, ABattleGoesOnAfterARestart) {
  StartInRaid(20);
  std::uint32_t stamina = RunOnServer().raids->amount;
  Touch(BattleButton);
  WaitForScene("Battle");
  app->stage.Wait(10);
  EXPECT_LT(RunOnServer().raids->amount, stamina);
  stamina = RunOnServer().raids->amount;
  std::uint32_t hp = RunOnServer().groupBoss->CurrentHp;
  int supporters = RaidParties::GetRaidSupportParty()->TagListArray.Count();
  LocalSaveManager::Delete(EcoSettingsFile, LocalSaveManager::SavePath());  // the device is measured again
  Start();
  ShipRiders("Id | MasterRiderResourceId\nrider_kuro | kuro");
  Touch(TitlePrompt);
  Touch("はい");
  WaitForScene("Battle");
  EXPECT_EQ(RaidParties::GetRaidSupportParty()->TagListArray.Count(), supporters);
  FightBattle();
  WaitForScene("RaidBattleResult");
  EXPECT_LT(RunOnServer().groupBoss->CurrentHp, hp);
  EXPECT_EQ(RunOnServer().raids->amount, stamina);
  PassTo(RunOnServer().groupBoss->CurrentHp ? "Raid" : "RaidResult");
}

TEST_F(RaidResultsRoad, ABattleWhoseEndIsRefusedIsTakenUpAgain) {
  StartInRaid(20, [](auto&, sandbox::TowerRun& run) { run.groupBoss->CurrentHp = run.groupBoss->MaxHp = 900'000; });
  BreakCall("raid/battle/end");
  Touch(BattleButton);
  WaitForScene("Battle");
  FightBattle();
  Touch("OK");
  Touch(TitlePrompt);
  MendCall("raid/battle/end");
  EXPECT_EQ(RunOnServer().groupBoss->CurrentHp, 900'000u);
  Touch("はい");
  WaitForScene("Battle");
  FightBattle();
  WaitForScene("RaidBattleResult");
  EXPECT_LT(RunOnServer().groupBoss->CurrentHp, 900'000u);
  EXPECT_EQ(TextOf("_damageDealtPtText/value"), std::to_string(900'000 - RunOnServer().groupBoss->CurrentHp));
  PassTo("Raid");
  app->stage.Wait(1);
  EXPECT_TRUE(IsMusicPlaying("tension"));
}

TEST_F(RaidResultsRoad, ABattleWhoseEndHadNoAnswerCountsOnceAndShowsItsResult) {
  StartInRaid(20, [](auto&, sandbox::TowerRun& run) { run.groupBoss->CurrentHp = run.groupBoss->MaxHp = 900'000; });
  LoseAnswerAndCancel("raid/battle/end", [this] {
    Touch(BattleButton);
    WaitForScene("Battle");
    FightBattle();
  });
  std::uint32_t hp = RunOnServer().groupBoss->CurrentHp, stamina = RunOnServer().raids->amount;
  EXPECT_LT(hp, 900'000u);
  Touch(TitlePrompt);
  Touch("はい");
  WaitForScene("RaidBattleResult");
  EXPECT_EQ(TextOf("_damageDealtPtText/value"), std::to_string(900'000 - hp));
  PassTo("Raid");
  EXPECT_TRUE(app->stage.world.Find("SeTowerRaid")) << "its sounds, which neither the tower nor a battle has loaded";
  EXPECT_EQ(RunOnServer().groupBoss->CurrentHp, hp);
  EXPECT_EQ(RunOnServer().raids->amount, stamina);
}

TEST_F(RaidResultsRoad, AfterTheTowersEndAResultThatTheServersDontTakeIsShownOnce) {
  StartInRaid(20);
  Weaken(5'000);
  RunOnServer().groupBoss->CurrentHp = 0;
  MasterTower::Instance().Get("hoshimi")->End = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - 60);
  BreakCall("raid/battle/result_end");
  Touch(BattleButton);
  WaitForScene("RaidResult");
  PassTo("Tower");
  WaitUntil([this] { return app->stage.IsShown("最終結果"); });
}

// If the player's rank isn't known, he has no class, and none is saved as his best one.
TEST_F(RaidResultsRoad, WithoutARankThereIsNoClass) {
  StartInRaid(101);
  for (bool isRanked : {false, true, false}) {  // the last time, the rank of the dragon before must not be shown
    SCOPED_TRACE(isRanked);
    if (!isRanked) BreakCall("tower/ranking/defeat/my_rank");
    bool hadClass = HasBestClass();
    Weaken(0);
    Fight();
    PassTo("RaidResult");
    WaitFor(Ok);
    EXPECT_EQ(TextOf("_rankingClassText") == "-", !isRanked);
    EXPECT_EQ(app->stage.IsShown("上位"), isRanked);
    EXPECT_EQ(app->stage.IsShown("_rankUpImgObj"), isRanked);
    EXPECT_EQ(HasBestClass(), isRanked || hadClass);
    if (isRanked) Look("raid_defeat_rank_up");
    PassTo("Tower");
    MendCall("tower/ranking/defeat/my_rank");
    Touch("_raidButton");
    WaitForScene("Raid");
    WaitFor("_menuButton");
  }
  EXPECT_EQ(RunOnServer().defeats, 3u);
}

TEST_F(RaidResultsRoad, ALostFightWithAFloorsBossLooksLikeNoWin) {
  StartInTower(30, FullProgress, [](auto&, sandbox::TowerRun& run) {
    MeetFloorBoss(run);
    run.floorBoss->CurrentHp = run.floorBoss->MaxHp = 900'000;
  });
  Fight();
  app->stage.Wait(1);
  Look("floor_boss_result");
  EXPECT_TRUE(app->stage.IsShown("戦闘終了"));
  EXPECT_FALSE(app->stage.IsShown("決着！"));
  PassTo("Tower");
  EXPECT_EQ(RunOnServer().floor, 30u);
}

TEST_F(RaidResultsRoad, WhoHurriesOnHearsTheNewsBeforeTheFloorsResult) {
  StartInTower(30, FullProgress, [](auto&, sandbox::TowerRun& run) {
    MeetFloorBoss(run);
    run.floorBoss->CurrentHp = 1;
  });
  Fight();
  VeldenManager::state->roster->lastProficiencyCapRise = New<CommonProficiencyCapRise>(true, 15u, 20u);
  Touch(Ok);
  Touch(Ok);  // while the proficiency is still being counted
  WaitUntil([this] { return app->stage.IsShown("熟練度Lv上限解放"); });
  EXPECT_FALSE(app->stage.IsShown("_clearFloorText"));
  Touch("閉じる");
  WaitUntil([this] { return app->stage.IsShown("_clearFloorText"); });
}

TEST_F(RaidResultsRoad, TheLastPictureOfAWonBattleGoesWithItsResult) {
  StartInTower(30, FullProgress, [](auto&, sandbox::TowerRun& run) {
    MeetFloorBoss(run);
    run.floorBoss->CurrentHp = 1;
  });
  ShowBattles();
  Fight();
  auto pictures = [] {
    return std::ranges::count(RenderTextures::RenderTextureList(), "BattleResultScreenShot",
                              &RenderTextures::RenderTextureInfo::name);
  };
  EXPECT_EQ(pictures(), 1);
  EXPECT_TRUE(app->stage.IsShown("決着！"));
  WaitUntil([this] {
    app->stage.Wait(0.5);
    app->stage.PressBack();
    return app->stage.world.activeScene().name == "Tower";
  });
  EXPECT_EQ(pictures(), 0);
}

}  // namespace
}  // namespace velden
