// The summary of what an auto lap has brought.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class ItemDetailModalController;
struct AutoQuestRestartLocalData;

class AutoRewardModalController : public Component {
 public:
  Ptr<ItemDetailModalController> ItemDetailModal;  // TODO: the back key closes this one first.
  void UpdateRefreshData(const Ref<AutoQuestRestartLocalData>&) {}  // TODO: rebuild the list for the newer tally.
};

}  // namespace velden
