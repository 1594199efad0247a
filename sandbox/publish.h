// Turns content/ into what the download host serves; in the folder "shipped" lies what the app brings along.
#pragma once
#include <filesystem>

namespace velden {

bool PublishContent(const std::filesystem::path& to);  // false: something is wrong, and was printed

}  // namespace velden
