// Judges the way back from each screen of a walk: the back key leads out of it, and whoever comes back to a screen
// finds header, footer, stage and music as he left them.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/objects/game_object.h"

namespace velden {

class Stage;

class WayBackWatch {
 public:
  // All of this is for a screen at rest.
  std::vector<std::string> Faults();
  bool TakeUntriedPlace();                                               // true once for each place
  std::string TryKey(const Stage& stage, const Action<>& pressAndWait);  // gives the fault, if any

  void Forget();  // what it has seen, as a touch has come while the screen was changing

 private:
  struct SeenScreen {
    Ptr<GameObject> window;  // in front
    std::string scene;
    bool hasHeader = false, hasFooter = false, hidesStage = false;
    int music = 0;
  };
  static SeenScreen ReadScreen();

  std::vector<SeenScreen> _seen;  // the latest is the last
  std::set<std::string> _tried;
};

}  // namespace velden
