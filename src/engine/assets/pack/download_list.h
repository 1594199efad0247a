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

// The bytes of "HashCheckData.dat". Client and server compare its digest to prove a download complete. Ordered by
// the paths' bytes, the opening movie first.
std::string HashCheckBytes(std::vector<PublishedFile> files);
std::string FileListBytes(const std::vector<PublishedFile>& files);  // "DlFileList.dat"

// Lays out `root` for the download host: DlListInfo.json, and beside it this version's folder with its list and files,
// taken from `from`. The version comes from the content; what `root` held before is gone afterwards.
void Publish(const std::vector<PublishedFile>& files, const std::filesystem::path& from,
             const std::filesystem::path& root);

}  // namespace velden
