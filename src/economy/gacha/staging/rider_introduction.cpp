#include "economy/gacha/staging/rider_introduction.h"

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
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(GachaRiderIntroduction, "GachaTopTimeLineController")

namespace {

const char* NameAt(std::initializer_list<const char*> names, std::uint32_t value) {  // the first is that of 1
  return value - 1 < names.size() ? names.begin()[value - 1] : "";
}

String VoiceActorOf(const MasterRiderRecord& rider) {
  if (ModelNames::IsAssembledRider(rider.ResourceId)) return "";
  auto profile = MasterRiderProfile::Instance().Get(rider.MasterRiderCategoryId);
  return profile ? "CV：" + profile->CharacterVoice : String("");
}

}  // namespace

void GachaRiderIntroduction::Created() {
  const TimelineClip& section = _timeline->asset()->FindTrack("GachaIntro")->clips.front();
  _sectionStart = section.start;
  _sectionEnd = section.End();
  _memoryBefore = EcoPerformanceManager::MemoryInUse();
}

void GachaRiderIntroduction::Destroyed() {
  DestroyRiders();
  if (_studio) _studio->Destroy();
  if (_film) RenderTextures::DestroyRenderTexture(_film);
}

// ---- when it is shown

// Everything runs on this object, so it ends when the object is switched off, as for a locked banner or under a window.
void GachaRiderIntroduction::Start(Task show) {
  StopTasks();
  _isOver = false;
  if (IsActive()) _show = StartTask(std::move(show));
}

void GachaRiderIntroduction::Introduce(const Ref<Sprite>& banner) {
  _banner->sprite = banner;
  _isLoaded = false;
  Start(BeginByItself());
}

void GachaRiderIntroduction::SkipToNext() {
  if (!IsLoading()) Start(ShowNext());
}

void GachaRiderIntroduction::BreakOffLoad() {
  if (!_isLoaded) StopTasks();
}

void GachaRiderIntroduction::Resume(float reloadDelay) {
  if (!_isOver && _show.IsOver()) Start(_isLoaded ? PlayTimeline(/*withLeadIn=*/true) : Reload(reloadDelay));
}

void GachaRiderIntroduction::StopTimeLine() {
  StopTasks();
  Rewind();
}

void GachaRiderIntroduction::Rewind() const {
  HideRiderModel();
  _safeAreaPanel->SetActive(false);
  _timeline->Stop();
}

Task GachaRiderIntroduction::BeginByItself() {
  co_await (_load = StartTask(LoadRiders()));
  co_await Seconds(SecondsUntilStart);
  co_await PlayTimeline(/*withLeadIn=*/true);
}

Task GachaRiderIntroduction::Reload(float delay) {
  if (delay > 0) co_await Seconds(delay);
  co_await ShowNext();
}

// If the section hasn't begun yet, the same rider comes again.
Task GachaRiderIntroduction::ShowNext() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!_isLoaded) co_await (_load = StartTask(LoadRiders()));
  if (_timeline->time > _sectionStart) ++_index;
  co_await PlayTimeline(/*withLeadIn=*/false);
}

// Introduces the riders from the current one to the last. One who can't be shown ends the introduction.
Task GachaRiderIntroduction::PlayTimeline(bool withLeadIn) {
  constexpr double LeadInStart = 1, EndTimelineOffset = 0.5;
  constexpr std::int64_t ToleratedGrowth = 50 << 20;
  TimelinePlayer& timeline = *_timeline;
  for (; _index < std::ssize(_riders) && IntroduceRider(); ++_index) {
    _safeAreaPanel->SetActive(true);
    timeline.time = std::exchange(withLeadIn, false) ? LeadInStart : _sectionStart;
    timeline.Play();
    co_await PlaySkill();
    bool isLast = _index + 1 == std::ssize(_riders);
    double end = (isLast ? timeline.Duration() : _sectionEnd) - EndTimelineOffset;
    while (timeline.time < end) co_await NextFrame();
  }
  Rewind();
  _index = 0;
  _isOver = true;
  if (EcoPerformanceManager::MemoryInUse() > _memoryBefore + ToleratedGrowth) AssetBundleManager::UnloadUnusedAssets();
}

// The timeline waits near the end of the rider's section for the skill to play out.
Task GachaRiderIntroduction::PlaySkill() {
  constexpr double SkillDelay = 0.5, SkillEndOffset = 1.0 / 12, NextTimelineOffset = 4.0 / 3;
  double& time = _timeline->time;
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

Task GachaRiderIntroduction::LoadRiders() {
  DestroyRiders();
  _index = 0;
  co_await PreloadShipped("Effect/Gacha/Atlas/SpriteAtlas", Asset::TypeOf<SpriteAtlas>());
  auto pickups = GachaCommon::FindOrCreate()->CurrentFeaturedRiders();
  if (!pickups.IsNull())
    for (const FeaturedRider& pickup : pickups) {
      if (_riders.size() == PickupRiderMax) break;
      auto rider = MasterRider::Instance().Get(pickup.riderId);
      auto person = rider ? MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId) : nullptr;
      if (person) co_await LoadRider(_riders.emplace_back(New<IntroducedRider>(rider, person)));
    }
  _isLoaded = true;
  Log::Debug("pickup rider data load end!!!");
}

Task GachaRiderIntroduction::LoadRider(Ref<IntroducedRider> introduced) {
  introduced->showcase.Load(introduced->rider);
  while (!introduced->showcase.IsCompleted()) co_await NextFrame();

  co_await PreloadPortrait(introduced->rider);
  auto illustration = co_await ResourceLoading::Load<TemplateFile>(
      ResourceCommon::GetRiderGachaPrefabPath(introduced->person, "top_pl_" + introduced->rider->ResourceId),
      LifeSpan::UNTIL_SCENE_CHANGES);
  if (illustration) {
    introduced->illustration = Templates::Create(*illustration, _illustrationParent.get());
    introduced->illustration->SetActive(false);
  }
  introduced->attributeIcon = co_await ResourceLoading::LoadSprite(
      Format("UI/Gacha/Atlas/icon_gacha_attribute0{0}", introduced->person->Attribute));
  introduced->roleIcon =
      co_await ResourceLoading::LoadSprite(Format("UI/Gacha/Atlas/icon_gacha_type0{0}", introduced->person->RoleType));
}

void GachaRiderIntroduction::DestroyRiders() {
  DestroySkill();
  for (auto& introduced : _riders)
    if (introduced->illustration) introduced->illustration->Destroy();
  _riders.clear();
}

// ---- the rider on show

bool GachaRiderIntroduction::IntroduceRider() {
  const IntroducedRider& shown = *_riders[_index];
  for (auto& introduced : _riders)
    if (introduced->illustration) introduced->illustration->SetActive(introduced.get() == &shown);

  DestroySkill();
  _skill = shown.showcase.CreateTimeline(/*isMute=*/true);
  if (!_skill) return false;
  FilmSkill(shown);
  FillCard(shown);
  return true;
}

// The skill's own camera films it, on a spot of the stage that the screen's camera does not see.
void GachaRiderIntroduction::FilmSkill(const IntroducedRider& introduced) {
  constexpr Vector3 StudioPlace{7, 0, 0};
  if (!_studio) {
    _studio = World::Current().New("GachaIntroStudio");
    _studio->transform.SetPosition(StudioPlace);
  }
  _skill->gameObject().SetParent(_studio.get());
  introduced.showcase.model.Model()->SetParent(_studio.get());
  introduced.showcase.model.SetActive(true);

  if (!_film)
    _film = RenderTextures::CreateRenderTexture("SkillMovie", 288, 512, /*depth=*/24,
                                                RenderTextures::DefaultTextureOptions());
  _rawImage->texture = _film;
  if (Ptr<GameObject> camera = _skill->cameraObject) camera->Get<Camera>()->targetTexture = _film;
}

void GachaRiderIntroduction::FillCard(const IntroducedRider& introduced) {
  _nameText->text = introduced.rider->DisplayName;
  _saleText->text = introduced.rider->GachaMessage;
  _voiceActorNameText->text = VoiceActorOf(*introduced.rider);
  _riderAttributeIcon->sprite = introduced.attributeIcon;
  _riderAttributeText->text = NameAt({"無", "火", "水", "雷", "氷", "龍"}, introduced.person->Attribute);
  _riderRoleIcon->sprite = introduced.roleIcon;
  _riderRoleText->text = NameAt({"攻撃", "防御", "回復", "支援"}, introduced.person->RoleType);
}

void GachaRiderIntroduction::DestroySkill() {
  HideRiderModel();
  if (_skill) _skill->DestroyTimeline(/*destroysModels=*/false);
  _skill = nullptr;
}

void GachaRiderIntroduction::HideRiderModel() const {
  if (!_skill) return;
  if (_skill->riderModel) _skill->riderModel->SetActive(false);
  _skill->Stop();
}

}  // namespace velden
