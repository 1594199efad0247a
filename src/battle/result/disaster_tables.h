// The tables that a disaster's quest needs for its result, which its scene loads and releases.
#pragma once
#include "master/quests/disaster_quests.h"
#include "net/web_request_manager.h"

namespace velden {

template <class... T>
struct SceneTables {
  static Tasks Loads() { return WebRequestManager::MstDataLoads<T...>(); }
  static void Release() { (T::Instance().Release(), ...); }
};
using DisasterResultTables =
    SceneTables<MasterQuestDodevoDidivaDisasterNode, MasterQuestDodevoDidivaDisasterQuest,
                MasterQuestDodevoDidivaDisasterRewardAddDrop, MasterQuestDodevoDidivaDisasterRewardFix,
                MasterQuestDodevoDidivaDisasterMission, MasterQuestDodevoDidivaDisasterMissionReward,
                MasterQuestDodevoDidivaDisasterRewardRandomGroup, MasterQuestDodevoDidivaDisasterRewardRandom,
                MasterEventDodevoDidivaDisasterReferenceQuestInfo>;

}  // namespace velden
