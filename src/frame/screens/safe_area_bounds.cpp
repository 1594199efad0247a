#include "frame/screens/safe_area_bounds.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(SafeAreaBounds)

void SafeAreaBounds::Fit() {
  Rect area = Interface::SafeArea();
  Vector2 screen = Interface::ScreenSize();
  transform().Stretch();
  transform().anchorMin = {area.x / screen.x, area.y / screen.y};
  transform().anchorMax = {(area.x + area.width) / screen.x, (area.y + area.height) / screen.y};
}

}  // namespace velden
