#pragma once
#include <string_view>

#include "engine/values/string.h"

namespace velden {

// The file holds the old bytes or the new ones, never a part, even if the app is killed in the middle.
bool ReplaceFile(const String& path, std::string_view bytes);

}  // namespace velden
