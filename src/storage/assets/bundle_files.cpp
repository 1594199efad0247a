#include "storage/assets/bundle_files.h"

#include <filesystem>

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/download/download_settings.h"

namespace velden {
namespace fs = std::filesystem;

String BundleFiles::DownloadFolder() { return DownloadSettingAsset().SaveRootPath(); }

String BundleFiles::GetFilePath(const String& bundleName, ContentSource source) {
  if (source == ContentSource::DOWNLOADED) return DownloadFolder() + bundleName;
  if (source != ContentSource::SHIPPED) return nullptr;
  return Format("{0}/Tutorial_Asset/{1}/{2}", Platform::Current().paths.shipped, AssetBundleManager::GetPlatformName(),
                bundleName);
}

bool BundleFiles::IsDownloaded(const String& assetName) {
  std::error_code error;
  return fs::is_regular_file((DownloadFolder() + assetName).str(), error);
}

void BundleFiles::DeleteDownloads() { Utility::DeleteContents(DownloadFolder()); }

bool BundleFiles::DeleteLegacyFiles() {
  bool isClean = true;
  for (const String& name : DownloadSettingAsset().LegacyFiles()) {
    try {
      fs::path file = (DownloadFolder() + name).str(), folder = file.parent_path();
      if (fs::is_regular_file(file)) fs::remove(file);
      if (fs::is_directory(folder) && fs::is_empty(folder)) fs::remove(folder);
    } catch (const fs::filesystem_error&) {
      isClean = false;
    }
  }
  return isClean;
}

}  // namespace velden
