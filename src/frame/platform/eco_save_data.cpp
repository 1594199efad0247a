#include "frame/platform/eco_save_data.h"

#include "storage/save_data_utility.h"

namespace velden {

bool EcoSaveData::Load() {
  if (_saveData) return true;
  _saveData = Utility_SaveDataUtility::Load(EcoSettingsFile);
  if (_saveData) return true;
  _saveData = Utility_SaveDataUtility::Make(0, static_cast<std::int32_t>(SaveDataType::NUM));
  return false;
}

std::int32_t EcoSaveData::GetValue(SaveDataType type) const {
  return _saveData ? _saveData->GetInteger(static_cast<std::int32_t>(type)) : INVALID_VALUE;
}

void EcoSaveData::SetValue(SaveDataType type, std::int32_t value) {
  if (!_saveData || GetValue(type) == value) return;
  _saveData->SetInteger(static_cast<std::int32_t>(type), value);
  IsDirty = true;
}

bool EcoSaveData::Save() const { return !_saveData || Utility_SaveDataUtility::Save(EcoSettingsFile, _saveData); }

}  // namespace velden
