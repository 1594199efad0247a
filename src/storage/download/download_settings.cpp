#include "storage/download/download_settings.h"

#include "engine/platform/platform.h"
#include "frame/velden_manager.h"

namespace velden {

// A developer's connection has downloads of its own.
static String DownloadFolder(const char* name) {
  const String& host = VeldenManager::state->hostName;
  return Format("{0}/{1}{2}/", Platform::Current().paths.persistent, host.IsNullOrEmpty() ? host : host + "_", name);
}

String DownloadSettingAsset::SaveRootPath() const { return DownloadFolder("DL_Asset"); }

List<String> DownloadSettingAsset::LegacyFiles() const {
  return {"ui/commonfont/atlas/spriteatlas",
          "ui/gacha/atlas/spriteatlas",
          "ui/menu/atlas/spriteatlas",
          "ui/observationbanner/100/atlas/spriteatlas",
          "ui/observationteam/atlas/spriteatlas",
          "ui/tips/atlas/spriteatlas",
          "ui/tower"};
}

}  // namespace velden
