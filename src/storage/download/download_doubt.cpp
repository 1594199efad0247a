#include "storage/download/download_doubt.h"

#include "master/loading.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

// Of a table. A damaged bundle does the same by itself.
static const DoorWay doubt(DoubtDownloads, [] {
  DownloadDoubt::Note();
  AssetBundleManager::SetFlag(AssetBundleManager::SaveDataType::LOAD_WARNING, true);
});

static constexpr auto DoubtFile = "downloadDoubt.dat";

bool DownloadDoubt::Exists() { return LocalSaveManager::Exists(DoubtFile); }
void DownloadDoubt::Note() {
  if (!Exists()) LocalSaveManager::SaveMark(DoubtFile, "?");
}
void DownloadDoubt::Clear() {
  if (Exists()) LocalSaveManager::Delete(DoubtFile);
}

}  // namespace velden
