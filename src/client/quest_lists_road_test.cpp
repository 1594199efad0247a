// A seasoned player chooses quests: on the story's map, and in the lists of events, daily quests and challenges.
#include <gmock/gmock.h>

#include <set>

#include "api/gacha/gacha.h"
#include "client/testing/quest_ways.h"
#include "economy/gacha/gacha_common.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "master/quests/quest_families.h"
#include "quest/lists/category_select_screen.h"
#include "quest/lists/unused_modals.h"
#include "quest/parts/map_buttons.h"
#include "sandbox/player/progress.h"
#include "state/content_release.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/story_release_notices.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class QuestListsRoad : public QuestWays {
 protected:
  using enum EnumQuestCategory;

  void Begin(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void ReachTheSecondChapter() {  // with nothing announced yet
    Begin([](SandboxPlayer& player) {
      player.quests.RemoveAll([](auto& quest) { return quest->id.Contains("第2章"); });
    });
    ForgetStoryNews();
    Touch("クエスト");
  }
  void Open(const char* banner) {
    Touch(banner);
    WaitForList();
  }
  void WaitToRead(const char* button) {
    WaitFor(button);
    app->stage.Wait(0.3);
  }
  void Back() {
    app->stage.PressBack();
    app->stage.Wait(0.6);
  }
  // Opens the lists as a result, an order or a mission does.
  void ComeBackFrom(EnumQuestCategory category, const String& questId, bool opensDetail = false) {
    QuestPlace place{.category = category,
                     .tab = TabOf(category),
                     .nodeId = QuestLookups::NodeOfQuest(category, questId),
                     .questId = questId,
                     .depth = opensDetail ? QuestPlace::DETAIL : QuestPlace::QUESTS};
    LoadScene(nullptr, "QuestStorySelect", {.quest = place});
    WaitForList();
  }
  static void PlayOutTheBooks(SandboxPlayer& player) {
    auto node = QuestFamily::Of(DAILY_QUEST).GetNode("daily_book");
    TakePlays(player, DAILY_QUEST, *node, PlaysOf(player, DAILY_QUEST, *node).remaining);
  }
  static Ref<QuestNodeInfo> Books() {
    return QuestLookups::FindListedNode(EnumQuestListTabType::DAILY, DAILY_QUEST, "daily_book", false);
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(QuestListsRoad, TheMapLeadsToEachChapterAndItsDifficulties) {
  Begin();
  OpenQuestMap();
  Look("quest_map");
  for (const char* mode : {"闘技場", "龍天災", "塔"}) EXPECT_TRUE(IsTouchable(mode)) << mode;
  OpenChapter(2);
  Look("quest_list_hard");
  EXPECT_THAT(Texts(), IsSupersetOf({"森の番人たち", "5000", "NEW"}));
  EXPECT_THAT(Texts(), Not(Contains("クロの試し"))) << "it has not opened";

  Touch("_difficultyButtonList2/_lockButton");
  WaitFor("閉じる");
  Look("quest_release_modal");
  EXPECT_EQ(app->stage.TextOf("_mainText"), "第2章「眠らぬ竜」Hard");
  Touch("閉じる");
  Touch("Normal");
  Look("quest_list_normal");
  EXPECT_LT(app->stage.MiddleOf("Quest5").y, app->stage.MiddleOf("Quest6").y) << "the last stands at the top";
  Touch("Hard");
  EXPECT_THAT(Texts(), Not(Contains("NEW"))) << "it has been listed before";

  Back();
  Look("quest_map_forest");
  OpenChapter(0);
  for (auto [lock, name] : {std::pair("_difficultyButtonList1/_lockButton", "Hard"),
                            {"_difficultyButtonList2/_lockButton", "Maniac"}}) {  // the prologue has none of them
    Touch(lock);
    WaitFor("閉じる");
    Look(std::string("quest_release_prologue_") + name);
    EXPECT_EQ(app->stage.TextOf("_mainText"), std::string("第1章「草原のぷるり」") + name);
    Touch("閉じる");
    app->stage.Wait(0.5);
  }
  Back();
  OpenChapter(1);
  Back();
  EXPECT_EQ(OpenList::Names(), "");
  Touch("_homeButton");
  WaitForScene("Home");
  OpenQuestMap();
  EXPECT_TRUE(IsTouchable("Chapter1")) << "the map remembers its chapter";
}

TEST_F(QuestListsRoad, TheStoryGoesOnAtTheHarborAndEachQuestShowsItsOwnPlace) {
  Begin();
  OpenQuestMap();
  OpenChapter(3);
  Look("quest_list_harbor");
  EXPECT_THAT(Texts(), IsSupersetOf({"寝ぼすけの港", "NEW"}));
  Back();
  Look("quest_map_harbor");
  EXPECT_TRUE(app->stage.IsShown("水の都ミナモ"));

  const std::pair<EnumQuestCategory, const char*> quests[] = {{DAILY_QUEST, "daily_gem_normal"},
                                                              {CHALLENGE_QUEST, "garden_water_1"}};
  std::set<std::string> places;
  for (auto& [category, id] : quests) {
    TouchQuest(category, id);
    app->stage.Wait(0.5);
    Look("quest_place_" + std::string(id));
    places.insert(app->stage.Get<AtlasImage>("_placeImage").sprite->name.str());
    while (!IsTouchable("Chapter3")) Back();
  }
  EXPECT_EQ(places.size(), std::size(quests));
}

TEST_F(QuestListsRoad, EachGardenShowsItsLand) {
  Begin();
  OpenQuestMap();
  Touch("チャレンジ");
  WaitFor("_skipButton");
  Touch("_skipButton");
  Open("Category1");
  app->stage.Wait(0.5);
  Look("quest_gardens");
  std::set<std::string> lands;
  for (int i = 0; i < 6; ++i)
    lands.insert(app->stage.Get<AtlasImage>(Format("Node{0}/_normalBannerObj", i).str().c_str()).sprite->name.str());
  EXPECT_EQ(lands.size(), 6u);
}

TEST_F(QuestListsRoad, EventsAreListedByCategoryNodeAndQuest) {
  Begin();
  OpenQuestMap();
  Touch("_questSelectButtonList1");
  WaitFor("_skipButton");
  WaitUntil([&] { return !app->stage.IsShown("_skipButton"); });
  Look("quest_events");
  EXPECT_EQ(app->stage.TextOf("Category2/_campaignText"), "スタミナ半減中！");
  Open("Category0");
  Look("quest_event_nodes");
  Open("Node1");
  Touch("Maniac");
  Look("quest_event_point_lock");
  EXPECT_THAT(Texts(), IsSupersetOf({"風見の羽", "0/300", "ミッション"}));
  EXPECT_FALSE(IsTouchable("Quest2"));
  Back();
  Open("Node0");
  Look("quest_event_story");
  EXPECT_THAT(Texts(), Contains("ひとつ前のクエストをクリアすると解放"));
  Back();
  Back();
  Open("Category1");
  Look("quest_rider_nodes");
  Back();
  Open("Category2");
  Open("Node0");
  Look("quest_emergency");
  EXPECT_EQ(app->stage.TextOf("Quest0/_staminaHalfText"), "6");
  Back();
  Back();
  Back();

  Touch("_questSelectButtonList1");
  WaitForList();
  app->stage.Step(5);
  EXPECT_FALSE(app->stage.IsShown("_skipButton")) << "nothing is new any more";
}

TEST_F(QuestListsRoad, ALongListOpensAtTheQuestThatComesNext) {
  Begin();
  OpenQuestMap();
  OpenCategories(EVENT_QUEST);
  constexpr auto Tab = EnumQuestListTabType::EVENT;
  auto entry = QuestLookups::FindEntry(Tab, EVENT_QUEST, "タヴリン獲得クエスト", /*onlyOpen=*/true);
  String banner = Format("Category{0}", QuestCategorySelectScreen::ListedCategories(Tab).IndexOf(entry));
  ScrollTo(banner);
  Open(banner.str().c_str());
  Look("quest_eggs");
  EXPECT_THAT(Texts(), Contains("水辺のタマゴを守れ")) << "at its lower end";
}

TEST_F(QuestListsRoad, ATouchOnANewBannerEndsTheEmphasisAndTheNextOneOpensIt) {
  auto touch = [this](const char* banner) {
    app->stage.PressAt(app->stage.MiddleOf(banner));
    app->stage.Release();
    app->stage.Wait(0.1);
  };
  Begin();
  OpenQuestMap();
  for (auto [tab, banner] : {std::pair{"チャレンジ", "Category0"}, {"_questSelectButtonList1", "_carousel"}}) {
    Touch(tab);
    WaitFor("_skipButton");
    touch(banner);
    EXPECT_FALSE(app->stage.IsShown("_skipButton")) << banner;
    EXPECT_TRUE(IsTouchable("Category0")) << banner;
    touch(banner);
    WaitFor("Node0");
    Back();
    Back();
  }
}

TEST_F(QuestListsRoad, ALargeBannerSaysWhyItDoesNotOpen) {
  Begin([](SandboxPlayer& player) {
    player.quests.RemoveAll([](auto& quest) { return quest->id.Contains("第2章") && !quest->id.Contains("第一話"); });
  });
  OpenQuestMap();
  OpenCategories(EVENT_QUEST);
  std::vector<std::string> locks;
  for (int i = 0; i < QuestCategorySelectScreen::ListedCategories(EnumQuestListTabType::EVENT).Count(); ++i)
    locks.push_back(app->stage.Get<CategoryBanner>(Format("Category{0}", i)).LockText().str());
  auto& carousel = app->stage.Get<HorizontalScrollView>("_carousel");
  for (int i = 0; i < std::ssize(locks); ++i) {
    if (locks[i].empty()) continue;
    while (carousel.GetCurrentIndex() != i) {
      Touch("_arrowRightButton");
      app->stage.Wait(0.6);
    }
    app->stage.PressAt(app->stage.MiddleOf("_carousel"));
    app->stage.Release();
    WaitFor("OK");
    EXPECT_EQ(app->stage.TextOf("_messageArea"), locks[i]);
    Touch("OK");
    app->stage.Wait(0.6);
  }
  EXPECT_THAT(locks, Contains("第2章「灰色の森」をクリアすると解放"));
}

TEST_F(QuestListsRoad, DailyQuestsCountPlaysAndChallengesTakeTickets) {
  Begin();
  OpenQuestMap();
  OpenCategories(DAILY_QUEST);
  Look("quest_dailies");
  int cave = QuestCategorySelectScreen::ListedCategories(EnumQuestListTabType::DAILY).FindIndex([](auto& entry) {
    return entry->NodeList[0]->NodeInfo->Id == "daily_kurel";
  });
  String banner = Format("Category{0}", cave);
  EXPECT_FALSE(IsTouchable(banner.str().c_str())) << "it opens at the weekend";
  EXPECT_THAT(app->stage.TextOf(banner + "/_blockLockText").str(), testing::StartsWith("開催まであと"));
  Back();
  GoToQuest(DAILY_QUEST, "daily_book_normal");
  Look("quest_daily_list");
  for (int list = 0; list < 3; ++list) Back();

  String vault = GoToQuest(CHALLENGE_QUEST, "ruins_silence_vault");
  Look("quest_ticket");
  EXPECT_EQ(app->stage.TextOf(vault + "/_ticketNum"), "20");
  Back();
  Back();
  Look("quest_challenges");
  Open("Category2");
  Look("quest_commissions");
  Touch("一人前");
  Look("quest_commissions_locked");
  EXPECT_THAT(Texts(), Contains("「カゼノからの依頼」の「迷子のぷるり」を\nクリアすると解放されます。"));
}

TEST_F(QuestListsRoad, ANewChapterIsAnnouncedAndThenItsPredecessorsDifficulty) {
  ReachTheSecondChapter();
  auto size = [&] { return app->stage.Get<ChapterButton>("Chapter2").transform().scale.x; };
  WaitUntil([&] { return app->stage.IsShown("ChapterGlow"); });
  EXPECT_EQ(size(), 0);
  WaitFor("OK");
  EXPECT_EQ(size(), 1);
  Look("quest_chapter_released");
  EXPECT_THAT(Texts(), Contains("第2章が解放されました。"));
  Touch("OK");
  WaitToRead("はい");
  EXPECT_THAT(Texts(), Contains("第1章の\n「Hard」が解放されました。\n\n解放されたクエストに移動しますか？"));
  Touch("はい");
  WaitForList();
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "3000"}));

  Back();
  Look("quest_map_locked");
  Touch("_questSelectButtonList2/_lockButton");
  WaitToRead("OK");
  EXPECT_THAT(Texts(), Contains("解放条件"));
  Touch("OK");
  Touch("_homeButton");
  WaitForScene("Home");
  SettleAtHome();
  OpenQuestMap();  // nothing is announced twice
}

TEST_F(QuestListsRoad, WhatIsAnnouncedCountsAsToldAlsoOnAFullDisk) {
  ReachTheSecondChapter();
  WaitFor("OK");
  std::filesystem::create_directories(
      (LocalSaveManager::SavePath() + "/" + StoryQuestReleaseNotifyLocalData::SAVE_DATA_NAME + ".new/in_the_way")
          .str());
  Touch("OK");
  WaitToRead("いいえ");
  Touch("いいえ");
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("いいえ")) << "the same question again";
}

TEST_F(QuestListsRoad, ADoorWhoseConditionIsMetBringsItsAnnouncementAndOpens) {
  constexpr auto Lock = "_questSelectButtonList0/_lockButton", Title = "デイリークエスト解放！";
  constexpr auto Content = "デイリークエスト";
  Begin();
  ContentRelease::SetStage(Content, 0);  // released, and waiting behind other announcements
  Touch("クエスト");
  WaitFor(Lock);
  EXPECT_FALSE(app->stage.IsShown("_questSelectButtonList0/Lock")) << "it looks open";
  Look("quest_door_waiting");
  BreakCall("content/view");
  Touch(Lock);
  WaitToRead("いいえ");
  Look("quest_door_announcement");
  EXPECT_THAT(Texts(), Contains(Title));
  EXPECT_THAT(Texts(), Not(Contains("解放条件")));
  Touch("いいえ");
  Touch("OK");  // the report has failed
  WaitFor("_questSelectButtonList0/_button");
  EXPECT_FALSE(app->stage.IsShown(Lock));
  EXPECT_TRUE(ContentRelease::IsOpen(Content));

  MendCall("content/view");
  Back();
  SettleAtHome();
  ContentRelease::SetStage(Content, 0);
  Touch("クエスト");
  Touch(Lock);
  WaitToRead("はい");
  Touch("はい");
  WaitUntil([this] { return app->stage.IsShown("CategorySelect"); });
  EXPECT_EQ(CountCalls("api/content/view"), 2);
}

TEST_F(QuestListsRoad, PlaysAreRecoveredAndEveryListKnowsIt) {
  Begin(PlayOutTheBooks);
  ComeBackFrom(DAILY_QUEST, "daily_book_normal");
  EXPECT_TRUE(app->stage.IsShown("CategorySelect")) << "no play is left";
  EXPECT_EQ(OpenList::Names(), "CategorySelect");
  Back();

  TouchQuest(DAILY_QUEST, "daily_book_normal");
  Touch("_orbUseButton");
  Touch("_useButton");
  Touch("OK");
  WaitToRead("_orbUseButton");
  Back();
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "1/35");
  Back();
  Open("Node0");
  EXPECT_EQ(app->stage.TextOf("_acceptCountCtrl/_textNum"), "1/35");
}

TEST_F(QuestListsRoad, TheListsOfAQuestOpenAgainAndLeadBackToTheMap) {
  Begin();
  ComeBackFrom(EVENT_QUEST, "kazami_hunt_normal", /*opensDetail=*/true);
  app->stage.Wait(1);
  EXPECT_TRUE(app->stage.IsShown("BattleQuestDetail"));
  Back();
  Touch("ミッション");
  WaitForScene("GameMission");
  Touch("戻る");
  WaitForList();
  EXPECT_THAT(Texts(), Contains("羽を追いかけて"));
  for (const char* list : {"QuestSelect", "NodeSelect", "CategorySelect"}) {
    EXPECT_TRUE(app->stage.IsShown(list)) << list;
    Back();
  }
  WaitFor("Chapter0");
}

TEST_F(QuestListsRoad, TheListThatWasLeftOpensAgainOnTheWayBack) {
  Begin();
  OpenQuestMap();
  auto visitTheParties = [this](const char* opensAgain) {
    GoByFooter("_partyButton");
    WaitForScene("Party");
    Touch("戻る");
    WaitForScene("QuestStorySelect");
    WaitFor(opensAgain);
  };
  OpenCategories(CHALLENGE_QUEST);
  visitTheParties("Category2");
  Open("Category2");
  Touch("一人前");
  visitTheParties("一人前");
  EXPECT_THAT(Texts(), Contains(testing::EndsWith("を\nクリアすると解放されます。"))) << "the tab is still the second";
  Back();
  EXPECT_TRUE(app->stage.IsShown("CategorySelect"));
  Back();
  WaitFor("Chapter0");
  visitTheParties("Chapter0");
}

TEST_F(QuestListsRoad, ALinkOpensTheNodesWhoseHelpShowsOnceAndWhoseEndLeadsToTheMap) {
  Begin();
  LocalSaveManager::Delete("questHelpFirstView.dat", LocalSaveManager::SavePath());
  WebViewManager::OpenLink("varnholt-r://quest/event?nodeid=kazami_story");
  WaitFor("遊び方");
  Look("quest_help");
  Touch("閉じる");
  WaitUntil([&] { return CountCalls("api/kpi/quest_web_how_to") == 2; });
  Back();
  Open("Category0");
  app->stage.Wait(0.5);
  EXPECT_FALSE(WebViewManager::Instance()->IsPageOpen());

  VeldenManager::state->quests->eventQuestList[0]->NodeList[0]->NodeInfo->EndDate = 1;
  int lists = CountCalls("api/quest/list");
  Touch("Node0");
  Touch("OK");
  WaitUntil([&] { return CountCalls("api/quest/list") > lists; });
}

TEST_F(QuestListsRoad, ALinkToAClosedNodeOpensTheOthersOfItsGroup) {
  Begin();
  VeldenManager::state->quests->eventQuestList[0]->NodeList[0]->NodeInfo->EndDate = 1;
  WebViewManager::OpenLink("varnholt-r://quest/event?nodeid=kazami_story");
  WaitForList();
  EXPECT_TRUE(app->stage.IsShown("NodeSelect"));
  EXPECT_THAT(Texts(), Contains("羽を追いかけて"));
}

TEST_F(QuestListsRoad, ALinkToAChapterOpensItsQuests) {
  Begin();
  WebViewManager::OpenLink("varnholt-r://quest/story?nodeid=第2章");
  WaitUntil([this] { return app->stage.IsShown("QuestSelect"); });
  WaitForList();
  EXPECT_THAT(Texts(), Contains("眠らぬ竜"));
  Back();
  WaitFor("Chapter2");
}

TEST_F(QuestListsRoad, ALinkThatWasNotFollowedLeadsNowhereLater) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto failToFollow = [this](const char* link) {
    VeldenManager::state->rewardsAreMissing.Mark();  // they are fetched on the way out
    app->server.On("api/user/resource", {.status = 400, .body = R"({"code": 1, "message": "", "action": 4})"});
    WebViewManager::OpenLink(link);
    WaitFor("タイトル");
    MendCall("user/resource");
    Touch("タイトル");
    WaitForScene("Title");
    ArriveAtHome();
  };
  failToFollow("varnholt-r://quest/event?nodeid=kazami_story");
  Touch("クエスト");
  WaitFor("Chapter0");
  Back();
  SettleAtHome();
  failToFollow("varnholt-r://gacha?id=gacha_hoshimi");
  Touch("_gachaButton");
  WaitForScene("Gacha");
  WaitFor("_emissionRateInfoButton");
  const String& first = VeldenManager::state->shops->gachaBanners[0]->MasterGachaId;
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, first);
  EXPECT_NE(first, "gacha_hoshimi");
}

TEST_F(QuestListsRoad, WithoutChaptersOrATowersAnswerThePlayerStaysOnTheMap) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  VeldenManager::state->quests->mainStoryQuestList.Clear();
  VeldenManager::state->powerAtQuestList = VeldenManager::state->maxTotalCombatPower;
  BreakCall("tower/resource");
  Touch("クエスト");
  Touch("塔");
  Touch("OK");
  app->stage.Wait(1);
  EXPECT_THAT(app->stage.Logged(LogKind::WARNING), Not(Contains(testing::HasSubstr("Tower"))));
  EXPECT_EQ(app->stage.world.activeScene().name, "QuestStorySelect");
  OpenCategories(DAILY_QUEST);
}

TEST_F(QuestListsRoad, APlayIsBoughtAtTheSecondTry) {
  Begin(PlayOutTheBooks);
  auto* modal = Templates::Create<BuyPlayModal>(BuyPlayModal::PREFAB);
  Ref<bool> isRecovered = modal->result;
  modal->Open(Books());
  WaitFor("_okBtn");
  Look("quest_limit_entrust");
  std::uint32_t orbs = Holdings::AllOrbs() - Books()->NodeInfo->AddPrice;
  EXPECT_EQ(app->stage.TextOf("_getOrbCountAfterText"), ToText(orbs));
  BreakCall("quest/buildup/add");
  Touch("_okBtn");
  Touch("_button1");
  app->stage.Wait(0.5);
  EXPECT_FALSE(*isRecovered);
  LoseAnswerAndCancel("quest/buildup/add", [this] { Touch("_okBtn"); });  // it is paid all the same
  WaitUntil([&] { return *isRecovered; });
  WaitFor("_partyButton");
  EXPECT_EQ(Books()->NodeInfo->PlaysLeft, 1u);
  EXPECT_EQ(Holdings::AllOrbs(), orbs);
  EXPECT_EQ(OpenList::Names(), "HomeScene");
}

TEST_F(QuestListsRoad, WithTooFewOrbsForAPlayTheShopIsOffered) {
  Begin(PlayOutTheBooks);
  Books()->NodeInfo->AddPrice = Holdings::AllOrbs() + 20;
  for (const char* answer : {"いいえ", "はい"}) {
    Ptr<BuyPlayModal> modal = Templates::Create<BuyPlayModal>(BuyPlayModal::PREFAB);
    modal->Open(Books());
    WaitToRead(answer);
    EXPECT_THAT(Texts(), Contains("オーブが【20】不足しています。\n購入しますか？"));
    Look("quest_limit_entrust_shortage");
    Touch(answer);
    if (answer == std::string_view("はい")) Touch("ShopMainModal/_buttonClose");
    WaitFor("_partyButton");
    WaitUntil([&] { return !modal && OpenList::Names() == "HomeScene"; });
  }
}

TEST_F(QuestListsRoad, TicketsThatComeOverAListOrADetailAreCountedThere) {
  auto recover = [this](const char* button) {  // as with a pack from the shop behind that window
    app->server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::QUEST_TICKET, "ruins_key", 5}}); });
    Touch(button);
    Touch("_itemUseButton");
    Touch("回復する");
    Touch("OK");
    WaitFor("_orbUseButton");
    Back();
  };
  Begin();
  String vault = GoToQuest(CHALLENGE_QUEST, "ruins_silence_vault");
  recover("_staminaButton");
  EXPECT_EQ(app->stage.TextOf(vault + "/_ticketNum"), "25");
  Touch(vault.str().c_str());
  WaitFor("_ticketStartButton");
  recover("_staminaRecoverButton");
  EXPECT_EQ(app->stage.TextOf("_ticketBeforeText"), "30");
  Back();
  EXPECT_EQ(app->stage.TextOf(vault + "/_ticketNum"), "30");
}

}  // namespace
}  // namespace velden
