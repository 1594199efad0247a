// `./run Lookdev`: six copies of a rider or a monster on a stage, with any of its timelines and any effect.
#include "engine/motion/camera.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/event_trigger.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/fade.h"
#include "models/assembly/monster_model_factory.h"
#include "models/dev_scene.h"
#include "models/render/space_placeholder.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class Lookdev : public DevScene {
 public:
  static constexpr int CopyCount = 6;
  static constexpr float CameraSpeedPerSec = 10;

  void FirstFrame() override;
  void Update() override;

 private:
  enum CHARACTER_TYPE { RIDER, MONSTER };
  struct Copy {
    Ptr<GameObject> model;
    Ptr<StagedAction> timeline;
  };
  bool IsRider() const { return DropdownNamed("CharaTypeSelect").Value() == RIDER; }
  void BindMoveButton(const char* name, Vector3 direction);
  void ShowLists(bool areListsShown);  // otherwise shows the buttons that move the camera
  void ListCharacters();
  Task ShowCharacter();
  std::vector<String> ListTimelines(const String& character) const;
  void CreateTimeline();
  void ShowChosenCamera();
  void PlayEffect();

  std::array<Copy, CopyCount> _copies;
  std::vector<String> _characterNames, _timelinePaths, _effectPaths;
  int _characterChoices = 0;  // how often a character was chosen, so that a load knows when it was overtaken
  Ptr<Camera> _mainCamera;
  Vector3 _cameraDirection;  // while a button is held
  Ptr<GameObject> _effect;
  float _effectAge = 0;
};
VELDEN_COMPONENT(Lookdev, "LookdevController")

void Lookdev::FirstFrame() {
  if (GameHeader::Exists()) GameHeader::Instance()->Hide();
  if (FooterMenu::Exists()) FooterMenu::Instance()->Hide();
  _mainCamera = Camera::Main();
  Begin();

  _effectPaths = {"無し"};
  for (const char* folder :
       {"Effect/ef_bl", "Effect/ef_hm", "Effect/ef_talk", "Effect/Family", "Effect/Skill", "Effect/State"})
    std::ranges::move(ListAssets(folder, ".json"), std::back_inserter(_effectPaths));
  FillDropdown("EffectSelect", _effectPaths);
  FillDropdown("CharaTypeSelect", {"RIDER", "MONSTER"});
  FillDropdown("CameraSelect", {"自由", "タイムライン"});
  OnChosen("CharaTypeSelect", [this](int) { ListCharacters(); });
  OnChosen("CharaSelect", [this](int) { StartTask(ShowCharacter()); });
  OnChosen("TimelineSelect", [this](int) {
    CreateTimeline();
    SetPanelOpen(false);
  });
  OnChosen("EffectSelect", [this](int) { PlayEffect(); });
  OnChosen("CameraSelect", [this](int) { ShowChosenCamera(); });
  OnClick(PanelPart("Back/ModeButton").Get<Button>(), [this] { ShowLists(PanelPart("Back/ViewGroup").activeSelf()); });
  BindMoveButton("Up", {0, 1, 0});
  BindMoveButton("Down", {0, -1, 0});
  BindMoveButton("Front", {0, 0, 1});
  BindMoveButton("Rear", {0, 0, -1});

  ListCharacters();
  ShowLists(true);
  SetPanelOpen(false);
  FadeInOut::Instance()->UncoverAtOnce();
}

void Lookdev::BindMoveButton(const char* name, Vector3 direction) {
  auto* trigger = PanelPart(Format("Back/ViewGroup/{0}", name)).GetOrAdd<EventTrigger>();
  trigger->onPointerDown.Add(Guard(this, [this, direction](PointerEvent&) { _cameraDirection = direction; }));
  trigger->onPointerUp.Add(Guard(this, [this](PointerEvent&) { _cameraDirection = {}; }));
}

void Lookdev::ShowLists(bool areListsShown) {
  PanelPart("Back/SelectGroup").SetActive(areListsShown);
  PanelPart("Back/ViewGroup").SetActive(!areListsShown);
}

void Lookdev::Update() {
  constexpr float EffectSeconds = 2.5f;
  float deltaTime = gameObject().world().deltaTime;
  Transform& camera = _mainCamera->transform();
  camera.SetPosition(camera.Position() + camera.rotation.Rotate(_cameraDirection) * (CameraSpeedPerSec * deltaTime));
  _effectAge += deltaTime;
  if (_effectAge > EffectSeconds) PlayEffect();
}

void Lookdev::ListCharacters() {
  _characterNames = IsRider() ? ListRiders() : ListMonsters();
  FillDropdown("CharaSelect", _characterNames);
  if (!_characterNames.empty()) StartTask(ShowCharacter());
}

Task Lookdev::ShowCharacter() {
  int choice = ++_characterChoices;
  FillDropdown("TimelineSelect", {});
  for (Copy& copy : _copies) {
    if (copy.timeline) copy.timeline->DestroyTimeline(/*destroysModels=*/false);
    if (copy.model) copy.model->Destroy();
    copy = {};
  }
  String name = _characterNames.at(DropdownNamed("CharaSelect").Value());
  std::array<Ref<ModelHandle>, CopyCount> loads;
  for (Ref<ModelHandle>& load : loads)
    load = IsRider() ? CreateRider(name, RiderModelKind::BATTLE)
                     : MonsterModelFactory::CreateModel(
                           {name.Replace("mo_", ""), MONSTER_TYPE::TAVRIN, MonsterModelKind::BATTLE});
  while (!std::ranges::all_of(loads, [](auto& load) { return load->IsCompleted(); })) co_await NextFrame();

  for (int i = 0; i < CopyCount; ++i) {
    const Ptr<GameObject>& model = loads[i]->Model();
    if (!model) continue;
    model->transform.SetPosition({static_cast<float>(i - CopyCount / 2), 0, 0});
    if (choice == _characterChoices)
      _copies[i].model = model;
    else
      model->Destroy();
  }
  if (choice != _characterChoices) co_return;
  _timelinePaths = ListTimelines(name);
  FillDropdown("TimelineSelect", _timelinePaths);
  if (!_timelinePaths.empty()) CreateTimeline();
}

std::vector<String> Lookdev::ListTimelines(const String& character) const {
  constexpr auto Ending = ".action.json";
  if (!IsRider()) return ListAssets(Format("Monster/{0}/data/timeline", character), Ending);
  std::vector<String> paths;
  for (const char* body : {"com", "f", "m"})
    std::ranges::move(ListAssets(Format("Rider/Rider_Common/{0}/data/timeline", body), Ending),
                      std::back_inserter(paths));
  return paths;
}

void Lookdev::CreateTimeline() {
  const String& path = _timelinePaths.at(DropdownNamed("TimelineSelect").Value());
  auto asset = ResourceLoading::LoadNow<StagedActionAsset>(path);
  if (!asset) {
    Log::Debug(path + "が読みこめませんでした");
    return;
  }
  for (Copy& copy : _copies) {
    if (!copy.model) continue;
    copy.model->SetActive(true);
    TimelineCast cast{.wrapMode = TimelineWrap::LOOP};
    (IsRider() ? cast.rider : cast.monster) = copy.model;
    if (copy.timeline) copy.timeline->DestroyTimeline(/*destroysModels=*/false);
    copy.timeline = StagedActions::CreateAction(asset, cast);
    copy.timeline->transform().SetPosition(copy.model->transform.Position());
    copy.timeline->Play();
  }
  ShowChosenCamera();
}

// A timeline's camera is made for one figure, so the others make way for it.
void Lookdev::ShowChosenCamera() {
  const Copy& filmed = _copies[CopyCount / 2];
  bool isFilmed = DropdownNamed("CameraSelect").Value() > 0 && filmed.timeline && filmed.timeline->cameraObject;
  for (const Copy& copy : _copies) {
    if (!copy.timeline) continue;
    bool isShown = !isFilmed || &copy == &filmed;
    copy.model->SetActive(isShown);
    if (copy.timeline->cameraObject) copy.timeline->cameraObject->Get<Camera>()->SetEnabled(isFilmed && isShown);
    if (isShown)
      copy.timeline->Play();
    else
      copy.timeline->Stop();
  }
}

void Lookdev::PlayEffect() {
  _effectAge = 0;
  if (_effect) std::exchange(_effect, nullptr)->Destroy();
  int index = DropdownNamed("EffectSelect").Value();
  if (index == 0) return;
  _effect = CreateInSpace(Templates::Find(_effectPaths.at(index)));
  _effect->transform.SetPosition({CopyCount / 2 - 1, 0.9f, 0.3f});  // at the nearest copy
}

}  // namespace velden
