// The calls of the present box; they fill `presentBoxListInfo`. What is received reaches the player's belongings with
// the Refresh that follows.
#pragma once
#include "net/request_task.h"

namespace velden {

struct PresentBoxRequest {
  Ref<RequestTask> PresentBoxListRequest() const;
  Ref<RequestTask> PresentBoxListOpenRequest(const List<String>& boxPresentIdsArray) const;
  Ref<RequestTask> PresentBoxFullOpenRequest() const;
};

}  // namespace velden
