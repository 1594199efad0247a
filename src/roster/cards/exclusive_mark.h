// For pictures that have several marks under one parent, and show one of them at a time.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

// Shows this mark and hides the others beside it. With `isShown` false all of them are hidden. `mark` is null if the
// template has none.
inline void ShowMarkAlone(GameObject* mark, bool isShown) {
  if (!mark) return;
  mark->parent()->SetActive(isShown);
  if (!isShown) return;
  for (auto& sibling : mark->parent()->children()) sibling->SetActive(sibling.get() == mark);
}

}  // namespace velden
