#include "state/modes/observation_team.h"

#include "basics/utility.h"
#include "state/modes/observation_utility.h"
#include "state/velden_manager.h"

namespace velden {

void ObservationTeam::Setup(int teamIndex, const Ref<CommonObservationInfo>& connectInfo) {
  if (!connectInfo) return;
  Record = connectInfo;
  TeamIndex = teamIndex;
  _endDateTimeUnix = Utility::ToDateTime(connectInfo->EndAt);
  CurrentState = static_cast<EnumObservationState>(connectInfo->State);
}

void ObservationTeam::Update() {
  if (CurrentState != EnumObservationState::STARTED || GetRemainTime().count() > 0) return;
  CurrentState = EnumObservationState::RETURN_OK;
  MarkAsNew(CurrentState);
  onReturn.Invoke();
  VeldenManager::state->onNotices.Invoke();
}

std::chrono::seconds ObservationTeam::GetRemainTime() const {
  return ObservationUtility::GetRemainTime(_endDateTimeUnix);
}

void ObservationTeam::UpdateEndAt(std::uint64_t endAt) {
  Record->EndAt = endAt;
  _endDateTimeUnix = Utility::ToDateTime(endAt);
  if (GetRemainTime().count() > 0) CurrentState = EnumObservationState::STARTED;
}

}  // namespace velden
