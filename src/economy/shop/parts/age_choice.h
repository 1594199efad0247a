// One year or month in the picker of the age question. Its template is UI/Parts/Prefab/AgeChoice.
#pragma once
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"

namespace velden {

class AgeChoice : public Component {
 public:
  Action<std::uint32_t> OnChosen;  // with its index
  void Set(std::uint32_t index, Ptr<ToggleGroup> group, std::uint32_t value, const String& unitText, bool isChosen);

 private:
  Part<TextElement> _selectedText{this, "_selectedText"};
};

}  // namespace velden
