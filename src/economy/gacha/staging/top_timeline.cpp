#include "economy/gacha/staging/top_timeline.h"

#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/gacha_top.h"
#include "engine/assets/shipped_preload.h"
#include "engine/draw/sprite.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "master/riders/riders.h"
#include "models/timeline/timeline_create_info.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(GachaTopTimeLineController)

namespace {

const char* NameAt(std::initializer_list<const char*> names, std::uint32_t value) {  // the first is that of 1
  return value - 1 < names.size() ? names.begin()[value - 1] : "";
}

String VoiceActorOf(const MasterRiderRecord& rider) {
  if (ModelDefine::IsMergeRider(rider.ResourceId)) return "";
  auto profile = MasterRiderProfile::Instance().Get(rider.MasterRiderCategoryId);
  return profile ? "CV：" + profile->CharacterVoice : String("");
}

}  // namespace

void GachaTopTimeLineController::Created() {
  const TimelineClip& section = _gachaTopTimeLinePrefab->asset()->FindTrack("GachaIntro")->clips.front();
  _loopFrame = section.start;
  _loopEndFrame = section.End();
  _forwardMemory = EcoPerformanceManager::GetCurrentMemoryAllocateSize();
}

void GachaTopTimeLineController::Destroyed() {
  DestroyPickupData();
  if (_studio) _studio->Destroy();
  if (_film) RenderTextures::DestroyRenderTexture(_film);
}

// ---- loading

Task GachaTopTimeLineController::ReloadPickupData() {
  StopTimeLine();
  DestroyPickupData();
  _index = 0;
  _updateState = TYPE_INIT;  // also where this is cut off: the banner before may have been shown to its end
  co_await LoadPickupData();
  Log::Debug("pickup rider data load end!!!");
  _isResourceLoadEnd = true;
}

Task GachaTopTimeLineController::LoadPickupData() {
  Ptr<GachaCommon> gacha = GachaCommon::FindOrCreate();
  while (!gacha->GachaController || !gacha->GachaController->IsSetupBanner) co_await NextFrame();
  co_await PreloadShipped("Effect/Gacha/Atlas/SpriteAtlas", Asset::Of<SpriteAtlas>());
  auto pickups = gacha->GetCurrentGachaPickupRiderList();
  if (pickups.IsNull()) co_return;
  for (const GachaPickupRiderData& pickup : pickups) {
    if (_pickupRiderData.size() == PICKUP_RIDER_MAX) break;
    auto rider = MasterRider::Instance().Get(pickup.riderId);
    auto category = rider ? MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId) : nullptr;
    if (category) co_await LoadRider(_pickupRiderData.emplace_back(New<PickupRiderData>(rider, category)));
  }
}

Task GachaTopTimeLineController::LoadRider(Ref<PickupRiderData> data) {
  data->showcase.Load(data->rider);
  while (!data->showcase.IsCompleted()) co_await NextFrame();

  co_await PreloadPortrait(data->category);
  auto illustration = co_await ResourceLoading::Load<TemplateFile>(
      ResourceCommon::GetRiderGachaPrefabPath(data->category, "top_pl_" + data->rider->ResourceId),
      ResLifeSpanSetting::TEMPORARY);
  if (illustration) {
    data->imgChara = Templates::Create(*illustration, _blockImgChara.get());
    data->imgChara->SetActive(false);
  }
  data->AttrImage = co_await ResourceLoading::LoadSprite(
      Format("UI/Gacha/Atlas/icon_gacha_attribute0{0}", data->category->Attribute));
  data->RoleImage =
      co_await ResourceLoading::LoadSprite(Format("UI/Gacha/Atlas/icon_gacha_type0{0}", data->category->RoleType));
}

void GachaTopTimeLineController::DestroyPickupData() {
  DestroySkill();
  for (auto& data : _pickupRiderData)
    if (data->imgChara) data->imgChara->Destroy();
  _pickupRiderData.clear();
}

// ---- the rider on show

bool GachaTopTimeLineController::UpdateGachaIntro() {
  if (_pickupRiderData.empty()) return false;
  if (_index >= std::ssize(_pickupRiderData)) _index = 0;
  const PickupRiderData& shown = *_pickupRiderData[_index];
  for (auto& data : _pickupRiderData)
    if (data->imgChara) data->imgChara->SetActive(data.get() == &shown);

  DestroySkill();
  _timelineCreateInfo = shown.showcase.CreateTimeline(/*isMute=*/true);
  if (!_timelineCreateInfo) return false;
  FilmSkill(shown);
  FillCard(shown);
  _isTimelinePlay = true;
  return true;
}

// The skill's own camera films it, on a spot of the stage that the screen's camera does not see.
void GachaTopTimeLineController::FilmSkill(const PickupRiderData& data) {
  constexpr Vector3 StudioPlace{7, 0, 0};
  if (!_studio) {
    _studio = World::Current().New("GachaIntroStudio");
    _studio->transform.SetPosition(StudioPlace);
  }
  _timelineCreateInfo->gameObject().SetParent(_studio.get());
  data.showcase.model.ModelObj()->SetParent(_studio.get());
  data.showcase.model.SetActive(true);

  if (!_film)
    _film = RenderTextures::CreateRenderTexture("SkillMovie", 288, 512, /*depth=*/24,
                                                RenderTextures::DefaultTextureOption());
  _rawImage->texture = _film;
  if (Ptr<GameObject> camera = _timelineCreateInfo->CreateCameraObj) camera->Get<Camera>()->targetTexture = _film;
}

void GachaTopTimeLineController::FillCard(const PickupRiderData& data) {
  _nameText->text = data.rider->DisplayName;
  _saleText->text = data.rider->GachaMessage;
  _voiceActorNameText->text = VoiceActorOf(*data.rider);
  _riderAttrIcon->sprite = data.AttrImage;
  _riderAttrText->text = NameAt({"無", "火", "水", "雷", "氷", "龍"}, data.category->Attribute);
  _riderRollIcon->sprite = data.RoleImage;
  _riderRollText->text = NameAt({"攻撃", "防御", "回復", "支援"}, data.category->RoleType);
}

void GachaTopTimeLineController::DestroySkill() {
  HideRiderModel();
  if (_timelineCreateInfo) _timelineCreateInfo->DestroyTimeline(/*isDestroyModel=*/false);
  _timelineCreateInfo = nullptr;
  _isTimelinePlay = _isCheckTimeline = false;
}

void GachaTopTimeLineController::HideRiderModel() const {
  if (!_timelineCreateInfo) return;
  if (_timelineCreateInfo->riderObj) _timelineCreateInfo->riderObj->SetActive(false);
  _timelineCreateInfo->Stop();
}

// ---- playing

void GachaTopTimeLineController::PlayTimeline(bool isStart) {
  constexpr double LeadInStart = 1;
  if (!UpdateGachaIntro()) return;
  _safeAreaPanel->SetActive(true);
  _gachaTopTimeLinePrefab->time = isStart ? LeadInStart : _loopFrame;
  _gachaTopTimeLinePrefab->Play();
  _updateState = TYPE_PLAY;
}

// Before the section has begun, the same rider comes again. One who can't be shown ends the introduction.
void GachaTopTimeLineController::NextTimeLine() {
  if (_pickupRiderData.empty()) return;
  if (_gachaTopTimeLinePrefab->time > _loopFrame) ++_index;
  _updateState = TYPE_STOP;
  if (_index < std::ssize(_pickupRiderData))
    PlayTimeline(/*isStart=*/false);
  else
    _index = 0;
}

void GachaTopTimeLineController::StopTimeLine() {
  Rewind();
  _isResourceLoadEnd = false;
}

void GachaTopTimeLineController::Rewind() const {
  HideRiderModel();
  _safeAreaPanel->SetActive(false);
  _gachaTopTimeLinePrefab->Stop();
}

void GachaTopTimeLineController::Update() {
  constexpr std::int64_t MEMORY_OFFSET = 50 << 20;
  if (!_isResourceLoadEnd) return;
  switch (_updateState) {
    case TYPE_INIT:
      Rewind();
      _playTime = 0;
      _updateState = TYPE_WAIT;
      break;
    case TYPE_WAIT:
      _playTime += World::Current().deltaTime;
      if (_playTime >= PLAY_TIME_OFFSET) _updateState = TYPE_START;
      break;
    case TYPE_START:
      PlayTimeline(/*isStart=*/true);
      break;
    case TYPE_PLAY:
      UpdatePlay();
      break;
    case TYPE_STOP:
      _index = 0;
      Rewind();
      if (EcoPerformanceManager::GetCurrentMemoryAllocateSize() > _forwardMemory + MEMORY_OFFSET)
        EcoPerformanceManager::UnloadUnusedAsset();
      _updateState = TYPE_STOPPED;
      break;
    case TYPE_STOPPED:
      break;
  }
}

// The timeline waits near the end of the rider's section for the skill to play out.
void GachaTopTimeLineController::UpdatePlay() {
  constexpr double SkillDelay = 0.5, SkillEndOffset = 1.0 / 12;
  constexpr double NEXT_TIMELINE_OFFSET = 4.0 / 3, END_TIMELINE_OFFSET = 0.5;
  double& time = _gachaTopTimeLinePrefab->time;
  if (_isTimelinePlay && time >= _loopFrame + SkillDelay) {
    _isTimelinePlay = false;
    _isCheckTimeline = true;
    _timelineCreateInfo->Play();
  }
  if (_isCheckTimeline) {
    double hold = _loopEndFrame - NEXT_TIMELINE_OFFSET;
    _isCheckTimeline = !IsSkillNearItsEnd(*_timelineCreateInfo, SkillEndOffset);
    time = _isCheckTimeline ? std::min(time, hold) : hold;
    return;
  }
  if (_index + 1 < std::ssize(_pickupRiderData)) {
    if (time >= _loopEndFrame - END_TIMELINE_OFFSET) NextTimeLine();
  } else if (time >= _gachaTopTimeLinePrefab->Duration() - END_TIMELINE_OFFSET) {
    _updateState = TYPE_STOP;
  }
}

}  // namespace velden
