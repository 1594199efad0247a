// The device and the app's place on it.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct AppPaths {  // without a slash at the end; the launch makes what is missing
  String persistent, cache;
  String shipped;  // the packed files that came with the app

  // In the player's own folders, or below $VELDEN_HOME where that is set.
  static AppPaths Find();
};

struct Device {
  String platform = "Android";  // what the servers know this client as
  String model, system;         // "ThinkPad X1", "Debian GNU/Linux 12 (bookworm)"
  String graphics;              // known once there is a window
  String id;                    // the same in every run, for this app only
  String language;              // "ja"
  std::int32_t memoryMegabytes = 0;
  float dotsPerInch = 300;  // at which a web view counts in the pixels of the screen, as the desktop's does
  std::int32_t processorCount = 1;

  static Device Find();
};

std::int64_t AllocatedBytes();  // by the whole app; graphics memory not counted

struct DiskSpace {
  std::uint64_t availableBlocks = 0, blockSize = 0;
  std::uint64_t Bytes() const { return availableBlocks * blockSize; }

  static DiskSpace At(const String& path);  // nothing where the path leads nowhere
};

}  // namespace velden
