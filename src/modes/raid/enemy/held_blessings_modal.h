// The tower's blessing: how many the player holds, and what it does in a raid. Below it the others that were found.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "modes/raid/parts/blessing_picker.h"

namespace velden {

class HeldBlessingsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidProtectionListModal";
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowOthers() const;

  Part<TextElement> _amountText{this, "_amountText"}, _explanationText{this, "_explanationText"};
  Part<Image> _iconImage{this, "_iconImage"};
  Part<GameObject> _others{this, "_others"}, _otherKinds{this, "_otherKinds"};
  Template<BlessingChoice> _kind{this, "_kind", BlessingChoice::PREFAB};
};

}  // namespace velden
