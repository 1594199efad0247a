// The marks over an entry of a list from which the player chooses. Its template, UI/Parts/Prefab/SelectionMarks,
// covers the entry.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class SelectionMarks : public Component {
 public:
  // A focused entry has a frame. The entry in use has a label: "設定中", or "変更前" while another one is focused.
  void Set(bool isFocused, bool isInUse) const;
  void ShowFrame(bool isShown) const { _frame->SetActive(isShown); }
  void ShowLabel(bool isShown) const { _label->SetActive(isShown); }
  void SetInUseText(bool isFocused) const;

 private:
  Part<GameObject> _frame{this, "_frame"}, _label{this, "_label"};
};

}  // namespace velden
