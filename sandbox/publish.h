// Turns content/ into what the download host serves. The folder "shipped" has what comes with the app.
#pragma once
#include <filesystem>
#include <string>

namespace velden {

// False: something is wrong, and was printed. `version` is the Packer's bundleVersion.
bool PublishContent(const std::filesystem::path& to, const std::string& version);

}  // namespace velden
