// The log of the party that enters a battle.
#include "api/party/party.h"
#include "api/quest/battle_logs.h"
#include "api/quest/play_logs.h"
#include "combat/core/battle_common.h"
#include "combat/logs/battle_log_parts.h"
#include "combat/units/unit_player.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/rows_or_none.h"
#include "state/quest/quest_manager.h"
#include "state/roster/party_skill.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

Ref<CommonQuestStartRiderInfo> StartInfoOf(const Ref<CommonPartyTag>& tag, bool hasRecommendedPower,
                                           const String& partySkillTreeId) {
  UnitPlayer unit;
  unit.LoadPassiveSkills(tag, hasRecommendedPower, partySkillTreeId);
  auto param = UnitStats::TagStats(tag, /*excludesBlessing=*/false, /*excludesAccessories=*/true);
  auto info = OwnTagLog<CommonQuestStartRiderInfo>(tag, *param, unit);
  auto riderPassives = static_cast<std::uint32_t>(SkillLists::UsableRiderPowerPassives(tag).Count());
  auto tavrinPassives = static_cast<std::uint32_t>(SkillLists::UsableTavrinPowerPassives(tag).Count());
  info->RiderPassivesAtRecommendedPower = hasRecommendedPower ? riderPassives : 0;
  info->TavrinPassivesAtRecommendedPower = hasRecommendedPower ? tavrinPassives : 0;
  info->HasPassivesAtRecommendedPower = riderPassives + tavrinPassives > 0;
  info->TagPassiveSkillListArray = SkillLists::UsableTagPassives(tag).ToArray();
  return info;
}

std::uint32_t RecommendedPower(EnumQuestCategory category, const String& questId) {  // that of its first wave
  auto quest = QuestFamily::Of(category).GetQuest(questId);
  if (!quest) return 0;
  auto waves = RowsOrNone<MasterBattleBlockSet>(quest->MasterBattleBlockSetId);
  return waves.Count() ? waves[0]->RecomCombatPower : 0;
}

Array<Ref<CommonQuestStartRiderInfo>> StartInfos(const CommonPartyInfo& party, EnumQuestCategory category,
                                                 const String& questId) {
  auto& tags = party.TagListArray;
  bool hasRecommendedPower = tags.Length() && QuestManager::Current() &&
                             UnitStats::GetCombatPower(tags) >= RecommendedPower(category, questId);
  auto infos = List<Ref<CommonQuestStartRiderInfo>>::Empty();
  for (auto& tag : tags)
    infos.Add(tag && tag->Rider && tag->Tavrin ? StartInfoOf(tag, hasRecommendedPower, party.PartySkill) : nullptr);
  return infos.ToArray();
}

const DoorWay questStartLog(QuestStartLog, [](const CommonPartyInfo& party, bool isRetry, bool isAutoLap,
                                              EnumQuestCategory category, const String& questId) {
  BattleMenuSettings menu = BattleCommon::CurrentMenuSettings();
  return New<CommonQuestStartLogData>(CommonQuestStartLogData{
      .PartyCombatPower = UnitStats::GetCombatPower(party.TagListArray),
      .BattleSpeed = menu.speedId,
      .AutoType = menu.autoId,
      .IsAutoLap = isAutoLap,
      .SkipsPerformances = menu.demoSkipId,
      .RetryType = isRetry ? 2u : 1u,
      .MasterPartySkillId = party.PartySkill,
      .PartySkillLevel = PartySkill::GetPartySkillLevel(party.PartySkill),
      .QuestStartRiderListArray = StartInfos(party, category, questId),
  });
});

}  // namespace

}  // namespace velden
