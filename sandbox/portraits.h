#pragma once
#include <filesystem>

namespace velden {

void PaintPortraits(const std::filesystem::path& content);  // riders, tavrins, eggs and items, as small pictures

}  // namespace velden
