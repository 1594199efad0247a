// Counts what a quest's missions ask about, judges them, and knows in which style the battle is played.
#pragma once
#include "combat/units/battle_unit.h"
#include "master/enums/quests.h"
#include "state/quest/mission_judge.h"

namespace velden {

class QuestManager;
struct Battle;
struct BattleInterruptionMission;

enum class PLAY_STYLE : std::uint32_t { AUTO_LAP, FULL_AUTO, SEMI_AUTO, MANUAL, LIMITED_AUTO_LAP, NONE = 0xFFFFFFFF };

// What BattleInterruptionMission holds. The player's side includes friends.
struct MissionCounters {
  template <auto Size>
  using Counts = std::array<std::uint32_t, static_cast<std::size_t>(Size)>;
  using ByUnitNo = Counts<UnitNoCount>;

  std::uint32_t PlayerUnitDownNum = 0;
  bool ExistAliveEnemy = false;
  std::uint32_t TotalDamageNum = 0;  // the HP that the player's side has lost
  ByUnitNo TotalUnitDamageNumArray{}, TotalUnitReceiveDamageNumArray{}, TotalUnitRecoverNumArray{};
  ByUnitNo TotalUnitAnomalyDamageNumArray{};               // taken from effects and ailments, without slip damage
  ByUnitNo AttackCriticalNumArray{};                       // dealt in this turn
  std::uint32_t AttackCriticalNum = 0, AttackWeakNum = 0;  // on enemies
  Counts<EnumAttribute::MAX> AttackAttributeNum{};         // on enemies
  std::uint32_t MemoryStoneUseNum = 0;
  ByAnomaly<std::uint32_t> AnomalyGrantNum{};    // on enemies
  ByAnomaly<std::uint32_t> AnomalyRecieveNum{};  // on the player's side
  std::uint32_t MaxDamage = 0, MaxReceiveDamage = 0;
  Counts<ACTIVE_SKILL_CATEGORY::MAX> DefeatActSkillTypeNum{};
  Counts<EnumAttribute::MAX> DefeatAttributeTypeNum{};
  std::uint32_t SameTimeDefeatNum = 0;  // the most in one action
  Counts<EnumQuestActionType::MAX> PlActionTypeNum{};
  Counts<EnumParameterType::MAX> MaxRankUpArray{};    // of the player's side
  Counts<EnumParameterType::MAX> MaxRankDownArray{};  // of enemies, without the sign

  bool operator==(const MissionCounters&) const = default;
};

class BattleMissionController final : public MissionCounters, public MissionJudge {
 public:
  explicit BattleMissionController(const Battle* battle = nullptr) : _battle(battle) {}

  std::uint32_t DefeatsOfAction = 0;
  bool IsCleared = false;
  int TurnNum = 0;
  PLAY_STYLE PlayStyle = PLAY_STYLE::NONE;
  std::array<EnumRoleType, 3> RiderRoleTypeArray{}, TavrinRoleTypeArray{};  // of the player's own tags

  void Init();                                                            // before the units are generated
  void Restore(const Ref<BattleInterruptionMission>& data, int turnNum);  // null changes nothing
  const MissionCounters& Kept() const { return *this; }

  // Counting
  void AddDamageDealt(const BaseBattleUnit& unit, std::uint32_t damage) {
    TotalUnitDamageNumArray[unit.UnitNo] += damage;
  }
  void AddDamageTaken(const BaseBattleUnit& unit, std::uint32_t damage) {
    TotalUnitReceiveDamageNumArray[unit.UnitNo] += damage;
  }
  void AddRecovery(const BaseBattleUnit& unit, std::uint32_t recover) {
    TotalUnitRecoverNumArray[unit.UnitNo] += recover;
  }
  void AddEffectDamageTaken(const BaseBattleUnit& unit, std::uint32_t damage) {
    TotalUnitAnomalyDamageNumArray[unit.UnitNo] += damage;
  }
  void SetRiderRole(int unitNo, EnumRoleType type);
  void SetTavrinRole(int unitNo, EnumRoleType type);
  void CountHpDamage(const BaseBattleUnit& unit, std::uint32_t damage);  // as any damage is applied
  void CountHit(const BaseBattleUnit& unit, const ReceivedHit& hit);     // critical, weak, its attribute
  void CountAction(EnumQuestActionType type) { ++PlActionTypeNum[SlotOf(type)]; }
  void CountDefeat(const BaseBattleUnit& targetUnit, const BattleActiveSkillBase* activeSkill);
  void NoteDefeatsOfAction() { SameTimeDefeatNum = std::max(SameTimeDefeatNum, DefeatsOfAction); }
  void CountHeals(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill);
  void UpdateParamRankUp(EnumParameterType paramType, std::uint32_t rank);
  void UpdateParamRankDown(EnumParameterType paramType, std::uint32_t rank);
  void ForgetCriticals() { AttackCriticalNumArray.fill(0); }

  std::uint32_t DamageDealtBy(const BaseBattleUnit& unit) const { return TotalUnitDamageNumArray[unit.UnitNo]; }
  std::uint32_t DamageTakenBy(const BaseBattleUnit& unit) const { return TotalUnitReceiveDamageNumArray[unit.UnitNo]; }
  std::uint32_t GetTotalUnitRecoverNum(const BaseBattleUnit& unit) const {
    return TotalUnitRecoverNumArray[unit.UnitNo];
  }
  std::uint32_t GetCriticalNum(const BaseBattleUnit& unit) const { return AttackCriticalNumArray[unit.UnitNo]; }
  std::uint32_t EffectDamageTakenBy(int idx) const {
    return idx >= 0 && idx < UnitNoCount ? TotalUnitAnomalyDamageNumArray[idx] : 0;
  }
  std::uint32_t AllDamageTakenBy(const BaseBattleUnit& unit) const {
    return DamageTakenBy(unit) + EffectDamageTakenBy(unit.UnitNo);
  }
  std::uint32_t GetRaidTotalDamage() const;  // all that the boss has suffered

  // The style. A battle that mixes both ways of playing ends as SEMI_AUTO.
  void SetupPlayStyle(AUTO_TYPE autoType, const QuestManager* questManager);  // only while it is NONE
  void SetAutoLapPlayStyle();
  void UpdatePlayStyle(AUTO_TYPE autoType);
  static std::uint32_t GetPlayStyleId(std::uint32_t autoId);  // without a battle: what the saved setting suggests

  // Judgment (mission_judgment.cpp). Whatever makes no sense fails.
  JUDGE_TYPE JudgeMission(EnumQuestCategory questCategory, const String& missionId, int openMissions) override;
  JUDGE_TYPE JudgeCondition(EnumQuestMissionType missionType, std::uint32_t missionContentValue,
                            const String& missionContentSelect, int openMissions) const;

 private:
  const Battle* _battle;  // null: there is none
};

}  // namespace velden
