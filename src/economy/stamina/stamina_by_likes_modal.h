// Turns the day's likes into the tower's two staminas, and lets the player return the likes. A recovery line opens it:
//
//   SubScreen<StaminaByLikesModal> likes("UI/Stamina/Prefab/StaminaLikeModal");
//   likes->Open();
//   co_await likes.Closed();
//
// In the templates' paths, BreakPower is the exploration's stamina, and Soul that of the guardian dragons.
#pragma once
#include "frame/screens/modal.h"
#include "players/friends/user_list.h"
#include "players/rows/friend_buttons.h"

namespace velden {

class StaminaByLikesModal : public ModalWindow {
 public:
  void Open();  // hidden until the likes have loaded; closes if that fails

  void Initialize() override;
  void UpdateFrame() override;
  void CloseByButton() override;

  // How much stamina likes can still recover today. `most` is the day's limit, and each like brings `gain`; `used`
  // likes are spent, `usable` are left.
  static std::uint32_t RecoveryLeft(std::uint32_t most, std::uint32_t gain, std::uint32_t used, std::uint32_t usable);

 private:
  Task FetchLikes();
  void ShowLikes() const;
  void ShowStamina() const;
  Task SpendLikes();

  Part<TextElement> _staminaDescription{this, "_staminaDescription"};
  Part<TextElement> _likesReceivedText{this, "_todayGotLikeText"}, _useLikeText{this, "_useLikeText"};
  Part<TextElement> _guardianStaminaBefore{this, "_beforeTowerSoulText"};
  Part<TextElement> _guardianStaminaAfter{this, "_afterTowerSoulText"};
  Part<TextElement> _explorationStaminaBefore{this, "_beforeTowerBreakPowerText"};
  Part<TextElement> _explorationStaminaAfter{this, "_afterTowerBreakPowerText"};
  Part<TextElement> _remainRecoveryText{this, "_remainRecoveryText"};
  Part<UserList> _list{this, "_verticalController"};
  Part<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
  Part<Button> _recoveryButton{this, "_recoveryButton"};

  std::uint32_t _likesToday = 0, _usableLikes = 0, _recoveryLeft = 0;
  bool _areLikesSpent = false;  // true already while they are being spent
};

}  // namespace velden
