// The log of the party that enters a battle.
#include "api/party/party.h"
#include "api/quest/battle_logs.h"
#include "api/quest/quest_request.h"
#include "combat/core/battle_common.h"
#include "combat/logs/battle_log_parts.h"
#include "combat/skills/passive_skill.h"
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

constexpr std::uint32_t LoggedFreeSkills = 4, UnreleasedSkillType = 4;

Ref<CommonQuestStartRiderInfo> StartInfoOf(const Ref<CommonPartyTag>& tag, bool isStrongEnough,
                                           const String& partySkillTreeId) {
  UnitPlayer unit;
  unit.LoadPassiveSkill(tag, isStrongEnough, partySkillTreeId);
  auto param = UnitStats::GetTagParam(tag, /*isExcludeCityBless=*/false, /*isExcludeAccessory=*/true);
  auto info = OwnTagLog<CommonQuestStartRiderInfo>(tag, *param, unit);
  auto riderPassives = static_cast<std::uint32_t>(SkillLists::GetUsableRiderCombatPowerPassiveSkillList(tag).Count());
  auto tavrinPassives = static_cast<std::uint32_t>(SkillLists::GetUsableTavrinCombatPowerPassiveSkillList(tag).Count());
  info->RecommendPowerSkill = isStrongEnough ? riderPassives : 0;
  info->TavrinRecommendPowerSkill = isStrongEnough ? tavrinPassives : 0;
  info->IsRecommendPowerSkill = riderPassives + tavrinPassives > 0;
  info->TagPassiveSkillListArray = SkillLists::GetUsableTagPassiveSkillList(tag).ToArray();
  return info;
}

}  // namespace

Array<Ref<CommonPartyFreeSkill>> PaddedFreeSkills(const CommonPartyTag& tag) {
  auto skills = List<Ref<CommonPartyFreeSkill>>::Empty();
  if (!tag.FreeSkillListArray.IsNull()) skills.AddRange(tag.FreeSkillListArray);
  for (auto slot = static_cast<std::uint32_t>(skills.Count()) + 1; slot <= LoggedFreeSkills; ++slot)
    skills.Add(New<CommonPartyFreeSkill>(slot, UnreleasedSkillType, "未開放"));
  return skills.ToArray();
}

std::uint32_t MaxSpOfPassives(const UnitPlayer& unit) {
  std::uint32_t sum = 0;
  for (const auto& skill : unit.PassiveSkillList)
    sum += skill->GetExistSkillEffectTotalValue(EnumBattleEffectPassiveSkillEffect::SP_MAX_UP);
  return sum;
}

Ref<CommonQuestStartLogData> QuestRequest::GetCommonQuestStartLogData(const Array<Ref<CommonPartyTag>>& commonPartyTags,
                                                                      bool isRetry, EnumQuestCategory questCategory,
                                                                      const String& questId,
                                                                      const String& partySkillTreeId) {
  BattleMenuSettings menu = BattleCommon::BattleMenuSettingLoad();
  return New<CommonQuestStartLogData>(CommonQuestStartLogData{
      .PartyCombatPower = UnitStats::GetCombatPower(commonPartyTags),
      .IsHighSpeed = menu.speedId,
      .IsAuto = menu.autoId,
      .IsAutoLap = BattleAutoLapIdLoad(),
      .SkillEffectCut = menu.demoSkipId,
      .Retly = isRetry ? 2u : 1u,
      .MstPartySkillId = partySkillTreeId,
      .PartySkillLv = PartySkill::GetPartySkillLevel(partySkillTreeId),
      .QuestStartRiderListArray =
          GetCommonQuestStartRiderInfo(commonPartyTags, questCategory, questId, partySkillTreeId),
  });
}

Array<Ref<CommonQuestStartRiderInfo>> QuestRequest::GetCommonQuestStartRiderInfo(
    const Array<Ref<CommonPartyTag>>& commonPartyTags, EnumQuestCategory questCategory, const String& questId,
    const String& partySkillTreeId) {
  bool isStrongEnough = commonPartyTags.Length() && QuestManager::Current() &&
                        UnitStats::GetCombatPower(commonPartyTags) >= RecommendCombatPower(questCategory, questId);
  auto infos = List<Ref<CommonQuestStartRiderInfo>>::Empty();
  for (auto& tag : commonPartyTags)
    infos.Add(tag && tag->Rider && tag->Tavrin ? StartInfoOf(tag, isStrongEnough, partySkillTreeId) : nullptr);
  return infos.ToArray();
}

std::uint32_t QuestRequest::RecommendCombatPower(EnumQuestCategory questCategory, const String& questId) {
  auto quest = QuestFamily::Of(questCategory).GetQuest(questId);
  if (!quest) return 0;
  auto waves = RowsOrNone<MasterBattleBlockSet>(quest->MasterBattleBlockSetId);
  return waves.Count() ? waves[0]->RecomCombatPower : 0;
}

}  // namespace velden
