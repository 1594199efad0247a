#include "roster/cards/selection_marks.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SelectionMarks)

void SelectionMarks::Set(bool isFocused, bool isInUse) const {
  ShowFrame(isFocused);
  ShowLabel(isInUse);
  SetInUseText(isFocused);
}

void SelectionMarks::SetInUseText(bool isFocused) const {
  ComponentOfPart<TextElement>(_label.get())->text = isFocused ? "設定中" : "変更前";
}

}  // namespace velden
