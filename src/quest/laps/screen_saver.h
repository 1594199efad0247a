// The overlay that lies over battles and their results while an auto lap runs.
#pragma once

namespace velden {

struct ScreenSaverModalController {
  static void Raise() {}  // TODO: show the overlay, the kept one or a new one.
};

}  // namespace velden
