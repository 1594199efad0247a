// The lists by which clients learn what there is to download.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

struct PublishedFile {
  std::string path;    // "ui/common/atlas"
  std::string digest;  // DigestText of its bytes
  std::uint32_t size = 0;
};

// The bytes of "HashCheckData.dat". Client and server compare its digest to check that a download is complete. Files
// are ordered by the bytes of their paths, except that the opening movie comes first.
std::string HashCheckBytes(std::vector<PublishedFile> files);
std::string FileListBytes(const std::vector<PublishedFile>& files);  // "DlFileList.dat"

// Fills `root` for the download host: DlListInfo.json, and beside it this version's folder with its list and the files,
// taken from `from`. The version comes from the content. Whatever `root` held before is removed.
void Publish(const std::vector<PublishedFile>& files, const std::filesystem::path& from,
             const std::filesystem::path& root);

}  // namespace velden
