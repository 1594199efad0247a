// Turns content/ into what the client downloads. The same content gives the same bytes, and only what has changed is
// packed again.
#pragma once
#include <atomic>
#include <functional>
#include <map>
#include <mutex>

#include "engine/assets/pack/download_list.h"

namespace velden {

struct AssetSource;

class Packer {
 public:
  // The game's own steps of packing. They throw on an error, and may come from any thread, one at a time.
  std::function<std::string(std::string_view table, std::string_view text)> writeTable;  // the bytes of "TABLE.pack"
  std::function<void(const std::string& bundle, std::string& bytes)> finishBundle;       // before it is published
  // Checks an asset, and may give it its published form; what is wrong is added to the problems.
  std::function<void(AssetSource& asset, std::vector<std::string>& problems)> finishAsset;
  // Bundles are packed again when this changes; tables whenever the packing program does.
  std::string bundleVersion;
  std::function<void(int percent)> tellProgress;  // on the caller's thread, while bundles are packed

  explicit Packer(std::filesystem::path out) : _out(std::move(out)) {}
  // Each folder of content/ without others in it becomes a bundle, each file of content/master/ a table. Below the
  // output then lie Asset/Android/ and Master/, as the download host serves them. False: see `problems`; nothing is
  // published.
  bool Run();

  std::vector<std::string> problems;
  std::atomic<int> packedCount = 0, keptCount = 0;  // files packed now, and files that had not changed

 private:
  struct Packed {
    PublishedFile file;
    std::string key;                      // changes with what it was made from
    std::vector<std::string> references;  // texts in it that may be paths of other assets
  };
  std::vector<std::string> FoldersToPublish();
  void PackFolders(std::vector<std::string> folders);  // side by side
  Packed PackFolder(const std::string& folder, std::vector<std::string>& faults);
  void PackTable(const std::string& file);
  void PackManifest();
  const Packed* FindUnchanged(const std::string& path, const std::string& key);  // null: it must be packed anew
  Packed Write(const std::string& path, const std::string& key, const std::string& bytes,
               std::vector<std::string> references = {});
  void ReadPackedBefore();
  void WritePackedNow() const;
  std::vector<PublishedFile> FilesOf(std::string_view kind) const;

  std::filesystem::path _out;
  std::mutex _gameStepsLock;
  std::map<std::string, Packed> _packedBefore, _packedNow;  // by kind and path: "Asset/ui/common/atlas"
};

}  // namespace velden
