// Loads a staged action together with the files of its motions, so that playing it reads nothing on the main thread.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct StagedActionAsset;

// `finished` gets null if the action is missing.
void LoadAction(const String& path, std::uint64_t lifeSpan, Action<Ref<StagedActionAsset>> finished);

}  // namespace velden
