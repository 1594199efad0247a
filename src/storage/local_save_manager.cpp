#include "storage/local_save_manager.h"

#include <filesystem>
#include <random>

#include "engine/platform/platform.h"
#include "frame/velden_manager.h"

namespace velden {
namespace {

// A developer's connection has files of its own.
String PathOfLocalFile(const String& name, const String& folder) {
  const String& host = VeldenManager::state->hostName;
  return Format("{0}/{1}{2}", folder.IsNullOrEmpty() ? Platform::Current().paths.persistent : folder,
                host.IsNullOrEmpty() ? host : host + "_", name);
}

}  // namespace

void LocalSaveManager::Delete(const String& name, const String& path) {
  std::filesystem::remove(PathOfLocalFile(name, path).str());
}

String LocalSaveManager::CreatePassword(int count) {
  std::random_device random;
  String digits = "";
  for (int i = 0; i < 4; ++i) digits += Format("{0:X8}", random());
  return digits.Substring(0, count).ToLower();
}

}  // namespace velden
