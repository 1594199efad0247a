#include "storage/save_data_utility.h"

#include "engine/objects/log.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {

template <class T>
static bool HasPlace(const List<T>& list, std::int32_t index) {
  return !list.IsNull() && index >= 0 && index < list.Count();
}

Ref<Utility_SaveDataUtility> Utility_SaveDataUtility::Make(std::int32_t flagLength, std::int32_t intLength) {
  auto made = New<Utility_SaveDataUtility>();
  made->SetLengthFlag(flagLength);
  made->SetLengthInteger(intLength);
  return made;
}
void Utility_SaveDataUtility::SetLengthFlag(std::int32_t length) { flags = List<bool>(List<bool>::Items(length)); }
void Utility_SaveDataUtility::SetLengthInteger(std::int32_t length) {
  integers = List<std::int32_t>(List<std::int32_t>::Items(length));
}

void Utility_SaveDataUtility::SetFlag(std::int32_t flagIndex, bool value) const {
  if (HasPlace(flags, flagIndex)) flags[flagIndex] = value;
}
void Utility_SaveDataUtility::SetInteger(std::int32_t index, std::int32_t value) const {
  if (HasPlace(integers, index)) integers[index] = value;
}
bool Utility_SaveDataUtility::GetFlag(std::int32_t flagIndex) const {
  return HasPlace(flags, flagIndex) && flags[flagIndex];
}
std::int32_t Utility_SaveDataUtility::GetInteger(std::int32_t index) const {
  return HasPlace(integers, index) ? integers[index] : -1;
}

Ref<Utility_SaveDataUtility> Utility_SaveDataUtility::Load(const String& fileName) {
  std::string bytes = LocalSaveManager::Load(fileName, LocalSaveManager::SavePath());
  if (bytes.empty()) return nullptr;
  try {
    return Decode<Utility_SaveDataUtility>(bytes);
  } catch (const std::exception&) {
    Log::Warning("FlagSetSaveData.Load : Failed to load");
    return nullptr;
  }
}

bool Utility_SaveDataUtility::Save(const String& fileName, const Ref<Utility_SaveDataUtility>& saveData) {
  try {
    LocalSaveManager::Save(fileName, Encode(saveData), LocalSaveManager::SavePath());
    return true;
  } catch (const std::exception&) {
    Log::Warning("FlagSetSaveData.Load : Failed to save");
    return false;
  }
}

}  // namespace velden
