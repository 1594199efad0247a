// A seasoned player chooses the blessing of a tag, looks into a city, and tries one that is locked.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "client/testing/party_ways.h"
#include "engine/app/finder.h"
#include "frame/popups/popup.h"
#include "frame/screens/open_list.h"
#include "master/cities/cities.h"
#include "master/testing/fill_table.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::IsSupersetOf;

class CityBlessingRoad : public PartyWays {
 protected:
  void SetUp() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    OpenPartyEditor();
  }
  static String Blessing() { return VeldenManager::state->roster->partyList[0]->TagListArray[0]->CityBless; }
  void Open() {
    TouchOnTagCard(1, "_cityBlessButton");
    WaitFor("_helpButton");
  }
  void ReadExplanation() {
    Touch("_btnNextPage");
    app->stage.Wait(0.5);
    app->stage.PressBack();
    WaitFor("_helpButton");
  }
  GameObject& City(int index) const { return *FindShown(app->stage.world, "CityButton")[index]; }
  void WaitForEnd() {
    WaitForPartyEditor();
    EXPECT_EQ(OpenList::Names(), "");
  }
};

TEST_F(CityBlessingRoad, OneIsChosenAndTakenOffAgain) {
  Open();
  Look("bless_none");
  EXPECT_FALSE(IsTouchable("_okButton"));
  app->stage.Tap(City(1));
  app->stage.Wait(1);
  Look("bless_chosen");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"パーティ1：タッグ1", "（+90）"}));
  String promised = app->stage.TextOf("_paramRow0/_afterText");
  Touch("_okButton");
  WaitForEnd();
  EXPECT_EQ(Blessing(), "city_minamo");
  EXPECT_EQ(app->server.game.player.parties[0]->tags[0]->cityBless, "city_minamo");

  Open();
  EXPECT_EQ(app->stage.TextOf("_paramRow0/_nowText"), promised);
  app->stage.Tap(City(0));
  app->stage.Tap(City(1));
  EXPECT_FALSE(IsTouchable("_okButton"));
  app->stage.Tap(City(1));
  Look("bless_taken_off");
  Touch("_okButton");
  WaitForEnd();
  EXPECT_EQ(Blessing(), "なし");
}

TEST_F(CityBlessingRoad, ACityShowsItsRidersAndALockedOneItsQuest) {
  Open();
  app->stage.Hold(City(1), 1.5);
  Look("bless_city");
  EXPECT_EQ(FindShown(app->stage.world, "RiderThumbnail").size(), 2u);
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"3/10", "96", "4"}));
  app->stage.PressBack();
  WaitFor("_helpButton");
  app->stage.Hold(City(2), 1.5);
  Look("bless_city_without_riders");
  app->stage.PressBack();

  Touch("_lockButton");
  WaitUntil([&] { return app->stage.IsShown("解放条件"); });
  EXPECT_THAT(app->stage.Texts(), testing::Contains(testing::EndsWith("「灰狼の遠吠え」Hardを\nクリアすると解放")));
  Touch("OK");
  WaitUntil([] { return !Popup::IsAnyOpen(); });
  app->stage.PressBack();
  WaitForEnd();
}

TEST_F(CityBlessingRoad, ACityShowsItsRidersAlsoOnAFullMap) {
  FillTable<MasterCity>(
      "Id | DisplayName | MasterCityBlessItemId | ResourceId | SortNumber\n"
      "city_kazeno | カゼノ | bless_kazeno | 01 | 1\ncity_minamo | ミナモ | bless_minamo | 02 | 2\n"
      "city_hinokura | ヒノクラ | bless_hinokura | 03 | 3\ncity_sunahara | スナハラ | bless_sunahara | 04 | 4\n"
      "city_tsukikage | ツキカゲ | bless_tsukikage | 05 | 5\nsixth | 六 | bless_kazeno | 01 | 6\n"
      "too_many | 七 | bless_kazeno | 01 | 7");
  Open();
  EXPECT_EQ(FindShown(app->stage.world, "CityButton").size(), 6u);
  app->stage.Hold(City(1), 1.5);
  EXPECT_EQ(FindShown(app->stage.world, "RiderThumbnail").size(), 2u);
  app->stage.PressBack();
  WaitFor("_helpButton");
  app->stage.PressBack();
  WaitForEnd();
}

TEST_F(CityBlessingRoad, BlessingsAreExplainedAndATagMayBeEmpty) {
  constexpr int Announced = 1, Explained = 2;
  VeldenManager::state->contentRelease["加護"] = Announced;
  TouchOnTagCard(1, "_cityBlessButton");
  ReadExplanation();
  WaitUntil([&] { return VeldenManager::state->contentRelease["加護"] == Explained; });
  Touch("_helpButton");
  ReadExplanation();
  EXPECT_EQ(CountCalls("api/content/view"), 1);
  app->stage.PressBack();
  WaitForEnd();

  ShowParty(4);
  TouchOnTagCard(1, "_cityBlessButtonEmpty");
  WaitFor("_helpButton");
  app->stage.Tap(City(1));
  Look("bless_empty_tag");
  EXPECT_EQ(app->stage.TextOf("_paramRow1/_afterText"), "-");
  EXPECT_EQ(app->stage.TextOf("_paramRow1/_afterDiffText"), "（+90）");
  app->stage.PressBack();
  WaitForEnd();
}

TEST_F(CityBlessingRoad, ARefusalLeavesTheOldOne) {
  BreakCall("party/set/city_bless");
  Open();
  app->stage.Tap(City(0));
  Touch("_okButton");
  Touch("OK");
  WaitForEnd();
  EXPECT_EQ(Blessing(), "なし");
}

}  // namespace
}  // namespace velden
