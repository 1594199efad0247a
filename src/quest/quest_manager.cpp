#include "quest/quest_manager.h"

#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "modes/tower/tower_common.h"

namespace velden {

Ptr<QuestManager> QuestManager::CreateFor(const Array<String>& validSceneNames) {
  auto* quest = World::Current().Create<QuestManager>("QuestManager");
  quest->QuestMissionInfo = New<CommonQuestMissionInfo>();
  DontDestroyObjectManager::Instance()->Set(quest->gameObject(), validSceneNames);
  return quest;
}

void QuestManager::SetupRaidBattle(const Ref<OutputRaidBattleStart>& info) {
  EnumRaidBattleType type = TowerCommon::state->RaidBattleType;
  if (type == EnumRaidBattleType::RAID_BATTLE) _battleCategory = BATTLE_CATEGORY::RAID_BATTLE;
  if (type == EnumRaidBattleType::SOLO_RAID_BATTLE) _battleCategory = BATTLE_CATEGORY::SOLO_RAID_BATTLE;
  QuestCategory = {};
  QuestId = "";
  QuestUniqueId = info->UniqueId;
  QuestMissionInfo = New<CommonQuestMissionInfo>();
  SpecialeffectTagList.Clear();
  SpecialeffectTagList.AddRange(info->SpecialEffectTagListArray);
  RentalSpecialEffectTagList.Clear();
  RentalSpecialEffectTagList.AddRange(info->RentalSpecialEffectTagListArray);
  RaidBattleInfo = info;
  TowerCommon::state->NowSelectSupportParty = info->RentalPartyInfo;
}

}  // namespace velden
