// The summary of what an auto lap has brought.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class EmblemDetailModalController;
class ItemDetailModalController;
struct AutoQuestRestartLocalData;

class AutoRewardModalController : public Component {
 public:
  Ptr<ItemDetailModalController> ItemDetailModal;      // TODO: the back key closes this one first.
  Ptr<EmblemDetailModalController> EmblemDetailModal;  // TODO: and this one.
  // TODO: show the tally above `order` in UI/Common/Prefab/AutoRewardModal, and call back when the player confirms it.
  void Set(const Ref<AutoQuestRestartLocalData>&, const Action<>& confirmAction, std::int32_t /*order*/) {
    confirmAction();
  }
  void UpdateRefreshData(const Ref<AutoQuestRestartLocalData>&) {}  // TODO: rebuild the list for the newer tally.
};

}  // namespace velden
