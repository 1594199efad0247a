// Records without content, as a server sends them: their texts and lists are empty, never null.
#pragma once
#include "net/codec/codec.h"

namespace velden {

Ref<void> BlankRecord(const Codec& record);
// Makes the texts and lists that are null in a value empty, at any depth. Records that are null stay so.
void FillBlanks(const Codec& codec, void* value);

}  // namespace velden
