// Marks on a picture that share a parent, and are seen one at a time.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

// Hiding one hides all. Nothing for a mark that the template lacks.
inline void ShowMarkAlone(GameObject* mark, bool isShown) {
  if (!mark) return;
  mark->parent()->SetActive(isShown);
  if (!isShown) return;
  for (auto& sibling : mark->parent()->children()) sibling->SetActive(sibling.get() == mark);
}

}  // namespace velden
