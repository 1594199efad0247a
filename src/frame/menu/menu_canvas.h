// What the header and the footers share: canvases that outlive the scenes, drawn by the interface's camera.
#pragma once
#include "engine/objects/world.h"

namespace velden {

GameObject& CreateResidentCanvas(const String& path, const String& name);

// After a change of scene: makes "EventSystem" and "UICamera" where they are missing, and puts the canvas on the
// camera.
void AdjustResidentCanvas(const GameObject& canvas, std::int32_t sortingOrder);

}  // namespace velden
