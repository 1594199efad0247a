#include "state/modes/observation_info.h"

#include "basics/utility.h"
#include "state/modes/observation_utility.h"
#include "state/velden_manager.h"

namespace velden {

void ObservationAppCommonInfo::Setup(int teamIndex, const Ref<CommonObservationInfo>& connectInfo) {
  if (!connectInfo) return;
  ConnectInfo = connectInfo;
  TeamIndex = teamIndex;
  _endDateTimeUnix = Utility::ToDateTime(connectInfo->EndAt);
  CurrentState = static_cast<EnumObservationState>(connectInfo->State);
}

void ObservationAppCommonInfo::Update() {
  if (CurrentState != EnumObservationState::STARTED || GetRemainTime().count() > 0) return;
  CurrentState = EnumObservationState::RETURN_OK;
  MarkAsNew(CurrentState);
  onReturn.Invoke();
  VeldenManager::state->onNotices.Invoke();
}

std::chrono::seconds ObservationAppCommonInfo::GetRemainTime() const {
  return ObservationUtility::GetRemainTime(_endDateTimeUnix);
}

void ObservationAppCommonInfo::UpdateEndAt(std::uint64_t endAt) {
  ConnectInfo->EndAt = endAt;
  _endDateTimeUnix = Utility::ToDateTime(endAt);
  if (GetRemainTime().count() > 0) CurrentState = EnumObservationState::STARTED;
}

}  // namespace velden
