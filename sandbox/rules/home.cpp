// What only the home screen asks for: its stage, the news, the banners' rewards and the offers.
#include "sandbox/rules/home.h"

#include <regex>

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/system/system.h"
#include "basics/date_time.h"
#include "basics/id.h"
#include "master/system/home.h"
#include "sandbox/player/progress.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

constexpr auto NewsRead = "news_read";

}  // namespace

void NoteNewsRead(Player& player) {
  if (!player.Count(NewsRead, Period::MONTH)) player.AddCount(NewsRead, Period::MONTH);
}

String FestivalAnnouncementId() {
  return Format("kazami-{0}", PeriodStart(Current(Period::MONTH).start).NumberOfMonth());
}

std::string PageOfAnnouncement(const std::string& page) {
  static const std::regex month("^(offer/[^/]+)-[0-9]+/");
  return std::regex_replace(page, month, "$1/");
}

// The table's seasons return every year, so their dates are moved to the current year.
VELDEN_RULE(HomeBackgroundSchedule) {
  for (auto& season : MasterHomeBackgroundSchedule::Instance().Records()) {
    int years = DateTime::Now().Local().year - DateTime::OnLocalCalendar(season.Start).Local().year;
    auto moved = [years](std::uint32_t time) -> std::uint64_t {
      DateTime::Parts date = DateTime::OnLocalCalendar(time).Local();
      return DateTime::At(date.year + years, date.month, date.day, date.hour, date.minute, date.second).unixSeconds;
    };
    Append(out.ScheduleArray,
           {season.MasterResourceHomeBackgroundId, season.BackgroundMusic, moved(season.Start), moved(season.End)});
  }
}

VELDEN_RULE(WebNoticeIsNew) { out.IsNew = !player.Count(NewsRead, Period::MONTH); }

// Only the first touch brings the reward.
VELDEN_RULE(HomeBannerReward) {
  auto banner = MasterHomeBannerNotice::Instance().Get(in.BannerId);
  Require(IsId(banner->TapReward) && TimeWindow{banner->StartDate, banner->EndDate}.Contains(Now()),
          "このバナーの報酬は受け取れません。");
  if (player.Count("banner/" + banner->Id)) return;
  player.AddCount("banner/" + banner->Id);
  Items gifts;
  for (auto& row : MasterHomeReward::Instance().GetList(banner->TapReward)) gifts.push_back(ItemOf(row));
  player.SendPresent(gifts, "お知らせを見てくれたお礼です。");
}

// An offer's page is content/web/offer/ID/index.html, without the month that an id may end with (PageOfAnnouncement).
VELDEN_RULE(OfferWallList) {
  TimeWindow month = Current(Period::MONTH);
  String festival = FestivalAnnouncementId();
  if (!player.Count("offer/" + festival) && IsContentOpen(player, "イベントクエスト"))  // its button leads there
    Append(out.ScheduleArray, {festival, Number(EnumAnnouncementPlace::HOME), "風見祭 開催中！", month.start, month.end,
                               1, "quest/event"});
  if (!player.Count("offer/weekly_gift"))
    Append(out.ScheduleArray, {"weekly_gift", Number(EnumAnnouncementPlace::SHOP), "今週のおくりもの", month.start,
                               month.end, 1, "shop/special"});
}

VELDEN_RULE(OfferWallRead) { player.AddCount("offer/" + in.AnnouncementId); }

}  // namespace velden::sandbox
