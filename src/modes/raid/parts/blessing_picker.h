// Asks which of the player's kinds of blessings to use in the next battle against a dragon.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

struct CommonAllItem;

class BlessingChoice : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/BlessingChoice";
  void Set(const CommonAllItem& held, const Action<>& choose);  // without `choose`, it can't be pressed

 private:
  Part<Image> _icon{this, "_icon"};
  Part<TextElement> _nameText{this, "_nameText"}, _effectText{this, "_effectText"}, _amountText{this, "_amountText"};
};

class BlessingPickerModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/BlessingPicker";
  void Open(const List<CommonAllItem>& held);
  void Initialize() override { SetUsualCloseAction(); }

  Ref<String> result = New<String>("");  // the item's id; empty: the choice stays

 private:
  Part<GameObject> _rows{this, "_rows"};
  Template<BlessingChoice> _choice{this, "_choice", BlessingChoice::PREFAB};
};

}  // namespace velden
