#include "storage/download/master_data_local_data.h"

#include "engine/platform/platform.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "storage/local_save_manager.h"

namespace velden {

void MasterDataLocalData::Save(const String& hash, const String& appVersion) {
  Connection::state->masterDataHash = hash;
  Platform::Current().crashReports.SetKey("MasterDataHash", hash);
  LocalSaveManager::Save(FileName, Encode(New<MasterDataLocalData>(MasterDataLocalData{hash, appVersion})));
}

}  // namespace velden
