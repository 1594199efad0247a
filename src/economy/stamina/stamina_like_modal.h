// Turns the likes of the day into the tower's two staminas, and likes those back who gave them. A recovery line opens
// it:
//
//   SubScreen<StaminaLikeModalController> likes("UI/Stamina/Prefab/StaminaLikeModal");
//   likes->Open();
//   co_await likes.Closed();
//
// In the templates' paths, BreakPower is the exploration's stamina, and Soul that of the guardian dragons.
#pragma once
#include "frame/screens/modal.h"
#include "players/friends/friend_list_view.h"
#include "players/rows/friend_buttons.h"

namespace velden {

class StaminaLikeModalController : public VeldenModalBaseController {
 public:
  void Open();  // unseen until the likes have come; without them it goes

  void Initialize() override;
  void UpdateFrame() override;
  void CloseWithSound() override;

  // What is still open of the day's limit `most`, with `gain` for a like: `used` have been spent, `usable` are left.
  static std::uint32_t RecoveryLeft(std::uint32_t most, std::uint32_t gain, std::uint32_t used, std::uint32_t usable);

 private:
  Task FetchLikes();
  void ShowLikes() const;
  void ShowStamina() const;
  Task SpendLikes();

  Layout<TextElement> _staminaDescription{this, "_staminaDescription"};
  Layout<TextElement> _todayGotLikeText{this, "_todayGotLikeText"}, _useLikeText{this, "_useLikeText"};
  Layout<TextElement> _guardianStaminaBefore{this, "_guardianStaminaBefore"};
  Layout<TextElement> _guardianStaminaAfter{this, "_guardianStaminaAfter"};
  Layout<TextElement> _explorationStaminaBefore{this, "_explorationStaminaBefore"};
  Layout<TextElement> _explorationStaminaAfter{this, "_explorationStaminaAfter"};
  Layout<TextElement> _remainRecoveryText{this, "_remainRecoveryText"};
  Layout<FriendListVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
  Layout<Button> _recoveryButton{this, "_recoveryButton"};

  std::uint32_t _likesToday = 0, _usableLikes = 0, _recoveryLeft = 0;
  bool _areLikesSpent = false;  // or are being
};

}  // namespace velden
