// The illustrated pages with which a screen explains itself: once on this device, and again for its help button.
//
//   HelpPages::ShowOnce(EnumTutorialFirstViewScene::RAID);
//   co_await HelpPages::Show(kind);  // where something follows them
#pragma once
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"
#include "master/system/content_release.h"

namespace velden {

// Await it until the pages have closed. If there are none, that ends at once.
class ShownHelpPages : public WaitCondition {
 public:
  explicit ShownHelpPages(Ptr<GameObject> window = {}) : _window(std::move(window)) {}
  bool IsOver() override { return !_window || _window->IsDoomed(); }

 private:
  Ptr<GameObject> _window;
};

struct HelpPages {
  using Kind = EnumTutorialFirstViewScene;

  static ShownHelpPages ShowOnce(Kind kind);  // none if they have been seen before
  static bool HasBeenShown(Kind kind);
  static void MarkAsSeen(Kind kind);

  // These don't mark the pages as seen.
  static ShownHelpPages Show(Kind kind);
  static ShownHelpPages Show(const String& contentExplanation, Action<> onClosed = {});
};

}  // namespace velden
