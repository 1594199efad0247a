// The disaster event: from its banners to a quest's battle and back, and the ways to more plays and more points.
#include <gmock/gmock.h>

#include "api/quest/events.h"
#include "basics/utility.h"
#include "battle/flow/battle_conductor.h"
#include "client/testing/belongings.h"
#include "client/testing/lap_ways.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/menu/footer_menu.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "quest/laps/lap_overlay.h"
#include "quest/lists/category_select_screen.h"
#include "quest/lists/help_page.h"
#include "sandbox/player/disaster_run.h"
#include "sound/audio_access.h"
#include "state/items_state.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/help_first_view.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class DisasterRoad : public LapWays {
 protected:
  using enum EnumQuestCategory;
  static constexpr auto Dragon = "dragon_awake";
  const FakeAnswer ToTitle{.status = 400,
                           .body = R"({"code": 1, "name": "エラー", "message": "期限切れ", "action": 4})"};

  // Starts on a device that has already shown all that a disaster explains and announces.
  void StartWithNoticesSeen(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartWithNotices(change);
    for (auto& entry : VeldenManager::state->quests->disasterQuestList)
      for (auto& node : entry->NodeList) {
        const String& id = node->NodeInfo->Id;
        HelpFirstView::MarkAsShown(QuestHelpPage::OfNode(DRAGON_HEAVEN_DISASTER_QUEST, id).path);
        for (auto& quest : node->CommonQuestInfos) Disaster::MarkAsAnnounced(*node, quest->MasterQuestId);
      }
  }
  void StartWithNotices(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void EnterDisasters() {
    OpenQuestMap();
    Touch("龍天災");
    WaitForDisaster();
  }
  void WaitForDisaster() {
    WaitForScene("DodevoDidivaDisaster");
    WaitUntil([] { return !TouchCover::IsUp() && !FadeInOut::Instance()->IsFadingOrCovered(); });
    app->stage.Wait(0.5);
    if (IsTouchable("CategorySelect/_skipButton")) Touch("CategorySelect/_skipButton");
  }
  void OpenDisaster(const String& nodeId) {
    auto listed = QuestCategorySelectScreen::ListedCategories(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER);
    int place = listed.FindIndex([&](auto& entry) { return entry->NodeList[0]->NodeInfo->Id == nodeId; });
    String banner = Format("Category{0}", place);
    app->stage.Get<ScrollRect>("CategorySelect/_scrollList").SetVerticalNormalizedPosition(1);
    ScrollTo(banner);
    Touch(banner.str().c_str());
    WaitForDisaster();
    app->stage.Wait(0.5);
  }
  void Back() {
    app->stage.PressBack();
    app->stage.Wait(0.7);
  }
  static Ref<QuestNodeInfo> Node(const String& nodeId = Dragon) {
    return QuestLookups::FindListedNode(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER, DRAGON_HEAVEN_DISASTER_QUEST,
                                        nodeId, /*onlyOpen=*/false);
  }
  String BannerOf(const String& questId) {
    auto quests = Node(QuestFamily::Of(DRAGON_HEAVEN_DISASTER_QUEST).GetQuest(questId)->MasterQuestNodeId);
    String banner = Format(
        "Quest{0}", quests->CommonQuestInfos.FindIndex([&](auto& quest) { return quest->MasterQuestId == questId; }));
    ScrollTo(banner);
    return banner;
  }
  void TouchQuest(const String& questId) { Touch(BannerOf(questId).str().c_str()); }
  void ComeBackFrom(const String& questId, bool opensDetail = false, bool skipsNotices = false) {
    QuestPlace place{.category = DRAGON_HEAVEN_DISASTER_QUEST,
                     .tab = EnumQuestListTabType::DRAGON_HEAVEN_DISASTER,
                     .nodeId = Dragon,
                     .questId = questId,
                     .depth = opensDetail ? QuestPlace::DETAIL : QuestPlace::QUESTS};
    LoadScene(nullptr, "DodevoDidivaDisaster", {.quest = place, .skipsNotices = skipsNotices});
    WaitForDisaster();
  }
  static void FinishStory(SandboxPlayer& player) {  // its end opens the harbor's festival
    player.quests.Add(New<sandbox::ClearedQuest>(STORY_QUEST, "第3章_シナリオクエスト_第四話", 1u));
  }
  static void UseUpPlays(SandboxPlayer& player) {
    auto node = QuestFamily::Of(DRAGON_HEAVEN_DISASTER_QUEST).GetNode(Dragon);
    TakePlays(player, DRAGON_HEAVEN_DISASTER_QUEST, *node,
              PlaysOf(player, DRAGON_HEAVEN_DISASTER_QUEST, *node).remaining);
  }
  void OpenOtherQuests() {
    Touch("_certificationBtn");
    WaitFor("CertificationQuestModal/_buttonClose");
  }
  bool FindOtherQuest(int place, std::string& banner) {  // false: it is locked
    banner = Format("CertificationQuestModal/Quest{0}", place).str();
    for (int tenth = 10; tenth >= 0 && !IsTouchable(banner.c_str()); --tenth) {
      app->stage.Get<ScrollRect>("_bannerList").SetVerticalNormalizedPosition(static_cast<float>(tenth) / 10);
      app->stage.Step(2);
    }
    return IsTouchable(banner.c_str());
  }
  void LeaveForOtherQuest(int place) {
    std::string banner;
    OpenOtherQuests();
    ASSERT_TRUE(FindOtherQuest(place, banner));
    Touch(banner.c_str());
    app->stage.Wait(4);
    if (IsTouchable("閉じる")) Touch("閉じる");  // it explains itself once
    app->stage.Wait(1);
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  bool IsShown(const char* target) const { return app->stage.IsShown(target); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t Certificates() { return sandbox::CertificatesOf(PlayerOnServer(), sandbox::Disasters()[0]); }
};

TEST_F(DisasterRoad, LeadsFromTheBannersToABattleAndBackToTheSameTab) {
  StartWithNoticesSeen();
  EnterDisasters();
  Look("disaster_banners");
  OpenDisaster(Dragon);
  Look("disaster_material_quests");
  Touch("討伐クエスト");
  Look("disaster_quests");
  EXPECT_THAT(Texts(), Contains("討伐依頼書5枚で解放"));
  std::uint32_t points = Certificates();

  TouchQuest("dragon_awake_watch");
  StartOpenedQuestWithoutAnswer();
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  Touch("クエスト一覧");
  WaitForScene("DodevoDidivaDisaster");
  WaitFor("CertificationRewardModal/_buttonClose");
  Look("disaster_received");
  EXPECT_EQ(PlayerOnServer().disasters[0]->steps, 8u);
  EXPECT_GT(Certificates(), points);
  Touch("CertificationRewardModal/_buttonClose");
  WaitForDisaster();
  EXPECT_TRUE(IsShown("見張り台の夜")) << "the same tab";
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "3/4") << "a play less, and a request more";
  Look("disaster_quests_after_battle");

  Back();
  OpenDisaster(Dragon);
  EXPECT_FALSE(IsShown("CertificationRewardModal"));
  EXPECT_EQ(PlayerOnServer().disasters[0]->steps, 8u);
  Back();
  Back();
  WaitForScene("QuestStorySelect");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(DisasterRoad, ASkipAndAnotherLeadBackToTheirNode) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_shed", 1u, 0b111u));
    FindById(player.items, &sandbox::Item::id, "dragon_scale")->amount = 1000;  // far from the next reward
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  TouchQuest("dragon_awake_shed");
  for (int skip = 0; skip < 2; ++skip) {
    Touch("スキップ");
    Touch("_decideButton");
    WaitFor("_okButton");
    PageThroughResult();
  }
  Touch("クエスト一覧");
  WaitForDisaster();
  EXPECT_TRUE(IsShown("焼けあとの薬草つみ"));
}

// Stamina doesn't limit these skips.
TEST_F(DisasterRoad, AsManyHuntsAreSkippedAsPlaysAreLeft) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_watch", 1u, 0b111u));
    FindById(player.items, &sandbox::Item::id, "dragon_scale")->amount = 1000;  // far from the next reward
    player.TakeStamina(player.Stamina().amount);
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  std::uint32_t plays = Node()->NodeInfo->PlaysLeft;
  ASSERT_GT(plays, 2u);
  TouchQuest("dragon_awake_watch");
  Touch("スキップ");
  Touch("_plusButton");
  Look("skip_hunts");
  EXPECT_EQ(app->stage.TextOf("_typeLabel"), "受注可能回数");
  EXPECT_EQ(app->stage.TextOf("_skipCountBefore"), "30");
  Touch("_decideButton");
  WaitUntil([&] {
    EXPECT_FALSE(IsShown("_staminaName")) << "it is still the same quest";
    return app->stage.world.activeScene().name == "QuestResult";
  });
  WaitFor("_okButton");
  PageThroughResult();
  EXPECT_EQ(Node()->NodeInfo->PlaysLeft, plays - 2);
}

TEST_F(DisasterRoad, AHuntIsRepeatedUntilNoPlayIsLeft) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    auto node = QuestFamily::Of(DRAGON_HEAVEN_DISASTER_QUEST).GetNode(Dragon);
    TakePlays(player, DRAGON_HEAVEN_DISASTER_QUEST, *node,
              sandbox::PlaysOf(player, DRAGON_HEAVEN_DISASTER_QUEST, *node).remaining - 2);
    player.TakeStamina(player.Stamina().amount);
  });
  SaveLocal(LapHelpMark{.IsHelpChecked = true});
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_watch");
  Touch("Auto周回");
  WaitFor("_decideButton");
  EXPECT_EQ(app->stage.TextOf("_maxCountText"), "2");
  Touch("_decideButton");
  WaitForLap(1);
  EXPECT_EQ(app->stage.TextOf("_remainOrbitNumText"), "あと1周可能");
  WaitForLap(2);
  EXPECT_EQ(app->stage.TextOf("_remainOrbitNumText"), "この周が最後です");
  WaitUntil([] { return !LapOverlay::Current(); }, 600);
  EXPECT_EQ(Node()->NodeInfo->PlaysLeft, 0u);
}

TEST_F(DisasterRoad, AnnouncedAndPastDisastersShowTheirQuestsLocked) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster("dragon_valley");
  Look("disaster_announced");
  Touch("討伐クエスト");
  app->stage.Wait(0.3);
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催まで")));
  Back();
  OpenDisaster("dragon_forest");
  Look("disaster_over");
  EXPECT_THAT(Texts(), Contains("イベントが終了しているため\n受注することができません"));
  EXPECT_FALSE(IsTouchable("Quest1"));
}

TEST_F(DisasterRoad, ADisasterThatIsOverIsStillListedButLeadsToTheQuestsTop) {
  StartWithNoticesSeen();
  EnterDisasters();
  ScrollTo("Category4");
  EXPECT_FALSE(IsShown("Category4/_clearIconObj")) << "none of its quests was played";
  Touch("Category4");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("クエストのトップに戻ります。")));
  Touch("OK");
  WaitForScene("QuestStorySelect");
}

TEST_F(DisasterRoad, TheFirstVisitAnnouncesAQuestAndExplainsTheEvent) {
  StartWithNotices();
  OpenQuestMap();
  Touch("龍天災");
  WaitForScene("DodevoDidivaDisaster");
  WaitUntil([this] { return IsShown("CategorySelect/_skipButton"); });
  EXPECT_FALSE(IsTouchable("Category3")) << "its turn is still to come";
  Touch("CategorySelect/_skipButton");
  app->stage.Step(3);
  EXPECT_TRUE(IsTouchable("Category3"));
  OpenDisaster(Dragon);
  WaitFor("ReleasedQuestModal/_buttonClose");
  auto taps = [] {
    auto& asked = Audio::RequestedSounds();
    return std::count(asked.begin(), asked.end(), "SeSystemRequest 4");
  };
  auto before = taps();
  Touch("ReleasedQuestModal/_buttonClose");
  WaitFor("閉じる");
  EXPECT_THAT(Texts(), Contains("遊び方"));
  EXPECT_EQ(taps(), before) << "it opens by itself";
  Touch("閉じる");
  app->stage.Wait(0.5);
  Back();
  OpenDisaster(Dragon);
  WaitFor("_helpButtonObj");
  app->stage.Wait(1);
  EXPECT_FALSE(IsShown("閉じる")) << "all is told once";
  Touch("_helpButtonObj");
  WaitFor("閉じる");
}

TEST_F(DisasterRoad, WhenAllThatIsNewWasPointedOutTheOpenDisasterIsInSight) {
  StartWithNotices();
  OpenQuestMap();
  Touch("龍天災");
  WaitForScene("DodevoDidivaDisaster");
  WaitUntil([this] { return IsShown("CategorySelect/_skipButton"); });
  WaitUntil([this] { return !IsShown("CategorySelect/_skipButton"); });
  Look("disaster_list_first_visit");
  EXPECT_EQ(app->stage.Get<ScrollRect>("CategorySelect/_scrollList").NormalizedPosition().y, 1);
  EXPECT_TRUE(IsTouchable("Category0"));
}

TEST_F(DisasterRoad, WhoAsksForAQuestHearsTheNewsOnTheNextVisit) {
  StartWithNotices();
  ComeBackFrom("dragon_awake_3", /*opensDetail=*/true, /*skipsNotices=*/true);
  WaitFor("バトル開始");
  Back();
  EXPECT_FALSE(IsShown("ReleasedQuestModal"));
  Back();
  if (IsTouchable("CategorySelect/_skipButton")) Touch("CategorySelect/_skipButton");
  OpenDisaster(Dragon);
  WaitFor("ReleasedQuestModal/_buttonClose");
}

TEST_F(DisasterRoad, RewardsThatCannotBeReceivedLeaveTheListInUse) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.Give({{EnumItemType::EVENT_POINT, sandbox::Disasters()[0].certificateId, 100}});
  });
  BreakCall("event/dhd/point_reward_receive");
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("OK");
  app->stage.Wait(0.5);
  Touch("討伐クエスト");
  Back();
  EXPECT_EQ(PlayerOnServer().disasters[0]->steps, 7u);

  app->server.On("api/event/dhd/point_reward_receive", [this](const FakeCall& sent) {
    app->server.Answer(sent);
    return FakeAnswer{.fault = FakeAnswer::DROPPED};
  });
  OpenDisaster(Dragon);
  WaitFor("リトライ");
  MendCall("event/dhd/point_reward_receive");
  Touch("リトライ");
  WaitFor("CertificationRewardModal/_buttonClose");
  EXPECT_EQ(PlayerOnServer().disasters[0]->steps, 8u);
  EXPECT_EQ(sandbox::RequestsOf(PlayerOnServer(), sandbox::Disasters()[0]), 4u) << "given once";
}

TEST_F(DisasterRoad, RewardsWhoseAnswerWasLostAreShownAtTheNextOpening) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  Back();
  auto& disaster = sandbox::Disasters()[0];
  app->server.game.Change(
      [&](SandboxPlayer& player) { player.Give({{EnumItemType::EVENT_POINT, disaster.certificateId, 100}}); });
  VeldenManager::state->items->amountsByType[EnumItemType::EVENT_POINT][disaster.certificateId] = Certificates();
  LoseAnswer("event/dhd/point_reward_receive");
  OpenDisaster(Dragon);
  Touch("キャンセル");
  app->stage.Wait(1);
  EXPECT_EQ(PlayerOnServer().disasters[0]->steps, 8u);
  EXPECT_FALSE(IsShown("CertificationRewardModal"));
  Back();

  MendCall("event/dhd/point_reward_receive");
  OpenDisaster(Dragon);
  WaitFor("認定証1600枚 達成報酬");
  Touch("CertificationRewardModal/_buttonClose");
  app->stage.Wait(1);
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "4/4");
  EXPECT_EQ(sandbox::RequestsOf(PlayerOnServer(), disaster), 4u);
}

// The refresh after a battle fails, and an effect has no end.
TEST_F(DisasterRoad, RewardsForUnknownPointsAreShownOnce) {
  StartWithNoticesSeen();
  for (auto& event : VeldenManager::state->quests->eventInfoList)
    for (auto& effect : event->SpecialEffectListArray)
      for (auto& content : effect->EffectContentListArray) content->EndAt = 0;
  EnterDisasters();
  OpenDisaster(Dragon);
  EXPECT_THAT(Texts(), Contains(HasSubstr("のライダーに特攻！")));
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("1970"))));
  Back();
  app->server.game.Change([](SandboxPlayer& player) {
    player.Give({{EnumItemType::EVENT_POINT, sandbox::Disasters()[0].certificateId, 100}});
  });
  OpenDisaster(Dragon);
  WaitFor("認定証1600枚 達成報酬");
  Touch("CertificationRewardModal/_buttonClose");
  app->stage.Wait(1);
  Back();
  OpenDisaster(Dragon);
  EXPECT_FALSE(IsShown("CertificationRewardModal"));
}

TEST_F(DisasterRoad, WhoIsSentToTheTitleSeesNoMoreNews) {
  StartWithNotices();
  EnterDisasters();
  app->server.On("api/event/dhd/point_reward_receive", ToTitle);
  OpenDisaster(Dragon);
  Touch("タイトル");
  app->stage.Step(3);
  EXPECT_FALSE(IsShown("ReleasedQuestModal"));
  WaitForScene("Title");
}

TEST_F(DisasterRoad, WhoIsSentToTheTitleAtTheEventsEndGoesThere) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  auto& dates = *Node()->NodeInfo;
  dates.EndDate = dates.ResultsEndDate = Utility::GetServerTimeNow() - 1;
  TouchQuest("dragon_awake_herbs");
  app->server.On("api/quest/list", ToTitle);
  Touch("OK");
  Touch("タイトル");
  app->stage.Wait(3);
  EXPECT_EQ(World::Current().activeScene().name, "Title");
}

TEST_F(DisasterRoad, ABattleAndAResultTakenUpFromTheTitleLeadBackToTheirTab) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    FindById(player.items, &sandbox::Item::id, "dragon_scale")->amount = 1000;  // far from the next reward
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_watch");
  StartOpenedQuest();
  WaitUntil([] {
    auto* battle = BattleCommon::BattleConductor;
    return battle && battle->Phase() == BATTLE_PHASE::SKILL_SELECT;
  });
  auto takeUp = [this](const char* offer) {
    Start();
    Touch("画面をタッチしてスタート");
    WaitFor("はい");
    Look(offer);
  };
  takeUp("title_battle_of_a_play");
  EXPECT_THAT(Texts(), Contains(HasSubstr("消費した受注可能回数は戻りません")));
  Touch("はい");
  FightBattle();
  WaitForScene("QuestResult");
  takeUp("title_result");
  Touch("はい");
  WaitForScene("QuestResult");
  PageThroughResult();
  EXPECT_EQ(app->stage.TextOf("_staminaText"), "受注可能回数");
  EXPECT_EQ(app->stage.TextOf("_beforeStamina"), "2");
  EXPECT_EQ(app->stage.TextOf("_afterStamina"), "1");
  Look("disaster_result_plays");
  Touch("クエスト一覧");
  WaitForDisaster();
  EXPECT_TRUE(IsShown("見張り台の夜"));
  EXPECT_EQ(Node()->NodeInfo->PlaysLeft, 2u);
}

TEST_F(DisasterRoad, AStoryFollowsAWinUntilItHasBeenRead) {
  constexpr auto Fight = "dragon_awake_1", Story = "dragon_awake_talk";
  StartWithNoticesSeen([Fight](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(DRAGON_HEAVEN_DISASTER_QUEST, Fight, 1u, 0b111u));
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest(Fight);
  Touch("スキップ");
  Touch("_decideButton");
  WaitForScene("QuestResult");
  WaitUntil([this] {
    for (const char* target : {"閉じる", "_btnSkip", "_okButton", "_skipButton", "skipButton", "_button1"})
      if (IsTouchable(target)) app->stage.Tap(target);
    return app->stage.world.activeScene().name == "DodevoDidivaDisaster" || IsTouchable("クエスト一覧");
  });
  EXPECT_TRUE(sandbox::FindClearedQuest(PlayerOnServer(), DRAGON_HEAVEN_DISASTER_QUEST, Story));
  EXPECT_EQ(CountCalls("api/quest/scenario/end"), 1);
}

TEST_F(DisasterRoad, WhoHasNoRequestIsToldHowToGetOneOnAQuestThatOpensEarly) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    const String& request = sandbox::Disasters()[0].requestId;
    player.Take(
        {{EnumItemType::SUBJUGATION_REQUEST, request, player.AmountOf(EnumItemType::SUBJUGATION_REQUEST, request)}});
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_watch");
  WaitUntil([&] {
    if (IsTouchable("_staminaStartButton")) app->stage.Tap("_staminaStartButton");
    return IsShown("受注可能回数不足");
  });
  Touch("はい");
  WaitFor("受注するには");
  Look("disaster_plays_without_request");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

TEST_F(DisasterRoad, AStoryIsReadUntilTheEventEnds) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_1", 1u, 0b111u));
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_talk");
  WaitFor("ストーリーを読む");
  Back();
  auto& dates = *Node()->NodeInfo;
  dates.EndDate = Utility::GetServerTimeNow() - 1;
  TouchQuest("dragon_awake_talk");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains("開催期間が終了しているため、\nクエストに挑戦できません。"));
  Touch("OK");
  app->stage.Wait(0.5);
  EXPECT_TRUE(IsTouchable("_certificationBtn"));
}

// Each banner leads to its own place, and from there the back key leads to the list that the player came from.
TEST_F(DisasterRoad, EveryOtherQuestThatGivesPointsIsReachedAndLeadsBack) {
  StartWithNoticesSeen(FinishStory);
  MarkTowerAsVisited();
  EnterDisasters();
  OpenDisaster(Dragon);
  OpenOtherQuests();
  Look("disaster_certification");
  auto& list = app->stage.Get<ScrollRect>("_bannerList");
  int count = list.content->ChildCount();
  list.SetVerticalNormalizedPosition(0);
  Look("disaster_certification_end");
  Touch("CertificationQuestModal/_buttonClose");
  Touch("討伐クエスト");

  std::vector<std::string> reached;
  for (int i = 0; i < count; ++i) {
    std::string banner;
    OpenOtherQuests();
    if (!FindOtherQuest(i, banner)) {
      reached.push_back("locked");
      Touch("CertificationQuestModal/_buttonClose");
      app->stage.Wait(0.5);
      continue;
    }
    Touch(banner.c_str());
    app->stage.Wait(4);
    reached.push_back(World::Current().activeScene().name.str());
    if (IsTouchable("閉じる")) Touch("閉じる");  // it explains itself once
    Look("disaster_reference_" + std::to_string(i));
    app->stage.PressBack();
    WaitForDisaster();
    if (reached.back() == "DodevoDidivaDisaster") OpenDisaster(Dragon);  // it was another disaster's list
    EXPECT_TRUE(IsShown("見張り台の夜") || reached.back() == "DodevoDidivaDisaster")
        << "the list and tab that were left";
    Touch("討伐クエスト");
  }
  constexpr auto Quests = "QuestStorySelect";
  EXPECT_THAT(reached, ElementsAre(Quests, Quests, Quests, Quests, Quests, Quests, "BattleArena",
                                   "DodevoDidivaDisaster", "locked", "locked", "Tower"));
}

TEST_F(DisasterRoad, OnlyTheWayBackLeadsToTheListThatWasLeft) {
  constexpr int Daily = 1, Arena = 6;
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  auto fought = QuestManager::CurrentOrNew();  // a battle of the other tab, which is over
  fought->QuestCategory = DRAGON_HEAVEN_DISASTER_QUEST;
  fought->QuestNodeId = Dragon;
  fought->QuestId = "dragon_awake_3";
  LeaveForOtherQuest(Arena);
  EXPECT_EQ(World::Current().activeScene().name, "BattleArena");
  app->stage.PressBack();
  WaitForDisaster();
  EXPECT_TRUE(IsShown("焼けあとの薬草つみ"));

  LeaveForOtherQuest(Daily);
  GoByFooter("_homeButton");
  SettleAtHome();
  EnterDisasters();
  EXPECT_TRUE(IsTouchable("Category3")) << "who comes anew begins at the banners";
}

TEST_F(DisasterRoad, AGroupWhoseFirstQuestsHaveEndedLeadsToThoseThatAreOpen) {
  constexpr int Event = 3;
  StartWithNoticesSeen(FinishStory);
  EnterDisasters();
  OpenDisaster(Dragon);
  auto group = QuestLookups::FindGroup(EnumQuestListTabType::EVENT, "nabe", /*onlyOpen=*/false);
  ASSERT_GT(group->NodeList.Count(), 1);
  group->NodeList[0]->NodeInfo->EndDate = Utility::GetServerTimeNow() - 1;
  LeaveForOtherQuest(Event);
  EXPECT_TRUE(IsShown("具材あつめ"));
}

TEST_F(DisasterRoad, AnotherQuestThatHasEndedMeanwhileLeavesTheList) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("_certificationBtn");
  WaitFor("CertificationQuestModal/Quest1");
  for (auto& node : VeldenManager::state->quests->dailyQuestList[0]->NodeList)
    node->NodeInfo->EndDate = Utility::GetServerTimeNow() - 1;
  Touch("CertificationQuestModal/Quest1");
  Touch("OK");
  app->stage.Wait(0.5);
  EXPECT_FALSE(IsTouchable("CertificationQuestModal/Quest1"));

  Touch("オーダー");
  WaitForScene("QuestOrder");
  app->stage.Wait(2);
  app->stage.PressBack();
  WaitForDisaster();
  EXPECT_TRUE(IsTouchable("_certificationBtn"));
}

TEST_F(DisasterRoad, AHuntIsPaidWithAPlayAndNeedsNoStamina) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.TakeStamina(player.Stamina().amount);
    TakePlays(player, DRAGON_HEAVEN_DISASTER_QUEST, *QuestFamily::Of(DRAGON_HEAVEN_DISASTER_QUEST).GetNode(Dragon), 1);
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  TouchQuest("dragon_awake_herbs");
  WaitFor("バトル開始");
  EXPECT_TRUE(IsShown("_staminaName"));
  EXPECT_EQ(app->stage.TextOf("_staminaCostText"), "10");
  Back();
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_watch");
  WaitFor("バトル開始");
  app->stage.Wait(0.5);
  Look("quest_detail_hunt");
  std::uint32_t plays = Node()->NodeInfo->PlaysLeft;
  EXPECT_TRUE(IsShown("_playsName"));
  EXPECT_FALSE(IsShown("_staminaName"));
  EXPECT_EQ(app->stage.TextOf("_staminaCostText"), "1");
  EXPECT_EQ(app->stage.TextOf("_staminaBeforeText"), ToText(plays));
  EXPECT_EQ(app->stage.TextOf("_staminaAfterText"), ToText(plays - 1));

  Touch("_staminaRecoverButton");
  Touch("_itemUseButton");
  Touch("追加する");
  Touch("OK");
  Touch("閉じる");
  WaitFor("バトル開始");
  EXPECT_EQ(app->stage.TextOf("_staminaBeforeText"), ToText(plays + 1));
  StartOpenedQuest();
  EXPECT_TRUE(PlayerOnServer().run);
}

// The list of quests, which tells the plays left, hasn't been fetched since.
TEST_F(DisasterRoad, TheRequestThatWasJustReceivedIsAPlay) {
  StartWithNoticesSeen(UseUpPlays);
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  using enum EnumItemType;
  const String& request = sandbox::Disasters()[0].requestId;
  app->server.game.Change([&](SandboxPlayer& player) { player.Give({{SUBJUGATION_REQUEST, request, 1}}); });
  VeldenManager::state->items->amountsByType[SUBJUGATION_REQUEST][request] =
      PlayerOnServer().AmountOf(SUBJUGATION_REQUEST, request);
  TouchQuest("dragon_awake_3");
  StartOpenedQuest();
  EXPECT_TRUE(PlayerOnServer().run);
}

TEST_F(DisasterRoad, WithoutPlaysItsItemGivesMoreOrOtherQuestsGivePoints) {
  StartWithNoticesSeen(UseUpPlays);
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  EXPECT_EQ(Node()->NodeInfo->PlaysLeft, 0u);
  TouchQuest("dragon_awake_3");
  WaitFor("回数を追加");
  Look("disaster_plays_item");
  Touch("回数を追加");
  WaitFor("_itemUseButton");
  Look("disaster_plays_ways");
  Touch("_itemUseButton");
  BreakCall("quest/buildup/add");
  Touch("追加する");
  Touch("OK");
  EXPECT_EQ(Node()->NodeInfo->PlaysLeft, 0u);
  MendCall("quest/buildup/add");
  Touch("追加する");
  Touch("OK");
  WaitUntil([] { return Node()->NodeInfo->PlaysLeft == 1; });
  Touch("閉じる");
  app->stage.Wait(0.7);
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "1/3");
  TouchQuest("dragon_awake_3");
  StartOpenedQuest();
  EXPECT_TRUE(PlayerOnServer().run);
}

TEST_F(DisasterRoad, WithoutPlaysAndTheirItemOtherQuestsAreShown) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    UseUpPlays(player);
    player.items.RemoveAll([](auto& item) { return item->id == "disaster_flag"; });
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_3");
  WaitFor("_btnCertification");
  Look("disaster_plays_quests");
  Touch("_btnCertification");
  WaitFor("CertificationQuestModal/_buttonClose");
  Touch("CertificationQuestModal/_buttonClose");
  app->stage.Wait(0.5);

  Touch("素材クエスト");
  TouchQuest("dragon_awake_herbs");
  WaitFor("バトル開始");  // it is free
}

TEST_F(DisasterRoad, AfterTodaysLastAdditionTheItemIsOfNoUse) {
  StartWithNoticesSeen(UseUpPlays);
  EnterDisasters();
  OpenDisaster(Dragon);
  Node()->NodeInfo->AddedToday = Node()->NodeInfo->MaxAddedToday;
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_3");
  WaitFor("_btnCertification");
  EXPECT_FALSE(IsShown("_btnOpen"));
}

TEST_F(DisasterRoad, WithoutAnyRequestTheItemIsOfNoUse) {
  StartWithNoticesSeen([](SandboxPlayer& player) {
    player.items.RemoveAll([](auto& item) { return item->id == "subjugation_dragon"; });
  });
  EnterDisasters();
  OpenDisaster(Dragon);
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "0/0");
  Touch("討伐クエスト");
  TouchQuest("dragon_awake_3");
  WaitFor("_btnCertification");
  Look("disaster_no_requests");
  EXPECT_FALSE(IsShown("_btnOpen"));
}

TEST_F(DisasterRoad, ItsEndIsToldAndLeadsToTheQuestsTop) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  auto& dates = *Node()->NodeInfo;
  dates.EndDate = dates.ResultsEndDate = Utility::GetServerTimeNow() - 1;
  TouchQuest("dragon_awake_herbs");
  WaitFor("OK");
  Look("disaster_ended");
  BreakCall("quest/list");
  Touch("OK");
  app->stage.Wait(1);
  Touch("OK");  // the failure
  WaitForScene("QuestStorySelect");
}

TEST_F(DisasterRoad, ALinkOpensItsNodeAlsoForAnUnknownQuest) {
  StartWithNoticesSeen();
  auto link = [this](const char* query) {
    WebViewManager::Instance()->OpenLink(Format("varnholt-r://dragonheavendisaster{0}", query));
    WaitForDisaster();
  };
  link("?nodeid=dragon_awake&id=no_such_quest");
  EXPECT_TRUE(IsShown("焼けあとの薬草つみ"));
  link("?nodeid=dragon_awake&id=dragon_awake_3");
  EXPECT_TRUE(IsShown("見張り台の夜"));
  link("?nodeid=no_such_node");
  EXPECT_TRUE(IsTouchable("Category3"));
}

TEST_F(DisasterRoad, ADetailThatWasLeftOpensAgainUnlessItsQuestIsLocked) {
  StartWithNoticesSeen();
  ComeBackFrom("dragon_awake_nest", /*opensDetail=*/true);
  EXPECT_FALSE(IsShown("バトル開始")) << "it needs five requests";
  EXPECT_TRUE(IsShown("見張り台の夜"));
  ComeBackFrom("dragon_awake_3", /*opensDetail=*/true);
  app->stage.Wait(2);
  WaitFor("バトル開始");
  Touch("_detailBackButton");
  app->stage.Wait(0.5);
  EXPECT_TRUE(IsTouchable("_certificationBtn"));
}

TEST_F(DisasterRoad, TheNodesShopGachaAndMissionsLeadBackToIt) {
  StartWithNoticesSeen();
  EnterDisasters();
  OpenDisaster(Dragon);
  Touch("QuestSelect/_shopButton");
  WaitFor("ShopMainModal/_buttonClose");
  Touch("ShopMainModal/_buttonClose");
  for (auto [button, scene] : {std::pair{"QuestSelect/_gachaButton", "Gacha"}, {"_missionButton", "GameMission"}}) {
    Touch(button);
    WaitForScene(scene);
    app->stage.Wait(2);
    app->stage.PressBack();
    WaitForDisaster();
    EXPECT_TRUE(IsTouchable("_certificationBtn")) << scene;
  }
}

TEST_F(DisasterRoad, ItSaysWhyItCannotBeEntered) {
  StartWithNoticesSeen();
  auto load = [this] {
    LoadScene(nullptr, "DodevoDidivaDisaster");
    WaitFor("OK");
  };
  auto disasters = VeldenManager::state->quests->disasterQuestList.ToArray();
  VeldenManager::state->quests->disasterQuestList.Clear();
  load();
  Look("disaster_not_held");
  EXPECT_THAT(Texts(), Contains("龍天災が開催されていません。\n\nホームに戻ります。"));
  Touch("OK");
  SettleAtHome();

  VeldenManager::state->contentRelease.Remove("龍天災");
  load();
  EXPECT_THAT(Texts(), Contains(HasSubstr("クエストを進めることで解放されます。")));
  Touch("OK");
  WaitForScene("Home");
}

// The event has begun since the app was started, and the first request for the list of events fails.
TEST_F(DisasterRoad, AnEventThatHasJustBegunIsFetched) {
  StartWithNoticesSeen();
  VeldenManager::state->quests->eventInfoList.Clear();
  BreakCall("event/list");
  OpenQuestMap();
  Touch("龍天災");
  Touch("OK");
  WaitForDisaster();
  OpenDisaster(Dragon);
  Look("disaster_without_event");
  EXPECT_FALSE(IsShown("_certificationBtn"));
  Back();
  Back();
  MendCall("event/list");
  WaitForScene("QuestStorySelect");
  EnterDisasters();
  OpenDisaster(Dragon);
  EXPECT_TRUE(IsShown("_certificationBtn"));
  EXPECT_THAT(Texts(), Contains(HasSubstr("のライダーに特攻！")));
}

// Nothing in the game opens these yet.
TEST_F(DisasterRoad, AGroupListsItsNodesAndDifficultiesHaveTabs) {
  StartWithNoticesSeen();
  auto& disasters = VeldenManager::state->quests->disasterQuestList;
  auto& first = disasters[0]->NodeList;
  for (int i = 1; i < disasters.Count(); ++i) first.AddRange(disasters[i]->NodeList);
  for (auto& node : first) node->NodeInfo->NodeGroupId = "dragons";
  while (disasters.Count() > 1) disasters.RemoveAt(1);
  first[0]->HasNormalQuest = true;
  EnterDisasters();
  Touch("Category0");
  WaitForDisaster();
  Look("disaster_nodes");
  EXPECT_TRUE(IsShown("竜影、谷をわたる") && !IsShown("竜影、森をわたる"));
  Touch("Node0");
  WaitForDisaster();
  Look("disaster_difficulties");
  EXPECT_THAT(Texts(), Contains("出発できるクエストがありません。"));
  Back();
  EXPECT_TRUE(IsTouchable("Node0"));
  Back();
  EXPECT_TRUE(IsTouchable("Category0"));
}

}  // namespace
}  // namespace velden
