// A mark on the device: some of what was downloaded can't be read. The title then compares all files with their
// digests, and fetches again what differs.
#pragma once

namespace velden {

struct DamagedDownloadMark {
  static bool Exists();
  static void Set();
  static void Clear();
};

}  // namespace velden
