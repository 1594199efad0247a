// The performance settings as this device remembers them.
#pragma once
#include "engine/values/enums.h"

namespace velden {

class NumberedSettings;

class EcoSaveData {
 public:
  VELDEN_ENUM_IN(SaveDataType, RESOLUTION, FRAME_RATE, DEVICE_MEASURED, DEFAULT_RESOLUTION, COUNT)
  static constexpr std::int32_t InvalidValue = -1;

  bool Load();  // false: nothing was stored, and all values are 0
  std::int32_t GetValue(SaveDataType type) const;
  void SetValue(SaveDataType type, std::int32_t value);
  bool Save() const;
  bool IsDirty = false;

 private:
  Ref<NumberedSettings> _saveData;
};

}  // namespace velden
