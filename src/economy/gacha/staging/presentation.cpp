#include "economy/gacha/staging/presentation.h"

#include "economy/gacha/gacha_common.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "models/timeline/rider_motion_player.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(GachaPresentation, "GachaPerformanceTimelineController")

void GachaPresentation::GoToResult(Component& from) { LoadScene(&from, SceneName::GachaResult, {.fades = false}); }

void GachaPresentation::FirstFrame() {
  _loading.emplace(/*blocksTouches=*/false);
  ChangeState(STATE_LOAD);
  _load = StartTask(LoadResource());
}

void GachaPresentation::Created() {
  _skipAllButton->gameObject().SetActive(false);
  _skipAllButton->interactable = _skipCollision->interactable = false;
  OnClick(_skipAllButton, &GachaPresentation::SkipAll);
  OnClick(_skipCollision, &GachaPresentation::OnWindowTap);
}

void GachaPresentation::Destroyed() {
  for (int index = 0; auto& entry : _entries) {
    entry->Destroy();
    Log::Debug(Format("ガチャデータ削除完了{0}", index++));
  }
}

void GachaPresentation::ChangeState(STATE_TYPE state) {
  _updateState = state;
  _hasTapped = false;
}

void GachaPresentation::Update() {
  switch (_updateState) {
    case STATE_NONE:
      break;
    case STATE_LOAD:  // LoadResource ends it, unless it fails
      if (_load.IsOver()) End();
      break;
    case STATE_FIRST_SET:
      FitFirstSet();
      ChangeState(STATE_SECOND_SET);
      break;
    case STATE_SECOND_SET:
      FitSecondSet();
      ChangeState(_isInOpening ? STATE_TAP_LOOP : STATE_SECOND_CHECK);
      break;
    case STATE_TAP_LOOP:
      UpdateTapLoop();
      break;
    case STATE_SECOND_CHECK:
      UpdateSecondCheck();
      break;
  }
}

void GachaPresentation::UpdateTapLoop() {
  constexpr float TapEnd = 13.0f / 15;
  double& time = _gachaAllPlayableDirector->time;
  if (!_hasBellRung) {
    if (time >= TapEnd) time = _tapStart;
  } else if (time >= _secondSetStart) {
    _isInOpening = false;
    ChangeState(STATE_SECOND_CHECK);
  }
}

void GachaPresentation::UpdateSecondCheck() {
  constexpr float GachaSecondChangeOffset = 2.0f / 15;
  if (!IsCardOver() || _gachaAllPlayableDirector->time < _secondSetEnd) return;
  if (_sounds->IsSounding(_soundNo)) _sounds->Stop(_soundNo);
  if (_voices->IsSounding(_voiceNo)) _voices->Stop(_voiceNo);
  if (_entryIndex + 1 >= _entries.size()) return End();

  _cardMotion.Stop();
  _voiceDelay.Stop();
  CurrentEntry().Destroy();
  ++_entryIndex;
  _gachaAllPlayableDirector->time = _secondSetStart + GachaSecondChangeOffset;
  _gachaAllPlayableDirector->Pause();
  ChangeState(STATE_SECOND_SET);
}

bool GachaPresentation::IsCardOver() const {
  if (!_entries.at(_entryIndex)->HasMotionEnded) return false;
  return _ignoresSounds || (!_sounds->IsSounding(_soundNo) && !_voices->IsSounding(_voiceNo));
}

void GachaPresentation::SkipIfAsked(SkipType type) {
  if (std::exchange(_hasTapped, false) && _gachaAllPlayableDirector->time < TimeAfterSkip(type)) Skip(type);
}

void GachaPresentation::Skip(SkipType type) {
  using enum SkipType;
  Log::Debug(String(NameOf(type)).Replace("TYPE_", "") + "_SKIP");
  if (type == TYPE_TAP && !_hasBellRung) return RingBell();

  if (type == TYPE_LANDING) {
    _isInOpening = false;  // the tap may have come in the second set's first frame
    ChangeState(STATE_SECOND_SET);
  } else if (type == TYPE_SKILL) {
    constexpr auto AfterShowcase = SoundNumbers::SndSpliteGacha::SND_SPLT_GACHA_AFTER_UNIQUEDEMO;
    if (_sounds->IsSounding(AfterShowcase)) _sounds->Stop(AfterShowcase);
  } else if (type == TYPE_RESULT) {
    SkipCardEntrance();
  } else if (type == TYPE_NEXT) {
    _ignoresSounds = CurrentEntry().HasMotionEnded = true;
    _isVoiceDue = false;
  }
  _gachaAllPlayableDirector->time = TimeAfterSkip(type);
  std::uint32_t& logged = GachaCommon::FindOrCreate()->WatchedPresentation.SkipType;
  if (logged != PresentationLog::TYPE_ALL_SKIP) logged = PresentationLog::TYPE_SKIP;
}

// The loop plays to its end before the bell swings, but the ripple appears at once.
void GachaPresentation::RingBell() {
  _hasBellRung = true;
  PlaySe(Se::SND_SYSTEM_GC_BELL_TAP);
  _tapPrompt->SetActive(false);
  _tapRipple->SetActive(true);
}

void GachaPresentation::SkipCardEntrance() {
  PresentedRider& entry = CurrentEntry();
  if (entry.Level == PresentationLevel::TYPE_HIGH) {
    if (!_voices->IsSounding(_voiceNo)) _isVoiceDue = true;
    _ignoresSounds = true;
  }
  PlayRarityJingle();
  if (!entry.Motions || !std::exchange(entry.IsMotionDue, false)) return;
  entry.Rest();
  entry.HasMotionEnded = true;
}

void GachaPresentation::SkipAll() {
  GachaCommon::FindOrCreate()->WatchedPresentation.SkipType = PresentationLog::TYPE_ALL_SKIP;
  PlaySe(Se::SND_SYSTEM_CANCEL);
  Log::Debug("AllSkip");
  _gachaAllPlayableDirector->Stop();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  End();
}

void GachaPresentation::End() {
  ChangeState(STATE_NONE);
  _skipAllButton->interactable = _skipCollision->interactable = false;
  GoToResult(*this);
}

}  // namespace velden
