// Turns content/ into what the download host serves; in the folder "shipped" lies what the app brings along.
#pragma once
#include <filesystem>
#include <string>

namespace velden {

// False: something is wrong, and was printed. `version` is the Packer's bundleVersion.
bool PublishContent(const std::filesystem::path& to, const std::string& version);

}  // namespace velden
