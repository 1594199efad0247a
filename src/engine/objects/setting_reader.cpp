#include "engine/objects/setting_reader.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace velden {

bool ReadSetting(const Json& from, double& to) {
  if (from.is_number()) to = from.get<double>();
  return from.is_number();
}

bool IsList(const Json& json) { return json.is_array(); }

SettingReader::SettingReader(const Json& object) : _object(object) {
  if (!object.is_object()) throw std::invalid_argument("an object was expected");
}

const Json* SettingReader::Take(const char* name) {
  auto found = _object.find(name);
  if (found == _object.end()) return nullptr;
  _taken.emplace_back(name);
  return &*found;
}

SettingReader& SettingReader::ReadWith(const char* name, void* to, bool (*read)(const Json&, void*)) {
  const Json* value = Take(name);
  try {
    if (value && !read(*value, to)) throw std::invalid_argument("a value of another type was expected");
  } catch (const std::exception& error) {
    throw std::invalid_argument(std::string(name) + ": " + error.what());
  }
  return *this;
}

bool SettingReader::Done() const {
  for (auto& [name, value] : _object.items())
    if (std::ranges::find(_taken, name) == _taken.end())
      throw std::invalid_argument("\"" + name + "\" is unknown here");
  return true;
}

}  // namespace velden
