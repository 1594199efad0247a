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

  bool areMissionsKnown = false;  // they have come since their screen was last opened
  Lazy<velden::GameMissionInfo> dailyMissions;
  Lazy<velden::GameMissionInfo> weeklyMissions;
  Lazy<velden::GameMissionInfo> regularMissions;
  Lazy<LimitedMissionInfo> limitedMissions;
  Lazy<CommonResourceGameMissionInfo> summary;
  List<Ref<GameMissionZuvePointInfo>> zuvePointMissions = Empty;
  std::uint32_t newPresentCount = 0;
  Lazy<PresentBoxListInfo> presentBoxListInfo;
  Lazy<SerialCodeListInfo> serialCodeListInfo;
  List<Ref<LoginBonusInfo>> loginBonusInfoList = Empty;         // still to be shown, like the next
  List<Ref<LoginBonusInfo>> expiredLoginBonusInfoList = Empty;  // of packs that ended: they are offered again
  bool isGreetingDue = false;  // the home screen's rider will greet: a login bonus has come, or the rider is a new one
};

}  // namespace velden
