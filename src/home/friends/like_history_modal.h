// Those who have liked the player.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

struct CommonOtherSummary;

class LikeHistoryModalContorller : public VeldenModalBaseController {
 public:
  // TODO: their rows, the likes in return, and the template UI/Home/Prefab/IineModal.
  void Set(const Array<Ref<CommonOtherSummary>>& /*otherUsers*/, bool /*isLatestLikes*/,
           Action<> /*modalCloseCallback*/) {
    gameObject().Destroy();
  }
};

}  // namespace velden
