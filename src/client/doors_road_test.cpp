// Every button of home, header and footer: it leads somewhere and back, or leaves the player where they are.
#include <gmock/gmock.h>

#include <set>

#include "client/testing/road.h"
#include "engine/ui/input/selectable.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"

namespace velden {
namespace {

class DoorsRoad : public Road {
 protected:
  DoorsRoad() {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
  }
  static String SceneName() { return World::Current().activeScene().name; }

  std::set<std::string> TouchableButtons() const {
    std::set<std::string> names;
    for (auto& root : app->stage.world.roots())
      for (auto* button : root->GetInChildren<Selectable>())
        if (IsTouchable(button->gameObject().name.str().c_str())) names.insert(button->gameObject().name.str());
    return names;
  }

  // Goes in, and comes back by the back key until the scene's button `landmark` can be touched.
  void TryDoor(const std::string& door, const char* landmark) {
    SCOPED_TRACE(door);
    String scene = SceneName();
    Touch(door.c_str());
    for (int presses = 0;; ++presses) {
      app->stage.Wait(0.5);
      WaitUntil([] { return !FadeInOut::Instance()->IsFadingOrCovered(); });
      WaitUntil([this] { return !TouchableButtons().empty(); });
      if (SceneName() == scene && IsTouchable(landmark)) break;
      ASSERT_LT(presses, 6) << "no way back from " << SceneName().view();
      app->stage.PressBack();
    }
    EXPECT_TRUE(GameHeader::Instance()->IsShown());
    EXPECT_EQ(OpenList::Names(), scene == "Home" ? "HomeScene" : "");
  }
};

TEST_F(DoorsRoad, OfHome) {
  WaitFor("banner_gacha");
  auto doors = TouchableButtons();
  EXPECT_THAT(doors, testing::IsSupersetOf({"_orbButton", "_specialPassButton", "_groupRankingButton", "_shopButton",
                                            "_towerRaidButtonForHome", "_dodevoDidivaDisasterInfoButton"}));
  doors.erase("banner_gacha");
  TryDoor("banner_gacha", "_presentButton");  // before the strip moves on
  for (auto& door : doors) ASSERT_NO_FATAL_FAILURE(TryDoor(door, "_presentButton"));
}

TEST_F(DoorsRoad, OfTheOpenedFooter) {
  Touch("_presentButton");
  auto openFooter = [this] {
    WaitFor("_backButton");
    if (!IsTouchable("_closeButton")) Touch("_hamburgerButton");
    WaitFor("_closeButton");
    app->stage.Wait(0.5);
  };
  openFooter();
  Look("footer");
  for (const char* door : {"_questButton", "_partyButton", "_buildupButton", "_gachaButton", "_shopButton",
                           "_battleArenaButton", "_dodevoDidivaDisasterButton", "_towerRaidButton"}) {
    openFooter();
    ASSERT_NO_FATAL_FAILURE(TryDoor(door, "_backButton"));
  }
  openFooter();
  Touch("_homeButton");
  SettleAtHome();
}

}  // namespace
}  // namespace velden
