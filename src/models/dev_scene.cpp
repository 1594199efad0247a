#include "models/dev_scene.h"

#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "master/battle/motions.h"
#include "master/pack/table_text.h"
#include "master/riders/riders.h"
#include "models/assembly/stage_model_factory.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

std::vector<String> FoldersIn(std::string_view folder, std::string_view beginning, int leastUnderscores) {
  std::vector<String> names;
  for (const std::string& name : Content::NamesIn(folder))
    if (name.starts_with(beginning) && std::ranges::count(name, '_') >= leastUnderscores) names.emplace_back(name);
  return names;
}

}  // namespace

void LoadTableFromContent(TableBase& table) {
  String file = Format("master/{0}.txt", String(table.shape().name));
  if (auto text = Content::Read(file.view()))
    table.TakeRows(TableRows::Decode(table.shape(), PackTable(table.shape(), *text)));
  else
    Log::Debug(file + "を読み込めませんでした");
}

void DevScene::Begin() {
  _formerReadsContent = std::exchange(AssetBundleManager::readsContent, true);
  LoadTableFromContent<MasterRider, MasterRiderResource, MasterBattleRiderMotion, MasterBattleTavrinMotion>();

  constexpr auto PanelPath = "Canvas/SafeAreaPanel";  // beside this object
  _panel = gameObject().parent() ? gameObject().parent()->Find(PanelPath) : gameObject().world().Find(PanelPath);
  OnClick(PanelPart("Button").Get<Button>(), [this] { SetPanelOpen(!_isPanelOpen); });
  for (const String& folder : FoldersIn("Stage", "st_", 2))
    for (const String& path : ListAssets("Stage/" + folder, ".json")) _stageNames.push_back(FileNameOf(path));
  FillDropdown("ScrollSelect", _stageNames);
  OnChosen("ScrollSelect", [this](int index) { ShowStage(index); });
  if (!_stageNames.empty()) ShowStage(0);
}

void DevScene::Destroyed() {
  if (_formerReadsContent) AssetBundleManager::readsContent = *_formerReadsContent;
}

std::vector<String> DevScene::ListRiders() { return FoldersIn("Rider", "pl_", 2); }
std::vector<String> DevScene::ListMonsters() { return FoldersIn("Monster", "mo_", 1); }

std::vector<String> DevScene::ListAssets(const String& folder, std::string_view ending) {
  std::vector<std::string> paths = Content::PathsBelow(folder.str(), ending);
  return {paths.begin(), paths.end()};
}

Ref<ModelHandle> DevScene::CreateRider(const String& folderName, RiderModelKind type) {
  String id = folderName.Replace("pl_", "");
  auto rider = MasterRider::Instance().FirstWhere([&](const auto& row) { return row.ResourceId == id; });
  if (rider) return RiderModelFactory::CreateModel({rider, type});
  Log::Debug(folderName + "を読み込めませんでした");
  auto none = New<ModelHandle>(ModelNames::RiderModelHandleName);
  none->Complete(nullptr);
  return none;
}

void DevScene::ShowStage(int index) {
  _stageLoad = StageModelFactory::CreateModel({StageModelKind::BATTLE, _stageNames.at(index)});
  _stageLoad->WhenCompleted(Guard(this, [this, load = _stageLoad.get()](Ptr<GameObject> stage) {
    if (load == _stageLoad.get()) std::swap(stage, _stage);
    if (stage) stage->Destroy();  // the previous one, or one that a later choice has overtaken
    if (_stage) StageModelFactory::ApplyFog(*_stage);
  }));
}

GameObject& DevScene::PanelPart(const String& path) const {
  GameObject* part = _panel->Find(path.view());
  if (!part) throw std::runtime_error("指定された名前のオブジェクトが見つかりません: " + path.str());
  return *part;
}

Dropdown& DevScene::DropdownNamed(const char* name) const {
  return *PanelPart(Format("Back/SelectGroup/{0}/DropDown", name)).GetOrAdd<Dropdown>();
}

void DevScene::FillDropdown(const char* name, const std::vector<String>& entries) const {
  auto options = Array<String>::OfLength(static_cast<int>(entries.size()));
  for (int index = 0; const String& entry : entries) options[index++] = FileNameOf(entry);
  DropdownNamed(name).SetOptions(options);
  DropdownNamed(name).SetValueWithoutNotify(0);
}

void DevScene::OnChosen(const char* name, Action<int> action) {
  DropdownNamed(name).onValueChanged.Add(Guard(this, std::move(action)));
}

void DevScene::SetPanelOpen(bool isOpen) {
  _isPanelOpen = isOpen;
  PanelPart("Back").SetActive(isOpen);
}

}  // namespace velden
