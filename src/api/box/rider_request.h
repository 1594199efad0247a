// The calls that raise riders and ask for them. Items that they spend or grant come with the Refresh that follows.
#pragma once
#include "net/request_task.h"

namespace velden {

struct CommonAllItem;

class RiderRequest {
 public:
  Ref<RequestTask> RiderLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const;
  Ref<RequestTask> TutorialRiderLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const;
  Ref<RequestTask> RiderLimitBreakRequest(const String& masterRiderId, std::uint32_t breakCount) const;
  Ref<RequestTask> RiderTrueLimitBreakRequest(const String& masterRiderId, std::uint32_t trueBreakCount) const;
  Ref<RequestTask> RiderPotentialLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const;

  // Their answers carry no rider. The twin is sent until the forced operation TRUST_LEVEL_UP is completed.
  Ref<RequestTask> RiderTrustLevelupRequest(const String& masterCategoryRiderId, std::uint32_t atLevel) const;
  Ref<RequestTask> TutorialRiderTrustLevelupRequest(const String& masterCategoryRiderId, std::uint32_t atLevel) const;

  // Bring owned riders up to date.
  Ref<RequestTask> RiderInfoRequest(const List<String>& riderIdList) const;
  Ref<RequestTask> RiderInfoByCategoriesRequest(const List<String>& riderCategoryIdList) const;

  const Array<Ref<CommonAllItem>>& RewardItemsArray() const { return *_rewards; }  // of the last level up

 private:
  using Rewards = Array<Ref<CommonAllItem>>;
  Ref<Rewards> _rewards = New<Rewards>(Rewards::Empty());  // an answer may come when nobody waits for it any more
};

}  // namespace velden
