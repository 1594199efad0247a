#include "state/announcements.h"

#include <gmock/gmock.h>

#include "api/home/home.h"
#include "master/system/resource_images.h"
#include "master/testing/fill_table.h"
#include "state/home_stage.h"
#include "state/home_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using LOCATION = EnumAnnouncementPlace;

class AnnouncementsTest : public testing::Test, protected Game {
 protected:
  void Offer(const char* id, LOCATION location, std::uint32_t priority, std::uint64_t end = 100) {
    state.home->announcements.Add(
        New<CommonAnnouncement>(id, static_cast<std::uint32_t>(location), "", 10u, end, priority));
  }
  std::string Shown(LOCATION location) {
    auto offer = Announcements::DueAnnouncement(location);
    return offer ? offer->AnnouncementId.str() : "none";
  }
};

TEST_F(AnnouncementsTest, ShowsEachOfferOnceTheMostImportantFirst) {
  Offer("12", LOCATION::HOME, 1);
  Offer("12", LOCATION::HOME, 0);
  Offer("34", LOCATION::SHOP, 8);
  Offer("1", LOCATION::HOME, 2);
  SetServerTime(10);
  EXPECT_EQ(Shown(LOCATION::NONE), "none");
  EXPECT_EQ(Shown(LOCATION::HOME), "1");
  Announcements::MarkAsRead("1");
  EXPECT_EQ(Shown(LOCATION::HOME), "12");
  SetServerTime(100);
  EXPECT_EQ(Shown(LOCATION::HOME), "none");
  Announcements::MarkAsRead("12");
  EXPECT_EQ(LocalSaveManager::Load("offerWallRead.dat", LocalSaveManager::SavePath()), "1,12");

  SetServerTime(50);
  VeldenManager::Clear();
  for (const char* id : {"1", "12", "2"}) Offer(id, LOCATION::HOME, 0);
  EXPECT_EQ(Shown(LOCATION::HOME), "2") << "an offer whose id is a part of another's has not been shown with it";
  Announcements::MarkAsRead("2");
  EXPECT_EQ(Shown(LOCATION::HOME), "none");
}

TEST_F(AnnouncementsTest, KeepsTheHomeBackgroundUntilHomeIsEnteredAgain) {
  FillTable<MasterResourceHomeBackground>("Id | Path\nsummer | hm_002_001_D\nbroken | ");
  auto schedule = [&](const char* id, std::uint64_t start, std::uint64_t end) {
    state.home->backgroundSchedule.Add(New<CommonHomeBackground>(id, "bgm_" + String(id), start, end));
  };
  schedule("summer", 10, 20);
  schedule("broken", 20, 30);
  struct Case {
    std::uint64_t time;
    const char *background, *music;
  };
  for (Case now :
       {Case{9, "hm_001_001_D", ""}, {20, "hm_002_001_D", "bgm_summer"}, {21, "hm_001_001_D", "bgm_broken"}}) {
    SetServerTime(now.time);
    HomeStage::ChooseBackground();
    SetServerTime(99);
    EXPECT_EQ(HomeStage::BackgroundPath(), now.background) << now.time;
    EXPECT_EQ(HomeStage::MenuMusicNow(), now.music) << now.time;
  }
}

}  // namespace
}  // namespace velden
