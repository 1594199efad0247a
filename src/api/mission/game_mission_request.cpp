#include "api/mission/game_mission_request.h"

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "master/missions/mission_kinds.h"
#include "net/answer_check.h"
#include "state/home/mission_info.h"
#include "state/home/serial_code_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

namespace {

void ApplyMissions(const Ref<OutputGameMissionList>& answer) {
  CheckWhole(answer);
  VeldenState& state = *VeldenManager::state;
  Refill(state.missions->dailyMissions->MissionInfoList, answer->DailyListArray);
  Refill(state.missions->weeklyMissions->MissionInfoList, answer->WeeklyListArray);
  Refill(state.missions->regularMissions->MissionInfoList, answer->RegularListArray);
  Refill(state.missions->limitedMissions->LimitedMissionInfoList, answer->LimitedListArray);
  state.missions->areMissionsKnown = true;
}

void ApplyMissionsOfType(EnumGameMissionType type, const OutputGameMissionListCategory& answer) {
  using enum EnumGameMissionType;
  auto take = [](const auto& list, const auto& records) {
    CheckWhole(records);
    Refill(list, records);
  };
  VeldenState& state = *VeldenManager::state;
  if (type == DAILY) take(state.missions->dailyMissions->MissionInfoList, answer.DailyListArray);
  if (type == WEEKLY) take(state.missions->weeklyMissions->MissionInfoList, answer.WeeklyListArray);
  if (type == REGULAR) take(state.missions->regularMissions->MissionInfoList, answer.RegularListArray);
  if (type == LIMITED) take(state.missions->limitedMissions->LimitedMissionInfoList, answer.LimitedListArray);
}

Ref<GameMissionZuvePointInfo> ZuvePointInfoOf(const CommonGameMissionZuveGroup& group) {
  auto info = New<GameMissionZuvePointInfo>(group.Id, group.Start, group.End);
  Refill(info->GameMissionListArray, group.GameMissionListArray, [](auto& mission) {
    return New<GameMissionZuvePointRecord>(mission.Id, mission.ValueNow, mission.ValueMax, mission.IsClear,
                                           mission.IsReceived, mission.RewardValue);
  });
  return info;
}

void ApplyZuveMissions(const Ref<OutputGameMissionZuvePointList>& answer) {
  CheckWhole(answer);
  Refill(VeldenManager::state->missions->zuvePointMissions, answer->ZuvePointListArray, ZuvePointInfoOf);
  VeldenManager::state->zuvePointBonusRate = answer->ZuvePointBonusRate;
}

void ApplySerialCodes(const Ref<OutputGameMissionSerialList>& answer) {
  CheckWhole(answer);
  SerialCodeListInfo& campaigns = *VeldenManager::state->missions->serialCodeListInfo;
  Refill(campaigns.SerialCodeListArray, answer->SerialListArray, [](auto& campaign) {
    return New<SerialCodeInfo>(campaign.Id, campaign.DisplayName, campaign.ValueNow, campaign.ValueMax,
                               campaign.IsClear, campaign.IsFinished, campaign.Code, campaign.TrackingCode);
  });
}

}  // namespace

Ref<AnyCall> GameMissionRequest::Missions() {
  return MakeAnyCall<OutputGameMissionList>(InputGameMissionList{}, ApplyMissions);
}
Ref<AnyCall> GameMissionRequest::MissionsOf(EnumGameMissionType type) {
  return MakeAnyCall<OutputGameMissionListCategory>(InputGameMissionListCategory{static_cast<std::uint32_t>(type)},
                                                    [type](const auto& answer) { ApplyMissionsOfType(type, *answer); });
}
Ref<AnyCall> GameMissionRequest::ZuveMissions() {
  return MakeAnyCall<OutputGameMissionZuvePointList>(InputGameMissionZuvePointList{}, ApplyZuveMissions);
}

Call<OutputGameMissionReceive> GameMissionRequest::Receive(EnumGameMissionType type, const String& id) {
  return MakeCall<OutputGameMissionReceive>(InputGameMissionReceive{static_cast<std::uint32_t>(type), id});
}
Call<OutputGameMissionReceive> GameMissionRequest::Receive(EnumGameMissionType type, const Array<String>& ids) {
  return MakeCall<OutputGameMissionReceive>(InputGameMissionReceiveMulti{static_cast<std::uint32_t>(type), ids});
}
Call<OutputGameMissionReceive> GameMissionRequest::ReceiveAllOfTerm(EnumGameMissionType type, const String& termId) {
  return MakeCall<OutputGameMissionReceive>(InputGameMissionReceiveAll{static_cast<std::uint32_t>(type), termId});
}

Call<OutputGameMissionGooglePlaySyncList> GameMissionRequest::AchievementsToUnlock() {
  return MakeCall<OutputGameMissionGooglePlaySyncList>(InputGameMissionGooglePlaySyncList{});
}
Ref<AnyCall> GameMissionRequest::ReportUnlocked(const Array<String>& achievementIds) {
  return MakeUnreadCall(InputGameMissionGooglePlaySync{achievementIds});
}

Ref<AnyCall> SerialCodeRequest::Codes() {
  return MakeAnyCall<OutputGameMissionSerialList>(InputGameMissionSerialList{}, ApplySerialCodes);
}

}  // namespace velden
