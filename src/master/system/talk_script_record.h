#pragma once
#include "engine/values/string.h"

namespace velden {

// A talk script's file: EncodePacked and DecodePacked (net/codec/packed.h).
struct MasterTalkScriptRecord {
  String TalkScript;
};

}  // namespace velden
