// Owns the units of a battle: makes them, orders their actions, and knows whom their skills reach.
#pragma once
#include <span>

#include "combat/units/unit_enemy.h"
#include "combat/units/unit_player.h"

namespace velden {

class QuestManager;
class Task;
enum class EnumBattleActiveSkillEffectTarget : std::int32_t;
enum class UNIT_MOTION;
struct SkillSideEffects;
struct BattlePowerCoefAsset;
struct Life;

class BattleUnits {
 public:
  static constexpr int PartySize = 3;
  static constexpr int FirstEnemyNo = 3, FirstFriendNo = 6;  // for unit numbers and positions
  using REVIVAL_TYPE = Revival::TYPE;
  using UnitNumbers = FixedList<int, UnitNoCount>;
  using Targets = std::vector<PlannedHit>;

  FixedList<UnitPlayer*, PartySize> PlayerList, FriendList;
  FixedList<UnitEnemy*, PartySize> EnemyList;  // of this wave
  UnitList PlayerAndEnemyList, PlayerAndFriendList;
  UnitList AllUnitList;                          // players, enemies, friends
  UnitNumbers StillToAct;                        // in this turn; the first is acting
  UnitNumbers OrderOfTurn;                       // the whole turn, as it was computed
  BaseBattleUnit* LatestActingPlayer = nullptr;  // or friend: the last one to act

  int SpPerTurn = 30, StartingSp = 30;
  float AutoHealMaxHpRatio = 0;  // automatic play heals only units with at most this share of their HP
  int FullStoneCharge = 300, StoneChargePerSkill = 10;
  Ref<BattlePowerCoefAsset> PowerCoefs;  // null until it has loaded

  explicit BattleUnits(Battle& battle);
  BattleUnits(const BattleUnits&) = delete;
  ~BattleUnits();
  const Ref<Life>& life() const { return _life; }

  // ---- Set-up and lists (battle_units.cpp)
  void Setup();  // from MasterConfig
  Task LoadPowerCoefAsset();
  // Adds it to the list of its PartyType. It lives as long as the battle, even after its wave.
  UnitPlayer& AddUnit(std::unique_ptr<UnitPlayer> unit);
  UnitEnemy& AddUnit(std::unique_ptr<UnitEnemy> unit);
  void ListUnits();  // call it after changes: rebuilds the joint lists and the lookups
  void AddLettersToTwins();
  void RemoveEnemies();

  // ---- Generation (unit_generation.cpp). Units are complete at once; their models keep Lane::LOADING busy.
  void GeneratePlayers();
  void GenerateFriends();
  // False: the tables lack the wave, or one of its enemies.
  bool GenerateEnemies(BATTLE_TYPE battleType = BATTLE_TYPE::QUEST);
  static int PositionInParty(int firstPosition, int index, int unitCount);

  // ---- Lookups. Null if nothing matches.
  BaseBattleUnit* GetBattleUnit(int unitNo) const {
    return unitNo >= 0 && unitNo < UnitNoCount ? _byUnitNo[unitNo] : nullptr;
  }
  BaseBattleUnit* UnitAt(int posNo) const;
  int IndexOf(const BaseBattleUnit& unit) const;  // -1: absent
  UnitEnemy* GetBossUnit() const;                 // the first of this wave
  UnitPlayer* GetLeaderPlayerUnit() const { return PlayerList.IsEmpty() ? nullptr : PlayerList[0]; }
  BaseBattleUnit* FirstStandingOf(bool isPlayerSide) const;
  int LatestActingPlayerNo() const { return LatestActingPlayer ? LatestActingPlayer->UnitNo : 0; }
  BaseBattleUnit* DrawPlayerUnit() const;  // or friend: one that is standing
  UnitList GetSideList(bool isPlayerSide) const { return isPlayerSide ? PlayerAndFriendList : UnitList(EnemyList); }
  std::uint32_t PartyPower() const;                                           // without friends
  static std::uint32_t RecommendedPowerOf(const QuestManager& questManager);  // that of the last wave

  // ---- Death and return
  void AddDeadUnit(BaseBattleUnit& unit) { _deadUnits.push_back(&unit); }
  void ForgetTheDead() { _deadUnits.clear(); }
  BaseBattleUnit* GetLastDeadPlayer() const;
  BaseBattleUnit* GetLastDeadEnemy() const;                          // a boss before any other
  static REVIVAL_TYPE PassiveRevivalOf(const BaseBattleUnit& unit);  // by its passive skills
  static REVIVAL_TYPE RevivalOf(const BaseBattleUnit& unit);         // also by effects that are yet to be played
  static bool WillReturn(const BaseBattleUnit& unit);
  bool IsLastOfSide(const BaseBattleUnit& targetUnit) const;  // an enemy only in the last wave

  // ---- For all units (all_units.cpp)
  void ApplyEventEffects(const QuestManager& questManager);
  void FillAllHp();
  void InitSp();  // what skills add is played later
  void RecordTurnSp();
  void EndWave();
  void EndTurn();
  void DropLeftoverRetaliations();
  void EnterNextWave();  // draws
  void CoolDownSkills();
  void ForgetRisen();

  // ---- Figures. These change only the view; SetForm also changes the unit's FormIndex.
  void PlacePlayers() const;
  void PlaceEnemies() const;
  void PlaceFriends() const;
  void ShowUnits(bool isPlayerVisible, bool isEnemyVisible, bool isFriendVisible) const;
  void ShowUnits(bool areVisible) const { ShowUnits(areVisible, areVisible, areVisible); }
  static void ShowUnit(bool isVisible, const BaseBattleUnit& unit);
  float DrawMotionDelay();                                       // seconds
  void DrawMotions(const UnitList& unitList, UNIT_MOTION type);  // draws for all but the first
  static void SetForm(BaseBattleUnit& unit, int formIndex);

  // ---- The order of a turn (action_order.cpp)
  void OrderActions();
  void RestoreActionOrder(const Array<std::int32_t>& actionOrderList, const Array<std::int32_t>& orderOfTurn);
  BaseBattleUnit* ActingUnit() const { return IsOrderDone() ? nullptr : GetBattleUnit(StillToAct[0]); }
  void DropActingUnit();  // the acting unit leaves the order
  bool IsOrderDone() const { return StillToAct.IsEmpty(); }
  bool IsLastOfTurn() const { return StillToAct.Count() == 1; }
  void DropFallenFromOrder(const BaseBattleUnit& actingUnit);
  bool DropFromOrder(const BaseBattleUnit& actingUnit, int unitNo);  // the acting unit and zombies stay
  static bool StaysInOrder(const BaseBattleUnit& unit);
  int FirstUnitNoInOrder() const;  // of the whole turn; both return -1 if there is none
  int LastUnitNoInOrder() const;

  // ---- Targets (targeting.cpp). Random kinds and passive covers draw.
  UnitList PossibleTargetsOf(const BaseBattleUnit& unit, const BattleActiveSkillBase& activeSkill) const;
  UnitList PossibleTargetsOf(const BaseBattleUnit& unit) const;                                // for its ChosenSkill
  UnitList DrawTargets(const BaseBattleUnit& actingUnit, EnumBattleSkillTarget target) const;  // includes the dead
  UnitList DrawTargets(const BaseBattleUnit& actingUnit, EnumBattleActiveSkillEffectTarget target) const;
  UnitList DrawPassiveTargets(const BaseBattleUnit& unit, EnumBattleSkillTarget target) const;
  // Draws whom the skill strikes, into the unit's Hits and TargetUnitList.
  void DrawHits(BaseBattleUnit& actingUnit, const BattleActiveSkillBase& activeSkill);
  // The targets of effects that don't follow the hits. Valid until the next call.
  const Targets& DrawEffectTargets(BaseBattleUnit& actingUnit, const BattleActiveSkillBase& activeSkill);
  void DrawPassiveCoverFor(BaseBattleUnit& targetUnit, const BaseBattleUnit& actingUnit);
  void EndPassiveCovers();

  // ---- The automatic choice of one target (auto_target.cpp). They return null if the skill is of no use now.
  BaseBattleUnit* DrawTarget(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* DrawTargetToDamage(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* DrawTargetToHeal(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* DrawTargetToRevive(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* DrawTargetToCure(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* DrawUnit(const UnitList& unitList) const;  // an empty list draws nothing
  BaseBattleUnit* DrawFallenUnit(const UnitList& unitList) const;
  BaseBattleUnit* DrawAilingUnit(const UnitList& unitList,
                                 std::span<const EnumBattleAnomaly> anomalies) const;  // empty: any ailment

  // ---- What comes of an effect (effect_results.cpp). `hit` is the hit that it follows.
  void GrantActiveEffectsBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit);
  void DrawEffectResults(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, const SkillSideEffects& effects,
                         const PlannedHit& hit);
  void DrawEffectResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, const ActiveEffect& effect,
                        const BattleConditionSet& conditionSet, const PlannedHit& hit);

 private:
  struct EffectReach;
  bool GenerateQuestEnemies();
  bool GenerateRaidBoss();
  bool GenerateTestWave();
  UnitList UnitsAimedAt(const BaseBattleUnit& unit, EnumBattleSkillTarget target) const;
  UnitList DrawSkillTargets(const BaseBattleUnit& actingUnit, EnumBattleSkillTarget target) const;
  UnitList DrawFrom(const UnitList& candidates, const BaseBattleUnit& actingUnit, EnumBattleSkillTarget target) const;
  void AddEffectTargets(BaseBattleUnit& actingUnit, const EffectReach& reach);

  Battle& _battle;
  std::vector<std::unique_ptr<BaseBattleUnit>> _units;  // of all waves so far
  std::array<BaseBattleUnit*, UnitNoCount> _byUnitNo{};
  std::vector<BaseBattleUnit*> _deadUnits;  // in the order of their deaths
  Targets _effectTargets;
  Ref<Life> _life;
};

}  // namespace velden
