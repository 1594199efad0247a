#pragma once
#include "engine/objects/task.h"

namespace velden {

// The guide over the screens is loaded once, when a step needs it, and lives on across scenes.
struct TutorialOverlay {
  static bool IsLoaded();  // it is there, or on its way
  static Task Load(bool alsoAfterTutorial = false);
  static void Destroy();
  // Reads what the app ships in the tutorial's first steps, and downloaded data after them: in the movie's step as soon
  // as that plays.
  static void ChooseDataByStep(bool isMoviePlaying = false);
};

}  // namespace velden
