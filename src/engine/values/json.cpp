#include "engine/values/json.h"

#include <nlohmann/json.hpp>

namespace velden {

Ref<const Json> ParseJson(std::string_view text) {
  return New<Json>(Json::parse(text, [](int depth, Json::parse_event_t, Json&) {
    if (depth > 400) throw std::runtime_error("more than 400 levels inside each other");
    return true;
  }));
}

}  // namespace velden
