#include "storage/local_record.h"

#include "engine/objects/log.h"
#include "storage/local_save_manager.h"

namespace velden {

Ref<void> ReadLocalRecord(const String& name, const Codec& codec) {
  Ref<void> record;
  std::string bytes = LocalSaveManager::Load(name, LocalSaveManager::SavePath());
  if (bytes.empty()) return record;
  try {
    DecodeValue(codec, bytes, &record);
  } catch (const std::exception& error) {
    Log::Debug(error.what());
  }
  return record;
}

bool WriteLocalRecord(const String& name, const Codec& codec, const Ref<void>& record) {
  try {
    LocalSaveManager::Save(name, EncodeValue(codec, &record), LocalSaveManager::SavePath());
    return true;
  } catch (const std::exception& error) {
    Log::Debug(error.what());
    return false;
  }
}

}  // namespace velden
