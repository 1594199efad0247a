// How much the opening of a presentation promises. The servers score the results; the client chooses a pattern at
// random, by weights that depend on the score.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct MasterGachaEffectRecord;

// `chance` lies between 0 and 1. Null: no band covers the score, or its weights do not reach the chance.
Ref<MasterGachaEffectRecord> ChooseOpeningPattern(float effectScore, float chance);

}  // namespace velden
