// Reads the members of a JSON object into a record:
//
//   bool ReadSetting(const Json& from, Light& to) {
//     return SettingReader(from).Read("color", to.color).Read("lamps", to.lamps).Done();
//   }
//
// A missing member keeps its default. A member with the wrong type, or one that nobody reads, throws
// std::invalid_argument, which names its path.
#pragma once
#include <string>
#include <vector>

#include "engine/objects/fields.h"

namespace velden {

bool ReadSetting(const Json& from, double& to);
bool IsList(const Json& json);

template <class T>
bool ReadSetting(const Json& from, std::vector<T>& to);

// A record that is shared, or that may be absent.
template <class T>
  requires std::is_default_constructible_v<T>
bool ReadSetting(const Json& from, Ref<T>& to) {
  auto record = New<std::remove_const_t<T>>();
  if (!ReadSetting(from, *record)) return false;
  to = record;
  return true;
}

template <class T>
bool ReadSetting(const Json& from, std::vector<T>& to) {
  if (!IsList(from)) return false;
  to.clear();
  for (int i = 0; i < CountOf(from); ++i)
    if (!ReadSetting(ItemOf(from, i), to.emplace_back())) return false;
  return true;
}

class SettingReader {
 public:
  explicit SettingReader(const Json& object);

  template <class T>
  SettingReader& Read(const char* name, T& to) {
    return ReadWith(name, &to,
                    [](const Json& from, void* value) { return ReadSetting(from, *static_cast<T*>(value)); });
  }
  const Json* Take(const char* name);  // to read by hand; null: absent
  bool Done() const;                   // throws if there are members that nobody has read; else true

 private:
  SettingReader& ReadWith(const char* name, void* to, bool (*read)(const Json&, void*));
  const Json& _object;
  std::vector<std::string_view> _taken;
};

}  // namespace velden
