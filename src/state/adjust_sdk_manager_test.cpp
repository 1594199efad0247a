#include "state/adjust_sdk_manager.h"

#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "master/enums/quests.h"
#include "master/shop/money_shops.h"
#include "master/testing/fill_table.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class AttributionTest : public testing::Test, protected Game {
 protected:
  std::vector<std::string> TakeEvents() {  // "token revenue currency key=value"
    std::vector<std::string> told;
    for (auto& event : std::exchange(Platform::Current().attribution.events, {})) {
      std::string text = event.token.str();
      if (!event.currency.IsNull()) text += " " + ToText(event.revenue).str() + " " + event.currency.str();
      for (auto& [key, value] : event.parameters) text += " " + key.str() + "=" + value.str();
      told.push_back(text);
    }
    return told;
  }
  AdjustSDKManager& With(const char* settings) {
    TemplateFile file =
        Templates::Parse("Attribution", std::string(R"({"components": {"AdjustSDKManager": )") + settings + "}}");
    return *Templates::Create<AdjustSDKManager>(file);
  }
};

TEST_F(AttributionTest, WhatHasATokenIsTold) {
  AdjustSDKManager& manager = With(R"({
      "_tutorialStepTokenList": [["NONE", "never"], ["DL_COMPLETE", "data"]],
      "_storyQuestTokenList": [[1, "HARD", "chapter"], [2, "HARD", ""]],
      "_contentReleaseTokenList": [["闘技場", "arena"]],
      "_userRankTokenList": [[4, "4"], [5, "5"], [7, "7"], [8, "8"]],
      "_questForResemaraTokenList": [["q", "again"]],
      "_consumePaidOrbToken": "orbs"})");
  manager.ReportTutorialStep(EnumTutorialStep::NONE);
  manager.ReportTutorialStep(EnumTutorialStep::DL_COMPLETE);
  manager.ReportStoryQuest("第1章", EnumQuestDifficulty::HARD);
  manager.ReportStoryQuest("第1章", EnumQuestDifficulty::NORMAL);
  manager.ReportStoryQuest("第2章", EnumQuestDifficulty::HARD);
  manager.ReportStoryQuest("story_1", EnumQuestDifficulty::HARD);
  manager.ReportContentRelease("闘技場");
  manager.ReportQuestClear("q");
  EXPECT_THAT(TakeEvents(), ElementsAre("data", "chapter", "arena", "again"));

  manager.ReportLevelUp(4, 7);
  EXPECT_THAT(TakeEvents(), ElementsAre("5", "7"));
  manager.ReportLevelUp(5, 4'294'967'295);
  EXPECT_THAT(TakeEvents(), testing::AllOf(testing::Contains("7"), testing::Not(testing::Contains("5"))));
  manager.ReportLevelUp(7, 7);
  manager.ReportLevelUp(8, 7);
  manager.ReportPaidOrbs(0);
  EXPECT_THAT(TakeEvents(), IsEmpty());
  manager.ReportPaidOrbs(30);
  EXPECT_THAT(TakeEvents(), ElementsAre("orbs use_orb_paid=30"));
}

TEST_F(AttributionTest, PurchasesTellTheirPrice) {
  Platform::Current().appId = "app.id";
  FillTable<MasterShopMoneyItem>(
      "ShopId | CatalogId | AndroidProductId | IosProductId | AdEventToken\n"
      "orb | a | app.id.orb_a | i | A\n"
      "orb | なし | app.id.orb_b | i | B\n"
      "orb | c | app.id.orb_c | | C\n"
      "orb | d | app.id.orb_d | i |\n"
      "pack | e | app.id.pack | i | E");
  AdjustSDKManager& manager = With("{}");
  manager.ReportPurchase("app.id.orb_a", "120", "JPY");
  EXPECT_THAT(TakeEvents(), IsEmpty()) << "the table has not been read yet";
  manager.ReadPurchaseTokens();
  for (const char* id : {"app.id.orb_a", "orb_a", "app.id.orb_b", "app.id.orb_c", "app.id.orb_d"})
    manager.ReportPurchase(id, "1.99", "USD");
  manager.ReportPurchase("app.id.pack", "¥120", "JPY");
  EXPECT_THAT(TakeEvents(), ElementsAre("A 1.99 USD", "E 0 JPY"));
}

}  // namespace
}  // namespace velden
