// One combatant: a tag of the player or of a friend, or an enemy. Its fields are in unit_fields.h.
#pragma once
#include "combat/units/action_table.h"
#include "combat/units/unit_fields.h"

namespace velden {

enum class EnumBattleEffectBeforeDamagePassiveSkillEffect : std::int32_t;
enum class EnumBattleEffectPassiveSkillEffect : std::int32_t;

// A base parameter by either of its names.
struct BaseParamName {
  BaseParamName(BASE_PARAM_TYPE type) : type(type) {}
  BaseParamName(EnumParameterType masterType) : type(BattleUnitParam::GetBaseParamType(masterType)) {}
  BASE_PARAM_TYPE type;
};

struct Battle;

class BaseBattleUnit : public UnitConstants, public UnitSavedState, public UnitActionState {
 public:
  static constexpr int BaseMaxSp = 100;
  static constexpr std::uint32_t DefaultStunThreshold = 100;
  using PassiveKind = EnumBattleEffectPassiveSkillEffect;
  using BeforeDamagePassiveKind = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  using SkillChoices = std::vector<BattleActiveSkillBase*>;
  using PassiveSkills = std::vector<BattlePassiveSkill*>;

  Battle* const battle;           // null if a screen looks at a tag outside battles
  BattleActionTable ActionTable;  // only for enemies

  // Most passive skills stay on once they are. This list has only those that can still be switched on or off, or that
  // give a status. ActivePassiveTimings has a bit for each timing at which one may fire. Switching a skill makes both
  // stale, and skills/passive_rules.cpp rebuilds them.
  PassiveSkills SwitchablePassiveList;
  std::uint32_t ActivePassiveTimings = 0;
  bool IsSwitchablePassiveListStale = true;
  bool MaySwitchPassives() const { return IsSwitchablePassiveListStale || !SwitchablePassiveList.empty(); }

  explicit BaseBattleUnit(Battle* battle = nullptr);
  BaseBattleUnit(const BaseBattleUnit&) = delete;
  virtual ~BaseBattleUnit();
  const UnitSavedState& SavedState() const { return *this; }

  // Identity (battle_unit.cpp)
  bool IsPlayer() const { return PartyType == PartySide::PLAYER; }
  bool IsEnemy() const { return PartyType == PartySide::ENEMY; }
  bool IsPlayerOrFriend() const { return IsPlayer() || PartyType == PartySide::FRIEND; }
  bool IsMonsterOnly() const { return RiderResourceId.IsNullOrEmpty(); }
  bool HasChangedForm() const { return FormIndex >= 0; }
  bool HasDefeatScene() const { return DefeatScene != DEFEAT_SCENE::DEAD; }
  void LoadBase(const String& personId, const String& speciesId, const String& tavrinNickname);
  void SetUnitName();
  String GetLogUnitName() const;

  // Parameters
  void SetupBaseParams(int maxHp, int speed, int attack, int defense, int intelligence);
  BattleUnitParam* GetBaseParam(BASE_PARAM_TYPE type);  // null if there is none
  void AddBaseParam(BaseParamName name, int points);
  void SubtractBaseParam(BaseParamName name, int points) { AddBaseParam(name, -points); }
  void AddLastingParam(BaseParamName name, int points);  // for the whole battle
  void SubtractLastingParam(BaseParamName name, int points) { AddLastingParam(name, -points); }
  void AddAccessoryParam(BaseParamName name, int points);
  void AddBaseParamRateAmount(BaseParamName name, int amount);
  void SubtractBaseParamRateAmount(BaseParamName name, int amount);
  void ResetBaseParam();

  // The current values, with the event's rate and the rank.
  int MaxHp() const;
  int MaxSp() const { return Param(BASE_PARAM_TYPE::MAX_SP).GetParam(); }
  int Attack() const { return Effective(AttackBeforeRank(), EnumParameterType::ATTACK); }
  int Defense() const { return Effective(DefenseBeforeRank(), EnumParameterType::DEFENSE); }
  int Speed() const { return Effective(SpeedBeforeRank(), EnumParameterType::SPEED); }
  int Intelligence() const { return Effective(IntelligenceBeforeRank(), EnumParameterType::INTELLIGENCE); }
  int SumOfParams() const;
  // Without the event's rate and the rank.
  int AttackBeforeRank() const { return Param(BASE_PARAM_TYPE::ATTACK).GetParam(); }
  int DefenseBeforeRank() const { return Param(BASE_PARAM_TYPE::DEFENSE).GetParam(); }
  int SpeedBeforeRank() const { return Param(BASE_PARAM_TYPE::SPEED).GetParam(); }
  int IntelligenceBeforeRank() const { return Param(BASE_PARAM_TYPE::INTELLIGENCE).GetParam(); }
  // As set up, without anything that skills or accessories add.
  int BaseAttack() const { return Param(BASE_PARAM_TYPE::ATTACK).GetParamBase(); }
  int BaseDefense() const { return Param(BASE_PARAM_TYPE::DEFENSE).GetParamBase(); }
  int BaseSpeed() const { return Param(BASE_PARAM_TYPE::SPEED).GetParamBase(); }
  int BaseIntelligence() const { return Param(BASE_PARAM_TYPE::INTELLIGENCE).GetParamBase(); }
  // What skills multiply them by.
  float AttackRate() const { return Param(BASE_PARAM_TYPE::ATTACK).GetParamRate(); }
  float DefenseRate() const { return Param(BASE_PARAM_TYPE::DEFENSE).GetParamRate(); }
  float SpeedRate() const { return Param(BASE_PARAM_TYPE::SPEED).GetParamRate(); }
  float IntelligenceRate() const { return Param(BASE_PARAM_TYPE::INTELLIGENCE).GetParamRate(); }

  // Ranks
  float RankRateOf(EnumParameterType type, EnumAttribute attribute = EnumAttribute::NONE) const;
  float ResistanceRankRateOf(EnumAttribute type) const;
  float HitChanceRate() const;
  int GetParamRank(EnumParameterType type) const { return ParamRanks.GetRank(type); }
  int GetResistanceRank(EnumAttribute type) const { return ResistanceRanks.GetRank(type); }
  int GetAttributeAttackRank(EnumAttribute type) const { return AttributeAttackRanks.GetRank(type); }
  void RaiseParamRank(EnumParameterType type, int steps, int turns) { ParamRanks.RaiseRank(type, steps, turns); }
  void LowerParamRank(EnumParameterType type, int steps, int turns) { ParamRanks.LowerRank(type, steps, turns); }
  void RaiseResistanceRank(EnumAttribute type, int steps, int turns) { ResistanceRanks.RaiseRank(type, steps, turns); }
  void LowerResistanceRank(EnumAttribute type, int steps, int turns) { ResistanceRanks.LowerRank(type, steps, turns); }
  void RaiseAttributeAttackRank(EnumAttribute type, int steps, int turns) {
    AttributeAttackRanks.RaiseRank(type, steps, turns);
  }
  // Including the rank of resistance.
  ATTRIBUTE_WEAK_TYPE WeaknessTo(EnumAttribute attribute) const {
    return AttributeResistance.GetAttributeWeakType(attribute, GetResistanceRank(attribute));
  }
  int ResistancePercentTo(EnumAttribute attribute) const {  // negative: a weakness
    return AttributeResistance.ResistancePercent(attribute, GetResistanceRank(attribute));
  }
  bool HasRankUp() const;  // in any of the three kinds
  void ResetRankUps();
  void ResetRankDowns();

  // HP and SP
  float HpRatio() const { return static_cast<float>(Hp) / static_cast<float>(MaxHp()); }
  int HpPercent() const;  // rounded up
  void FillHp() { Hp = MaxHp(); }
  void TakeDamage(int damage);  // with guts, 1 HP is left
  void Heal(int value);
  bool RecordAnomalyDamage();  // true: there is damage to play
  int HeldSp() const { return Sp + SpAboveMax; }
  void AddSp(int points, bool mayExceedMax);
  void CapSp(bool mayExceedMax);
  void SpendSp(int points);
  static int ScaledSp(int sp, float bonusRate);

  // Death (unit_statuses.cpp)
  bool IsDead() const { return UnitStatus.HasStatusBit(UNIT_STATUS::DEAD); }
  bool HasVanished() const { return UnitStatus.HasStatusBit(UNIT_STATUS::VANISH); }
  bool IsDeadOrVanished() const { return UnitStatus.HasAnyStatusBit(UNIT_STATUS::DEAD | UNIT_STATUS::VANISH); }
  bool IsFalling() const;
  void Die();
  void Vanish();
  void ResetState(bool willRevive);

  // Quasi-ailments: ST_WINCE, ST_CHARM, ST_EXHAUSTION and ST_STUN. The conductor carries the requests out.
  void RequestStatus(UNIT_STATUS status, CHANGE_TYPE change);
  void RequestWince() { RequestStatus(UNIT_STATUS::ST_WINCE, CHANGE_TYPE::BEGINS); }
  void RequestCharm() { RequestStatus(UNIT_STATUS::ST_CHARM, CHANGE_TYPE::BEGINS); }
  void RequestExhaustion() { RequestStatus(UNIT_STATUS::ST_EXHAUSTION, CHANGE_TYPE::BEGINS); }
  void RequestStun() { RequestStatus(UNIT_STATUS::ST_STUN, CHANGE_TYPE::BEGINS); }
  bool HasStatusRequest(UNIT_STATUS status) const;  // to begin or to end it
  bool HasWinceRequest() const { return HasStatusRequest(UNIT_STATUS::ST_WINCE); }
  bool HasCharmRequest() const { return HasStatusRequest(UNIT_STATUS::ST_CHARM); }
  bool HasExhaustionRequest() const { return HasStatusRequest(UNIT_STATUS::ST_EXHAUSTION); }
  bool HasStunRequest() const { return HasStatusRequest(UNIT_STATUS::ST_STUN); }
  void EndStatus(UNIT_STATUS status);  // also its SERVED bit
  void EndWince() { EndStatus(UNIT_STATUS::ST_WINCE); }
  void EndCharm() { EndStatus(UNIT_STATUS::ST_CHARM); }
  void EndExhaustion() { EndStatus(UNIT_STATUS::ST_EXHAUSTION); }
  void EndStun() { EndStatus(UNIT_STATUS::ST_STUN); }
  void ClearQuasiAnomalyBits();
  bool HasQuasiAnomaly() const;
  void RemoveAllQuasiAnomalyStatus();  // also the requests and the stun gauge
  void EndQuasiAnomalies();            // when a real ailment begins

  bool AddPendingStun(std::uint32_t value);  // true: it will be stunned
  void TakePendingStun();                    // moves the pending value into the gauge
  void ResetStun();

  // Whether it can act
  bool IsAbleToAct() const;
  // Sets Hindrance. `isBeforeAction`, passed once per action, lets the unit recover; other calls only look again.
  void DrawHindrance(bool isBeforeAction);
  HINDRANCE ServeQuasiAnomalies(bool isBeforeAction);  // before an action, each costs it or ends
  bool LosesAction() const;  // the present action or the next, unless it recovers in the draw before that
  bool IsUnhindered() const { return Hindrance == HINDRANCE::NONE; }

  // Events
  void BeginAction();
  void EndAttack();
  void EndAction();
  void DropLeftoverRetaliations();
  void EndTurn();
  void EndWave();
  void EnterNextWave();
  void DrawWakeUp();  // each damaging hit on a sleeper draws

  // Skills (unit_skills.cpp). A row that is missing is skipped with a warning.
  void LoadTagActiveSkill(const String& id, EnumBattleSkillLabel labelType, int slotNo);
  void LoadRiderActiveSkill(const String& id, EnumBattleSkillLabel labelType, int slotNo);
  void LoadTavrinActiveSkill(const String& skillId, EnumBattleSkillLabel labelType, int tavrinSkillIndex, int slotNo);
  void AddPlainAttack();  // call it after adding all others
  BattleActiveSkillBase& AddActiveSkill(std::unique_ptr<BattleActiveSkillBase> skill);  // by its ActiveSkillType
  void AddRiderPassive(const String& passiveId);
  void AddTavrinPassive(const String& passiveId);
  void AddTagPassive(const String& passiveId);
  void AddPowerPassive(const String& passiveId, PASSIVE_ICON_TYPE iconType);
  void AddPartyPassives(const String& passiveSetId, PASSIVE_ICON_TYPE iconType, std::uint32_t level);

  // Among the passive skills that are switched on; null if there is none.
  BattlePassiveSkill* GetPassiveSkill(PassiveKind kind) const;
  BattlePassiveSkill* GetPassiveSkill(PassiveKind kind, std::uint32_t subject) const;
  BattlePassiveSkill* GetPassiveSkill(const String& id) const;
  PassiveSkills GetPassiveSkillList(PassiveKind kind) const;
  BattlePassiveSkill* GetBeforeDamagePassiveSkill(BeforeDamagePassiveKind kind) const;
  bool HasBeforeDamagePassive(BeforeDamagePassiveKind kind) const { return GetBeforeDamagePassiveSkill(kind); }

  bool IsSealedSkillType(EnumBattleSkillType skillType) const;
  bool IsSealedSkillRange(EnumBattleSkillRange skillRange) const;
  void SealSkills();
  void CoolDownSkills();
  bool CanUseSkill(const BattleActiveSkillBase& skill) const;  // by its cost, uses, seal and cooldown
  void CollectSkillChoices(SkillChoices& choices) const;       // best first; the plain attack is always among them
  BaseBattleUnit* DrawAction(AUTO_TYPE type);                  // sets ChosenSkill, and returns its target or null

  // Cover, counter and reflect (unit_reactions.cpp)
  bool CoversOrIsCovered() const;  // by an active skill
  void RemoveCover();
  bool DrawPassiveCover();  // draws for each passive cover until one fires
  void SpendPassiveCover();
  bool CanCounter() const;
  int GetCounterTargetNo() const;
  void RemoveCounter();
  void ArmReflect();  // after an attack on it, while its ReceivedHits are still there
  bool CanReflect() const;
  int GetReflectTargetNo() const;
  void RemoveReflect();
  void RemoveNotCritical();

 private:
  const BattleUnitParam& Param(BASE_PARAM_TYPE type) const { return BaseParams[SlotOf(type)]; }
  BattleUnitParam* FindParam(BaseParamName name);
  int Effective(int param, EnumParameterType rank) const;
  void LoadRider(const String& personId);
  void LoadTavrin(const String& speciesId, const String& nickname);
  HINDRANCE HindranceOfQuasiAnomaly() const;
  bool ReachesStun(std::uint32_t value) const;
  void ResetSkillStatuses();
  BaseBattleUnit* DrawEnemyAction();
  int AimReflectionAt(BaseBattleUnit& attacker);

  SkillChoices _skillChoices;  // keeps its memory from one lottery to the next
};

}  // namespace velden
