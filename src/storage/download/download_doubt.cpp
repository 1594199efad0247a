#include "storage/download/download_doubt.h"

#include "master/loading.h"
#include "storage/local_save_manager.h"

namespace velden {

static const DoorWay doubt(DoubtDownloads, DownloadDoubt::Note);

static constexpr auto DoubtFile = "downloadDoubt.dat";

bool DownloadDoubt::Exists() { return LocalSaveManager::Exists(DoubtFile); }
void DownloadDoubt::Note() {
  if (!Exists()) LocalSaveManager::SaveMark(DoubtFile, "?");
}
void DownloadDoubt::Clear() {
  if (Exists()) LocalSaveManager::Delete(DoubtFile);
}

}  // namespace velden
