// Missions, presents and login bonuses: VeldenManager::state->missions->newPresentCount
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

  bool areMissionsKnown = false;  // since their screen was opened
  Lazy<velden::GameMissionInfo> dailyMissions;
  Lazy<velden::GameMissionInfo> weeklyMissions;
  Lazy<velden::GameMissionInfo> regularMissions;
  Lazy<LimitedMissionInfo> limitedMissions;
  Lazy<CommonResourceGameMissionInfo> summary;
  List<Ref<GameMissionZuvePointInfo>> zuvePointMissions = Empty;
  std::uint32_t newPresentCount = 0;
  Lazy<PresentBoxListInfo> presentBoxListInfo;
  Lazy<SerialCodeListInfo> serialCodeListInfo;
  List<Ref<LoginBonusInfo>> loginBonusInfoList = Empty;         // still to be shown, as the next
  List<Ref<LoginBonusInfo>> expiredLoginBonusInfoList = Empty;  // of packs that ended: they are offered again
  bool isGreetingDue = false;  // on the home screen: a login bonus has come, or another rider stands there
};

}  // namespace velden
