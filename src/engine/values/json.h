#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string_view>

#include "engine/values/ref.h"

namespace velden {

using Json = nlohmann::ordered_json;

// Throws a std::exception that names line and column. Limits the depth, because Json is processed recursively.
Ref<const Json> ParseJson(std::string_view text);

}  // namespace velden
