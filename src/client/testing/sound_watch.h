// Finds sounds that go on after their scene has been left, and a mix that isn't the scene's own. Create it together
// with the world to watch.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/values/ref.h"

namespace velden {

class SoundWatch {
 public:
  SoundWatch();
  std::vector<std::string> Faults() const;  // none while sounds of the previous scene may still be fading

 private:
  struct SceneChange {
    std::uint64_t lastVoiceBefore = 0;  // the last one that the previous scene started
    double leftAt = 0;
  };
  Ref<SceneChange> _change = New<SceneChange>();
};

}  // namespace velden
