// What QuestManager works out about the current quest: its name, missions, rules, blessings and cost.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "state/quest/mission_judge.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestDifficulty : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
enum class EnumQuestMissionState : std::int32_t;
enum class EnumQuestMissionType : std::int32_t;
enum class EnumQuestRuleEffectType : std::int32_t;
enum class EnumTowerBlessEffect : std::int32_t;
struct ItemInfo;
struct MasterItemTowerBlessRecord;
struct MasterQuestRuleEffectRecord;
struct MasterQuestRuleTargetRecord;

struct QuestSummary {
  String DisplayName;
  EnumQuestDifficulty QuestDifficulty{};
  std::uint32_t StaminaCost{};
  std::uint32_t RecomCombatPower{};
};

struct QuestMissionData {
  String MissionId;
  List<Ref<ItemInfo>> RewardList;
  EnumQuestMissionState State{};
};

struct ArenaMissionLine {
  String MissionId;
  String DisplayName;
  EnumQuestMissionType Type{};
  std::uint32_t Rate{};  // what it adds to the score, in percent
  MissionJudge::VERDICT Verdict{};

  bool IsClear() const { return Verdict == MissionJudge::VERDICT::SUCCESS; }
};

struct BattleRule {
  String RuleId;
  Ref<MasterQuestRuleEffectRecord> EffectRow;
  Ref<MasterQuestRuleTargetRecord> TargetRow;

  bool Affects(bool isPlayer) const;
  float SignedValue(EnumQuestRuleEffectType type) const;  // a count or a rate, with its sign
};

List<Ref<BattleRule>> BattleRulesOf(const String& ruleSetId);  // leaves out rules that the tables know only in part
String RulesTitleOf(EnumQuestCategory category);

struct BattleBlessing {
  Ref<MasterItemTowerBlessRecord> EffectRow;

  bool Affects(bool isPlayer) const;
  float SignedValue(EnumTowerBlessEffect type) const;  // a count or a rate, with its sign
};

struct CurrentQuestCost {
  std::uint32_t QuestStaminaCost{};
  std::uint32_t QuestStaminaCostAfterOrder{};
  String TicketId = NoId;
  std::uint32_t TicketCost{};
  std::uint32_t ArenaTicketNow{};
  EnumQuestListTabType QuestTabType{};
  std::uint32_t OrderPlaysLeft{};

  std::uint32_t QuestStaminaNow() const;
  std::uint32_t TicketNow() const;
};

}  // namespace velden
