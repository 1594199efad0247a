#include "storage/records/help_first_view.h"

#include "storage/local_save_manager.h"

namespace velden {

// A file that can't be read is started again; one that can't be written stays as it is.
bool HelpFirstView::MarkAsShown(const String& howtoPath) {
  std::string entry = "[" + howtoPath.str() + "]";
  std::string shown = LocalSaveManager::Load(HelpSaveDataName, LocalSaveManager::SavePath());
  if (shown.find(entry) != std::string::npos) return false;
  LocalSaveManager::TrySave(HelpSaveDataName, shown.empty() ? entry : shown + "," + entry,
                            LocalSaveManager::SavePath());
  return true;
}

}  // namespace velden
