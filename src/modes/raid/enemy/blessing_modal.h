// The tower's blessing: how many the player holds, and what it does in a raid.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class RaidProtectionListModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidProtectionListModal";
  void Set();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Layout<TextElement> _amountText{this, "_amountText"}, _explanationText{this, "_explanationText"};
  Layout<Image> _iconImage{this, "_iconImage"};
};

}  // namespace velden
