// The illustrated pages with which a screen explains itself: once on this device, and again for its help button.
//
//   ContentFirstViewTutorial::ContentFirstViewTutorialExec(EnumTutorialFirstViewScene::RAID);
//   co_await ContentFirstViewTutorial::ContentViewTutorialExec(kind);  // where something follows them
#pragma once
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"
#include "master/system/content_release.h"

namespace velden {

// Pages that are shown: waiting for them is over when they have closed, and at once where there are none.
class ShownPages : public WaitCondition {
 public:
  explicit ShownPages(Ptr<GameObject> window = {}) : _window(std::move(window)) {}
  bool IsOver() override { return !_window || _window->IsDoomed(); }

 private:
  Ptr<GameObject> _window;
};

struct ContentFirstViewTutorial {
  using Kind = EnumTutorialFirstViewScene;

  static ShownPages ContentFirstViewTutorialExec(Kind kind);  // none, once they have been seen
  static bool IsAlreadyExecContentFirstViewTutorial(Kind kind);
  static void ForceAlreadyReadContentFirstViewTutorialSave(Kind kind);

  // These record nothing.
  static ShownPages ContentViewTutorialExec(Kind kind);
  static ShownPages ContentViewTutorialExec(const String& contentExplanation, Action<> closed = {});
};

}  // namespace velden
