#include "models/dev_scene.h"

#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "master/battle/motions.h"
#include "master/pack/table_text.h"
#include "master/riders/riders.h"
#include "models/assembly/stage_model_create.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

std::vector<String> FoldersOf(std::string_view folder, std::string_view beginning, int underscores) {
  std::vector<String> names;
  for (const std::string& name : Content::Names(folder))
    if (name.starts_with(beginning) && std::ranges::count(name, '_') >= underscores) names.emplace_back(name);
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
  _readContent = std::exchange(AssetBundleManager::readsContent, true);
  LoadTableFromContent<MasterRider, MasterRiderResource, MasterBattleRiderMotion, MasterBattleTavrinMotion>();

  constexpr auto PanelPath = "Canvas/SafeAreaPanel";  // beside this object
  _canvasObj = gameObject().parent() ? gameObject().parent()->Find(PanelPath) : gameObject().world().Find(PanelPath);
  OnClick(PanelPart("Button").Get<Button>(), [this] { SetPanelOpen(!_isPanelOpen); });
  for (const String& folder : FoldersOf("Stage", "st_", 2))
    for (const String& path : ListAssets("Stage/" + folder, ".json")) _stageList.push_back(FileNameOf(path));
  Fill("ScrollSelect", _stageList);
  OnChosen("ScrollSelect", [this](int index) { OnStageSelected(index); });
  if (!_stageList.empty()) OnStageSelected(0);
}

void DevScene::Destroyed() {
  if (_readContent) AssetBundleManager::readsContent = *_readContent;
}

std::vector<String> DevScene::ListRiders() { return FoldersOf("Rider", "pl_", 2); }
std::vector<String> DevScene::ListMonsters() { return FoldersOf("Monster", "mo_", 1); }

std::vector<String> DevScene::ListAssets(const String& folder, std::string_view ending) {
  std::vector<std::string> paths = Content::PathsBelow(folder.str(), ending);
  return {paths.begin(), paths.end()};
}

Ref<ModelHandle> DevScene::CreateRider(const String& folderName, RiderModelCreate::RIDER_MODEL_TYPE type) {
  String id = folderName.Replace("pl_", "");
  auto rider = MasterRider::Instance().FirstWhere([&](const auto& row) { return row.ResourceId == id; });
  if (rider) return RiderModelCreate::CreateModel({rider, type});
  Log::Debug(folderName + "を読み込めませんでした");
  auto none = New<ModelHandle>(ModelDefine::RiderModelHandleName);
  none->Complete(nullptr);
  return none;
}

void DevScene::OnStageSelected(int index) {
  _stageLoad = StageModelCreate::CreateModel({StageModelCreate::STAGE_MODEL_TYPE::BATTLE, _stageList.at(index)});
  _stageLoad->WhenCompleted(Guard(this, [this, load = _stageLoad.get()](Ptr<GameObject> stage) {
    if (load == _stageLoad.get()) std::swap(stage, _currentStageObj);
    if (stage) stage->Destroy();  // the one before, or one that a later choice has overtaken
    if (_currentStageObj) StageModelCreate::ApplyFog(*_currentStageObj);
  }));
}

GameObject& DevScene::PanelPart(const String& path) const {
  GameObject* part = _canvasObj->Find(path.view());
  if (!part) throw std::runtime_error("指定された名前のオブジェクトが見つかりません: " + path.str());
  return *part;
}

Dropdown& DevScene::Choice(const char* name) const {
  return *PanelPart(Format("Back/SelectGroup/{0}/DropDown", name)).GetOrAdd<Dropdown>();
}

void DevScene::Fill(const char* name, const std::vector<String>& entries) const {
  auto options = Array<String>::OfLength(static_cast<int>(entries.size()));
  for (int index = 0; const String& entry : entries) options[index++] = FileNameOf(entry);
  Choice(name).SetOptions(options);
  Choice(name).SetValueWithoutNotify(0);
}

void DevScene::OnChosen(const char* name, Action<int> action) {
  Choice(name).onValueChanged.Add(Guard(this, std::move(action)));
}

void DevScene::SetPanelOpen(bool isOpen) {
  _isPanelOpen = isOpen;
  PanelPart("Back").SetActive(isOpen);
}

}  // namespace velden
