// A new player's first hour: whole, from every step after a restart, and the two lessons that come later.
#include <gmock/gmock.h>

#include <set>

#include "api/gacha/gacha.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "client/testing/tutorial_ways.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "economy/gacha/gacha_common.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "master/system/tutorial.h"
#include "roster/views/sorting/rider_sorts.h"
#include "sandbox/player/deeds.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;

constexpr std::uint32_t Complete = TutorialComplete;

class TutorialRoad : public TutorialWays {};

TEST_F(TutorialRoad, LeadsFromAFreshDeviceToAFreeHome) {
  looksAtGuides = true;
  Start();
  Touch("画面をタッチしてスタート");
  FollowTo(1300);
  EXPECT_EQ(CountCalls("api/kpi/tutorial_story"), 3);
  EXPECT_EQ(CountCalls("api/quest/battle") + CountCalls("api/quest/scenario") + CountCalls("api/tutorial/quest"), 0);
  EXPECT_EQ(PlayerOnServer().AmountOf(EnumItemType::ORB, "1"), 50u);  // as the three results have shown
  FollowToGuide("tavrin_level");
  EXPECT_TRUE(app->stage.IsShown("BuiltupItem_00/_blockEffectObj")) << "its level teaches no trait";
  FollowTo(Complete);
  FollowUntil([this] { return IsTouchable("_partyButton"); });
  SettleAtHome();
  Look("tutorial_free_home");

  std::set<std::string> followed(followedGuides.begin(), followedGuides.end());
  for (auto& step : MasterTutorialIntroductionForcedOperation::Instance().Records())
    for (auto& group : MasterTutorialForcedOperationProgress::Instance().GetList(step.ForcedOperationProgress))
      EXPECT_TRUE(followed.contains(group.Explanation.str()) || group.Explanation == "buildup_again")  // for restarts
          << group.Explanation.str();
  std::vector<std::string> party;
  for (auto& tag : PlayerOnServer().parties[0]->tags) party.push_back((tag->rider + " " + tag->tavrin).str());
  EXPECT_THAT(party, ElementsAre("rider_aoi ★4_kagari", "rider_dan ★3_kodama", "rider_suzu ★4_hayate"));
  EXPECT_GT(PlayerOnServer().riders[0]->level, 1u);
  EXPECT_EQ(PlayerOnServer().name, "カザミ");
  EXPECT_EQ(PlayerOnServer().quests.Count(), 9);
  EXPECT_EQ(VeldenManager::state->roster->riderList.Count(), PlayerOnServer().riders.Count());
  OpenMenu();
}

// As the story tells it: Mio comes after the first battle, and Ren, Gaku and Kuro introduce themselves in later
// chapters.
TEST_F(TutorialRoad, WhomTheStoryNamesFightsBesideAoi) {
  for (auto [step, names] : {std::pair(300u, "アオイ スズ"), {700u, "アオイ ミオ"}, {10200u, "アオイ ダン"}}) {
    SCOPED_TRACE(step);
    StartAt(step);
    FollowUntil([this] { return SceneName() == "Battle" && WaitingGuide(); });
    std::string party;
    for (BaseBattleUnit* unit : BattleCommon::Battle->units.PlayerList)
      party += (party.empty() ? "" : " ") + unit->RiderName.str();
    EXPECT_EQ(party, names);
  }
}

TEST_F(TutorialRoad, ASortOrderThatAnotherPlayerLeftOnTheDeviceMisleadsNobody) {
  StartAt(10800);
  SortedRiders riders(SortedRiders::Use::PARTY);
  riders.SaveSortAndFilter(SortType::SORT_NAME, riders.GetFilterList());
  FollowTo(10900);
  String party;
  for (auto& tag : PlayerOnServer().parties[0]->tags) party += tag->rider + " ";
  EXPECT_EQ(party, "rider_aoi rider_dan rider_suzu ");
}

// ---- restarts

struct Restart {
  std::uint32_t step;
  const char* scene;
  const char* firstGuide = "";
};

const Restart Restarts[] = {
    {100, "ScenarioQuest"},
    {200, "ScenarioQuest", "first_rewards"},
    {300, "Battle", "first_command"},
    {400, "QuestResult", "first_exp"},
    {500, "ScenarioQuest"},
    {600, "ScenarioQuest", "second_rewards"},
    {700, "Battle", "skill_mio"},
    {800, "QuestResult", "second_exp"},
    {900, "ScenarioQuest"},
    {1000, "ScenarioQuest", "third_rewards"},
    {1100, "MovieDataLoad"},
    {1200, "NameInput"},
    {1300, "Home", "home_welcome"},
    {10000, "ScenarioQuest"},
    {10100, "QuestStorySelect", "list_battle"},
    {10200, "Battle", "field_command"},
    {10300, "QuestStorySelect", "list_story"},
    {10400, "ScenarioQuest"},
    {10500, "QuestStorySelect", "to_gacha"},
    {10600, "Gacha", "gacha_draw"},
    {10700, "Gacha", "to_party"},
    {10800, "Party", "party_place"},
    {10900, "Party", "to_quest"},
    {11000, "QuestStorySelect", "map_again"},
    {11100, "Battle"},
    {11200, "QuestStorySelect", "to_buildup"},
    {11300, "Buildup", "buildup_top"},
    {11400, "Buildup", "buildup_again"},
    {11500, "Buildup", "buildup_again"},
    {11600, "Buildup", "buildup_again"},
    {11700, "Party", "partner_place"},
    {11800, "Party", "to_home"},
    {11900, "Gacha", "ten_draws"},
    {11901, "GachaResult"},
    {12000, "Gacha", "to_home_again"},
    {12100, "Home", "farewell"},
};

// Steps of the same screens share a test: reading their pictures takes longer than playing them.
class TutorialRestart : public TutorialWays {
 protected:
  void RestartAtEach(std::uint32_t first, std::uint32_t last) {
    for (auto [step, scene, firstGuide] : Restarts) {
      if (step < first || step > last) continue;
      SCOPED_TRACE(step);
      StartAt(step);
      std::uint32_t stamina = PlayerOnServer().stamina;
      FollowUntil([this] { return SceneName() != "Title" && SceneName() != "Loading"; });
      EXPECT_EQ(SceneName(), scene);
      EXPECT_EQ(PlayerOnServer().stamina, stamina);
      FollowTo(step + 1);
      EXPECT_EQ(followedGuides.empty() ? "" : followedGuides.front(), firstGuide);
    }
  }
};

TEST_F(TutorialRestart, GoesOnInThePrologue) { RestartAtEach(100, 1200); }
TEST_F(TutorialRestart, GoesOnInTheFirstQuests) { RestartAtEach(1300, 10500); }
TEST_F(TutorialRestart, GoesOnWithTheNewRider) { RestartAtEach(10600, 11200); }
TEST_F(TutorialRestart, GoesOnFromTheBuildupToTheEnd) { RestartAtEach(11300, 12100); }

// ---- the draws

TEST_F(TutorialRoad, TheFirstDrawCannotBeRepeated) {
  StartAt(10600);
  FollowUntil([this] { return IsTouchable("TOPに戻る"); });
  Look("gacha_result_tutorial");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"★4 スズ", "NEW"}));
  EXPECT_FALSE(app->stage.IsShown("_drawButton"));
  FollowToGuide("to_party");
  EXPECT_EQ(VeldenManager::state->roster->riderList.Count(), 3);
  EXPECT_FALSE(app->stage.Get<Button>("_drawButton0/_gachaExButton").IsInteractable());
}

TEST_F(TutorialRoad, TheTenDrawsOutliveARestartAndCanBeDrawnAgain) {
  auto nextResult = [this] {
    FollowUntil([this] { return SceneName() != "GachaResult"; });
    FollowUntil([this] { return SceneName() == "GachaResult" && IsTouchable("確定"); });
    std::vector<std::string> riders;
    for (auto& result : GachaCommon::FindOrCreate()->GachaResultList) riders.push_back(result->ItemId.str());
    return riders;
  };
  StartAt(11900);
  auto drawn = nextResult();
  Start();
  Touch("画面をタッチしてスタート");
  EXPECT_EQ(nextResult(), drawn);
  Touch("引き直す");
  Touch("ガチャを引く");
  WaitForScene("GachaPerformance");
  EXPECT_NE(nextResult(), drawn);
  FollowToGuide("to_home_again");
  EXPECT_FALSE(app->stage.Get<Button>("_drawButton0/_gachaExButton").IsInteractable()) << "one is kept";
  EXPECT_EQ(VeldenManager::state->roster->riderList.Count(), PlayerOnServer().riders.Count());
  EXPECT_EQ(DeedCount(PlayerOnServer(), sandbox::Deed::GACHA_EXECUTE, NoId, sandbox::Period::EVER), 11u);
}

// ---- battles

TEST_F(TutorialRoad, AutomaticPlayIsFreeAfterABattlesLastGuide) {
  auto isFree = [this] { return app->stage.Get<Button>("_autoBtn").IsInteractable(); };
  StartAt(300);
  FollowToGuide("first_target");
  EXPECT_FALSE(isFree());
  FollowUntil([this] { return !WaitingGuide() && IsTouchable("_FightBtn"); });
  EXPECT_TRUE(isFree());
  Touch("_autoBtn");
  WaitUntil([this] { return !app->stage.IsShown("_FightBtn"); });
}

// ---- the later lessons

class StoneLessonRoad : public TutorialRoad {
 protected:
  void Begin() {
    StartAt(Complete);
    FollowUntil([this] { return IsTouchable("_partyButton"); });
    SettleAtHome();
    Touch("クエスト");
    WaitFor("Chapter0");
    OpenChapter(1);
    Touch("Quest4");
    StartOpenedQuest();
  }
};

TEST_F(StoneLessonRoad, OnlyTheStonesOwnBlowIsPraised) {
  Begin();
  FollowToGuide("stone_target");
  BattleCommon::Battle->memoryStone.IsArmed = false;  // as after the back key and a heal
  FollowUntil([this] { return !WaitingGuide() && IsTouchable("_FightBtn"); });
  EXPECT_THAT(followedGuides, ElementsAre("stone_command", "stone_target"));
  EXPECT_TRUE(app->stage.Get<Button>("_autoBtn").IsInteractable());
  Touch("BtnMemoryStone");
  FollowUntil([this] { return followedGuides.size() == 4; });
  EXPECT_EQ(followedGuides.back(), "stone_used");
}

TEST_F(StoneLessonRoad, TheMemoryStoneIsTaughtInItsBattle) {
  looksAtGuides = true;
  Begin();
  LoseAnswerAndCancel("tutorial/forced_operation",
                      [this] { FollowUntil([this] { return app->stage.IsShown("リトライ"); }); });
  FollowUntil([this] { return SceneName() == "QuestResult"; });  // it has been won all the same
  EXPECT_THAT(followedGuides, ElementsAre("stone_command", "stone_target", "stone_attack", "stone_used"));
  EXPECT_TRUE(PlayerOnServer().forcedOperations.Contains(1));
  EXPECT_TRUE(PlayerOnServer().HasCleared(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N"));
}

TEST_F(TutorialRoad, TheFirstGiftIsGuidedFromTheListOfRiders) {
  looksAtGuides = true;
  StartAt(Complete);
  FollowUntil([this] { return IsTouchable("_partyButton"); });
  SettleAtHome();
  Touch("_buildupButton");
  Touch("_trustBuildupButton");
  FollowUntil([this] { return followedGuides.size() == 2 && IsTouchable("_itemTableController"); });
  EXPECT_THAT(followedGuides, ElementsAre("trust_gift", "trust_raised"));
  EXPECT_EQ(PlayerOnServer().riders[0]->trust, 2u);
  EXPECT_TRUE(PlayerOnServer().forcedOperations.Contains(2));
  EXPECT_TRUE(VeldenManager::state->completedOperations.Contains(2));
  EXPECT_EQ(CountCalls("api/box/rider/trust_levelup"), 0);

  app->stage.Drag("_itemTableController", {0, 600});  // the list scrolls again
  app->stage.Wait(1);
  Touch("3000");  // the next level, by its price: this gift is an ordinary one
  Touch("贈り物を贈る");
  FollowUntil([this] { return PlayerOnServer().riders[0]->trust > 2 && IsTouchable("_itemTableController"); });
  EXPECT_EQ(CountCalls("api/tutorial/forced_operation/box"), 1);
  EXPECT_EQ(CountCalls("api/box/rider/trust_levelup"), 1);
  EXPECT_EQ(followedGuides.size(), 2u);
}

TEST_F(TutorialRoad, TheFirstGiftIsGuidedOnceItCanBePaid) {
  StartAs([] { return PlayerAtTutorialStep(Complete); });
  app->server.game.Change(
      [](SandboxPlayer& player) { player.Take({sandbox::Kurel(player.AmountOf(EnumItemType::CURRENCY, "クレル"))}); });
  ArriveAtHome();
  Touch("_buildupButton");
  Touch("_trustBuildupButton");
  WaitFor("RiderThumbnail_00");
  Touch("RiderThumbnail_00");
  Touch("決定");
  WaitFor("_itemTableController");
  EXPECT_EQ(WaitingGuide(), nullptr);
  EXPECT_TRUE(app->stage.Get<ScrollRect>("_itemTableController").enabled()) << "nothing holds the list";
  EXPECT_FALSE(PlayerOnServer().forcedOperations.Contains(2));
}

TEST_F(TutorialRoad, TheFirstGiftIsGuidedAlsoFromAPartysMenu) {
  StartAt(Complete);
  FollowUntil([this] { return IsTouchable("_partyButton"); });
  SettleAtHome();
  Touch("_partyButton");
  WaitFor("_autoEditButton");
  auto party = app->stage.Get<HorizontalScrollView>("PartyEdit/_scrollView").GetCurrentNodeObject();
  app->stage.Hold(*party->FindDeep("_controllers0")->FindDeep("_riderLongPressButton"), 1);
  Touch("信頼度");
  FollowUntil([this] { return followedGuides.size() == 2 && IsTouchable("_itemTableController"); });
  EXPECT_EQ(PlayerOnServer().riders[0]->trust, 2u);
  app->stage.PressBack();
  WaitForScene("Party");
}

}  // namespace
}  // namespace velden
