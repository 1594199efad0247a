#include "storage/local_record.h"

#include "engine/objects/log.h"
#include "storage/local_save_manager.h"

namespace velden {

void LoadLocal(const String& name, const Codec& codec, void* record) {
  std::string bytes = LocalSaveManager::Load(name, LocalSaveManager::SavePath());
  if (bytes.empty()) return;
  try {
    Ref<void> loaded;
    DecodeValue(codec, bytes, &loaded);
    if (loaded) *static_cast<Ref<void>*>(record) = loaded;
  } catch (const std::exception& error) {
    Log::Debug(error.what());
  }
}

void SaveLocal(const String& name, const Codec& codec, const void* record) {
  try {
    LocalSaveManager::Save(name, EncodeValue(codec, record), LocalSaveManager::SavePath());
  } catch (const std::exception& error) {
    Log::Debug(error.what());
  }
}

}  // namespace velden
