#pragma once
#include <string_view>

namespace velden {

// A type's name without its namespace: "MasterRider".
template <class T>
constexpr std::string_view NameOfType() {
  std::string_view name = __PRETTY_FUNCTION__;  // ... [T = velden::MasterRider]
  name = name.substr(name.find_last_of(" :") + 1);
  return name.substr(0, name.size() - 1);
}

}  // namespace velden
