#pragma once
#include "engine/objects/task.h"

namespace velden {

// The guide over the screens is loaded once, when a step needs it, and lives on across scenes.
struct TutorialOverlay {
  static bool IsLoaded();  // or being loaded
  static Task Load(bool alsoAfterTutorial = false);
  static void Destroy();
  // Uses the shipped set in the tutorial's first steps, and downloaded data after them: in the movie's step from when
  // it plays.
  static void ChooseDataByStep(bool isMoviePlaying = false);
};

}  // namespace velden
