// What QuestManager takes from the tables for the current quest or raid.
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "api/tower/tower_checks.h"
#include "basics/id.h"
#include "master/battle/blocks.h"
#include "master/items/item_set.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rules.h"
#include "master/raid/guardian_dragons.h"
#include "master/rows_or_none.h"
#include "state/economy/item_info.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

constexpr std::uint32_t UnchangedRate = 10000;
constexpr std::uint32_t MostOfOneBlessing = 10000;  // far above what a player can hold; the number is the server's

Ref<QuestSummary> NoQuestSummary() { return New<QuestSummary>("なし", EnumQuestDifficulty::NORMAL); }

float EffectAmount(std::uint32_t value, bool isCount, bool lowers) {
  float amount = isCount ? static_cast<float>(value) : static_cast<float>(value) / 10000.0f;
  return lowers ? -amount : amount;
}

}  // namespace

void QuestManager::ForgetQuestTables() {
  for (auto& mission : CurrentMissionData) mission = nullptr;
  CurrentLoseConditionList = Refs<MasterQuestCommonLoseConditionRecord>::Empty();
  CurrentRules.Clear();
  CurrentBlessings.Clear();
  DamageBonusRate = 0;
  BattleMonsterDownMotionType = {};
  CollaboId = "";
}

void QuestManager::ReadQuestTables() {
  ForgetQuestTables();
  CurrentSummary = NoQuestSummary();
  if (IsRaidBattle())
    SetRaidData();
  else if (auto quest = QuestFamily::Of(QuestCategory).GetQuest(QuestId))
    SetQuestData(*quest);
  else if (auto allDown = MasterQuestCommonLoseCondition::Instance().Get("全滅", 1))
    CurrentLoseConditionList.Add(allDown);
}

void QuestManager::SetQuestData(const QuestRow& quest) {
  *CurrentSummary = {quest.DisplayName, quest.QuestDifficulty, quest.StaminaCost,
                     MasterBattleBlockSet::RecommendedPower(quest.MasterBattleBlockSetId)};
  if (quest.Category == EnumQuestCategory::BATTLE_ARENA_QUEST)
    LoadArenaMissions(quest.Id);
  else
    SetMissionData(quest);
  BattleMonsterDownMotionType = static_cast<EnumBattleMonsterDownMotion>(quest.DownMotionType);
  CurrentLoseConditionList = RowsOrNone<MasterQuestCommonLoseCondition>(quest.MasterQuestCommonLoseConditionId);
  CurrentRules = BattleRulesOf(quest.MasterQuestRuleSetId);
  CollaboId = quest.MasterQuestCommonCollaboId;
}

void QuestManager::SetMissionData(const QuestRow& quest) {
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  auto rewards = QuestMissionInfo ? family.GetMissionReward(quest.MasterQuestMissionRewardId) : nullptr;
  if (!rewards) return;
  std::array states{QuestMissionInfo->Mission1State, QuestMissionInfo->Mission2State, QuestMissionInfo->Mission3State};
  for (int i = 0; i < MaxMissionNum; ++i) {
    auto items = List<Ref<ItemInfo>>::Empty();
    for (auto& row : family.FixedRewards(rewards->MasterQuestMissionRewardIds[i]))
      items.Add(New<ItemInfo>(static_cast<EnumItemType>(row->ItemType), row->ItemId, row->Amount));
    CurrentMissionData[i] =
        New<QuestMissionData>(quest.MasterQuestMissionIds[i], items,
                              states[i] ? EnumQuestMissionState::CLEARED : EnumQuestMissionState::NONE);
  }
}

Ref<MasterBattleClearConditionMessageRecord> QuestManager::GetCurrentClearCondition() const {
  if (!BlockList.Count()) return nullptr;
  return MasterBattleClearConditionMessage::Instance().Get(BlockList[BlockList.Count() - 1]->ClearCondition);
}

String QuestManager::GetCurrentLoseConditionText() const {
  auto lines = List<String>::Empty();
  for (auto& condition : CurrentLoseConditionList) lines.Add(condition->Text);
  return String::Join("\n", lines.ToArray());
}

// ---- raids

void QuestManager::ChooseRaid(const Ref<OutputRaidBattleStart>& info) {
  Refs<CommonQuestTagEffects> effects(info->SpecialEffectTagListArray);
  Refs<CommonQuestTagEffects> rentalEffects(info->RentalSpecialEffectTagListArray);
  auto type = static_cast<EnumRaidBattleType>(info->RaidBattleType);
  if (type == EnumRaidBattleType::RAID_BATTLE) _battleCategory = BATTLE_CATEGORY::RAID_BATTLE;
  if (type == EnumRaidBattleType::SOLO_RAID_BATTLE) _battleCategory = BATTLE_CATEGORY::SOLO_RAID_BATTLE;
  Choose({});
  QuestUniqueId = info->UniqueId;
  QuestMissionInfo = New<CommonQuestMissionInfo>();
  SpecialEffectTagList = effects;
  RentalSpecialEffectTagList = rentalEffects;
  RaidBattleInfo = info;
  const auto& support = info->RentalPartyInfo;  // without a user there is none
  TowerCommon::state->ChosenSupportParty = support && !support->UserId.IsNullOrEmpty() ? support : nullptr;
}

bool QuestManager::MakeRaidWave() {
  const OutputRaidBattleStart& raid = *RaidBattleInfo;
  auto boss = MasterRaidGuardianDragonCommon::Instance().Find(raid.MasterRaidBossId);
  auto appearance = TowerFloors::AppearanceAt(raid.MasterTowerId, raid.FloorLoop);
  if (!boss || !appearance) return false;
  KeepKnown(raid.RentalPartyInfo);  // the title resumes the raid before the tables are loaded
  bool isSolo = _battleCategory == BATTLE_CATEGORY::SOLO_RAID_BATTLE;
  BlockList = {New<CommonQuestBattleBlock>(CommonQuestBattleBlock{
      .MasterBattleBlockId = "",
      .ParamRate = UnchangedRate,
      .HpRate = UnchangedRate,
      .ClearCondition = boss->ClearCondition,
      .MasterBattleBackgroundId = isSolo ? appearance->SoloRaidBackground : appearance->RaidBackground,
      .OverwriteBgm = boss->OverwriteBgm,
      .MasterBattleEnemyPartyId = "",
      .BlockType = static_cast<std::uint32_t>(EnumBattleBlockType::NORMAL),
  })};
  return true;
}

void QuestManager::SetRaidData() {
  if (auto boss = MasterRaidGuardianDragonCommon::Instance().Get(RaidBattleInfo->MasterRaidBossId))
    CurrentLoseConditionList =
        RowsOrNone<MasterRaidGuardianDragonLoseCondition>(boss->MasterQuestCommonLoseConditionId);
  for (auto& bless : RaidBattleInfo->ActiveBlessListArray) AddBlessings(bless->ItemId, bless->Amount);
  DamageBonusRate = static_cast<float>(RaidBattleInfo->DamageBonusRate);
}

void QuestManager::AddBlessings(const String& towerBlessSetId, std::uint32_t amount) {
  if (!amount || !IsId(towerBlessSetId)) return;
  auto row = MasterItemTowerBless::Instance().Get(towerBlessSetId);
  if (!row) return;
  auto bless = New<BattleBlessing>(row);
  for (std::uint32_t i = 0; i < std::min(amount, MostOfOneBlessing); ++i) CurrentBlessings.Add(bless);
}

// ---- what a rule or a blessing does

List<Ref<BattleRule>> BattleRulesOf(const String& ruleSetId) {
  auto rules = List<Ref<BattleRule>>::Empty();
  if (!IsId(ruleSetId)) return rules;
  auto members = RowsOrNone<MasterQuestRuleSet>(ruleSetId);
  members.Sort([](auto& a, auto& b) { return a->SortNo < b->SortNo; });
  for (auto& member : members) {
    auto rule = member->RuleTable().Get(member->Rule);
    if (!rule) continue;
    auto effect = rule->EffectTable().Get(rule->Effect);
    auto target = rule->TargetTable().Get(rule->Target);
    if (effect && target) rules.Add(New<BattleRule>(member->Rule, effect, target));
  }
  return rules;
}

String RulesTitleOf(EnumQuestCategory category) {
  return category == EnumQuestCategory::BATTLE_ARENA_QUEST ? "闘技クエスト特別ルール" : "特別ルール";
}

bool BattleRule::Affects(bool isPlayer) const {
  auto target = static_cast<EnumQuestRuleTarget>(TargetRow->Target);
  return target == EnumQuestRuleTarget::ALL ||
         target == (isPlayer ? EnumQuestRuleTarget::PLAYER : EnumQuestRuleTarget::ENEMY);
}

float BattleRule::SignedValue(EnumQuestRuleEffectType type) const {
  bool isCount = type >= EnumQuestRuleEffectType::MEMORY_STONE && type <= EnumQuestRuleEffectType::ALL_SP;
  auto direction = static_cast<EnumQuestRuleEffectDirection>(EffectRow->EffectDirection);
  return EffectAmount(EffectRow->EffectValue, isCount, direction == EnumQuestRuleEffectDirection::DOWN);
}

bool BattleBlessing::Affects(bool isPlayer) const {
  return isPlayer && static_cast<EnumTowerBlessTarget>(EffectRow->Target) == EnumTowerBlessTarget::ALLY;
}

float BattleBlessing::SignedValue(EnumTowerBlessEffect type) const {
  bool isCount = (type >= EnumTowerBlessEffect::MEMORY_STONE && type <= EnumTowerBlessEffect::ALL_SKILL_SP_USE) ||
                 type == EnumTowerBlessEffect::ATTACK_DAMAGE;
  auto direction = static_cast<EnumTowerBlessEffectDirection>(EffectRow->Direction);
  return EffectAmount(EffectRow->Value, isCount, direction == EnumTowerBlessEffectDirection::UNDER);
}

}  // namespace velden
