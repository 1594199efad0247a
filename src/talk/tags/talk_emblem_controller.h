// The emblem in a talk's item frame.
// TODO: show it.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TalkEmblemController : public Component {
 public:
  void Visble() {}
  void Invisible() {}
};

}  // namespace velden
