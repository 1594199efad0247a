// How much the opening of a presentation promises. The servers score the results; the client chooses a pattern at
// random, by weights that depend on the score.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct MasterGachaEffectRecord;

// `roll` is random, from 0 to 1. Null: no band covers the score, or its weights don't reach `roll`.
Ref<MasterGachaEffectRecord> ChooseOpeningPattern(float effectScore, float roll);

}  // namespace velden
