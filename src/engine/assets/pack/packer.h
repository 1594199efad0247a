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
  // The game's own packing steps. They throw on an error. They are called from any thread, but one at a time.
  std::function<std::string(std::string_view table, std::string_view text)> writeTable;  // the bytes of "TABLE.pack"
  std::function<void(const std::string& bundle, std::string& bytes)> finishBundle;       // before it is published
  // Checks an asset, and may change it to its published form. It adds what is wrong to `problems`.
  std::function<void(AssetSource& asset, std::vector<std::string>& problems)> finishAsset;
  // Bundles are packed again when this changes; tables whenever the packing program does.
  std::string bundleVersion;
  std::function<void(int percent)> tellProgress;  // on the caller's thread, while bundles are packed

  explicit Packer(std::filesystem::path out) : _out(std::move(out)) {}
  // Makes a bundle of each folder in content/ that has no subfolders, and a table of each file in content/master/. The
  // output folder then holds Asset/Android/ and Master/, as the download host serves them. False: nothing is published;
  // see `problems`.
  bool Run();

  std::vector<std::string> problems;
  std::atomic<int> packedCount = 0, keptCount = 0;  // files packed now, and files that had not changed

 private:
  struct Packed {
    PublishedFile file;
    std::string key;                      // changes whenever its sources do
    std::vector<std::string> references;  // texts in it that may be paths of other assets
  };
  std::vector<std::string> FoldersToPublish();
  void PackFolders(std::vector<std::string> folders);  // in parallel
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
