// For tests: a game at a given time, with files of its own.
#pragma once
#include "basics/utility.h"
#include "state/velden_manager.h"
#include "storage/testing/saves.h"

namespace velden {

class Game : public Saves {
 public:
  VeldenState& state = *VeldenManager::state;

  void SetServerTime(std::uint64_t unixSeconds) { Utility::SetServerTime(unixSeconds); }
};

}  // namespace velden
