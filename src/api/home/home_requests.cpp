#include "api/home/home_requests.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "net/answer_check.h"
#include "state/economy/special_pass_common.h"
#include "state/home/login_bonus_info.h"
#include "state/home_state.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

Ref<LoginBonusInfo> LoginBonusInfoOf(const CommonLoginBonusInfo& bonus) {
  auto info = New<LoginBonusInfo>(bonus.CategoryId, bonus.Id, bonus.Day, bonus.StartDate, bonus.EndDate);
  Refill(info->RewardInfoList, bonus.ReceiveItemsArray,
         [](auto& item) { return New<LoginBonusRewardInfo>(item.ItemType, item.ItemId, item.Amount); });
  return info;
}

// The servers report each bonus only once, so bonuses from an earlier login that weren't shown yet stay in the lists.
void ApplyLoginBonuses(const Ref<OutputLoginBonusReceive>& answer) {
  CheckWhole(answer);
  MissionsState& state = *VeldenManager::state->missions;
  for (auto& bonus : answer->Info->ReceivedListArray) state.loginBonusInfoList.Add(LoginBonusInfoOf(*bonus));
  for (auto& bonus : answer->Info->ExpiredListArray) state.expiredLoginBonusInfoList.Add(LoginBonusInfoOf(*bonus));
  if (state.loginBonusInfoList.Count() > 0) state.isGreetingDue = true;
}

void ApplyAnnouncements(const Ref<OutputOfferWallList>& answer) {
  CheckWhole(answer, {"ScheduleArray"});
  auto& announcements = VeldenManager::state->home->announcements;
  announcements.Clear();
  if (!answer->ScheduleArray.IsNull()) announcements.AddRange(answer->ScheduleArray);
}

}  // namespace

Ref<AnyCall> LoginBonusRequest::Receive() {
  return MakeAnyCall<OutputLoginBonusReceive>(InputLoginBonusReceive{}, ApplyLoginBonuses);
}

Ref<AnyCall> SpecialPassRequest::Passes() {
  return MakeAnyCall<OutputSpecialPassInfo>(InputSpecialPassInfo{}, [](const auto& answer) {
    CheckWhole(answer);
    SpecialPassCommon::SetSpecialPassInfo(*answer);
  });
}
Ref<AnyCall> SpecialPassRequest::BuyPass(const String& specialPassId) {
  return MakeAnyCall<OutputSpecialPassBuy>(InputSpecialPassBuy{specialPassId},
                                           [](const auto&) { SpecialPassCommon::state->LocalData->MarkPurchased(); });
}

Ref<AnyCall> HomeRequest::BackgroundSchedule() {
  return MakeAnyCall<OutputHomeBackgroundSchedule>(InputHomeBackgroundSchedule{}, [](const auto& answer) {
    CheckWhole(answer);
    Refill(VeldenManager::state->home->backgroundSchedule, answer->ScheduleArray);
  });
}

Ref<AnyCall> AnnouncementRequest::Announcements() {
  return MakeAnyCall<OutputOfferWallList>(InputOfferWallList{}, ApplyAnnouncements);
}
Ref<AnyCall> AnnouncementRequest::MarkAsRead(const String& announcementId, const String& followedPath,
                                             std::uint32_t viewSeconds) {
  return MakeAnyCall<OutputOfferWallRead>(InputOfferWallRead{announcementId, followedPath, viewSeconds},
                                          [](const auto&) {});
}

Ref<AnyCall> ContentRequest::MarkAsViewed(const String& contentReleaseId, std::uint32_t releaseStage) {
  return MakeAnyCall<OutputContentView>(InputContentView{contentReleaseId, releaseStage}, [](const auto&) {});
}

}  // namespace velden
