// The screens of friends and likes.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

struct CommonOtherSummary;

// TODO: the lists of follows and followers, and the search.
class FriendMainController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Friend/Prefab/FriendMain";
};

class LikeHistoryModalContorller : public Component {
 public:
  // TODO: list those who have liked the player, in UI/Home/Prefab/IineModal.
  void Set(const Array<Ref<CommonOtherSummary>>& /*otherUsers*/, bool /*isLatestLikes*/,
           Action<> /*modalCloseCallback*/ = {}) {}
};

}  // namespace velden
