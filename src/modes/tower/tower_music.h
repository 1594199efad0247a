// The tower's music and its jingles. The table of the scenes' music says only "the tower's" for its scenes.
#pragma once
#include <cstdint>

namespace velden {

struct TowerMusic {
  static std::int32_t OfFloor(std::uint32_t floor);
  static void Play(std::int32_t music, std::int32_t snapshot = 0);          // at once, and in each of its scenes
  static void SetForScenes(std::int32_t music, std::int32_t snapshot = 0);  // from the next scene on
  static void SetForRaid();                                                 // the raid's, in all of them but the climb

  static void LoadJingles();  // for this scene
  static void PlayJingle(std::int32_t jingle);
};

}  // namespace velden
