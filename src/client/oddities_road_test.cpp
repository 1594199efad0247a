// What hardly any player has, on the screens that show it.
#include <gmock/gmock.h>

#include "client/testing/belongings.h"
#include "client/testing/party_ways.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class OdditiesRoad : public PartyWays {
 protected:
  OdditiesRoad() {
    StartAs(PlayerWithOddities);
    MarkTowerAsVisited();
    ArriveAtHome();
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  void Return() {
    GoBy("_homeButton");
    SettleAtHome();
    EXPECT_EQ(WrongBelongings(app->server.game), "");
  }
};

TEST_F(OdditiesRoad, NamesAndFractionsAreShownAsTheyAre) {
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  Look("odd_home");
  OpenMenu();
  Touch("_userProfileButton");
  WaitFor("_iineHistoryButton");
  app->stage.Wait(1);
  Look("odd_profile");
  app->stage.PressBack();
  WaitFor("_userProfileButton");
  Return();

  OpenPartyEditor();
  Look("odd_party");
  Return();

  Touch("_questOrderButton");
  WaitFor("遊び方");
  app->stage.Wait(0.5);
  Look("odd_orders");
  EXPECT_THAT(Texts(), Contains(HasSubstr("1.2345")));
  Return();

  Touch("_towerRaidButtonForHome");
  WaitUntil([this] {
    if (IsTouchable("閉じる")) app->stage.Tap("閉じる");
    return IsTouchable("_crossingButton");
  });
  app->stage.Wait(0.5);
  Look("odd_tower");
  EXPECT_THAT(Texts(), Contains(HasSubstr("12.34")));
  Return();
}

// The player owns, wears, has chosen and has received things that no table knows.
TEST_F(OdditiesRoad, WhatHasLeftTheTablesHoldsNobodyUp) {
  OpenMenu();
  Touch("_boxButton");
  WaitFor("ItemsTab");
  for (const char* tab : {"ItemsTab", "GemsTab", "TicketsTab", "AwakeTab", "StaminaTab"}) {
    if (IsTouchable(tab)) Touch(tab);
    app->stage.Wait(0.5);
  }
  Look("odd_items");
  Return();

  Touch("_presentButton");
  WaitFor("受け取り履歴");
  Look("odd_presents");
  EXPECT_THAT(Texts(), Contains(HasSubstr("終了したアイテム")));
  Touch("受け取り履歴");
  app->stage.Wait(1);
  Look("odd_present_history");
  EXPECT_THAT(Texts(), Contains(HasSubstr("終了したアイテム")));
  Return();

  for (const char* door : {"育成", "ガチャ", "ショップ"}) {
    GoBy(door);
    app->stage.Wait(3);
  }
  Return();
  Start();  // what is reported only at the next loading
  ArriveAtHome();
}

TEST_F(OdditiesRoad, AQuestWithoutDatesIsPlayedAndWhatHasNoRoomIsKept) {
  int presents = app->server.game.player.presents.Count();
  TouchQuest(EnumQuestCategory::DAILY_QUEST, "daily_book_normal");
  StartOpenedQuest();
  FightBattle();
  WaitForScene("QuestResult");
  WaitFor("_okButton");
  Look("odd_experience");
  EXPECT_EQ(app->stage.TextOf("_nextLvupExpText"), "0") << "he has reached the last level";
  PageThroughResult();
  Look("odd_result");
  EXPECT_GT(app->server.game.player.presents.Count(), presents);
  Touch("クエスト一覧");
  WaitForList();
  Return();
}

}  // namespace
}  // namespace velden
