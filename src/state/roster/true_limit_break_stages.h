// The stages of a unit's true limit break that are open by now, for riders and tavrins alike.
#pragma once
#include "basics/id.h"
#include "basics/utility.h"
#include "master/highest.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/tavrins/tavrin_true_limit_break.h"

namespace velden {

// Each names its group of condition rows; null: not open. The upper stage doesn't wait for the first.
struct TrueLimitBreakStages {
  String first, upper;

  bool HasFirst() const { return !first.IsNull(); }
  bool HasUpper() const { return !upper.IsNull(); }

  template <class Conditions>
  std::uint32_t HighestCap(std::uint32_t normalCap) const {
    if (!HasFirst() && !HasUpper()) return normalCap;
    return HighestOf<Conditions>(HasUpper() ? upper : first, &Conditions::Record::LimitLv);
  }

  static TrueLimitBreakStages OfRider(const String& riderId) {
    auto info = MasterRiderTrueLimitBreakInfo::Instance().Find(riderId);
    if (!info) return {};
    return OpenNow(*info, info->MasterRiderTrueLimitBreakConditionId, info->MasterRiderTrueLimitBreakUpperConditionId);
  }
  static TrueLimitBreakStages OfTavrin(const String& tavrinId) {
    auto info = MasterTavrinTrueLimitBreakInfo::Instance().Find(tavrinId);
    if (!info) return {};
    return OpenNow(*info, info->MasterTavrinTrueLimitBreakConditionId,
                   info->MasterTavrinTrueLimitBreakUpperConditionId);
  }

 private:
  template <class Info>
  static TrueLimitBreakStages OpenNow(const Info& info, const String& firstId, const String& upperId) {
    std::uint64_t now = Utility::GetServerTimeNow();
    return {now >= info.Start ? firstId : String(), now >= info.UpperStart && IsId(upperId) ? upperId : String()};
  }
};

}  // namespace velden
