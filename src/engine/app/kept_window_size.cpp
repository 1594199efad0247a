#include "engine/app/kept_window_size.h"

#include <cstdio>

#include "engine/objects/log.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"

namespace velden {

static String SizeFilePath() { return AppPaths::Find().persistent + "/window.txt"; }

std::optional<WindowSize> KeptWindowSize::Load() {
  WindowSize size{};
  auto text = ReadFile(SizeFilePath());
  bool isWhole = text && std::sscanf(text->c_str(), "%5dx%5d", &size.width, &size.height) == 2;
  return isWhole && size.width > 0 && size.height > 0 ? std::optional(size) : std::nullopt;
}

void KeptWindowSize::Save(const WindowSize& size) {
  if (!ReplaceFile(SizeFilePath(), Format("{0}x{1}\n", size.width, size.height).view()))
    Log::Warning("the window's size can't be kept");
}

}  // namespace velden
