// The two messages that follow a feature's release: its announcement, and its explanation when its screen first opens.
// Each is reported to the servers, and so shown once.
#pragma once
#include "frame/screens/screen_controller.h"

namespace velden {

class Button;
class ShownHelpPages;

// The base of the screens that announce.
class AnnouncingScreen : public ScreenController {
 public:
  using Destination = std::uint32_t;  // where a release leads, as numbered in its table
  static bool IsReleaseDue();
  TaskOf<Destination> AnnounceRelease();  // the first that is due; gives where the player wants to go
  static bool IsScene(Destination destination);
  void JumpToContent(Destination destination, bool comesBack);  // with `comesBack` the back key returns here
};

// Shows on a feature's button, and the lock over it, whether the feature can be entered. True: it looks open. It does
// so even while its announcement is waiting; touching the lock then shows the announcement.
bool ShowEntrance(Button& entrance, Button& lock, const String& contentReleaseId, bool isOpen);

// For a touch on that lock. It tells the condition for the feature's release; if that is met, it announces the feature,
// which is then open. True: the player wants to go in.
TaskOf<bool> TouchLockedEntrance(String contentReleaseId);

// On an object of a feature's screen.
class ContentReleaseDetails : public Component {
 public:
  // Explains a release that has been announced and not yet explained; false: it is not due. With `inAnyCase` it is
  // explained in any case, and not reported.
  bool Explain(const String& contentReleaseId, bool inAnyCase);
  static void ExplainOn(GameObject& object, const String& contentReleaseId, bool inAnyCase = false);

 private:
  Task ReportExplained(String contentReleaseId, ShownHelpPages pages);  // once they have been read
};

}  // namespace velden
