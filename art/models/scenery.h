// What stands on a stage. Each piece is made at the origin, facing ahead; the stage places it and bakes its light.
#pragma once

#include <random>

#include "makers.h"

namespace figures::scenery {

// Random numbers that are the same on every machine.
class Dice {
 public:
  float Random(float from, float to) { return from + (to - from) * (_engine() % 10000) / 10000.f; }

 private:
  std::minstd_rand _engine{11};
};

// Between -1 and 1, changing about once a meter.
float Waves(vec3 p);

Mesh Tree(vec3 crown, size_t triangles, Dice& dice);
Mesh Pine(vec3 needles, bool hasSnow);
Mesh Bush(vec3 color, Dice& dice);
Mesh Rock(vec3 color, Dice& dice);
Mesh Cloud(const Looks& looks, Dice& dice);
Mesh Mountain(const Looks& looks, float height, Dice& dice);
Mesh Tuft(vec3 grass, Dice& dice);
Mesh Flower(vec3 color);
Mesh Clump(vec3 grass, Dice& dice);
Mesh Posy(vec3 color, Dice& dice);
Mesh Stones(vec3 color, Dice& dice);
Mesh Rubble(vec3 color, Dice& dice);
Mesh Leaf(vec3 color);
Mesh Shell(vec3 color);
Mesh Starfish(vec3 color);
Mesh Shards(vec3 color, Dice& dice);
Mesh Mushroom(vec3 cap);
Mesh Crystals(vec3 color, Dice& dice);
Mesh Dripstone(vec3 color, Dice& dice);
Mesh Pillar(vec3 stone, float height);
Mesh House(vec3 roof, Dice& dice);
Mesh Tower(float height, vec3 wall, vec3 roof);
Mesh Windmill(Dice& dice);
Mesh Boat(vec3 sail);

}  // namespace figures::scenery
