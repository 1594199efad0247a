#include "api/mission/game_mission_request.h"

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/refill.h"
#include "api/shared/shared.h"
#include "boot/gpgs_manager.h"
#include "frame/state/velden_manager.h"
#include "home/missions/mission_info.h"
#include "home/missions/serial_code_info.h"
#include "master/missions/mission_kinds.h"
#include "net/answer_check.h"

namespace velden {

namespace {

void FinishedMissionListRequest(const Ref<OutputGameMissionList>& answer) {
  CheckWhole(answer);
  VeldenState& state = *VeldenManager::state;
  Refill(state.DailyMissionInfo->MissionInfoList, answer->DailyListArray);
  Refill(state.WeeklyMissionInfo->MissionInfoList, answer->WeeklyListArray);
  Refill(state.RegularMissionInfo->MissionInfoList, answer->RegularListArray);
  Refill(state.LimitedMissionList->LimitedMissionInfoList, answer->LimitedListArray);
}

void FinishedMissionListCategoryRequest(EnumGameMissionType type, const OutputGameMissionListCategory& answer) {
  using enum EnumGameMissionType;
  auto take = [](const auto& list, const auto& records) {
    CheckWhole(records);
    Refill(list, records);
  };
  VeldenState& state = *VeldenManager::state;
  if (type == DAILY) take(state.DailyMissionInfo->MissionInfoList, answer.DailyListArray);
  if (type == WEEKLY) take(state.WeeklyMissionInfo->MissionInfoList, answer.WeeklyListArray);
  if (type == REGULAR) take(state.RegularMissionInfo->MissionInfoList, answer.RegularListArray);
  if (type == LIMITED) take(state.LimitedMissionList->LimitedMissionInfoList, answer.LimitedListArray);
}

Ref<GameMissionZuvePointInfo> ZuvePointInfoOf(const CommonGameMissionZuveGroup& group) {
  auto info = New<GameMissionZuvePointInfo>(group.Id, group.Start, group.End);
  Refill(info->GameMissionListArray, group.GameMissionListArray, [](auto& mission) {
    return New<GameMissionZuvePointRecord>(mission.Id, mission.ValueNow, mission.ValueMax, mission.IsClear,
                                           mission.IsReceive, mission.RewardValue);
  });
  return info;
}

void FinishedMissionZuvePointListRequest(const Ref<OutputGameMissionZuvePointList>& answer) {
  CheckWhole(answer);
  Refill(VeldenManager::state->gameMissionZuvePointInfoList, answer->ZuvePointListArray, ZuvePointInfoOf);
  VeldenManager::state->zuvePointValue = answer->ZuvePointValue;
}

void FinishedSerialCodeListRequest(const Ref<OutputGameMissionSerialList>& answer) {
  CheckWhole(answer);
  SerialCodeListInfo& campaigns = *VeldenManager::state->serialCodeListInfo;
  Refill(campaigns.SerialCodeListArray, answer->SerialListArray, [](auto& campaign) {
    return New<SerialCodeInfo>(campaign.Id, campaign.DisplayName, campaign.ValueNow, campaign.ValueMax,
                               campaign.IsClear, campaign.IsFinished, campaign.Code, campaign.TrackingCode);
  });
  campaigns.HasError = false;
  Log::Debug("シリアルCPリスト取得成功");
}

auto HandRewardsTo(GameMissionRequest::RewardCallback callBack) {
  return [callBack](const auto& answer) {
    CheckWhole(answer);
    if (callBack) callBack(answer->RewardListArray);
  };
}

}  // namespace

Ref<RequestTask> GameMissionRequest::MissionListRequest() const {
  return MakeBareRequest<InputGameMissionList, OutputGameMissionList>(FinishedMissionListRequest);
}
Ref<RequestTask> GameMissionRequest::MissionListCategoryRequest(EnumGameMissionType type) const {
  return MakeRequest<OutputGameMissionListCategory>(
      InputGameMissionListCategory{static_cast<std::uint32_t>(type)},
      [type](const auto& answer) { FinishedMissionListCategoryRequest(type, *answer); });
}
Ref<RequestTask> GameMissionRequest::MissionZuvePointListRequest() const {
  return MakeBareRequest<InputGameMissionZuvePointList, OutputGameMissionZuvePointList>(
      FinishedMissionZuvePointListRequest);
}

Ref<RequestTask> GameMissionRequest::MissionRewardRequest(EnumGameMissionType type, const String& id,
                                                          RewardCallback callBack) const {
  return MakeRequest<OutputGameMissionReceive>(InputGameMissionReceive{static_cast<std::uint32_t>(type), id},
                                               HandRewardsTo(callBack));
}
Ref<RequestTask> GameMissionRequest::MissionMultiRewardRequest(EnumGameMissionType type, const Array<String>& idArray,
                                                               RewardCallback callBack) const {
  return MakeRequest<OutputGameMissionReceiveMulti>(
      InputGameMissionReceiveMulti{static_cast<std::uint32_t>(type), idArray}, HandRewardsTo(callBack));
}
Ref<RequestTask> GameMissionRequest::MissionAllRewardRequest(EnumGameMissionType type, const String& termId,
                                                             RewardCallback callBack) const {
  return MakeRequest<OutputGameMissionReceiveAll>(InputGameMissionReceiveAll{static_cast<std::uint32_t>(type), termId},
                                                  HandRewardsTo(callBack));
}

Ref<RequestTask> GameMissionRequest::MissionGooglePlaySyncListRequest() const {
  return MakeBareRequest<InputGameMissionGooglePlaySyncList, OutputGameMissionGooglePlaySyncList>(
      [](const auto& answer) {
        CheckWhole(answer);
        GPGSManager::Instance()->SyncList = answer->GooglePlayIdListArray;
      });
}
Ref<RequestTask> GameMissionRequest::MissionGooglePlaySyncRequest() const {
  return MakeUnreadRequest(InputGameMissionGooglePlaySync{GPGSManager::Instance()->SyncList});
}

Ref<RequestTask> SerialCodeRequest::SerialCodeListRequest() const {
  return MakeBareRequest<InputGameMissionSerialList, OutputGameMissionSerialList>(FinishedSerialCodeListRequest);
}

}  // namespace velden
