// For tests: a world with its own files, in which the player's can be saved.
#pragma once
#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"
#include "storage/local_save_manager.h"

namespace velden {

class Saves {
 public:
  Saves() { std::filesystem::create_directory(LocalSaveManager::SavePath().str()); }

  World world;
  TemporaryHome home;
};

}  // namespace velden
