// `./run Lookdev`: six copies of a rider or a monster on a stage, with any of its timelines and any effect.
#include "engine/motion/camera.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/event_trigger.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/header.h"
#include "frame/scenes/fade.h"
#include "models/assembly/monster_model_create.h"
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
  bool IsRider() const { return Choice("CharaTypeSelect").Value() == RIDER; }
  void BindCameraButton(const char* name, Vector3 way);
  void SetCanvasMode(bool isSelect);
  void ListCharacters();
  Task ShowCharacter();
  std::vector<String> ListTimelines(const String& character) const;
  void CreateTimeline();
  void ShowChosenCamera();
  void PlayEffect();

  std::array<Copy, CopyCount> _copies;
  std::vector<String> _charaList, _timelineList, _effectList;
  int _choices = 0;  // counts those of a character, so that a load knows when it was overtaken
  Ptr<Camera> _mainCam;
  Vector3 _cameraWay;  // while a button is held
  Ptr<GameObject> _effect;
  float _effectAge = 0;
};
VELDEN_COMPONENT(Lookdev)

void Lookdev::FirstFrame() {
  if (HeaderController::Exists()) HeaderController::Instance()->Hide();
  if (FooterMenu::Exists()) FooterMenu::Instance()->ShowNothing();
  _mainCam = Camera::Main();
  Begin();

  _effectList = {"無し"};
  for (const char* folder :
       {"Effect/ef_bl", "Effect/ef_hm", "Effect/ef_talk", "Effect/Family", "Effect/Skill", "Effect/State"})
    std::ranges::move(ListAssets(folder, ".json"), std::back_inserter(_effectList));
  Fill("EffectSelect", _effectList);
  Fill("CharaTypeSelect", {"RIDER", "MONSTER"});
  Fill("CameraSelect", {"自由", "タイムライン"});
  OnChosen("CharaTypeSelect", [this](int) { ListCharacters(); });
  OnChosen("CharaSelect", [this](int) { StartTask(ShowCharacter()); });
  OnChosen("TimelineSelect", [this](int) {
    CreateTimeline();
    SetPanelOpen(false);
  });
  OnChosen("EffectSelect", [this](int) { PlayEffect(); });
  OnChosen("CameraSelect", [this](int) { ShowChosenCamera(); });
  OnClick(PanelPart("Back/ModeButton").Get<Button>(),
          [this] { SetCanvasMode(PanelPart("Back/ViewGroup").activeSelf()); });
  BindCameraButton("Up", {0, 1, 0});
  BindCameraButton("Down", {0, -1, 0});
  BindCameraButton("Front", {0, 0, 1});
  BindCameraButton("Rear", {0, 0, -1});

  ListCharacters();
  SetCanvasMode(true);
  SetPanelOpen(false);
  FadeInOut::Instance()->UncoverAtOnce();
}

void Lookdev::BindCameraButton(const char* name, Vector3 way) {
  auto* trigger = PanelPart(Format("Back/ViewGroup/{0}", name)).GetOrAdd<EventTrigger>();
  trigger->onPointerDown.Add(Guard(this, [this, way](PointerEvent&) { _cameraWay = way; }));
  trigger->onPointerUp.Add(Guard(this, [this](PointerEvent&) { _cameraWay = {}; }));
}

void Lookdev::SetCanvasMode(bool isSelect) {
  PanelPart("Back/SelectGroup").SetActive(isSelect);
  PanelPart("Back/ViewGroup").SetActive(!isSelect);
}

void Lookdev::Update() {
  constexpr float EffectSeconds = 2.5f;
  float deltaTime = gameObject().world().deltaTime;
  Transform& camera = _mainCam->transform();
  camera.SetPosition(camera.Position() + camera.rotation.Rotate(_cameraWay) * (CameraSpeedPerSec * deltaTime));
  _effectAge += deltaTime;
  if (_effectAge > EffectSeconds) PlayEffect();
}

void Lookdev::ListCharacters() {
  _charaList = IsRider() ? ListRiders() : ListMonsters();
  Fill("CharaSelect", _charaList);
  if (!_charaList.empty()) StartTask(ShowCharacter());
}

Task Lookdev::ShowCharacter() {
  int choice = ++_choices;
  Fill("TimelineSelect", {});
  for (Copy& copy : _copies) {
    if (copy.timeline) copy.timeline->DestroyTimeline(/*destroysModels=*/false);
    if (copy.model) copy.model->Destroy();
    copy = {};
  }
  String name = _charaList.at(Choice("CharaSelect").Value());
  std::array<Ref<ModelHandle>, CopyCount> loads;
  for (Ref<ModelHandle>& load : loads)
    load = IsRider() ? CreateRider(name, RiderModelCreate::RIDER_MODEL_TYPE::BATTLE)
                     : MonsterModelCreate::CreateModel({name.Replace("mo_", ""), MONSTER_TYPE::TAVRIN,
                                                        MonsterModelCreate::MONSTER_MODEL_TYPE::BATTLE});
  while (!std::ranges::all_of(loads, [](auto& load) { return load->IsCompleted(); })) co_await NextFrame();

  for (int i = 0; i < CopyCount; ++i) {
    const Ptr<GameObject>& model = loads[i]->ModelObj();
    if (!model) continue;
    model->transform.SetPosition({static_cast<float>(i - CopyCount / 2), 0, 0});
    if (choice == _choices)
      _copies[i].model = model;
    else
      model->Destroy();
  }
  if (choice != _choices) co_return;
  _timelineList = ListTimelines(name);
  Fill("TimelineSelect", _timelineList);
  if (!_timelineList.empty()) CreateTimeline();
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
  const String& path = _timelineList.at(Choice("TimelineSelect").Value());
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
  bool isFilmed = Choice("CameraSelect").Value() > 0 && filmed.timeline && filmed.timeline->CameraObject;
  for (const Copy& copy : _copies) {
    if (!copy.timeline) continue;
    bool isShown = !isFilmed || &copy == &filmed;
    copy.model->SetActive(isShown);
    if (copy.timeline->CameraObject) copy.timeline->CameraObject->Get<Camera>()->SetEnabled(isFilmed && isShown);
    if (isShown)
      copy.timeline->Play();
    else
      copy.timeline->Stop();
  }
}

void Lookdev::PlayEffect() {
  _effectAge = 0;
  if (_effect) std::exchange(_effect, nullptr)->Destroy();
  int index = Choice("EffectSelect").Value();
  if (index == 0) return;
  _effect = CreateInSpace(Templates::Find(_effectList.at(index)));
  _effect->transform.SetPosition({CopyCount / 2 - 1, 0.9f, 0.3f});  // at the nearest copy
}

}  // namespace velden
