#include "roster/profiles/profile_model_view.h"

#include "basics/define.h"
#include "engine/draw/texture.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/resources/render_textures.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/model_camera_placer.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/chain/swinging_chain.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ProfileModelView)

namespace {

using RiderMotion = RiderMotionPlayer::RIDER_MOTION_ID;
using TavrinMotion = MonsterMotionPlayer::MONSTER_MOTION_ID;
constexpr float RiderHeight = 100, TavrinHeight = 99.3f;  // far above what the scene's own cameras see

bool IsModelShown(const Ptr<GameObject>& model) { return model && model->activeInHierarchy(); }

// How they wait here: the rider turns to the player, as in his WAIT he would look ready to fight.
constexpr auto RiderRest = RiderMotion::COMMAND_WAIT;
constexpr auto TavrinRest = TavrinMotion::WAIT;

template <class Controller, class Motion>
void PlayModelMotion(const Ptr<GameObject>& model, Motion motion, Motion rest) {
  Ptr<Controller> controller = IsModelShown(model) ? model->Get<Controller>() : nullptr;
  if (!controller) return;
  Action<> wait = [model, rest] { PlayModelMotion<Controller>(model, rest, rest); };
  controller->PlayMotion(motion, motion == rest ? Action<>() : wait);
}
void Play(const Ptr<GameObject>& rider, RiderMotion motion) {
  PlayModelMotion<RiderMotionPlayer>(rider, motion, RiderRest);
}
void Play(const Ptr<GameObject>& tavrin, TavrinMotion motion) {
  PlayModelMotion<MonsterMotionPlayer>(tavrin, motion, TavrinRest);
}

void RestartChainsOf(GameObject& model) {
  for (SwingingChain* chain : model.GetInChildren<SwingingChain>(/*inactiveToo=*/true)) {
    chain->Solver().SetActive(true);
    chain->Solver().FollowJump();
    chain->Solver().Restart();
  }
}

}  // namespace

// ---- the camera and the controls

void ProfileModelView::Setup(bool isRider) {
  constexpr float TapSeconds = 0.1f;
  _modelTouch->Setup(isRider ? &*_riderAnchor : &*_tavrinAnchor, TouchOperation::Kind::TURN_MODEL, TapSeconds,
                     &*_camera);
  _modelTouch->onClickEvent.Add(Guard(this, [this] { OnModelTapped(); }));
  BindViewTabs();
  SetUpSlider();
  ResetView();
  CreateTexture();
  _defaultCameraPos = _camera->transform().Position();
}

void ProfileModelView::CreateTexture() {
  constexpr std::int32_t DepthBits = 24;
  constexpr auto Least = static_cast<std::size_t>(ScreenResolution::MIDDLE_LOW);
  std::int32_t width =
      std::max(EcoPerformanceManager::Instance()->ScreenResolutionWidth(), Common::Define::ScreenWidths[Least]);
  Vector2 size = _charaTexture->transform().Size();
  auto height = static_cast<std::int32_t>(static_cast<float>(width) * size.y / size.x);
  _texture = RenderTextures::CreateRenderTexture("CharaTexture", width, height, DepthBits,
                                                 RenderTextures::DefaultTextureOptions());
  _camera->targetTexture = _texture;
  _charaTexture->texture = _texture;
}

// The dais is a picture behind the model's picture, placed where the camera sees the ground under the model.
void ProfileModelView::LateUpdate() {
  constexpr float RiderDais = 1.3f, TavrinDais = 2.2f, Flatness = 0.24f;  // widths in meters; height by width
  if (!_modelView->activeSelf()) return;
  Vector3 ground = _camera->WorldToViewport({0, _tavrin ? TavrinHeight : RiderHeight, 0});
  Vector2 view = _charaTexture->transform().Size();
  Transform& disc = _dais->children().front()->transform;
  float width = (_tavrin ? TavrinDais : RiderDais) * view.y / (2 * _camera->HalfViewAt(ground.z).y);
  float scale = width / disc.Size().x;
  _dais->transform.anchoredPosition = {(ground.x - 0.5f) * view.x, (ground.y - 0.5f) * view.y};
  _dais->transform.scale = {scale, scale * Flatness, 1};
  disc.rotation =
      Quaternion::FromEuler({0, 0, -(_tavrin ? _tavrinAnchor : _riderAnchor)->transform.rotation.ToEuler().y});
}

void ProfileModelView::Destroyed() {
  if (_texture) RenderTextures::DestroyRenderTexture(_texture);
  bundles.UnloadAll();
}

void ProfileModelView::SetUpSlider() {
  constexpr float Middle = SliderSteps / 2, StepsPerDegree = 5;
  _scaleSlider->OnSliderValueChanged =
      Guard(this, [this](std::uint32_t value) { ZoomIn((static_cast<float>(value) - Middle) / StepsPerDegree); });
  _scaleSlider->Set(0, SliderSteps);
}

void ProfileModelView::ZoomIn(float degrees) const {
  _camera->fieldOfView = std::clamp(DefaultFieldOfView - degrees, MinFieldOfView, MaxFieldOfView);
}

void ProfileModelView::BindViewTabs() {
  for (auto [tab, type] : {std::pair(&*_moveTab, ViewMode::MOVE), {&*_rotationTab, ViewMode::TURN}})
    tab->onValueChanged.Add(Guard(this, [this, type](bool isOn) {
      if (!isOn || _viewMode == type) return;
      PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
      SwitchViewMode(type);
    }));
}

void ProfileModelView::SwitchViewMode(ViewMode type) {
  using enum TouchOperation::Kind;
  _viewMode = type;
  bool turns = type == ViewMode::TURN;
  _modelTouch->SetOperation(turns ? TURN_MODEL : SHIFT_VIEW);
  _flickText->text = turns ? "フリック：回転" : "フリック：移動";
}

void ProfileModelView::ResetView() {
  SelectTurnTab();
  _scaleSlider->UpdateSlider(0, SliderSteps / 2, SliderSteps);
  ResetCameraView();
}

void ProfileModelView::SelectTurnTab() {
  SwitchViewMode(ViewMode::TURN);
  _rotationTab->SetIsOn(true);
  _moveTab->SetIsOn(false);
}

void ProfileModelView::ResetCameraView() const {
  ZoomIn(0);
  _camera->lensShift = Vector2{};
  _modelTouch->SetTargetAngle({});
}

void ProfileModelView::OnModelTapped() {
  Play(_rider, RiderMotion::ATTACK);
  Play(_tavrin, TavrinMotion::WIN);
  if (IsModelShown(_riderVoice)) OnRiderTapped();
}

// ---- which model is shown

void ProfileModelView::Hide() {
  _building.Stop();
  Play(_rider, RiderRest);
  Play(_tavrin, TavrinRest);
  for (const Ptr<GameObject>& model : {_rider, _riderVoice, _tavrin})
    if (model) model->SetActive(false);
  _camera->SetEnabled(false);
  _modelView->SetActive(false);
}

void ProfileModelView::DestroyModels() {
  Hide();
  for (Ptr<GameObject>* model : {&_rider, &_riderVoice, &_tavrin})
    if (Ptr<GameObject> gone = std::exchange(*model, nullptr)) gone->Destroy();
}

void ProfileModelView::Reveal(GameObject& model) {
  constexpr float TalkingScale = 0.85f;  // between the talk window and the list of voices
  float scale = &model == _riderVoice.get() ? TalkingScale : 1;
  model.SetActive(true);
  _camera->SetEnabled(true);
  _modelView->SetActive(true);
  _modelView->transform.scale = {scale, scale, 1};
}

void ProfileModelView::ShowRider(const Ref<MasterRiderRecord>& rider) {
  Hide();
  if (!_rider) {
    _building = StartTask(BuildRider(rider));
    return;
  }
  Reveal(*_rider);
  Play(_rider, RiderRest);
}

void ProfileModelView::ShowVoiceRider(const Ref<MasterRiderRecord>& rider) {
  Hide();
  if (!_riderVoice) {
    _building = StartTask(BuildVoiceRider(rider));
    return;
  }
  Reveal(*_riderVoice);
  OnVoiceRiderShown(*_riderVoice);
}

void ProfileModelView::ShowTavrin(const Ref<MasterTavrinCategoryRecord>& category) {
  Hide();
  if (!_tavrin) {
    _building = StartTask(BuildTavrin(category));
    return;
  }
  Reveal(*_tavrin);
  Play(_tavrin, TavrinRest);
  if (_modelCamera) _modelCamera->FrameModel(*_tavrin);
}

// ---- building

Task ProfileModelView::BuildRider(Ref<MasterRiderRecord> rider) {
  LoadingHold loading;
  RiderModelFactory::RiderModelSetupParameter parameter(rider, RiderModelKind::DETAIL);
  bundles.AddRiderSounds(*rider, parameter.voiceVariant);
  auto handle = RiderModelFactory::CreateModel(parameter);
  _rider = co_await PlaceWhenBuilt(handle, &*_riderAnchor, RiderHeight, rider->MasterRiderCategoryId);
  if (!_rider) co_return;
  bundles.AddWeapons(*rider);
  co_await LoadMotions<RiderMotionPlayer>(_rider, /*isOnPlayersSide=*/true);
  Play(_rider, RiderRest);
  co_await RevealLater(_rider);
}

Task ProfileModelView::BuildVoiceRider(Ref<MasterRiderRecord> rider) {
  LoadingHold loading;
  RiderModelFactory::RiderModelSetupParameter parameter(rider, RiderModelKind::HOME);
  bundles.AddRiderSounds(*rider, parameter.voiceVariant);
  auto handle = RiderModelFactory::CreateModel(parameter);
  _riderVoice = co_await PlaceWhenBuilt(handle, &*_riderAnchor, RiderHeight, rider->MasterRiderCategoryId);
  if (!_riderVoice) co_return;
  OnVoiceRiderShown(*_riderVoice);
  co_await RevealLater(_riderVoice);
}

Task ProfileModelView::BuildTavrin(Ref<MasterTavrinCategoryRecord> category) {
  LoadingHold loading;
  auto parameter =
      MonsterModelFactory::MonsterModelSetupParameter::Of(*category, MONSTER_TYPE::TAVRIN, MonsterModelKind::DETAIL);
  bundles.AddTavrinSounds(parameter.monsterId);
  auto handle = MonsterModelFactory::CreateModel(parameter);
  _tavrin = co_await PlaceWhenBuilt(handle, &*_tavrinAnchor, TavrinHeight, category->ResourceId);
  if (!_tavrin) co_return;
  _modelCamera = gameObject().GetOrAdd<ProfileModelCamera>();
  _modelCamera->Setup({_tavrin, &_camera->gameObject(), _defaultCameraPos});
  co_await LoadMotions<MonsterMotionPlayer>(_tavrin, /*isOnPlayersSide=*/false);
  co_await RevealLater(_tavrin);
}

Task ProfileModelView::RevealLater(Ptr<GameObject> model) {
  co_await Seconds(SecondsToSettle);
  Reveal(*model);
}

// The model on its anchor, or null if it could not be built. One that comes after the profile has gone is destroyed.
TaskOf<Ptr<GameObject>> ProfileModelView::PlaceWhenBuilt(Ref<ModelHandle> handle, Ptr<GameObject> anchor, float height,
                                                         String name) {
  handle->WhenCompleted([anchor](Ptr<GameObject> model) {
    if (model && !anchor) model->Destroy();
  });
  while (!handle->IsCompleted()) co_await NextFrame();
  Ptr<GameObject> model = handle->Model();
  if (!model) {
    Log::Error(Format("Model create is failed {0}", name));
    co_return nullptr;
  }
  anchor->transform.rotation = {};
  model->SetParent(anchor.get());
  model->transform.SetPosition({0, height, 0});
  RestartChainsOf(*model);
  co_return model;
}

template <class Controller>
Task ProfileModelView::LoadMotions(Ptr<GameObject> model, bool isOnPlayersSide) {
  Ptr<Controller> controller = model->Get<Controller>();
  if (!controller) co_return;
  co_await controller->LoadMotions(isOnPlayersSide);
  bundles.AddPaths(controller->TimelinePaths());
}

}  // namespace velden
