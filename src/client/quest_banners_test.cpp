// The banners of quests and the marks of their lists, with the tables of the content.
#include "quest/parts/quest_banners.h"

#include <gtest/gtest.h>

#include "battle/testing/quest_play.h"
#include "engine/objects/templates.h"
#include "master/items/tickets.h"
#include "quest/lists/seen_marks.h"
#include "quest/parts/node_banners.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"

namespace velden {
namespace {

class QuestBannersTest : public testing::Test {
 protected:
  QuestBannersTest() { game.SetParty({{"rider_aoi", "★3_homura", 1}}); }

  static TextElement& TextIn(const Component& banner, const char* name) {
    return *banner.gameObject().FindDeep(name)->Get<TextElement>();
  }
  static bool Shows(const Component& banner, const char* name) {
    return banner.gameObject().FindDeep(name)->activeInHierarchy();
  }

  ContentGame game;
  BattleBannerInfo info{.progress = New<CommonQuestInfo>("trial"), .category = EnumQuestCategory::DAILY_QUEST};
};

TEST_F(QuestBannersTest, ACampaignAndAnOrderEachHalveTheStamina) {
  struct Case {
    std::uint32_t cost;
    bool isCampaign, isOrder;
    const char *shown, *label;
  };
  constexpr Case Cases[] = {{7, true, true, "1", "スタミナ1/4！"},
                            {40, false, true, "20", "スタミナ半減中！"},
                            {1, true, false, "1", "スタミナ半減中！"},
                            {0, true, false, "0", "スタミナ半減中！"},
                            {10, false, false, "10", nullptr}};
  auto& banner = *Templates::Create<BattleQuestBanner>(BattleQuestBanner::PREFAB);
  for (const Case& one : Cases) {
    SCOPED_TRACE(one.cost);
    info.stamina = {one.cost, one.isCampaign, one.isOrder ? 2u : 0u};
    banner.Set(info);
    EXPECT_EQ(TextIn(banner, one.label ? "_staminaHalfText" : "_staminaText").text.value, one.shown);
    EXPECT_EQ(Shows(banner, "_blockStaminaCp"), one.label != nullptr);
    EXPECT_EQ(Shows(banner, "_orderDetailText"), one.isOrder);
    if (one.label) EXPECT_EQ(TextIn(banner, "_campaignStaminaDescriptionText").text.value, one.label);
  }
}

TEST_F(QuestBannersTest, ABannerThatIsSetAgainKeepsNothingOfTheQuestBefore) {
  auto& banner = *Templates::Create<TicketQuestBanner>(TicketQuestBanner::PREFAB);
  auto key = MasterItemQuestTicket::Instance().Get("ruins_key");
  info.progress->IsLocked = true;
  banner.Set(info, 2, 1, *key);
  EXPECT_EQ(TextIn(banner, "_ticketNum").color.value, theme::LightCrimson);
  EXPECT_FALSE(banner.button().interactable);

  *info.progress = {.MasterQuestId = "trial", .IsClear = true};
  for (bool hasMissions : {false, true}) {
    info.hasMissions = hasMissions;
    banner.Set(info, 2, 1000, *key);
    EXPECT_EQ(Shows(banner, "_clearIconObj"), hasMissions);
    EXPECT_EQ(Shows(banner, "_completeIconObj"), !hasMissions);
  }
  EXPECT_EQ(TextIn(banner, "_ticketNum").text.value, "999+");
  EXPECT_NE(TextIn(banner, "_ticketNum").color.value, theme::LightCrimson);
  EXPECT_TRUE(banner.button().interactable);
  EXPECT_FALSE(Shows(banner, "_blockLockObj"));
}

TEST_F(QuestBannersTest, AQuestThatWasAwaitedCountsAsJustOpenedOnce) {
  QuestNodeInfo node{.QuestCategory = EnumQuestCategory::EVENT_QUEST};
  node.NodeInfo->Id = "kazami_story";
  CommonQuestInfo quest{.MasterQuestId = "trial", .OwnStartDate = 2000, .OwnEndDate = 3000};
  game.SetServerTime(1999);
  EXPECT_FALSE(SeenQuests(node).ListOrAwait(quest));
  EXPECT_TRUE(SeenQuests(node).ListOrAwait({.MasterQuestId = "always"}));
  EXPECT_FALSE(SeenQuests(node).ListOrAwait({.MasterQuestId = "endless", .OwnStartDate = 2000}));
  game.SetServerTime(3000);
  EXPECT_TRUE(SeenQuests(node).ListOrAwait(quest));
  EXPECT_TRUE(SeenQuests(node).TakeNewlyBegun(quest));
  EXPECT_FALSE(SeenQuests(node).TakeNewlyBegun(quest));
}

TEST_F(QuestBannersTest, AnEventThatThePlayerIsNotInIsLockedUntilAndAfterItsEnd) {
  auto& banner = *Templates::Create<CategoryBanner>(CategoryBanner::PREFAB);
  constexpr auto Locked = "まだこのクエストは受注することができません";
  for (auto [now, endAt, text] :
       {std::tuple(3000, 3000u, Locked), {3001, 3000u, "このクエスト・イベントは終了しました"}, {3001, 0u, Locked}}) {
    game.SetServerTime(now);
    banner.ShowNotHeld(endAt, "UI/QuestCommon/Atlas/banner_daily");
    EXPECT_EQ(TextIn(banner, "_blockLockText").text.value, text);
    EXPECT_FALSE(banner.button().interactable || Shows(banner, "_timeObj"));
  }
}

TEST_F(QuestBannersTest, AClosedNodeSaysWhatOpensItAndTakesNoTouch) {
  auto node = New<QuestNodeInfo>(QuestNodeInfo{.QuestCategory = EnumQuestCategory::EVENT_QUEST});
  node->NodeInfo->Id = "rider_story_suzu";
  auto& banner = *Templates::Create<CategoryBanner>(CategoryBanner::PREFAB);
  for (bool isLock : {true, false}) {
    node->NodeInfo->IsLocked = isLock;
    banner.Set(node);
    EXPECT_EQ(TextIn(banner, "_blockLockText").text.value, isLock ? "第2章「灰色の森」をクリアすると解放" : "");
    EXPECT_EQ(Shows(banner, "_blockLockObj"), isLock);
    EXPECT_EQ(banner.button().interactable.value, !isLock);
  }
}

}  // namespace
}  // namespace velden
