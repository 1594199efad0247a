// The calls that move, name and raise tavrins. Items, riders and parties come with the Refresh that follows.
#pragma once
#include "net/request_task.h"

namespace velden {

struct CommonAllItem;
struct CommonAllWordCheckResult;
struct TavrinInfo;

class TavrinRequest {
 public:
  // Between a rider's stock, whose slots are numbered, and his stable.
  Ref<RequestTask> TavrinSetStockRequest(const String& riderCategoryId, const String& tavrinId,
                                         std::uint32_t slotNo) const;
  Ref<RequestTask> TavrinSendStableRequest(const String& riderCategoryId,
                                           const Array<std::uint32_t>& slotListArray) const;
  Ref<RequestTask> TavrinStableRequest(const String& riderCategoryId) const;
  Ref<RequestTask> TavrinTransplantRequest(const String& fromRiderCategoryId, const String& tavrinId,
                                           const String& toRiderCategoryId) const;

  // The caller writes the name that AllWordCheckResult has checked into the tavrin and its parties.
  Ref<RequestTask> TavrinSetNameRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                        const String& nickName) const;

  Ref<RequestTask> TavrinLevelupRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                        std::uint32_t atLevel) const;
  Ref<RequestTask> TutorialTavrinLevelupRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                                std::uint32_t atLevel) const;
  Ref<RequestTask> TavrinLimitBreakRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                           std::uint32_t breakCount) const;

  // The cap of proficiency: of one category, and the notice that it has risen for all.
  Ref<RequestTask> TavrinProficiencyLimitBreakLimitBreak(const String& masterTavrinCategoryId,
                                                         std::uint32_t breakCount) const;
  Ref<RequestTask> TavrinProficiencyCheckLimitRelease() const;
  Ref<RequestTask> TavrinProficiencyViewLimitRelease(std::uint32_t level) const;

  const List<Ref<TavrinInfo>>& TavrinStableList() const { return _results->stable; }
  const Array<Ref<CommonAllItem>>& RewardItemsArray() const { return _results->rewards; }  // of the last level up
  std::uint32_t TavrinTransplantPlace() const { return _results->transplantPlace; }  // 1: the stock; 2: the stable
  const Ref<CommonAllWordCheckResult>& AllWordCheckResult() const { return _results->wordCheck; }

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    List<Ref<TavrinInfo>> stable = List<Ref<TavrinInfo>>::Empty();
    Array<Ref<CommonAllItem>> rewards = Array<Ref<CommonAllItem>>::Empty();
    std::uint32_t transplantPlace = 0;
    Ref<CommonAllWordCheckResult> wordCheck;
  };
  auto FinishedTavrinLevelupRequest() const;

  Ref<Results> _results = New<Results>();
};

}  // namespace velden
