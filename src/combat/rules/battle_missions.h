// Counts what a quest's missions ask about, judges them, and knows the style in which the battle is played.
#pragma once
#include "combat/units/battle_unit.h"
#include "master/enums/quests.h"
#include "state/quest/mission_judge.h"

namespace velden {

class QuestManager;
struct Battle;
struct BattleInterruptionMission;

enum class PLAY_STYLE : std::uint32_t { AUTO_LAP, FULL_AUTO, SEMI_AUTO, MANUAL, LIMITED_AUTO_LAP, NONE = 0xFFFFFFFF };
constexpr bool IsOfLap(PLAY_STYLE style) {
  return style == PLAY_STYLE::AUTO_LAP || style == PLAY_STYLE::LIMITED_AUTO_LAP;
}

// What BattleInterruptionMission holds. The player's side includes friends.
struct MissionCounters {
  template <auto Size>
  using Counts = std::array<std::uint32_t, static_cast<std::size_t>(Size)>;
  using ByUnitNo = Counts<UnitNoCount>;

  std::uint32_t PlayerSideFalls = 0;
  bool IsEnemyLeftAlive = false;
  std::uint32_t TotalDamageTaken = 0;  // by the player's side
  ByUnitNo DamageDealt{}, DamageTaken{}, HealsReceived{};
  ByUnitNo EffectDamageTaken{};                  // taken from effects and ailments, without slip damage
  ByUnitNo CriticalsOfTurn{};                    // dealt in this turn
  std::uint32_t Criticals = 0, WeakHits = 0;     // on enemies
  Counts<EnumAttribute::MAX> HitsByAttribute{};  // on enemies
  std::uint32_t MemoryStoneUses = 0;
  ByAnomaly<std::uint32_t> AnomaliesInflicted{};  // on enemies
  ByAnomaly<std::uint32_t> AnomaliesSuffered{};   // on the player's side
  std::uint32_t MostDamageDealt = 0, MostDamageTaken = 0;
  Counts<ACTIVE_SKILL_CATEGORY::MAX> DefeatsBySkill{};
  Counts<EnumAttribute::MAX> DefeatsByAttribute{};
  std::uint32_t MostDefeatsAtOnce = 0;  // the most in one action
  Counts<EnumQuestActionType::MAX> ActionsByType{};
  Counts<EnumParameterType::MAX> HighestRanks{};  // of the player's side
  Counts<EnumParameterType::MAX> DeepestRanks{};  // of enemies, without the sign

  bool operator==(const MissionCounters&) const = default;
};

class BattleMissions final : public MissionCounters, public MissionJudge {
 public:
  explicit BattleMissions(const Battle* battle = nullptr) : _battle(battle) {}

  std::uint32_t DefeatsInAction = 0;
  bool IsCleared = false;
  int Turn = 0;
  PLAY_STYLE PlayStyle = PLAY_STYLE::NONE;
  std::array<EnumRoleType, 3> RiderRoleTypeArray{}, TavrinRoleTypeArray{};  // of the player's own tags

  void Init();                                                            // before the units are generated
  void Restore(const Ref<BattleInterruptionMission>& data, int turnNum);  // null changes nothing
  const MissionCounters& Counters() const { return *this; }

  // Counting
  void AddDamageDealt(const BaseBattleUnit& unit, std::uint32_t damage) { DamageDealt[unit.UnitNo] += damage; }
  void AddDamageTaken(const BaseBattleUnit& unit, std::uint32_t damage) { DamageTaken[unit.UnitNo] += damage; }
  void AddHealReceived(const BaseBattleUnit& unit, std::uint32_t heal) { HealsReceived[unit.UnitNo] += heal; }
  void AddEffectDamageTaken(const BaseBattleUnit& unit, std::uint32_t damage) {
    EffectDamageTaken[unit.UnitNo] += damage;
  }
  void SetRiderRole(int unitNo, EnumRoleType type);
  void SetTavrinRole(int unitNo, EnumRoleType type);
  void CountHpDamage(const BaseBattleUnit& unit, std::uint32_t damage);  // call it whenever damage is applied
  // Counts its attribute, and whether it is critical or hits a weakness.
  void CountHit(const BaseBattleUnit& unit, const ReceivedHit& hit);
  void CountAction(EnumQuestActionType type) { ++ActionsByType[SlotOf(type)]; }
  void CountDefeat(const BaseBattleUnit& targetUnit, const BattleActiveSkillBase* activeSkill);
  void NoteDefeatsInAction() { MostDefeatsAtOnce = std::max(MostDefeatsAtOnce, DefeatsInAction); }
  void CountHealActions(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill);
  void NoteRankUp(EnumParameterType paramType, std::uint32_t rank);
  void NoteRankDown(EnumParameterType paramType, std::uint32_t rank);
  void ForgetCriticals() { CriticalsOfTurn.fill(0); }

  std::uint32_t DamageDealtBy(const BaseBattleUnit& unit) const { return DamageDealt[unit.UnitNo]; }
  std::uint32_t DamageTakenBy(const BaseBattleUnit& unit) const { return DamageTaken[unit.UnitNo]; }
  std::uint32_t HealsReceivedBy(const BaseBattleUnit& unit) const { return HealsReceived[unit.UnitNo]; }
  std::uint32_t CriticalsBy(const BaseBattleUnit& unit) const { return CriticalsOfTurn[unit.UnitNo]; }
  std::uint32_t EffectDamageTakenBy(int unitNo) const {
    return unitNo >= 0 && unitNo < UnitNoCount ? EffectDamageTaken[unitNo] : 0;
  }
  std::uint32_t AllDamageTakenBy(const BaseBattleUnit& unit) const {
    return DamageTakenBy(unit) + EffectDamageTakenBy(unit.UnitNo);
  }
  std::uint32_t GetRaidTotalDamage() const;  // what the boss has lost: at most the HP that it began with

  // The style. A battle that mixes both ways of playing ends as SEMI_AUTO.
  void SetupPlayStyle(AUTO_TYPE autoType, const QuestManager* questManager);  // only while it is NONE
  void SetAutoLapPlayStyle();
  void UpdatePlayStyle(AUTO_TYPE autoType);
  static std::uint32_t GetPlayStyleId(std::uint32_t autoId);  // without a battle: what the saved setting suggests

  // Judgment (mission_judgment.cpp). An invalid mission fails.
  VERDICT JudgeMission(EnumQuestCategory questCategory, const String& missionId, int openMissionCount) override;
  VERDICT JudgeCondition(EnumQuestMissionType missionType, std::uint32_t missionContentValue,
                         const String& missionContentSelect, int openMissionCount) const;

 private:
  const Battle* _battle;  // null outside a battle
};

}  // namespace velden
