#pragma once
#include "engine/objects/world.h"
#include "engine/values/dictionary.h"

namespace velden {

// How long loaded assets stay in memory.
struct LifeSpan {
  // A bit for each folder of scenes that need the asset. Combined with these, UNTIL_FOLDER_CHANGES means nothing, and
  // UNTIL_SCENE_CHANGES means that the asset doesn't outlast a change of scene within a folder.
  enum Flag : std::uint64_t {
    UNTIL_FOLDER_CHANGES = 1,
    LOGO = 1 << 1,
    TITLE = 1 << 2,
    HOME = 1 << 3,
    QUEST = 1 << 4,
    LOADING = 1 << 5,
    BATTLE = 1 << 6,
    DISASTER = 1 << 7,
    SHOP = 1 << 8,
    TOWER = 1 << 9,
    ROSTER = 1 << 10,
    GACHA = 1 << 12,
    MENU = 1 << 13,
    ARENA = 1 << 18,
    UNTIL_SCENE_CHANGES = 1 << 29,
    FOREVER = 1 << 30,
    IN_BATTLES = BATTLE | ARENA,
  };
  static Dictionary<String, std::uint64_t>& FlagsByFolder();  // by the folder's name
};

}  // namespace velden
