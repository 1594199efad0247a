// Judges the ways back of what a walk meets: the back key leads out of each screen, and whoever comes back to one finds
// header, footer, stage and music as he left them.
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

  void Forget();  // a touch has come in the middle of a change

 private:
  struct Sight {
    Ptr<GameObject> window;  // in front
    std::string scene;
    bool hasHeader = false, hasFooter = false, hidesStage = false;
    int music = 0;
  };
  static Sight Look();

  std::vector<Sight> _seen;  // the last one at its end
  std::set<std::string> _tried;
};

}  // namespace velden
