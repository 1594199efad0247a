// Plays the app from a text with one step per line, so that a developer or a script can look at any screen:
//
//   tap New Game        an element by name, by "Popup/OK", or by the text on it; waits until a touch reaches it
//   await New Game      the same without the tap
//   say here            writes "here" to the standard output, for programs that measure
//   drag List 0 300     pixels
//   type りんご
//   back
//   wait 60             frames
//   save title.png
//   quit
#pragma once
#include "engine/draw/input.h"
#include "engine/objects/fields.h"

namespace velden {

class ScriptedSteps : public Component {
 public:
  // The file named by VELDEN_STEPS; or VELDEN_SHOT=title.png, saved after VELDEN_SHOT_FRAME frames (60). Null: neither.
  static ScriptedSteps* FromEnvironment();
  static ScriptedSteps* Start(const String& text);

  void AddInputTo(FrameInput& input);  // adds this frame's scripted input to the player's
  String TakePicturePath() { return std::exchange(_picturePath, nullptr); }  // where to save this frame; null: nowhere
  bool IsOver() const { return _isOver; }
  bool HasFailed() const { return _hasFailed; }

 private:
  Task Run(String text);
  Task DoStep(String verb, String rest);
  TaskOf<Ptr<GameObject>> AwaitTouchable(String name);
  Task Touch(String name, Vector2 dragBy);
  [[noreturn]] static void ThrowExpected(const String& wanted);

  FrameInput _input;
  String _picturePath;
  bool _isOver = false, _hasFailed = false;
};

}  // namespace velden
