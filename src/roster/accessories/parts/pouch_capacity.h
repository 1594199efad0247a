// How many accessories the pouch holds and may hold. Its template is UI/Parts/Prefab/PouchCapacity.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

class PouchCapacity : public Component {
 public:
  Action<> OnPlusButtonClicked;  // without it there is no plus button

  // With a `capacityBefore` it shows how the pouch has grown.
  void SetAccessoryCapacity(std::int32_t amount, std::int32_t capacity, std::int32_t capacityBefore = -1);
  void Show() const { gameObject().SetActive(true); }
  void Hide() const { gameObject().SetActive(false); }

 private:
  Part<TextElement> _capacityText{this, "_textNum"};
  Part<Button> _plusButton{this, "_buttonPlus"};
};

}  // namespace velden
