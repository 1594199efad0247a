// What tells one kind of download from another.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct DownloadSettingAsset {
  static constexpr auto target = "Android";  // whose bundles these are
  String SaveRootPath() const;               // the folder on the device, with its final "/"
  List<String> LegacyFiles() const;          // in it, from older versions
};

}  // namespace velden
