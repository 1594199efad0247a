#include "storage/numbered_settings.h"

#include "engine/objects/log.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {

template <class T>
static bool HasPlace(const List<T>& list, std::int32_t index) {
  return !list.IsNull() && index >= 0 && index < list.Count();
}

Ref<NumberedSettings> NumberedSettings::Make(std::int32_t flagLength, std::int32_t intLength) {
  auto made = New<NumberedSettings>();
  made->SetFlagCount(flagLength);
  made->SetIntegerCount(intLength);
  return made;
}
void NumberedSettings::SetFlagCount(std::int32_t length) { flags = List<bool>(List<bool>::Items(length)); }
void NumberedSettings::SetIntegerCount(std::int32_t length) {
  integers = List<std::int32_t>(List<std::int32_t>::Items(length));
}

void NumberedSettings::SetFlag(std::int32_t flagIndex, bool value) const {
  if (HasPlace(flags, flagIndex)) flags[flagIndex] = value;
}
void NumberedSettings::SetInteger(std::int32_t index, std::int32_t value) const {
  if (HasPlace(integers, index)) integers[index] = value;
}
bool NumberedSettings::GetFlag(std::int32_t flagIndex) const { return HasPlace(flags, flagIndex) && flags[flagIndex]; }
std::int32_t NumberedSettings::GetInteger(std::int32_t index) const {
  return HasPlace(integers, index) ? integers[index] : -1;
}

Ref<NumberedSettings> NumberedSettings::Load(const String& fileName) {
  std::string bytes = LocalSaveManager::Load(fileName, LocalSaveManager::SavePath());
  if (bytes.empty()) return nullptr;
  try {
    return Decode<NumberedSettings>(bytes);
  } catch (const std::exception&) {
    Log::Warning("NumberedSettings.Load : Failed to load");
    return nullptr;
  }
}

bool NumberedSettings::Save(const String& fileName, const Ref<NumberedSettings>& saveData) {
  try {
    LocalSaveManager::Save(fileName, Encode(saveData), LocalSaveManager::SavePath());
    return true;
  } catch (const std::exception&) {
    Log::Warning("NumberedSettings.Save : Failed to save");
    return false;
  }
}

}  // namespace velden
