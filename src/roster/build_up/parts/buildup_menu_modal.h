// The menu that leads from a tag of a party to its build-ups, in the scene "Buildup".
#pragma once
#include "frame/scenes/party_shortcut.h"
#include "frame/screens/modal.h"

namespace velden {

class CanvasBuildupMenuModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/BuildupMenuModal";

  // Before Set.
  PartyShortcutManager::BackScreenType BackScreen{};  // NONE: as an earlier shortcut has said
  Ref<CommonPartyTag> TagInfo;
  std::int32_t CopyFromPartyIndex = -1;
  Action<> OnFinishAction;  // it has closed, or the scene is about to be left

  void Set();
  void OnModalCloseAction() override;

 private:
  void MoveShortcutScreen(PartyShortcutManager::ShortcutType type);

  Layout<Button> _buildUpRiderButton{this, "_buildUpRiderButton"}, _buildUpTavrinButton{this, "_buildUpTavrinButton"};
  Layout<Button> _riderPotentialButton{this, "_riderPotentialButton"}, _trustButton{this, "_trustButton"};
};

}  // namespace velden
