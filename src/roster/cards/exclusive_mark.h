// For marks on a picture that share a parent, and of which only one is shown at a time.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

// Shows this mark and hides the others beside it. With `isShown` false all of them are hidden. `mark` is null
// where the template has none.
inline void ShowMarkAlone(GameObject* mark, bool isShown) {
  if (!mark) return;
  mark->parent()->SetActive(isShown);
  if (!isShown) return;
  for (auto& sibling : mark->parent()->children()) sibling->SetActive(sibling.get() == mark);
}

}  // namespace velden
