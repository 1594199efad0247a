// Records as a server sends them that has nothing to tell: every text and every list is there, and empty.
#pragma once
#include "net/codec/codec.h"

namespace velden {

Ref<void> BlankRecord(const Codec& record);

}  // namespace velden
