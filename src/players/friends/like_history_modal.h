// Who has liked the player: the latest likes, which home shows once a day, or all that the servers remember.
//
//   SubScreen<LikeHistoryModal> modal(LikeHistoryModal::PREFAB, {.opener = profile});
//   modal->Open(likes->LikedUsersArray, /*isLatestLikes=*/false);
//   co_await modal.Closed();
#pragma once
#include "frame/screens/modal.h"
#include "players/friends/user_list.h"
#include "players/rows/friend_buttons.h"

namespace velden {

class LikeHistoryModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Home/Prefab/IineModal";
  void Open(const Array<Ref<CommonOtherSummary>>& otherUsers, bool isLatestLikes);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<GameObject> _latestHeading{this, "Latest"}, _historyHeading{this, "Description"};  // one of them is shown
  Part<TextElement> _likeCount{this, "LikedNum"};
  Part<UserList> _list{this, "_verticalController"};
  Part<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
};

}  // namespace velden
