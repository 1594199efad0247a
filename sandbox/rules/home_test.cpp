#include "sandbox/rules/home.h"

#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "api/system/system.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/announcements.h"

namespace velden {
namespace {

class HomeRules : public SandboxTest {
 protected:
  bool HasNews() { return Answer<OutputWebNoticeIsNew>(InputWebNoticeIsNew{})->IsNew; }
  Ref<CommonAnnouncement> Offer() {
    EXPECT_TRUE(Send({AnnouncementRequest::Announcements()}));
    return Announcements::DueAnnouncement(EnumAnnouncementPlace::HOME);
  }
};

TEST_F(HomeRules, EachMonthsNewsAndFestivalAreToldOnce) {
  String file = (home.folder() / "player.json").string();
  server.game.KeepPlayerIn(file);
  LogIn(SeasonedPlayer());
  for (int month = 0; month < 3; ++month) {
    EXPECT_TRUE(HasNews());
    EXPECT_EQ(server.game.Get("web/posts/index.html?user_id=1", "").status, 200);
    auto offer = Offer();
    ASSERT_TRUE(offer) << month;
    EXPECT_EQ(server.game.Get("web/offer/" + offer->AnnouncementId.str() + "/index.html", "").status, 200);
    if (month == 1) EXPECT_TRUE(Send({AnnouncementRequest::MarkAsRead(offer->AnnouncementId, "", 1)}));
    Announcements::MarkAsRead(offer->AnnouncementId);

    server.game = GameServers("");
    server.game.KeepPlayerIn(file);
    EXPECT_FALSE(HasNews()) << "after a restart, too";
    EXPECT_FALSE(Offer());
    LetPass(static_cast<std::int64_t>(sandbox::Current(sandbox::Period::MONTH).end + 60 - sandbox::Now()));
  }
}

}  // namespace
}  // namespace velden
