// The marks over an entry of a list to choose from. Its template, UI/Parts/Prefab/SelectionMarks, covers its parent.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class SelectionMarks : public Component {
 public:
  // `isFocused`: the focused entry has the frame. `isInUse`: the entry in use says "設定中", or "変更前" out of focus.
  void Set(bool isFocused, bool isInUse) const;
  void ShowFrame(bool isShown) const { _frame->SetActive(isShown); }
  void ShowLabel(bool isShown) const { _label->SetActive(isShown); }
  void SetLabel(bool isFocused) const;

 private:
  Layout<GameObject> _frame{this, "_frame"}, _label{this, "_label"};
};

}  // namespace velden
