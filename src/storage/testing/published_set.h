// For tests: what a download host publishes of one kind, on a fake server.
#pragma once
#include <map>

#include "engine/assets/pack/download_list.h"
#include "engine/testing/fake_server.h"
#include "engine/values/md5.h"

namespace velden {

struct PublishedSet {
  FakeServer& server;
  std::string root;  // "Asset/Android/" or "Master/"
  std::map<std::string, std::string> files = {};

  std::vector<PublishedFile> List() const {
    std::vector<PublishedFile> list;
    for (auto& [path, bytes] : files)
      list.push_back({path, DigestText(bytes), static_cast<std::uint32_t>(bytes.size())});
    return list;
  }
  std::string Hash() const { return DigestText(HashCheckBytes(List())); }
  void Publish(const std::string& version) {
    server.On(root + "DlListInfo.json",
              {.body = R"({"listver": ")" + version + R"(", "hash": ")" + Hash() + R"(", "more": 1})"});
    server.On(root + version + "/DlFileList.dat", {.body = FileListBytes(List())});
    for (auto& [path, bytes] : files) server.On(root + version + "/" + path, {.body = bytes});
  }
};

}  // namespace velden
