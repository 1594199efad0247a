#include "frame/platform/eco_save_data.h"

#include "storage/numbered_settings.h"

namespace velden {

bool EcoSaveData::Load() {
  if (_saveData) return true;
  _saveData = NumberedSettings::Load(EcoSettingsFile);
  if (_saveData) return true;
  _saveData = NumberedSettings::Make(0, static_cast<std::int32_t>(SaveDataType::COUNT));
  return false;
}

std::int32_t EcoSaveData::GetValue(SaveDataType type) const {
  return _saveData ? _saveData->GetInteger(static_cast<std::int32_t>(type)) : InvalidValue;
}

void EcoSaveData::SetValue(SaveDataType type, std::int32_t value) {
  if (!_saveData || GetValue(type) == value) return;
  _saveData->SetInteger(static_cast<std::int32_t>(type), value);
  IsDirty = true;
}

bool EcoSaveData::Save() const { return !_saveData || NumberedSettings::Save(EcoSettingsFile, _saveData); }

}  // namespace velden
