// The tables that a disaster's quest needs for its result, which its scene loads and releases.
#pragma once
#include "master/quests/disaster_quests.h"
#include "master/scene_tables.h"

namespace velden {

using DisasterResultTables =
    SceneTables<MasterQuestDragonHeavenDisasterNode, MasterQuestDragonHeavenDisasterQuest,
                MasterQuestDragonHeavenDisasterRewardAddDrop, MasterQuestDragonHeavenDisasterRewardFix,
                MasterQuestDragonHeavenDisasterMission, MasterQuestDragonHeavenDisasterMissionReward,
                MasterQuestDragonHeavenDisasterRewardRandomGroup, MasterQuestDragonHeavenDisasterRewardRandom,
                MasterEventDragonHeavenDisasterReferenceQuestInfo>;

}  // namespace velden
