#include "client/testing/buildup_ways.h"

#include "engine/testing/album.h"
#include "engine/ui/canvas.h"

namespace velden {

void BuildupWays::OpenBuildup() {
  Touch("_buildupButton");
  WaitFor("_breedBuildupButton");
}

void BuildupWays::OpenBuildupEntry(const char* button) {
  OpenBuildup();
  Touch(button);
}

void BuildupWays::SkipPerformance() {
  WaitUntil([this] { return app->stage.IsShown("Sigil"); });
  Touch("_staging");
  WaitUntil([this] { return !app->stage.IsShown("_staging"); });
}

void BuildupWays::Film(const std::string& name, const Func<bool>& isOver) {
  Vector2 size = Interface::ScreenSize();
  Interface::SetScreenSize(Album::Width, Album::Height);
  int frame = 0;
  WaitUntil([&] {
    if (frame++ % 12 == 0) Album::Take("frames/" + name + "." + std::to_string(1000 + frame).substr(1));
    return isOver();
  });
  Interface::SetScreenSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

}  // namespace velden
