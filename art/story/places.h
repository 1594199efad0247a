// The stages at any time of day, and the great places in which no battle is fought.
#pragma once

#include "art/models/cast.h"

namespace figures {

// What a time of day changes on a stage: the colors of its sky, and the light on everything else.
struct Hour {
  const char *haze = nullptr, *zenith = nullptr, *light = nullptr;  // null: the stage's own
  float saturation = 1;
  bool hasStars = false;
};
inline constexpr Hour Day, Evening{"FFC488", "7468B8", "FFCCAD"}, Dawn{"FFE2C0", "7CA8E8", "FFEDE0"};
inline constexpr Hour Night{"5C64A8", "101848", "5C70B8", .85f, true};

Model StageAt(const Cast& cast, const std::string& id, const Hour& hour);

// `size` is that of the straight part, below the round one.
Mesh Archway(vec3 size, vec3 color);

Picture TowerInTheValley(const Cast& cast, const Studio::View& view, ivec2 size);
Picture TowerAlone();      // from its foot to the star on its roof, with nothing behind it
Picture RoofUnderStars();  // where the tower's hundred floors end
Picture TowerWall();       // from inside
Picture TowerStep();
Picture ArenaAtDusk();  // full of people

}  // namespace figures
