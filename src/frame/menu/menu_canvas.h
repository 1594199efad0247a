// What the header and the footers share: canvases that outlive the scenes, drawn by the interface's camera.
#pragma once
#include "engine/objects/world.h"

namespace velden {

GameObject& CreateResidentCanvas(const String& path, const String& name);

// After a change of scene: makes "EventSystem" and "UICamera" where they are missing, and puts the canvas on the
// camera.
void AdjustResidentCanvas(const GameObject& canvas, std::int32_t sortingOrder);

// Calls its handler at each change of the active scene, from Start to Stop.
class SceneChangeWatch {
 public:
  SceneChangeWatch() = default;
  SceneChangeWatch(const SceneChangeWatch&) = delete;
  void Start(Action<Scene, Scene> handler);
  void Stop();

 private:
  Action<Scene, Scene> _handler;
};

}  // namespace velden
