#include "storage/assets/asset_bundle_local_data.h"

#include "engine/platform/platform.h"
#include "net/codec/codec.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

void AssetBundleLocalData::Save(const String& hush) {
  VeldenManager::state->AssetBundleHash = hush;
  Platform::Current().crashReports.SetKey("AssetBundleHash", hush);
  LocalSaveManager::Save(FileName, Encode(New<AssetBundleLocalData>(AssetBundleLocalData{hush})));
}

}  // namespace velden
