#include "storage/numbered_settings.h"

#include "engine/objects/log.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {

template <class T>
static bool HasIndex(const List<T>& list, std::int32_t index) {
  return !list.IsNull() && index >= 0 && index < list.Count();
}

Ref<NumberedSettings> NumberedSettings::Make(std::int32_t flagCount, std::int32_t integerCount) {
  auto made = New<NumberedSettings>();
  made->SetFlagCount(flagCount);
  made->SetIntegerCount(integerCount);
  return made;
}
void NumberedSettings::SetFlagCount(std::int32_t count) { flags = List<bool>(List<bool>::Items(count)); }
void NumberedSettings::SetIntegerCount(std::int32_t count) {
  integers = List<std::int32_t>(List<std::int32_t>::Items(count));
}

void NumberedSettings::SetFlag(std::int32_t flagIndex, bool value) const {
  if (HasIndex(flags, flagIndex)) flags[flagIndex] = value;
}
void NumberedSettings::SetInteger(std::int32_t index, std::int32_t value) const {
  if (HasIndex(integers, index)) integers[index] = value;
}
bool NumberedSettings::GetFlag(std::int32_t flagIndex) const { return HasIndex(flags, flagIndex) && flags[flagIndex]; }
std::int32_t NumberedSettings::GetInteger(std::int32_t index) const {
  return HasIndex(integers, index) ? integers[index] : -1;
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
