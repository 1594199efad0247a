// The tables for the result of a disaster's quest. The result's scene loads and releases them.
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
