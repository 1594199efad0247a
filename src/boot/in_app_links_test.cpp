#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/testing/answers.h"
#include "api/tutorial/tutorial_steps.h"
#include "economy/shop/shop_common.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/testing/game_stage.h"
#include "master/enums/quests.h"
#include "master/enums/shops.h"
#include "net/connection.h"
#include "state/economy/shop_info.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Tab = EnumQuestListTabType;
using Category = EnumQuestCategory;

class InAppLinksTest : public testing::Test {
 protected:
  InAppLinksTest() { manager->gameObject().KeepAcrossScenes(); }
  void Follow(const char* link) {
    WebViewManager::OpenLink(link);
    stage.Wait(0.6);
  }
  void GoHome() {
    FadeInOut::Instance()->UncoverAtOnce();
    stage.world.LoadScene("Home");
    stage.Step();
    TakeOpening();
  }
  GameStage stage{"Home"};
  Ptr<WebViewManager> manager = WebViewManager::Instance();
};

TEST_F(InAppLinksTest, EachLinkLeadsToItsScene) {
  struct {
    const char *link, *scene;
    Tab tab = Tab::NONE;  // of the list that opens at once
  } cases[] = {
      {"varnholt-r://quest", "QuestStorySelect"},
      {"varnholt-r://quest/story", "QuestStorySelect"},
      {"varnholt-r://quest/event", "QuestStorySelect", Tab::EVENT},
      {"varnholt-r://quest/commission", "QuestStorySelect", Tab::CHALLENGE},
      {"varnholt-r://quest/other?nodeid=N2", "QuestStorySelect"},
      {"varnholt-r://shop/limited?type=yearly", "Shop"},
      {"varnholt-r://shop/special?label=L1", "Shop"},
      {"varnholt-r://gacha/?id=G1", "Gacha"},
      {"varnholt-r://battlearena", "BattleArena"},
      {"varnholt-r://dragonheavendisaster", "DodevoDidivaDisaster"},
      {"varnholt-r://tower", "Tower"},
      {"varnholt-r://nowhere", "Home"},
      {"other://tower", "Home"},
      {"tower", "Home"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.link);
    GoHome();
    Follow(c.link);
    EXPECT_EQ(stage.Scene(), c.scene);
    SceneOpening opening = TakeOpening();
    EXPECT_EQ(opening.quest ? opening.quest->tab : Tab::NONE, c.tab);
    EXPECT_EQ(opening.skipsNotices, c.tab != Tab::NONE) << "the map announces what is new";
  }
  GoHome();
  Follow("varnholt-r://gacha/?id=G1");
  EXPECT_EQ(TakeOpening().gachaId, "G1");
  Follow("https://a.example/");
  EXPECT_EQ(Platform::Current().openedUrls.back(), "https://a.example/");
}

TEST_F(InAppLinksTest, QuestLinksNameTheirQuest) {
  struct {
    const char* link;
    Category category;
    Tab tab;
    const char *node, *quest;
  } cases[] = {
      {"varnholt-r://quest/event?nodeid=N1&id=Q1", Category::EVENT_QUEST, Tab::EVENT, "N1", "Q1"},
      {"varnholt-r://quest/commission?nodeid=N%201", Category::COMMISSION_QUEST, Tab::CHALLENGE, "N 1", ""},
      {"varnholt-r://dragonheavendisaster/?nodeid=N3&id=Q3", Category::DRAGON_HEAVEN_DISASTER_QUEST,
       Tab::DRAGON_HEAVEN_DISASTER, "N3", "Q3"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.link);
    GoHome();
    Follow(c.link);
    auto place = TakeOpening().quest;
    ASSERT_TRUE(place);
    EXPECT_EQ(place->category, c.category);
    EXPECT_EQ(place->tab, c.tab);
    EXPECT_EQ(place->nodeId, c.node);
    EXPECT_EQ(place->questId, c.quest);
    EXPECT_EQ(place->depth, QuestPlace::NODES);
  }
}

TEST_F(InAppLinksTest, AShopThatIsOpenOpensWhereThePlayerIs) {
  FakeServer server;  // asked whether an exchange without goods has been refilled
  Connection::state->apiHost = server.Url();
  auto bazaar = New<CommonShop>(static_cast<std::uint32_t>(EnumShopCategory::EXCHANGE), "bazaar");
  server.On("shop/list", {.body = Encode(Filled(OutputShopList{{bazaar}}))});
  auto shop = New<ShopInfo>();
  shop->ShopCategoryId = static_cast<std::uint32_t>(EnumShopCategory::EXCHANGE);
  shop->ShopId = "bazaar";
  VeldenManager::state->shops->shopList.Add(shop);
  Follow("varnholt-r://shop/exchange?id=bazaar");
  EXPECT_EQ(stage.Scene(), "Home");
  stage.Wait(1);
  stage.Tap("閉じる");
  stage.Wait(1);
  VeldenManager::state->shops->shopList.Clear();
  Follow("varnholt-r://shop/exchange?id=bazaar");
  EXPECT_EQ(stage.Scene(), "Shop");
}

TEST_F(InAppLinksTest, TheSystemsLinksArriveWhereTheyCan) {
  String& deepLink = Platform::Current().deepLink;
  deepLink = "varnholt-r://tower";
  stage.Wait(0.6);
  EXPECT_EQ(stage.Scene(), "Tower");
  deepLink = "varnholt-r://gacha";
  stage.Wait(0.6);
  GoHome();
  stage.Wait(0.6);
  EXPECT_EQ(stage.Scene(), "Home") << "no other scene than the first ones hears them";
}

TEST_F(InAppLinksTest, AnOpenPageClosesBeforeItsJump) {
  FakeServer server;
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.body = "<p>offer"}; });
  Connection::state->webHost = server.Url("web/");
  auto open = [&](bool followsLinks) {
    manager->ShowPageInPopup(WebPageKind::URL_ANNOUNCEMENT, "", {.followsLinks = followsLinks, .parameter = "o1"});
    stage.WaitUntil([&] { return stage.IsShown("offer"); });
  };
  open(false);
  Follow("varnholt-r://gacha");
  EXPECT_TRUE(manager->IsPageOpen());
  EXPECT_EQ(stage.Scene(), "Home");
  stage.Tap("閉じる");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Home") << "a page without links has swallowed it";
  for (const char* link : {"varnholt-r://gacha", "varnholt-r://tower"}) {
    GoHome();
    open(true);
    bool isFromPage = link == std::string("varnholt-r://tower");
    if (isFromPage)
      Platform::Current().deepLink = link;
    else
      WebViewManager::OpenLink(link);
    stage.Step(3);
    EXPECT_EQ(stage.Scene(), "Home");
    stage.Wait(1);
    EXPECT_EQ(stage.Scene(), isFromPage ? "Tower" : "Gacha");
  }
}

TEST_F(InAppLinksTest, AButtonSaysWhereALinkLeads) {
  auto text = [](const char* link) { return WebViewManager::LinkButtonText(link); };
  EXPECT_EQ(text(""), "");
  EXPECT_EQ(text("shop/gem"), "");
  EXPECT_EQ(text("shop/nekop"), "交換所へ");
  EXPECT_EQ(text("varnholt-r://quest/daily?nodeid=N1"), "デイリー\nクエストへ");
  EXPECT_EQ(text("quest/"), "クエストへ");
  EXPECT_EQ(text("tower"), "");
  EXPECT_EQ(text("battlearena"), "") << "it is closed";

  VeldenState& state = *VeldenManager::state;
  state.tutorialStep = TutorialComplete;
  state.contentRelease = {{"闘技場", 1}, {"龍天災", 1}};
  auto node = New<QuestNodeInfo>();
  node->NodeInfo->EndDate = UINT32_MAX;
  auto category = New<QuestListEntry>();
  category->NodeList.Add(node);
  state.quests->battleArenaQuestList.Add(category);
  state.quests->disasterQuestList.Add(category);
  EXPECT_EQ(text("battlearena"), "闘技場へ");
  EXPECT_EQ(text("dragonheavendisaster"), "龍天災へ");
  Platform::Current().appVersion = "1.0.5";
  EXPECT_EQ(text("battlearena"), "");
}

}  // namespace
}  // namespace velden
