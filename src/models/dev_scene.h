// What the battle preview and look development share: the content's models, a stage, and a panel of lists that can be
// hidden. They read the content directly, so they need no download.
#pragma once
#include <optional>

#include "engine/ui/input/dropdown.h"
#include "models/assembly/model_handle.h"
#include "models/assembly/rider_model_factory.h"

namespace velden {

class TableBase;
void LoadTableFromContent(TableBase& table);
template <class... T>
void LoadTableFromContent() {
  (LoadTableFromContent(T::Instance()), ...);
}

class DevScene : public Component {
 public:
  void Destroyed() override;

 protected:
  void Begin();  // call it first; shows the first stage

  // "pl_001_001", "mo_0001"
  static std::vector<String> ListRiders();
  static std::vector<String> ListMonsters();
  static std::vector<String> ListAssets(const String& folder, std::string_view ending);  // paths, at any depth
  static String FileNameOf(const String& path) { return path.Substring(path.LastIndexOf("/") + 1); }
  static Ref<ModelHandle> CreateRider(const String& folderName, RiderModelKind type);

  GameObject& PanelPart(const String& path) const;  // below "Canvas/SafeAreaPanel"; throws if it is missing
  Dropdown& DropdownNamed(const char* name) const;
  void FillDropdown(const char* name,
                    const std::vector<String>& entries) const;  // shows their file names; chooses the first
  void OnChosen(const char* name, Action<int> action);
  void SetPanelOpen(bool isOpen);

 private:
  void ShowStage(int index);

  Ptr<GameObject> _panel, _stage;
  Ref<ModelHandle> _stageLoad;
  std::vector<String> _stageNames;
  bool _isPanelOpen = true;
  std::optional<bool> _formerReadsContent;  // AssetBundleManager::readsContent before this scene
};

}  // namespace velden
