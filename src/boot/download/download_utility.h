// What all downloads show: progress, sizes and errors.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

class DataDownloadManager;
struct DownloadError;

struct DataDownloadUtility_ProgressInfo {
  std::int32_t FileCount = 0;
  float DownloadedCount = 0;
  float Percent() const;
};

struct DataDownloadUtility {
  using ProgressInfo = DataDownloadUtility_ProgressInfo;
  static ProgressInfo ProgressOf(Ptr<DataDownloadManager> assetManager, Ptr<DataDownloadManager> masterManager);
  static String PercentText(float progress);  // "12.5%"

  struct Size {
    String number, unit;
  };
  static Size RoundSize(std::uint64_t byteSize);  // rounds up, to B, KB or MB
  static String SizeText(std::uint64_t byteSize);

  static TaskOf<bool> ShowErrorPopup(Ref<DownloadError> errorInfo);  // false: the player is on the way to the title
};

}  // namespace velden
