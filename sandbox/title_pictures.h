// The first thing that a player sees.
#pragma once
#include <filesystem>

namespace velden {

void PaintTitle(const std::filesystem::path& content);

}  // namespace velden
