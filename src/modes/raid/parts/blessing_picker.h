// Asks for the kind of blessing for the next battle against a dragon, of those that the player holds.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

struct CommonAllItem;

class BlessingChoice : public Component {
 public:
  void Set(const CommonAllItem& held, const Action<>& choose);

 private:
  Layout<Image> _icon{this, "_icon"};
  Layout<TextElement> _nameText{this, "_nameText"}, _effectText{this, "_effectText"}, _amountText{this, "_amountText"};
};

class BlessingPicker : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/BlessingPicker";
  void Set(const List<CommonAllItem>& held);
  void Initialize() override { SetUsualCloseAction(); }

  Ref<String> result = New<String>("");  // the item's id; empty: the choice stays

 private:
  Layout<GameObject> _rows{this, "_rows"};
  Template<BlessingChoice> _choice{this, "_choice", "UI/Tower/Prefab/BlessingChoice"};
};

}  // namespace velden
