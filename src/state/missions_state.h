// Missions, presents and login bonuses: VeldenManager::state->missions->NewPresentNum
#pragma once
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

struct CommonResourceGameMissionInfo;
struct GameMissionInfo;
struct GameMissionZuvePointInfo;
struct LimitedMissionInfo;
struct LoginBonusInfo;
struct PresentBoxListInfo;
struct SerialCodeListInfo;

struct MissionsState {
  MissionsState();

  bool AreMissionsKnown = false;  // since their screen was opened
  Lazy<velden::GameMissionInfo> DailyMissionInfo;
  Lazy<velden::GameMissionInfo> WeeklyMissionInfo;
  Lazy<velden::GameMissionInfo> RegularMissionInfo;
  Lazy<LimitedMissionInfo> LimitedMissionList;
  Lazy<CommonResourceGameMissionInfo> GameMissionInfo;
  List<Ref<GameMissionZuvePointInfo>> gameMissionZuvePointInfoList = Empty;
  std::uint32_t NewPresentNum = 0;
  Lazy<PresentBoxListInfo> presentBoxListInfo;
  Lazy<SerialCodeListInfo> serialCodeListInfo;
  List<Ref<LoginBonusInfo>> loginBonusInfoList = Empty;         // still to be shown, as the next
  List<Ref<LoginBonusInfo>> expiredLoginBonusInfoList = Empty;  // until a pack is offered again
  bool IsGreetingDue = false;  // the home screen shall greet: a login bonus has come, or another rider stands there
};

}  // namespace velden
