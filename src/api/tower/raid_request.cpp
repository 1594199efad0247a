#include "api/tower/raid_request.h"

#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "api/tower/raid.h"
#include "modes/tower/tower_common.h"
#include "net/api_registry.h"
#include "quest/quest_manager.h"

namespace velden {

VELDEN_API(RaidProgress)

Ref<RequestTask> RaidRequest::RaidProgressRequest() const {
  return MakeBareRequest<InputRaidProgress, OutputRaidProgress>([progress = _progressState](const auto& answer) {
    *progress = static_cast<EnumRaidProgressState>(answer->QuestState);
    if (*progress != EnumRaidProgressState::IN_PROGRESS && *progress != EnumRaidProgressState::IN_RESULT) return;
    auto quest = QuestManager::CreateFor({"QuestStorySelect", "Loading", "Battle", "QuestResult", "BattleArenaResult",
                                          "BattleArena", "DodevoDidivaDisaster", "RaidBattleResult", "RaidResult"});
    quest->RaidProgressState = *progress;
    TowerCommon::state->RaidBattleType = static_cast<EnumRaidBattleType>(answer->RaidBattleType);
    quest->SetupRaidBattle(New<OutputRaidBattleStart>(OutputRaidBattleStart{
        .RaidBattleType = answer->RaidBattleType,
        .MasterTowerId = answer->MasterTowerId,
        .UniqueId = answer->UniqueId,
        .MasterRaidBossId = answer->MasterRaidBossId,
        .RaidBossLevel = answer->RaidBossLevel,
        .FloorLoop = answer->FloorLoop,
        .ActiveBlessListArray = answer->ActiveBlessListArray,
        .RentalPartyInfo = answer->RentalPartyInfo,
        .MaxHp = answer->MaxHp,
        .CurrentHp = answer->CurrentHp,
        .DamageBonusRate = answer->DamageBonusRate,
        .SpecialEffectTagListArray = answer->SpecialEffectTagListArray,
        .RentalSpecialEffectTagListArray = answer->RentalSpecialEffectTagListArray,
    }));
  });
}

}  // namespace velden
