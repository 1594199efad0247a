#include "storage/assets/asset_bundle_local_data.h"

#include "engine/platform/platform.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "storage/local_save_manager.h"

namespace velden {

void AssetBundleLocalData::Save(const String& hash) {
  Connection::state->assetBundleHash = hash;
  Platform::Current().crashReports.SetKey("AssetBundleHash", hash);
  LocalSaveManager::Save(FileName, Encode(New<AssetBundleLocalData>(AssetBundleLocalData{hash})));
}

}  // namespace velden
