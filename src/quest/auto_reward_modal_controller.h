// The summary of what an auto lap has brought.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct AutoQuestRestartLocalData;

class AutoRewardModalController : public Component {
 public:
  void UpdateRefreshData(const Ref<AutoQuestRestartLocalData>&) {}  // TODO: rebuild the list for the newer tally.
};

}  // namespace velden
