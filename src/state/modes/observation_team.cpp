#include "state/modes/observation_team.h"

#include "basics/utility.h"
#include "state/modes/observation_utility.h"
#include "state/velden_manager.h"

namespace velden {

void ObservationTeam::Setup(int teamIndex, const Ref<CommonObservationTeam>& record) {
  if (!record) return;
  Record = record;
  TeamIndex = teamIndex;
  _end = Utility::ToDateTime(record->EndAt);
  CurrentState = static_cast<EnumObservationState>(record->State);
}

void ObservationTeam::Update() {
  if (CurrentState != EnumObservationState::STARTED || TimeLeft().count() > 0) return;
  CurrentState = EnumObservationState::HAS_RETURNED;
  MarkAsNew(CurrentState);
  onReturn.Invoke();
  VeldenManager::state->onNotices.Invoke();
}

std::chrono::seconds ObservationTeam::TimeLeft() const { return ObservationUtility::TimeLeft(_end); }

void ObservationTeam::UpdateEndAt(std::uint64_t endAt) {
  Record->EndAt = endAt;
  _end = Utility::ToDateTime(endAt);
  if (TimeLeft().count() > 0) CurrentState = EnumObservationState::STARTED;
}

}  // namespace velden
