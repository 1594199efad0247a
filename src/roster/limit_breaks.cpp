#include "frame/helpers/utility.h"
#include "master/highest.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "roster/party_common.h"

namespace velden {
namespace {

// `first` and `upper` name the steps of the two stages.
template <class Infos, class Steps>
std::uint32_t TrueCap(const String& id, String Infos::Record::* first, String Infos::Record::* upper,
                      std::uint32_t normalCap) {
  if (!Infos::Instance().ContainsKey(id)) return normalCap;
  auto info = Infos::Instance().Get(id);
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isUpperOpen = Utility::CheckExistIDValue((*info).*upper) && now >= info->UpperStart;
  if (!isUpperOpen && now < info->Start) return normalCap;
  return HighestOf<Steps>((*info).*(isUpperOpen ? upper : first), &Steps::Record::LimitLv);
}

}  // namespace

std::uint32_t PartyCommon::GetRiderLimitBreakMaxLevel(const String& riderId) {
  auto rider = MasterRider::Instance().Get(riderId);
  return rider ? HighestOf<MasterRiderLimitBreak>(rider->MasterRiderLimitBreakId, &MasterRiderLimitBreakRecord::MaxLv)
               : 0;
}
std::uint32_t PartyCommon::GetRiderTrueLimitBreakMaxLevel(const String& riderId) {
  using Info = MasterRiderTrueLimitBreakInfoRecord;
  return TrueCap<MasterRiderTrueLimitBreakInfo, MasterRiderTrueLimitBreakCondition>(
      riderId, &Info::MasterRiderTrueLimitBreakConditionId, &Info::MasterRiderTrueLimitBreakUpperConditionId,
      GetRiderLimitBreakMaxLevel(riderId));
}

std::uint32_t PartyCommon::GetTavrinLimitBreakMaxLevel(const String& tavrinId) {
  auto tavrin = MasterTavrin::Instance().Get(tavrinId);
  return tavrin
             ? HighestOf<MasterTavrinLimitBreak>(tavrin->MasterTavrinLimitBreakId, &MasterTavrinLimitBreakRecord::MaxLv)
             : 0;
}
std::uint32_t PartyCommon::GetTavrinTrueLimitBreakMaxLevel(const String& tavrinId) {
  using Info = MasterTavrinTrueLimitBreakInfoRecord;
  return TrueCap<MasterTavrinTrueLimitBreakInfo, MasterTavrinTrueLimitBreakCondition>(
      tavrinId, &Info::MasterTavrinTrueLimitBreakConditionId, &Info::MasterTavrinTrueLimitBreakUpperConditionId,
      GetTavrinLimitBreakMaxLevel(tavrinId));
}

std::uint32_t PartyCommon::GetTavrinProficiencyMaxLevel() {
  return Highest(MasterTavrinProficiencyLimitReleaseCondition::Instance().Records(),
                 &MasterTavrinProficiencyLimitReleaseConditionRecord::LimitLevel);
}
std::uint32_t PartyCommon::GetTavrinProfiencyLimitBreakMaxLevel(const String& tavrinCategoryId) {
  auto category = MasterTavrinCategory::Instance().Get(GetTavrinProficiencyCategoryId(tavrinCategoryId));
  std::uint32_t cap =
      category ? HighestOf<MasterTavrinProficiencyLimitBreak>(category->MasterTavrinProficiencyLimitBreakId,
                                                              &MasterTavrinProficiencyLimitBreakRecord::MaxLv)
               : 0;
  return cap ? cap : GetTavrinProficiencyMaxLevel();
}

}  // namespace velden
