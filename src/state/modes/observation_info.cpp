#include "state/modes/observation_info.h"

#include "basics/utility.h"
#include "state/modes/observation_utility.h"

namespace velden {

void ObservationAppCommonInfo::Setup(int teamIndex, const Ref<CommonObservationInfo>& connectInfo) {
  if (!connectInfo) return;
  ConnectInfo = connectInfo;
  TeamIndex = teamIndex;
  _endDateTimeUnix = Utility::UnixTimeConvertToDateTime(connectInfo->EndAt);
  CurrentState = static_cast<EnumObservationState>(connectInfo->State);
}

void ObservationAppCommonInfo::Update() {
  if (CurrentState != EnumObservationState::STARTED || GetRemainTime().count() > 0) return;
  CurrentState = EnumObservationState::RETURN_OK;
  SetNewState(CurrentState);
  auto listeners = _stateChangeCallback;  // they may add and remove others
  for (auto& [number, listener] : listeners)
    if (listener) listener(TeamIndex, EnumObservationState::RETURN_OK);
}

std::chrono::seconds ObservationAppCommonInfo::GetRemainTime() const {
  return ObservationUtility::GetRemainTime(_endDateTimeUnix);
}

void ObservationAppCommonInfo::UpdateEndAt(std::uint64_t endAt) {
  ConnectInfo->EndAt = endAt;
  _endDateTimeUnix = Utility::UnixTimeConvertToDateTime(endAt);
  if (GetRemainTime().count() > 0) CurrentState = EnumObservationState::STARTED;
}

int ObservationAppCommonInfo::AddListener(StateChangedCallback callback) {
  _stateChangeCallback.emplace_back(++_lastListener, std::move(callback));
  return _lastListener;
}

void ObservationAppCommonInfo::RemoveListener(int listener) {
  std::erase_if(_stateChangeCallback, [&](auto& entry) { return entry.first == listener; });
}

}  // namespace velden
