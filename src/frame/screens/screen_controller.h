// The base of nearly every screen, scene and modal.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

// Scenes derive from CoveredScene (frame/scenes/covered_scene.h).
class ScreenController : public Component {
 public:
  virtual void Initialize() {}   // once, when it is created
  virtual void Setup() {}        // once, before its first frame
  virtual void UpdateFrame() {}  // each frame after the first
  virtual void CleanUp() {}      // once, when it is destroyed

  // These run tasks behind the touch blocker: all at once, then the callback; the same on `owner`; one after another.
  Task RunTogether(Tasks tasks, Action<> finishedCallback);
  Task RunTogether(Ptr<Component> owner, Tasks tasks, Action<> finishedCallback);
  Task RunInTurn(Tasks tasks, Action<> finishedCallback);

  void Created() override;
  void FirstFrame() override;
  void Update() override;
  void Destroyed() override;

 private:
  bool _isBegun = false;
};

}  // namespace velden
