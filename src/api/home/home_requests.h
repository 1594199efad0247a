// The calls that feed the screens around the home screen. Their answers go into the game-wide state.
#pragma once
#include "net/request_task.h"

namespace velden {

struct LoginBonusRequest {
  Ref<RequestTask> ReceiveRequest() const;
};

struct SpecialPassRequest {  // the answers go to SpecialPassCommon
  Ref<RequestTask> SpecialPassInfoRequest() const;
  Ref<RequestTask> SpecialPassBuyRequest(const String& specialPassId) const;
};

struct HomeRequest {
  Ref<RequestTask> HomeBackGroundScheduleRequest() const;
};

struct OfferWallRequest {
  Ref<RequestTask> OfferWallListRequest() const;
  Ref<RequestTask> OfferWallReadRequest(const String& offerId, const String& redirectPath,
                                        std::uint32_t browsingSec) const;
};

struct ContentRequest {  // the player has seen that a content is open; `viewRelease`: 1 announced, 2 explained
  Ref<RequestTask> ContentViewRequest(const String& contentReleaseId, std::uint32_t viewRelease) const;
};

}  // namespace velden
