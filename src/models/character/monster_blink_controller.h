// Opens and closes a monster's eyelids.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class MonsterBlinkController : public Component {
 public:
  void StartBlinkCoroutine() {}        // TODO: start the blink timer.
  void StopBlink(bool /*isClose*/) {}  // TODO: end the timer, and hold the lids closed or open.
};

}  // namespace velden
