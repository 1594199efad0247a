#include "economy/gacha/staging/top_timeline.h"

#include "economy/gacha/gacha_common.h"
#include "engine/assets/shipped_preload.h"
#include "engine/draw/sprite.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "master/riders/riders.h"
#include "models/timeline/staged_action.h"
#include "sound/se.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(GachaTopTimeLineController)

namespace {

const char* NameAt(std::initializer_list<const char*> names, std::uint32_t value) {  // the first is that of 1
  return value - 1 < names.size() ? names.begin()[value - 1] : "";
}

String VoiceActorOf(const MasterRiderRecord& rider) {
  if (ModelDefine::IsAssembledRider(rider.ResourceId)) return "";
  auto profile = MasterRiderProfile::Instance().Get(rider.MasterRiderCategoryId);
  return profile ? "CV：" + profile->CharacterVoice : String("");
}

}  // namespace

void GachaTopTimeLineController::Created() {
  const TimelineClip& section = _gachaTopTimeLinePrefab->asset()->FindTrack("GachaIntro")->clips.front();
  _sectionStart = section.start;
  _sectionEnd = section.End();
  _memoryBefore = EcoPerformanceManager::MemoryInUse();
}

void GachaTopTimeLineController::Destroyed() {
  DestroyRiders();
  if (_studio) _studio->Destroy();
  if (_film) RenderTextures::DestroyRenderTexture(_film);
}

// ---- when it is shown

// All runs on this object: where that is switched off, as for a locked banner or under a window, it ends.
void GachaTopTimeLineController::Start(Task show) {
  StopTasks();
  _isOver = false;
  if (IsActive()) _show = StartTask(std::move(show));
}

void GachaTopTimeLineController::Introduce(const Ref<Sprite>& banner) {
  _banner->sprite = banner;
  _isLoaded = false;
  Start(BeginByItself());
}

void GachaTopTimeLineController::SkipToNext() {
  if (!IsLoading()) Start(ShowNext());
}

void GachaTopTimeLineController::BreakOffLoad() {
  if (!_isLoaded) StopTasks();
}

void GachaTopTimeLineController::GoOn(float reloadDelay) {
  if (!_isOver && _show.IsOver()) Start(_isLoaded ? PlayTimeline(/*isStart=*/true) : Reload(reloadDelay));
}

void GachaTopTimeLineController::StopTimeLine() {
  StopTasks();
  Rewind();
}

void GachaTopTimeLineController::Rewind() const {
  HideRiderModel();
  _safeAreaPanel->SetActive(false);
  _gachaTopTimeLinePrefab->Stop();
}

Task GachaTopTimeLineController::BeginByItself() {
  co_await (_load = StartTask(LoadRiders()));
  co_await Seconds(SecondsUntilStart);
  co_await PlayTimeline(/*isStart=*/true);
}

Task GachaTopTimeLineController::Reload(float delay) {
  if (delay > 0) co_await Seconds(delay);
  co_await ShowNext();
}

// Before the section has begun, the same rider comes again.
Task GachaTopTimeLineController::ShowNext() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!_isLoaded) co_await (_load = StartTask(LoadRiders()));
  if (_gachaTopTimeLinePrefab->time > _sectionStart) ++_index;
  co_await PlayTimeline(/*isStart=*/false);
}

// From the rider on show to the last. One who can't be shown ends the introduction.
Task GachaTopTimeLineController::PlayTimeline(bool isStart) {
  constexpr double LeadInStart = 1, EndTimelineOffset = 0.5;
  constexpr std::int64_t MemoryOffset = 50 << 20;
  TimelinePlayer& timeline = *_gachaTopTimeLinePrefab;
  for (; _index < std::ssize(_riders) && IntroduceRider(); ++_index) {
    _safeAreaPanel->SetActive(true);
    timeline.time = std::exchange(isStart, false) ? LeadInStart : _sectionStart;
    timeline.Play();
    co_await PlaySkill();
    bool isLast = _index + 1 == std::ssize(_riders);
    double end = (isLast ? timeline.Duration() : _sectionEnd) - EndTimelineOffset;
    while (timeline.time < end) co_await NextFrame();
  }
  Rewind();
  _index = 0;
  _isOver = true;
  if (EcoPerformanceManager::MemoryInUse() > _memoryBefore + MemoryOffset) EcoPerformanceManager::UnloadUnusedAssets();
}

// The timeline waits near the end of the rider's section for the skill to play out.
Task GachaTopTimeLineController::PlaySkill() {
  constexpr double SkillDelay = 0.5, SkillEndOffset = 1.0 / 12, NextTimelineOffset = 4.0 / 3;
  double& time = _gachaTopTimeLinePrefab->time;
  double hold = _sectionEnd - NextTimelineOffset;
  while (time < _sectionStart + SkillDelay) co_await NextFrame();
  _skill->Play();
  while (!IsSkillNearItsEnd(*_skill, SkillEndOffset)) {
    time = std::min(time, hold);
    co_await NextFrame();
  }
  time = hold;
}

// ---- loading

Task GachaTopTimeLineController::LoadRiders() {
  DestroyRiders();
  _index = 0;
  co_await PreloadShipped("Effect/Gacha/Atlas/SpriteAtlas", Asset::Of<SpriteAtlas>());
  auto pickups = GachaCommon::FindOrCreate()->CurrentFeaturedRiders();
  if (!pickups.IsNull())
    for (const FeaturedRider& pickup : pickups) {
      if (_riders.size() == PickupRiderMax) break;
      auto rider = MasterRider::Instance().Get(pickup.riderId);
      auto category = rider ? MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId) : nullptr;
      if (category) co_await LoadRider(_riders.emplace_back(New<IntroducedRider>(rider, category)));
    }
  _isLoaded = true;
  Log::Debug("pickup rider data load end!!!");
}

Task GachaTopTimeLineController::LoadRider(Ref<IntroducedRider> data) {
  data->showcase.Load(data->rider);
  while (!data->showcase.IsCompleted()) co_await NextFrame();

  co_await PreloadPortrait(data->rider);
  auto illustration = co_await ResourceLoading::Load<TemplateFile>(
      ResourceCommon::GetRiderGachaPrefabPath(data->category, "top_pl_" + data->rider->ResourceId),
      LifeSpan::TEMPORARY);
  if (illustration) {
    data->illustration = Templates::Create(*illustration, _blockImgChara.get());
    data->illustration->SetActive(false);
  }
  data->AttrImage = co_await ResourceLoading::LoadSprite(
      Format("UI/Gacha/Atlas/icon_gacha_attribute0{0}", data->category->Attribute));
  data->RoleImage =
      co_await ResourceLoading::LoadSprite(Format("UI/Gacha/Atlas/icon_gacha_type0{0}", data->category->RoleType));
}

void GachaTopTimeLineController::DestroyRiders() {
  DestroySkill();
  for (auto& data : _riders)
    if (data->illustration) data->illustration->Destroy();
  _riders.clear();
}

// ---- the rider on show

bool GachaTopTimeLineController::IntroduceRider() {
  const IntroducedRider& shown = *_riders[_index];
  for (auto& data : _riders)
    if (data->illustration) data->illustration->SetActive(data.get() == &shown);

  DestroySkill();
  _skill = shown.showcase.CreateTimeline(/*isMute=*/true);
  if (!_skill) return false;
  FilmSkill(shown);
  FillCard(shown);
  return true;
}

// The skill's own camera films it, on a spot of the stage that the screen's camera does not see.
void GachaTopTimeLineController::FilmSkill(const IntroducedRider& data) {
  constexpr Vector3 StudioPlace{7, 0, 0};
  if (!_studio) {
    _studio = World::Current().New("GachaIntroStudio");
    _studio->transform.SetPosition(StudioPlace);
  }
  _skill->gameObject().SetParent(_studio.get());
  data.showcase.model.ModelObj()->SetParent(_studio.get());
  data.showcase.model.SetActive(true);

  if (!_film)
    _film = RenderTextures::CreateRenderTexture("SkillMovie", 288, 512, /*depth=*/24,
                                                RenderTextures::DefaultTextureOption());
  _rawImage->texture = _film;
  if (Ptr<GameObject> camera = _skill->CameraObject) camera->Get<Camera>()->targetTexture = _film;
}

void GachaTopTimeLineController::FillCard(const IntroducedRider& data) {
  _nameText->text = data.rider->DisplayName;
  _saleText->text = data.rider->GachaMessage;
  _voiceActorNameText->text = VoiceActorOf(*data.rider);
  _riderAttrIcon->sprite = data.AttrImage;
  _riderAttrText->text = NameAt({"無", "火", "水", "雷", "氷", "龍"}, data.category->Attribute);
  _riderRoleIcon->sprite = data.RoleImage;
  _riderRoleText->text = NameAt({"攻撃", "防御", "回復", "支援"}, data.category->RoleType);
}

void GachaTopTimeLineController::DestroySkill() {
  HideRiderModel();
  if (_skill) _skill->DestroyTimeline(/*destroysModels=*/false);
  _skill = nullptr;
}

void GachaTopTimeLineController::HideRiderModel() const {
  if (!_skill) return;
  if (_skill->riderObj) _skill->riderObj->SetActive(false);
  _skill->Stop();
}

}  // namespace velden
