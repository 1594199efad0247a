// The illustrated pages with which a screen explains itself: once on this device, and again for its help button.
//
//   ContentFirstViewTutorial::ContentFirstViewTutorialExec(EnumTutorialFirstViewScene::RAID);
#pragma once
#include "engine/values/callback.h"
#include "master/system/content_release.h"

namespace velden {

// `endAction` is called when the pages have closed, and at once where there are none.
struct ContentFirstViewTutorial {
  using Kind = EnumTutorialFirstViewScene;

  // A kind that has been seen shows nothing, and calls nothing back.
  static void ContentFirstViewTutorialExec(Kind kind, Action<> endAction = {});
  static bool IsAlreadyExecContentFirstViewTutorial(Kind kind);
  static void ForceAlreadyReadContentFirstViewTutorialSave(Kind kind);

  // These record nothing.
  static void ContentViewTutorialExec(Kind kind, Action<> endAction = {});
  static void ContentViewTutorialExec(const String& contentExplanation, Action<> endAction = {});
};

}  // namespace velden
