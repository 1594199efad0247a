#include "models/phase_controller.h"

#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PhaseController)

void PhaseController::Init() {
  playableDirector = Get<TimelinePlayer>();
  IsPause = false;
  IsNextPhase = !playableDirector;
  endTime = playableDirector ? playableDirector->duration.value : 0;
  _isInit = true;
}

void PhaseController::ResetEndTime() {
  if (playableDirector)
    endTime = playableDirector->duration;
  else
    Log::Debug("TimelineAssetがまだ読み込まれていません。Initを呼んでください");
}

void PhaseController::Rewind() {
  IsPause = IsNextPhase = _isPlayOnce = false;
  if (playableDirector) playableDirector->Stop();
}
void PhaseController::Restart() {
  Rewind();
  if (playableDirector) playableDirector->Play();
}
void PhaseController::ResetTimeline() { Rewind(); }

void PhaseController::SetTimeUpdateMode(bool isUnscaledTime) {
  if (playableDirector) playableDirector->isUnscaledTime = isUnscaledTime;
}

bool PhaseController::IsEnd() const { return playableDirector && playableDirector->time >= endTime; }

void PhaseController::Update() {
  if (!_isInit || !playableDirector) return;
  if (IsPause) return playableDirector->Pause();
  if (!IsEnd()) return;
  if (playableDirector->wrap != TimelineWrap::LOOP) IsNextPhase = true;
  _isPlayOnce = true;
}

}  // namespace velden
