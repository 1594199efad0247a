// Things that hardly any player has, on the screens that show them.
#include <gmock/gmock.h>

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/item.h"
#include "client/testing/belongings.h"
#include "client/testing/party_ways.h"
#include "master/gacha/gacha_banners.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/missions.h"
#include "master/quests/event_points.h"
#include "net/codec/codec.h"
#include "sandbox/rules/missions.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class OdditiesRoad : public PartyWays {
 protected:
  OdditiesRoad() {
    StartAs(PlayerWithOddities);
    MarkTowerAsVisited();
    ArriveAtHome();
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  template <class... T>
  static void EmptyTables() {
    (T::Instance().Release(), ...);
  }
  void ReturnHome() {
    GoByFooter("_homeButton");
    SettleAtHome();
    EXPECT_EQ(WrongBelongings(app->server.game), "");
  }
};

TEST_F(OdditiesRoad, NamesAndFractionsAreShownAsTheyAre) {
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  Look("odd_home");
  for (const char* picture : {"odd_home_disaster_2", "odd_home_disaster_3"}) {
    Touch("_dodevoDidivaDisasterInfoChangeButton");
    Look(picture);
  }
  OpenMenu();
  Touch("_userProfileButton");
  WaitFor("_iineHistoryButton");
  app->stage.Wait(1);
  Look("odd_profile");
  app->stage.PressBack();
  WaitFor("_userProfileButton");
  ReturnHome();

  OpenPartyEditor();
  Look("odd_party");
  ReturnHome();

  Touch("_questOrderButton");
  WaitFor("遊び方");
  app->stage.Wait(0.5);
  Look("odd_orders");
  EXPECT_THAT(Texts(), Contains(HasSubstr("1.2345")));
  ReturnHome();

  Touch("_towerRaidButtonForHome");
  WaitUntil([this] {
    if (IsTouchable("閉じる")) app->stage.Tap("閉じる");
    return IsTouchable("_crossingButton");
  });
  app->stage.Wait(0.5);
  Look("odd_tower");
  EXPECT_THAT(Texts(), Contains(HasSubstr("12.34")));
  ReturnHome();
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
  ReturnHome();

  Touch("_presentButton");
  WaitFor("受け取り履歴");
  Look("odd_presents");
  EXPECT_THAT(Texts(), Contains(HasSubstr("終了したアイテム")));
  Touch("受け取り履歴");
  app->stage.Wait(1);
  Look("odd_present_history");
  EXPECT_THAT(Texts(), Contains(HasSubstr("終了したアイテム")));
  ReturnHome();

  for (const char* door : {"育成", "ガチャ", "ショップ"}) {
    GoByFooter(door);
    app->stage.Wait(3);
  }
  ReturnHome();
  Start();  // some things are reported only at the next loading
  ArriveAtHome();
}

// The servers list what the client's tables don't have yet.
TEST_F(OdditiesRoad, WhatIsNewerThanTheTablesHoldsNobodyUp) {
  constexpr int BeginnerMissionsDone = 3;
  app->server.game.Change(
      [](SandboxPlayer& player) { sandbox::SetBeginnerMissionsReceived(player, BeginnerMissionsDone); });
  Start();
  app->stage.world.onSceneLeft.Add([](const Scene&, const Scene& next) {
    if (next.name != "Home") return;
    EmptyTables<MasterGameMissionDaily, MasterGameMissionWeekly, MasterGameMissionRegular, MasterGameMissionLimited,
                MasterGameMissionLimitedTerm, MasterGameMissionBeginner, MasterGameMissionSerialCampaign,
                MasterEventBase, MasterGacha>();
  });
  EnterHome();
  WaitFor("受け取る");
  Look("odd_beginner_mission");
  Touch("受け取る");
  WaitFor("次へ");
  Look("odd_beginner_reward");
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("「」"))));
  Touch("次へ");
  WaitFor("閉じる");  // of the next mission
  SettleAtHome();
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  Touch("_missionButton");
  for (const char* tab : {"デイリー", "ウィークリー", "通常", "期間限定"}) {
    Touch(tab);
    app->stage.Wait(0.5);
  }
  Look("odd_missions");
  ReturnHome();
  Look("odd_newer_home");

  OpenMenu();
  Touch("_serialCampaignButton");
  Touch("確認");
  Touch("閉じる");
  ReturnHome();

  GoByFooter("ガチャ");
  app->stage.Wait(3);
  Look("odd_gacha");
  ReturnHome();

  StartDaysLater(1);
  app->server.On(std::string("api/") + InputLoginBonusReceive::Endpoint, [this](const FakeCall& call) {
    FakeAnswer answer = app->server.Answer(call);
    auto bonuses = Decode<OutputLoginBonusReceive>(answer.body);
    for (auto& bonus : bonuses->Info->ReceivedListArray) bonus->Id = "next_years";
    answer.body = Encode(bonuses);
    return answer;
  });
  Touch("画面をタッチしてスタート");
  WaitFor("閉じる");
  Look("odd_login_bonus");
  WaitUntil([this] {
    if (app->stage.world.activeScene().name == "LoginBonus") app->stage.PressBack();
    return app->stage.world.activeScene().name == "Home";
  });
  SettleAtHome();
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
  ReturnHome();
}

}  // namespace
}  // namespace velden
