#include "combat/units/unit_player.h"

#include "api/party/party.h"
#include "api/shared/stats.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/battle.h"
#include "combat/rules/battle_quest_rules.h"
#include "combat/rules/battle_tower_blessings.h"
#include "combat/skills/accessory_skill.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/skills/potential_skill.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/log.h"
#include "master/accessories/accessory_passives.h"
#include "master/battle/active_skills.h"
#include "master/enums/skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"
#include "state/roster/growth_rules.h"
#include "state/roster/party_skill.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int TagSlot = 0, RiderSlot = 1, FirstTavrinSlot = 2, LastFixedSlot = 3;

template <class Tree>
EnumBattleSkillLabel LabelInTree(const String& treeId, String Tree::Record::* skillColumn, const String& skillId) {
  for (const auto& row : Tree::Instance().GetListOrNone(treeId))
    if (row.*skillColumn == skillId) return static_cast<EnumBattleSkillLabel>(row.SkillLabel);
  return EnumBattleSkillLabel::SILVER_DEFAULT;
}

template <class Load>
void ForEachValidId(const List<String>& ids, Load load) {
  for (const String& id : ids)
    if (IsId(id)) load(id);
}

// Each of a unit's skills except the plain attack gets the sum of the value for all skills and that for its category.
template <class ValueOf>
void SetSpModifiers(const BaseBattleUnit& unit, float BattleActiveSkillBase::* rate,
                    float BattleActiveSkillBase::* points, ValueOf valueOf) {
  auto set = [&](const std::vector<BattleActiveSkillBase*>& skills, ACTIVE_SKILL_CATEGORY category) {
    for (BattleActiveSkillBase* skill : skills) {
      skill->*rate =
          valueOf(ACTIVE_SKILL_CATEGORY::NONE, /*isInPoints=*/false) + valueOf(category, /*isInPoints=*/false);
      skill->*points =
          valueOf(ACTIVE_SKILL_CATEGORY::NONE, /*isInPoints=*/true) + valueOf(category, /*isInPoints=*/true);
    }
  };
  set(unit.TagSkills, ACTIVE_SKILL_CATEGORY::TAG);
  set(unit.RiderSkills, ACTIVE_SKILL_CATEGORY::RIDER);
  set(unit.TavrinSkills, ACTIVE_SKILL_CATEGORY::MONSTER);
}

}  // namespace

template <class Steps>
void UnitPlayer::LoadTag(const CommonPartyTag& partyTag, Steps ownSteps) {
  LoadBase(partyTag.Rider->CategoryId, partyTag.Tavrin->CategoryId, partyTag.Tavrin->NickName);
  StunThreshold = DefaultStunThreshold;
  try {
    LoadRecords(partyTag);
    ownSteps();
  } catch (const std::exception& failure) {
    Log::Error(failure.what());
    if (!PlainAttack) AddPlainAttack();
  }
}

void UnitPlayer::LoadRecords(const CommonPartyTag& partyTag) {
  RiderRecord = MasterRider::Instance().Get(partyTag.Rider->RiderId);
  RiderPerson = LookOfRider(RiderRecord->Id);
  TavrinRecord = MasterTavrin::Instance().Get(partyTag.Tavrin->TavrinId);
  RiderActiveSkillTreeId = RiderRecord->MasterRiderActiveSkillTreeId;
  TavrinActiveSkillTreeId = TavrinRecord->MasterTavrinActiveSkillTreeId;
  TagActiveSkillTreeId = TavrinRecord->MasterBattleActiveSkillTagTreeId;
  TagOrder = partyTag.Order;
  RiderRarity = RiderRecord->MasterRiderRarityId;
  TavrinRarity = TavrinRecord->MasterTavrinRarityId;
  RiderLevel = partyTag.Rider->Level;
  TavrinLevel = partyTag.Tavrin->Level;
}

void UnitPlayer::LoadPlayersTag(const Ref<CommonPartyTag>& partyTag, bool hasRecommendedPower,
                                const String& partySkillTreeId) {
  PartyTag = partyTag;
  PartyType = PartySide::PLAYER;
  LoadTag(*partyTag, [&] {
    bool isRaid = battle && battle->IsRaid();
    auto parameter =
        isRaid ? TowerStats::TagStats(TowerCommon::CurrentTowerId(), partyTag) : UnitStats::TagStats(partyTag);
    CombatPower = UnitStats::GetCombatPower(*parameter);
    RiderPotentialLevel = GrowthRules::GetRiderPotentialLevel(RiderRecord->Id);
    SetUnitParameter(*parameter, *TavrinRecord);
    LoadActiveSkills(*partyTag);
    LoadPassiveSkills(partyTag, hasRecommendedPower && !isRaid, partySkillTreeId);
    LoadAccessorySkill(SkillLists::GetAccessoryPassiveSkillList(partyTag));
    LoadPotentialSkill(RiderPotentialLevel);
    SetSpCostChangesOfRules();
    SetSpCostChangesOfBlessings();
  });
}

void UnitPlayer::LoadFriendsTag(const Ref<CommonRaidPartyTag>& raidPartyTag, bool hasRecommendedPower) {
  LentTag = raidPartyTag;
  PartyType = PartySide::FRIEND;
  Ref<CommonPartyTag> partyTag = RaidParties::AsPartyTag(*raidPartyTag);
  LoadTag(*partyTag, [&] {
    bool isRaid = battle && battle->IsRaid();
    auto parameter = TowerStats::SupportTagStats(TowerCommon::CurrentTowerId(), raidPartyTag);
    CombatPower = UnitStats::GetCombatPower(*parameter);
    RiderPotentialLevel = raidPartyTag->Rider->PotentialLevel;
    SetUnitParameter(*parameter, *TavrinRecord);
    LoadActiveSkills(*partyTag);
    auto ownParty = isRaid ? RaidParties::GetRaidParty() : VeldenManager::SelectedParty();
    LoadPassiveSkills(partyTag, hasRecommendedPower && !isRaid, ownParty->PartySkill);
    LoadAccessorySkill(RaidParties::SupportAccessorySkills(raidPartyTag));
    LoadPotentialSkill(RiderPotentialLevel);
    SetSpCostChangesOfRules();
  });
}

void UnitPlayer::SetUnitParameter(const CommonAllParameter& parameter, const MasterTavrinRecord& tavrin) {
  SetupBaseParams(RoundTowardZero(parameter.Vitality), RoundTowardZero(parameter.Speed),
                  RoundTowardZero(parameter.Attack), RoundTowardZero(parameter.Defense),
                  RoundTowardZero(parameter.Intelligence));
  AttributeResistance.SetupResistance(
      {tavrin.ResistFire, tavrin.ResistWater, tavrin.ResistThunder, tavrin.ResistIce, tavrin.ResistDragon});
}

void UnitPlayer::LoadActiveSkills(const CommonPartyTag& partyTag) {
  using enum EnumBattleActiveSkillType;
  auto load = [&](EnumBattleActiveSkillType kind, const String& id, int slotNo, int tavrinIndex = 0) {
    if (!IsId(id)) return;
    if (kind == TAG) LoadTagActiveSkill(id, GetTagActiveSkillLabel(id), slotNo);
    if (kind == RIDER) LoadRiderActiveSkill(id, GetRiderActiveSkillLabel(id), slotNo);
    if (kind == TAVRIN) LoadTavrinActiveSkill(id, GetTavrinActiveSkillLabel(id), tavrinIndex, slotNo);
  };
  load(TAG, partyTag.TagActiveSkill, TagSlot);
  load(RIDER, partyTag.Rider->SelectedActiveSkill, RiderSlot);
  load(TAVRIN, partyTag.Tavrin->SelectedActiveSkill1, FirstTavrinSlot);
  load(TAVRIN, partyTag.Tavrin->SelectedActiveSkill2, FirstTavrinSlot + 1, 1);
  if (!partyTag.FreeSkillListArray.IsNull())
    for (const auto& free : partyTag.FreeSkillListArray)
      if (free)
        load(static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId,
             static_cast<int>(free->SlotNo + LastFixedSlot));
  AddPlainAttack();
}

void UnitPlayer::LoadPassiveSkills(const Ref<CommonPartyTag>& partyTag, bool hasRecommendedPower,
                                   const String& partySkillTreeId) {
  PassiveSkillList.clear();
  std::uint32_t level = PartySkill::GetPartySkillLevel(partySkillTreeId);
  auto partySkill = PartySkill::SkillAtLevel(partySkillTreeId, level, /*withConditions=*/true);
  if (partySkill && IsId(partySkill->PassiveSkillPartySet))
    AddPartyPassives(partySkill->PassiveSkillPartySet, PASSIVE_ICON_TYPE::PARTY, level);
  if (hasRecommendedPower) {
    ForEachValidId(SkillLists::UsableRiderPowerPassives(partyTag),
                   [&](auto& id) { AddPowerPassive(id, PASSIVE_ICON_TYPE::RIDER); });
    ForEachValidId(SkillLists::UsableTavrinPowerPassives(partyTag),
                   [&](auto& id) { AddPowerPassive(id, PASSIVE_ICON_TYPE::MONSTER); });
  }
  ForEachValidId(SkillLists::UsableTagPassives(partyTag), [&](auto& id) { AddTagPassive(id); });
  ForEachValidId(SkillLists::UsableRiderPassives(partyTag), [&](auto& id) { AddRiderPassive(id); });
  ForEachValidId(SkillLists::UsableTavrinPassives(partyTag), [&](auto& id) { AddTavrinPassive(id); });
}

// What a tag has learned depends only on its ids and levels, so a lent one is read as the player's own.
void UnitPlayer::LoadSupportPassiveSkills(const Ref<CommonRaidPartyTag>& raidPartyTag, bool hasRecommendedPower,
                                          const String& partySkillTreeId) {
  LoadPassiveSkills(RaidParties::AsPartyTag(*raidPartyTag), hasRecommendedPower, partySkillTreeId);
}

void UnitPlayer::LoadAccessorySkill(const List<String>& accessoryIdList) {
  auto rows = List<Ref<MasterAccessoryPassiveSkillRecord>>::Empty();
  for (const String& id : accessoryIdList)
    if (auto row = MasterAccessoryPassiveSkill::Instance().Find(id)) rows.Add(row);
  AccessorySkill = New<BattleAccessorySkill>(rows);
}

void UnitPlayer::LoadPotentialSkill(std::uint32_t potentialLevel) {
  PotentialSkill = New<BattlePotentialSkill>(SpBonuses::SpTotalsOfPotential(potentialLevel));
}

void UnitPlayer::SetSpCostChangesOfRules() {
  if (!battle) return;
  SetSpModifiers(*this, &BattleActiveSkillBase::QuestRuleSpRate, &BattleActiveSkillBase::QuestRuleSpPoints,
                 [&](auto category, bool isInPoints) { return battle->questRules.SpCostChange(category, isInPoints); });
}

void UnitPlayer::SetSpCostChangesOfBlessings() {
  if (!battle) return;
  SetSpModifiers(
      *this, &BattleActiveSkillBase::TowerBlessSpRate, &BattleActiveSkillBase::TowerBlessSpPoints,
      [&](auto category, bool isInPoints) { return battle->towerBlessings.SpCostChange(category, isInPoints); });
}

EnumBattleSkillLabel UnitPlayer::GetTagActiveSkillLabel(const String& skillId) const {
  return LabelInTree<MasterBattleActiveSkillTagTree>(
      TagActiveSkillTreeId, &MasterBattleActiveSkillTagTreeRecord::MasterBattleActiveSkillTagId, skillId);
}

EnumBattleSkillLabel UnitPlayer::GetRiderActiveSkillLabel(const String& skillId) const {
  return LabelInTree<MasterRiderActiveSkillTree>(
      RiderActiveSkillTreeId, &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId, skillId);
}

EnumBattleSkillLabel UnitPlayer::GetTavrinActiveSkillLabel(const String& skillId) const {
  return LabelInTree<MasterTavrinActiveSkillTree>(
      TavrinActiveSkillTreeId, &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId, skillId);
}

}  // namespace velden
