// Turns content/ into what the download host serves.
#pragma once
#include <filesystem>

namespace velden {

bool PublishContent(const std::filesystem::path& to);  // false: something is wrong, and was printed

}  // namespace velden
