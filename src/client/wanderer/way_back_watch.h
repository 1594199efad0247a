// Checks the way back from each screen of a walk: the back key must lead out of it, and a player who returns to a
// screen must find its header, footer, stage and music as he left them.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/objects/game_object.h"

namespace velden {

class Stage;

class WayBackWatch {
 public:
  // Call these only while the screen is at rest.
  std::vector<std::string> Faults();
  bool TakeUntriedPlace();                                               // true once for each place
  std::string TryKey(const Stage& stage, const Action<>& pressAndWait);  // gives the fault, if any

  void Forget();  // call it if a touch came while the screen was changing

 private:
  struct SeenScreen {
    Ptr<GameObject> window;  // the one in front
    std::string scene;
    bool hasHeader = false, hasFooter = false, hidesStage = false;
    int music = 0;
  };
  static SeenScreen ReadScreen();

  std::vector<SeenScreen> _seen;  // the latest one is last
  std::set<std::string> _tried;
};

}  // namespace velden
