// For tests: a game at a given time, with files of its own.
#pragma once
#include "basics/utility.h"
#include "engine/testing/temporary_home.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

class Game {
 public:
  Game() { std::filesystem::create_directory(LocalSaveManager::SavePath().str()); }

  World world;
  TemporaryHome home;
  VeldenState& state = *VeldenManager::state;

  void SetServerTime(std::uint64_t unixSeconds) { Utility::SetServerTime(unixSeconds); }
};

}  // namespace velden
