// A few numbered flags and integers in a file of their own, for settings that need no record.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

inline constexpr auto EcoSettingsFile = "user_eco_setting.dat";

class NumberedSettings {
 public:
  List<bool> flags;
  List<std::int32_t> integers;

  static Ref<NumberedSettings> Make(std::int32_t flagCount, std::int32_t integerCount);  // false and 0
  void SetFlagCount(std::int32_t count);
  void SetIntegerCount(std::int32_t count);
  void SetFlag(std::int32_t flagIndex, bool value) const;  // beyond the count: ignored
  void SetInteger(std::int32_t index, std::int32_t value) const;
  bool GetFlag(std::int32_t flagIndex) const;
  std::int32_t GetInteger(std::int32_t index) const;  // -1: beyond the count

  static Ref<NumberedSettings> Load(const String& fileName);                        // null: nothing stored
  static bool Save(const String& fileName, const Ref<NumberedSettings>& saveData);  // false: it can't
};

}  // namespace velden
