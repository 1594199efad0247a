#include "storage/download/damaged_download_mark.h"

#include "master/loading.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

// For damaged tables. AssetBundleManager does the same for bundles.
static const DoorWay doubt(NoteDamagedDownload, [] {
  DamagedDownloadMark::Set();
  AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, true);
});

static constexpr auto MarkFile = "downloadDoubt.dat";

bool DamagedDownloadMark::Exists() { return LocalSaveManager::Exists(MarkFile); }
void DamagedDownloadMark::Set() {
  if (!Exists()) LocalSaveManager::TrySave(MarkFile, "?");
}
void DamagedDownloadMark::Clear() {
  if (Exists()) LocalSaveManager::Delete(MarkFile);
}

}  // namespace velden
