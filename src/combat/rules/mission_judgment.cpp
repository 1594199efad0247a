// Whether a mission has succeeded, has failed, or is still open.
#include "combat/battle.h"
#include "engine/objects/log.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

using Verdict = MissionJudge::VERDICT;
using MissionCount = std::optional<std::uint32_t>;  // nothing: the mission names something that doesn't exist

// What must be kept can fail at any time, but succeeds only when the quest is cleared. What must be reached can succeed
// at any time, but fails only when the quest is cleared.
struct MissionGoal {
  bool isClear;

  Verdict Keep(bool isKept) const {
    if (!isKept) return Verdict::FAILURE;
    return isClear ? Verdict::SUCCESS : Verdict::OPEN;
  }
  Verdict Reach(bool isReached) const {
    if (isReached) return Verdict::SUCCESS;
    return isClear ? Verdict::FAILURE : Verdict::OPEN;
  }
  Verdict KeepAtMost(MissionCount count, std::uint32_t limit) const { return Keep(count && *count <= limit); }
  Verdict KeepBelow(MissionCount count, std::uint32_t limit) const { return Keep(count && *count < limit); }
  Verdict KeepAtLeast(MissionCount count, std::uint32_t least) const { return Keep(count && *count >= least); }
  Verdict ReachAtLeast(MissionCount count, std::uint32_t least) const {
    return count ? Reach(*count >= least) : Verdict::FAILURE;
  }
};

// The number in a mission's select value, which picks one of several counts.
class MissionSelection {
 public:
  explicit MissionSelection(const String& text) {
    if (std::uint32_t number = 0; TryParse(text.view(), number)) _number = number;
  }

  MissionCount CountAt(std::span<const std::uint32_t> counts) const {
    return _number && *_number < counts.size() ? MissionCount(counts[*_number]) : std::nullopt;
  }
  MissionCount CountOfAction(std::span<const std::uint32_t> counts) const {
    return _number == 0u ? std::nullopt : CountAt(counts);
  }
  MissionCount CountOfAnomaly(const ByAnomaly<std::uint32_t>& counts) const {
    if (!_number) return std::nullopt;
    return counts[SlotOf(BattleUnitAnomalyState::GetAnomalyType(static_cast<EnumBattleAnomaly>(*_number)))];
  }
  // How many tags have the role in one list or the other.
  MissionCount TagsWithRole(std::span<const EnumRoleType> roles, std::span<const EnumRoleType> otherRoles) const {
    if (!_number) return std::nullopt;
    std::uint32_t count = 0;
    for (std::size_t i = 0; i < roles.size(); ++i)
      if (SlotOf(roles[i]) == *_number || SlotOf(otherRoles[i]) == *_number) ++count;
    return count;
  }

 private:
  std::optional<std::uint32_t> _number;
};

template <class Record>
Verdict VerdictIfInParty(const Battle* battle, Ref<Record> UnitConstants::* row, String Record::* column,
                         const String& id) {
  if (!battle) return Verdict::FAILURE;
  for (const BaseBattleUnit* unit : battle->units.PlayerAndFriendList)
    if (unit->*row && (*(unit->*row)).*column == id) return Verdict::SUCCESS;
  return Verdict::FAILURE;
}

MissionCount PartyCombatPower(const Battle* battle) {
  return battle ? MissionCount(battle->units.PartyPower()) : std::nullopt;
}

}  // namespace

Verdict BattleMissions::JudgeMission(EnumQuestCategory questCategory, const String& missionId, int openMissionCount) {
  if (!QuestFamily::Exists(questCategory)) {
    Log::Warning(
        Format("ミッションが未定義のクエストが設定されています。\nQuestCategory : {0}", NameOf(questCategory)));
    return Verdict::FAILURE;
  }
  auto mission = QuestFamily::Of(questCategory).GetMission(missionId);
  if (!mission) return Verdict::FAILURE;
  return JudgeCondition(static_cast<EnumQuestMissionType>(mission->MissionType), mission->MissionContentValue,
                        mission->MissionContentSelect, openMissionCount);
}

Verdict BattleMissions::JudgeCondition(EnumQuestMissionType missionType, std::uint32_t value, const String& select,
                                       int openMissionCount) const {
  using enum EnumQuestMissionType;
  const MissionGoal goal{IsCleared};
  const MissionSelection selected(select);
  auto defeatsBy = [&](ACTIVE_SKILL_CATEGORY category) { return DefeatsBySkill[SlotOf(category)]; };
  // clang-format off
  switch (missionType) {
    case DESTROY_ALL:                      return goal.Keep(!IsEnemyLeftAlive);
    case TURN_LIMIT:                       return goal.Keep(Turn <= std::int64_t{value});
    case NO_ALL_ANOMALY:                   return goal.KeepAtMost(std::ranges::max(AnomaliesSuffered), 0);
    case NO_DAMAGE:                        return goal.KeepAtMost(TotalDamageTaken, 0);
    case NO_DOWN:                          return goal.KeepAtMost(PlayerSideFalls, 0);
    case WEAKPOINT_ATTRIBUTE:              return goal.ReachAtLeast(WeakHits, 1);
    case NO_ASSIGN_ANOMALY:                return goal.KeepAtMost(selected.CountOfAnomaly(AnomaliesSuffered), 0);
    case NO_MEMORY_STONE:                  return goal.KeepAtMost(MemoryStoneUses, 0);
    case ONE_DAMAGE_OVER:                  return goal.ReachAtLeast(MostDamageDealt, value);
    case DEFEAT_AT_ONCE:                 return goal.ReachAtLeast(MostDefeatsAtOnce, value);
    case DEFEAT_BY_TAVRIN_SKILL:   return goal.ReachAtLeast(defeatsBy(ACTIVE_SKILL_CATEGORY::MONSTER), value);
    case DEFEAT_BY_RIDER_SKILL:    return goal.ReachAtLeast(defeatsBy(ACTIVE_SKILL_CATEGORY::RIDER), value);
    case DEFEAT_BY_TAG_SKILL:      return goal.ReachAtLeast(defeatsBy(ACTIVE_SKILL_CATEGORY::TAG), value);
    case NO_DOWN_NUM:                      return goal.KeepAtMost(PlayerSideFalls, value);
    case ELEMENT_DAMAGE_NUM:               return goal.ReachAtLeast(selected.CountAt(HitsByAttribute), value);
    case ENEMY_ASSIGN_ANOMALY_NUM:         return goal.ReachAtLeast(selected.CountOfAnomaly(AnomaliesInflicted), value);
    case QUEST_ACTION_COUNT_GTE:           return goal.ReachAtLeast(selected.CountOfAction(ActionsByType), value);
    case QUEST_ACTION_COUNT_LTE:           return goal.KeepAtMost(selected.CountOfAction(ActionsByType), value);
    case ELEMENT_LAST_ATTACK:              return goal.ReachAtLeast(selected.CountAt(DefeatsByAttribute), value);
    case MISSION_TOGETHER_CLEAR:           return goal.Reach(openMissionCount == 1);
    case QUEST_DEBUFF_COUNT:               return goal.ReachAtLeast(selected.CountAt(DeepestRanks), value);
    case QUEST_BUFF_COUNT_LIMIT:           return goal.KeepBelow(selected.CountAt(HighestRanks), value);
    case QUEST_DEBUFF_COUNT_LIMIT:         return goal.KeepBelow(selected.CountAt(DeepestRanks), value);
    case QUEST_COMBAT_POWER:               return goal.KeepAtLeast(PartyCombatPower(_battle), value);
    // clang-format on
    case RIDER_CATEGORY:
      return VerdictIfInParty(_battle, &UnitConstants::RiderRecord, &MasterRiderRecord::MasterRiderCategoryId, select);
    case RIDER:
      return VerdictIfInParty(_battle, &UnitConstants::RiderRecord, &MasterRiderRecord::Id, select);
    case TAVRIN_CATEGORY:
      return VerdictIfInParty(_battle, &UnitConstants::TavrinRecord, &MasterTavrinRecord::MasterTavrinCategoryId,
                              select);
    case QUEST_RIDER_TYPE_COUNT:
      return goal.KeepAtLeast(selected.TagsWithRole(RiderRoleTypeArray, RiderRoleTypeArray), value);
    case QUEST_TAVRIN_TYPE_COUNT:
      return goal.KeepAtLeast(selected.TagsWithRole(TavrinRoleTypeArray, TavrinRoleTypeArray), value);
    case QUEST_RIDER_OR_TAVRIN_TYPE_COUNT:
      return goal.KeepAtLeast(selected.TagsWithRole(RiderRoleTypeArray, TavrinRoleTypeArray), value);
    default:
      return Verdict::FAILURE;
  }
}

}  // namespace velden
