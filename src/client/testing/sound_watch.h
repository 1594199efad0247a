// Tells what still sounds of a scene that has been left, and where the mix is not the scene's. It watches a world from
// its making on.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/values/ref.h"

namespace velden {

class SoundWatch {
 public:
  SoundWatch();
  std::vector<std::string> Faults() const;  // none while the sounds of the last change may still fade

 private:
  struct Change {
    std::uint64_t lastVoice = 0;  // of the scene before
    double moment = 0;
  };
  Ref<Change> _change = New<Change>();
};

}  // namespace velden
