#include "modes/tower/progress/progress_timeline.h"

#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "basics/find_object.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/scenes/fade.h"
#include "master/raid/guardian_dragons.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "sound/audio_access.h"
#include "sound/engine/bgm_fades.h"
#include "sound/players/sound_player.h"
#include "sound/sound_numbers.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TowerProgressTimeline, "TowerProgressTimelineController")

namespace {

using Tower = SoundNumbers::SndTower;
using FADE_TIME = FadeInOut::FADE_TIME;
using enum EnumTowerFloorEventType;

constexpr const char* SectionNames[] = {"Tower_start", "Tower_wait", "Tower_loop", "Tower_Raid",
                                        "Tower_Boss",  "Tower_goal", "Tower_lose"};
// Seconds of the sections; those below 0 count from the end. There a section is held for the servers' answer, ...
constexpr double EncounterHold = -0.6666667, BossHold = 2.1666667, GoalHold = -2.4666667;
// ... and here something changes.
constexpr double BrakeTime = -0.5, PropsGoneTime = 0.75, MusicFadeTime = -1.5;
constexpr float StepsInLoop = 6, StepsToLanding = 3.7f;
constexpr int GateAhead = 2;  // counted from the landing's first step

EnumTowerFloorEventType KindOf(const Ref<CommonTowerFloorEvent>& event) {
  return event ? static_cast<EnumTowerFloorEventType>(event->EventType) : NONE;
}

Task UntilFadeIsOver() {
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
}

}  // namespace

Ptr<TowerProgressTimeline> TowerProgressTimeline::Find() {
  GameObject* object = FindActiveObject("TowerProgress");
  return object ? object->Get<TowerProgressTimeline>() : nullptr;
}

void TowerProgressTimeline::Created() {
  const TimelineTrack* control = _all->asset() ? _all->asset()->FindTrack("Control Track") : nullptr;
  if (!control) return;
  for (std::size_t i = 0; i < _clips.size(); ++i)
    for (const TimelineClip& clip : control->clips)
      if (clip.name == SectionNames[i]) _clips[i] = &clip;
  LightFloor();
  for (const Props* props : {&_beforeProps, &_afterProps, &_collectedProps}) props->Show(NONE);
}

void TowerProgressTimeline::FirstFrame() {
  const Ref<VeldenManager_FavoriteTag>& tag = VeldenManager::state->favoriteTag;
  _ownTag->Show(tag->RiderCategoryId, tag->TavrinId);
  _hasBegun = true;
}

// One of four tracks lights the scene.
void TowerProgressTimeline::LightFloor() {
  constexpr std::pair<EnumTowerBackgroundColor, const char*> Tracks[] = {
      {EnumTowerBackgroundColor::BLUE, "Light Track Blue"},
      {EnumTowerBackgroundColor::GREEN, "Light Track Green"},
      {EnumTowerBackgroundColor::RED, "Light Track Red"},
      {EnumTowerBackgroundColor::YELLOW, "Light Track Yellow"}};
  auto band = TowerFloors::BandAt(TowerCommon::CurrentTowerId(), TowerCommon::state->Floor);
  if (!band) return Log::Error("階層設定のデータが見つかりませんでした");
  auto isLit = [&](auto& light) { return light.first == static_cast<EnumTowerBackgroundColor>(band->Background); };
  if (std::ranges::none_of(Tracks, isLit)) return;
  for (auto& light : Tracks)
    if (auto* track = _all->asset()->FindTrack(light.second)) _all->Mute(*track, !isLit(light));
}

// ---- the queue

void TowerProgressTimeline::Enqueue(StepEvent event) {
  _stepEventQueue.push_back(std::move(event));
  if (HasEnded()) BeginNextEvent();
}

bool TowerProgressTimeline::BeginNextEvent() {
  _isPlaying = !_stepEventQueue.empty();
  _passedFloorEvent = _event.FloorEvent;
  _event = {};
  if (!_isPlaying) return false;
  _event = std::move(_stepEventQueue.front());
  _stepEventQueue.pop_front();
  if (auto start = _event.OnStart) start();
  Enter(_event.Section);
  return true;
}

// ---- the sections

void TowerProgressTimeline::StandStill() {
  _isPlaying = false;
  _event.FloorEvent = nullptr;
  Enter(ClimbSection::STEP_WAIT);
}

void TowerProgressTimeline::Enter(ClimbSection section) {
  using Timeline = TowerProgressTimeline;
  constexpr Task (Timeline::* Plays[])() = {&Timeline::PlayStart,     &Timeline::PlayWait,          &Timeline::PlayLoop,
                                            &Timeline::PlayEncounter, &Timeline::PlayBossEncounter, &Timeline::PlayGoal,
                                            &Timeline::PlayLose};
  _sectionTask.Stop();
  _presentSection = section;
  _mayResume = false;
  SetSpeed(section == ClimbSection::STEP_LOOP ? _event.Speed : 1);
  _runEffect->SetActive(section == ClimbSection::STEP_LOOP);
  if (section != ClimbSection::STEP_WAIT) _brakeEffect->SetActive(false);  // the dust settles behind a standing tag
  PinProps();
  _all->AdvanceTo(PresentClip().start, 0);  // what lies between is neither shown nor heard
  _sectionTask = StartTask((this->*Plays[static_cast<std::size_t>(section)])());
}

void TowerProgressTimeline::SetSpeed(float speed) { _stairway->haste = _timelineSpeed = speed; }

float TowerProgressTimeline::StepProgress() const {
  if (_presentSection != ClimbSection::STEP_LOOP) return 0;
  return static_cast<float>((_all->time - PresentClip().start) / PresentClip().duration);
}

bool TowerProgressTimeline::WantsNextEvent() const {
  constexpr float NearlyOver = 0.9f;
  return _stepEventQueue.empty() && (HasEnded() || StepProgress() > NearlyOver);
}

// The timeline doesn't run by itself, so it never shows a frame of the next section.
void TowerProgressTimeline::ShowTime(double time) {
  _all->AdvanceTo(time, static_cast<float>(std::max(0.0, time - _all->time)));
}

Task TowerProgressTimeline::PlayTo(double time) {
  constexpr double LastFrame = 0.001;  // a section's very end shows the next one
  double end = time < 0 ? PresentClip().End() + time : PresentClip().start + time;
  end = std::min(end, PresentClip().End() - LastFrame);
  while (_all->time < end) {
    co_await NextFrame();
    ShowTime(std::min(_all->time + World::Current().deltaTime * _timelineSpeed, end));
  }
}

Task TowerProgressTimeline::HoldUntilResumed() {
  _isPlaying = false;
  while (!_mayResume) co_await NextFrame();
  _isPlaying = true;
}

Task TowerProgressTimeline::Resume() {
  _mayResume = true;
  co_await _sectionTask.AnyEnd();
}

Task TowerProgressTimeline::Play(ClimbSection section) {
  Enqueue({section});
  while (!HasEnded()) co_await NextFrame();
}

Task TowerProgressTimeline::PlayStart() {
  _floorTitle->text = Format("第{0}階層", TowerCommon::state->Floor);
  co_await UntilFadeIsOver();
  co_await PlayTo(PresentClip().duration);
  StandStill();
}

// The others of the raid group pass by in turn, one in each round.
Task TowerProgressTimeline::PlayWait() {
  for (bool isFirst = true;; isFirst = false) {
    ShowNextMember();
    ShowTime(PresentClip().start);
    if (isFirst) co_await PlayTo(PropsGoneTime);
    _passedFloorEvent = nullptr;
    _ownTag->isCheering = false;
    PinProps();
    co_await PlayTo(PresentClip().duration);
    _brakeEffect->SetActive(false);
  }
}

Task TowerProgressTimeline::PlayLoop() {
  co_await PlayTo(BrakeTime);
  _collectedProps.Show(NONE);
  _ownTag->isCheering = false;
  _brakeEffect->SetActive(true);
  co_await PlayTo(PresentClip().duration);
  EnumTowerFloorEventType kind = KindOf(_event.FloorEvent);
  _collectedProps.Show(kind);
  _ownTag->isCheering = kind != NONE;
  if (auto end = std::exchange(_event.OnEnd, nullptr)) end();
  if (BeginNextEvent()) co_return;
  if (kind == NONE) Audio::TowerSoundPlayer()->Request(Tower::SND_TOWER_TAG_RUNEND);
  StandStill();
}

Task TowerProgressTimeline::PlayEncounter() {
  ShowGuardian(0, TowerFloors::GetRaidBossInfo(/*isSolo=*/false));
  co_await PlayTo(EncounterHold);
  co_await HoldUntilResumed();
  co_await PlayTo(PresentClip().duration);
}

Task TowerProgressTimeline::PlayBossEncounter() {
  ShowGuardian(1, TowerFloors::GetRaidBossInfo(/*isSolo=*/true));
  co_await PlayTo(BossHold);
  co_await HoldUntilResumed();
  co_await PlayTo(MusicFadeTime);
  World::Current().Create<Utility::BgmFadeOutBehaviour>("BgmFade")->FadeOut(
      FadeInOut::SecondsOf(FADE_TIME::ULTRA_SHORT) - static_cast<float>(MusicFadeTime));
  co_await PlayTo(PresentClip().duration);
}

Task TowerProgressTimeline::PlayGoal() {
  _stairway->PinAtRest(_gate, StepsToLanding, GateAhead);
  co_await PlayTo(GoalHold);
  co_await HoldUntilResumed();
  co_await PlayTo(PresentClip().duration);
}

Task TowerProgressTimeline::PlayLose() {
  co_await UntilFadeIsOver();
  co_await PlayTo(PresentClip().duration);
  StandStill();
}

// ---- what stands on the stairs

void TowerProgressTimeline::Props::Show(EnumTowerFloorEventType kind) const {
  item->SetActive(kind == TREASURE);
  friendTag->SetActive(kind == FRIEND);
  blessing->SetActive(kind == BLESS);
}

void TowerProgressTimeline::PinProps() {
  auto put = [&](const Props& props, RunningTag& unit, GameObject& anchor, float steps,
                 const Ref<CommonTowerFloorEvent>& event) {
    props.Show(KindOf(event));
    if (!event) return;
    if (KindOf(event) == FRIEND) unit.Show(event->RiderCategoryId, event->TavrinId);
    _stairway->Pin(&anchor, steps);
  };
  put(_beforeProps, *_beforeUnit, *_before, StepsInLoop, _event.FloorEvent);
  put(_afterProps, *_afterUnit, *_after, 0, _passedFloorEvent);
}

// Until the servers have named the dragon, this shows one that is usual on this floor.
void TowerProgressTimeline::ShowGuardian(int index, const Ref<CommonRaidBossInfo>& boss) const {
  String id = boss ? boss->MasterRaidBossId : "";
  auto usual = TowerFloors::DragonsOfFloor(TowerCommon::CurrentTowerId());
  if (id.IsNullOrEmpty() && usual.Count()) id = usual[0];
  auto dragon = TowerFloors::DragonAtLevel(id, boss ? boss->RaidBossLevel : UINT32_MAX);
  auto species = dragon ? RowOf<MasterTavrinCategory>(dragon->TavrinCategory) : nullptr;
  if (species)
    ResourceLoading::FetchSprite(_guardians[index], ResourceCommon::GetTavrinFull2DPath(
                                                        species->ResourceId, species->MasterTavrinColorId, false));
}

void TowerProgressTimeline::ShowNextMember() {
  _passingTag->Hide();
  TowerRankings::Members members = TowerRankings::GroupMembers();
  int count = members.IsNull() ? 0 : members.Length();
  for (int i = 0; i < count; ++i) {
    auto& member = members[_nextMember++ % count];
    if (!member || member->UserId == VeldenManager::state->userId) continue;
    return _passingTag->Show(member->RiderCategoryId, member->TavrinId, member->PlayerName);
  }
}

}  // namespace velden
