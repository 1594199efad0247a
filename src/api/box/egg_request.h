// The calls that hatch an egg into a slot of a rider's stock. The eggs that are left come with the Refresh that
// follows.
#pragma once
#include "net/request_task.h"

namespace velden {

struct EggRequest {  // `location` is a LogRequest::LOCATION_EGG_HATCH
  Ref<RequestTask> EggHatchRequest(const String& riderCategoryId, const String& tavrinId, std::uint32_t slotNo,
                                   std::uint32_t location) const;
  Ref<RequestTask> TutorialEggHatchRequest(const String& riderCategoryId, const String& tavrinId, std::uint32_t slotNo,
                                           std::uint32_t location) const;
};

}  // namespace velden
