// The device, and the app's folders on it.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct AppPaths {  // without a slash at the end; missing ones are made at the launch
  String persistent, cache;
  String shipped;  // the packed files that came with the app

  // Below $VELDEN_HOME if that is set, or else in the player's own folders.
  static AppPaths Find();
};

struct Device {
  String platform = "Android";  // what the servers know this client as
  String model, system;         // "ThinkPad X1", "Debian GNU/Linux 12 (bookworm)"
  String graphics;              // known once there is a window
  String id;                    // the same in every run; differs from app to app
  String language;              // "ja"
  std::int32_t memoryMegabytes = 0;
  float dotsPerInch = 300;  // with this value, a web view's margins are in pixels of the screen
  std::int32_t processorCount = 1;

  static Device Find();
};

std::int64_t AllocatedBytes();  // of the whole app, without graphics memory

struct DiskSpace {
  std::uint64_t availableBlocks = 0, blockSize = 0;
  std::uint64_t Bytes() const { return availableBlocks * blockSize; }

  static DiskSpace At(const String& path);  // zeros if the path leads nowhere
};

}  // namespace velden
