// A mark on the device: a downloaded file can't be read. The title then compares all files with their digests, and
// downloads again those that differ.
#pragma once

namespace velden {

struct DamagedDownloadMark {
  static bool Exists();
  static void Set();
  static void Clear();
};

}  // namespace velden
