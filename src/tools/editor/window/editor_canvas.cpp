// A larger window shows more rows; its letters grow too, but more slowly.
#include <algorithm>
#include <cmath>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

class EditorCanvas : public Component {
 public:
  void Created() override { _usual = Get<Canvas>()->referenceSize; }
  void Update() override {
    constexpr Vector2 UsualWindow{1024, 768};
    Vector2 screen = Interface::ScreenSize();
    float grown = std::max(1.f, std::min(screen.x / UsualWindow.x, screen.y / UsualWindow.y));
    Get<Canvas>()->referenceSize = _usual * std::sqrt(grown);
  }

 private:
  Vector2 _usual;
};
VELDEN_COMPONENT(EditorCanvas)

}  // namespace velden
