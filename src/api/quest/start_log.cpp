// The log of the party that enters a battle.
#include "api/party/party.h"
#include "api/quest/battle_logs.h"
#include "api/quest/quest_request.h"
#include "api/shared/shared.h"
#include "battle/core/battle_common.h"
#include "battle/skills/passive_skill.h"
#include "battle/units/unit_player.h"
#include "home/city_bless_info.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/riders/rider_trust.h"
#include "master/rows_or_none.h"
#include "quest/quest_manager.h"
#include "roster/owned.h"
#include "roster/party/party_common.h"
#include "roster/party/party_skill.h"
#include "roster/roster.h"

namespace velden {
namespace {

constexpr std::uint32_t BaseMaxSp = 100;
constexpr std::uint32_t LoggedFreeSkills = 4, UnreleasedSkillType = 4;

Array<Ref<CommonPartyFreeSkill>> PaddedFreeSkills(const CommonPartyTag& tag) {
  auto skills = List<Ref<CommonPartyFreeSkill>>::Empty();
  if (!tag.FreeSkillListArray.IsNull()) skills.AddRange(tag.FreeSkillListArray);
  for (auto slot = static_cast<std::uint32_t>(skills.Count()) + 1; slot <= LoggedFreeSkills; ++slot)
    skills.Add(New<CommonPartyFreeSkill>(slot, UnreleasedSkillType, "未開放"));
  return skills.ToArray();
}

std::uint32_t MaxSpOfPassives(const Ref<CommonPartyTag>& tag, bool isStrongEnough, const String& partySkillTreeId) {
  UnitPlayer unit;
  unit.LoadPassiveSkill(tag, isStrongEnough, partySkillTreeId);
  std::uint32_t sum = 0;
  for (const auto& skill : unit.PassiveSkillList)
    sum += skill->GetExistSkillEffectTotalValue(EnumBattleEffectPassiveSkillEffect::SP_MAX_UP);
  return sum;
}

Ref<CommonQuestStartRiderInfo> StartInfoOf(const Ref<CommonPartyTag>& tag, bool isStrongEnough,
                                           const String& partySkillTreeId) {
  const CommonPartyRider& rider = *tag->Rider;
  const CommonPartyTavrin& tavrin = *tag->Tavrin;
  auto owned = Owned::Rider(rider.RiderId);
  auto blessing = Owned::CityBless(tag->CityBless);
  auto param = PartyCommon::GetTagParam(tag, /*isExcludeCityBless=*/false, /*isExcludeAccessory=*/true);
  auto spTotals = PartyCommon::GetPotentialAndAccessorySpTotalSkill(tag);
  auto addedSp = [&](EnumRiderPotentialSkillType type) { return spTotals[static_cast<std::uint32_t>(type)]; };
  auto riderPassives = static_cast<std::uint32_t>(PartyCommon::GetUsableRiderCombatPowerPassiveSkillList(tag).Count());
  auto tavrinPassives =
      static_cast<std::uint32_t>(PartyCommon::GetUsableTavrinCombatPowerPassiveSkillList(tag).Count());
  return New<CommonQuestStartRiderInfo>(CommonQuestStartRiderInfo{
      .MstRiderId = rider.RiderId,
      .RiderLv = rider.Level,
      .RiderTrustLv = owned ? owned->Trust : 1,
      .MstTavrinId = tavrin.TavrinId,
      .TavrinLv = tavrin.Level,
      .TavrinProficiencyLv = PartyCommon::GetTavrinProficiencyLevel(tavrin.CategoryId),
      .ProtectionId = tag->CityBless,
      .ProtectionLv = blessing ? blessing->TotalLevel : 1,
      .StartAddSp = addedSp(EnumRiderPotentialSkillType::INITIAL_SP_ADD),
      .MaxSp = BaseMaxSp + addedSp(EnumRiderPotentialSkillType::MAX_SP_ADD) +
               MaxSpOfPassives(tag, isStrongEnough, partySkillTreeId),
      .Hp = param->Vitality,
      .Attack = param->Attack,
      .Defense = param->Defense,
      .Intelligence = param->Intelligence,
      .Speed = param->Speed,
      .RecommendPowerSkill = isStrongEnough ? riderPassives : 0,
      .TavrinRecommendPowerSkill = isStrongEnough ? tavrinPassives : 0,
      .IsRecommendPowerSkill = riderPassives + tavrinPassives > 0,
      .TagSkill = tag->TagActiveSkill,
      .RiderSkill = rider.SelectedActiveSkill,
      .TavrinFirstSkill = tavrin.SelectedActiveSkill1,
      .TavrinSecondSkill = tavrin.SelectedActiveSkill2,
      .TagPassiveSkillListArray = PartyCommon::GetUsableTagPassiveSkillList(tag).ToArray(),
      .FreeSkillArray = PaddedFreeSkills(*tag),
  });
}

}  // namespace

Ref<CommonQuestStartLogData> QuestRequest::GetCommonQuestStartLogData(const Array<Ref<CommonPartyTag>>& commonPartyTags,
                                                                      bool isRetry, EnumQuestCategory questCategory,
                                                                      const String& questId,
                                                                      const String& partySkillTreeId) {
  BattleMenuSettings menu = BattleCommon::BattleMenuSettingLoad();
  return New<CommonQuestStartLogData>(CommonQuestStartLogData{
      .PartyCombatPower = PartyCommon::GetCombatPower(commonPartyTags),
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
  bool isStrongEnough = QuestManager::Current() &&
                        PartyCommon::GetCombatPower(commonPartyTags) >= RecommendCombatPower(questCategory, questId);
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
