// Makes models from their lines in cast.json.
#pragma once

#include "model.h"
#include "shapes.h"

namespace figures {

Model Rider(const Looks& looks);
// The skeleton of a rider of standard height, for which the clips are made.
Model RiderSkeleton();

enum class Variant { TAVRIN, ENEMY };
Model Beast(const Looks& looks, Variant variant);
Model Egg(const Looks& looks);

// It is gripped at its origin, and points ahead.
Model Weapon(const Looks& looks);
// Its seat is its origin. The game enlarges it by SaddleScale.
Model Saddle(const Looks& looks);
constexpr float SaddleScale = 1.35f;

Model Stage(const Looks& looks);

}  // namespace figures
