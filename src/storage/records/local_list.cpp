#include "storage/records/local_list.h"

#include "storage/local_save_manager.h"

namespace velden {

static String FolderOr(const String& path) { return path.IsNullOrEmpty() ? LocalSaveManager::SavePath() : path; }

std::string ReadLocalList(const String& name, const String& path) {
  return LocalSaveManager::Load(name, FolderOr(path));
}
void WriteLocalList(const String& name, const String& path, const std::string& bytes) {
  LocalSaveManager::TrySave(name, bytes, FolderOr(path));
}

}  // namespace velden
