// What the scenes that show talks without the game have in common: they read the content as it lies, and take the
// story's player away again.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TalkCheckScene : public Component {
 public:
  void Created() override;
  void Destroyed() override;

 private:
  bool _readContent = false;  // as it was before
};

}  // namespace velden
