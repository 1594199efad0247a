// The window that lists what the teams have brought.
#pragma once
#include "api/shared/item.h"
#include "frame/screens/modal.h"
#include "modes/observation/observation_actions.h"
#include "modes/observation/reward_list.h"

namespace velden {

class ObservationRewardModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationRewardModal";
  void Open(const ObservationFinds& finds);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseByButton() override;
  Part<ObservationRewardList> _rewardList{this, "_rewardList"};
  Part<GameObject> _overflowNote{this, "_overflowNote"};
};

// Ends when the player has closed the window, by its button or the back key.
Task ShowObservationFinds(ObservationFinds finds);

}  // namespace velden
