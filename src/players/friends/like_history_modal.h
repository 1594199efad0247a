// Those who have liked the player: lately, as home shows them once a day, or all that the servers remember.
//
//   SubScreen<LikeHistoryModalController> modal(LikeHistoryModalController::PREFAB, {.opener = profile});
//   modal->Set(likes->LikedUsersArray, /*isLatestLikes=*/false);
//   co_await modal.Closed();
#pragma once
#include "frame/screens/modal.h"
#include "players/friends/friend_list_view.h"
#include "players/rows/friend_buttons.h"

namespace velden {

class LikeHistoryModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Home/Prefab/IineModal";
  void Set(const Array<Ref<CommonOtherSummary>>& otherUsers, bool isLatestLikes, Action<> modalCloseCallback = {});

  void Initialize() override { SetUsualCloseAction(); }
  void OnModalCloseAction() override;

 private:
  Layout<GameObject> _latest{this, "Latest"}, Description{this, "Description"};  // one for each use
  Layout<TextElement> LikedNum{this, "LikedNum"};
  Layout<FriendListVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
  Action<> _modalCloseCallback;
};

}  // namespace velden
