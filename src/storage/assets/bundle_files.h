// Where the asset bundles lie on the device.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class ContentSource : std::int32_t;

struct BundleFiles {
  static String DownloadFolder();                                             // the download folder, with its final "/"
  static String GetFilePath(const String& bundleName, ContentSource source);  // null: no such root
  static bool IsDownloaded(const String& assetName);
  static void DeleteDownloads();
  static bool DeleteLegacyFiles();  // what older versions left; false: something is still there
};

}  // namespace velden
