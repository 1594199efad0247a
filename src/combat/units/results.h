// What calculations leave on a unit. The battle is computed first and shown afterwards: HP and SP change when the
// conductor plays these records. None of them is stored.
#pragma once
#include <vector>

#include "combat/core/fixed_list.h"
#include "combat/units/statuses.h"
#include "master/enums/skills.h"

namespace velden {

class BattlePassiveSkill;
struct ActiveEffect;
struct BattleConditionSet;
enum class BattleAnnouncement : std::int32_t;
enum class GuardText : std::int32_t;

// One hit by the acting unit, or one target of its effect.
struct PlannedHit {
  int UnitNo = 0;                                    // after a cover: the covering unit
  int HitNo = 0;                                     // from 0
  const ActiveEffect* Effect = nullptr;              // if each effect has its own targets
  const BattleConditionSet* ConditionSet = nullptr;  // that effect's
  int AimedUnitNo = -1;                              // the unit that was aimed at, if another one covers it
  int IgnoredCovererNo = -1;                         // the covering unit, if the attack ignores it
  bool IsPassiveCover = false;
};

enum class HIT_RESULT { MISS = 0, HIT = 1, AVOID = 2, GUARD = 4, CRITICAL = 1024, SLIP = 2048 };
constexpr HIT_RESULT operator|(HIT_RESULT a, HIT_RESULT b) { return static_cast<HIT_RESULT>(SlotOf(a) | SlotOf(b)); }

// One hit or heal that the unit received.
struct ReceivedHit {
  int attackerNo = 0;
  int damage = 0;
  int hpBefore = 0;
  int recover = 0;  // 1 or more: a heal
  int hitNo = 0;
  EnumBattleSkillType skillTypeMain{}, skillTypeSub{};
  EnumBattleSkillRange skillRange{};
  EnumAttribute skillAttribute{};
  ACTIVE_SKILL_CATEGORY skillCategory{};
  HIT_RESULT hitResult = HIT_RESULT::MISS;
  ATTRIBUTE_WEAK_TYPE weakType = ATTRIBUTE_WEAK_TYPE::DEFAULT;
  float eventRate = 1;  // the attacker's event multiplier
  bool showsPopOfHealed = false;
  bool isProcessed = false;  // the conductor has taken it over

  bool Has(HIT_RESULT result) const { return (hitResult | result) == hitResult; }
  bool isHit() const { return Has(HIT_RESULT::HIT); }
  bool isAvoid() const { return Has(HIT_RESULT::AVOID); }
  bool isGuard() const { return Has(HIT_RESULT::GUARD); }
  bool isCritical() const { return Has(HIT_RESULT::CRITICAL); }
  bool isSlip() const { return Has(HIT_RESULT::SLIP); }
  bool isWeak() const { return weakType == ATTRIBUTE_WEAK_TYPE::WEAK; }
  bool isResist() const { return weakType == ATTRIBUTE_WEAK_TYPE::RESIST; }
  bool isDamage() const { return damage > 0; }
  bool isRaisedByEvent() const { return eventRate > 1.0f; }
  bool isDamageSkillHit() const { return isHit() && skillTypeMain == EnumBattleSkillType::DAMAGE; }
};

// A change of HP or SP that comes from an effect.
struct HpSpChange {
  enum class TYPE { RECOVER_HP, DAMAGE_HP, RECOVER_SP, DAMAGE_SP, MAX };
  enum class CAUSE { PASSIVE, POISON, BURN, LACERATION, BLAST, SLIP_DAMAGE, INSTANT_BLAST, OTHER };

  TYPE Type{};
  int Value = 0;
  CAUSE Cause = CAUSE::OTHER;
  EnumAttribute Attribute = EnumAttribute::NONE;
  bool MayExceedMax = false;
  float EventRate = 1;
  int HitNo = 0;
  bool ShowsPopOfHealed = false;  // shows the name of the healed unit's passive skill
  ATTRIBUTE_WEAK_TYPE WeakType = ATTRIBUTE_WEAK_TYPE::DEFAULT;
  int AttackerNo = -1;
  bool ShowsPopOfHealer = false;  // shows the name of the healer's

  bool IsOfPassiveStep() const { return Cause == CAUSE::PASSIVE || Cause == CAUSE::INSTANT_BLAST; }
};

// What came of one effect of an active skill.
struct EffectResult {
  const ActiveEffect* Effect = nullptr;
  EFFECT_OUTCOME Outcome{};
  int HitNo = 0;
  int AimedUnitNo = -1, IgnoredCovererNo = -1;
  bool IsPassiveCover = false;
};

// Whether an ailment, a quasi-ailment or a form begins or ends.
enum class CHANGE_TYPE { BEGINS, ENDS };

struct AnomalyChange {
  enum class CAUSE { ITSELF, SKILL, DAMAGE };  // ITSELF: it has run its course

  EnumBattleAnomaly Anomaly;
  CHANGE_TYPE Change;
  CAUSE Cause;
};

struct AnomalyDamage {
  EnumBattleAnomaly anomalyType{};
  int damage = 0;
  int hpBefore = 0;

  String anomalyName() const { return DisplayText(anomalyType); }
};

// What else an ailment does as it takes hold.
struct AnomalySideEffect {
  enum class EFFECT_TYPE { RESET_RANK_UP };

  EnumBattleAnomaly Anomaly;
  EFFECT_TYPE EffectType;
};

struct StatusChange {
  UNIT_STATUS Status;  // ST_WINCE, ST_CHARM, ST_EXHAUSTION or ST_STUN
  CHANGE_TYPE Change;
};

// A text instead of a number. No unit holds it: it goes straight to the view.
struct UnitWord {
  enum class TYPE { ANOMALY, RANKUP, RANKDOWN, MAX };

  TYPE Type;
  std::uint32_t Value;  // an EnumBattleAnomaly or an EnumParameterType
};

struct Revival {
  enum class TYPE { NONE, RESURRECTION, ZOMBIE };

  TYPE Type;
  int RecoverHp;
};

// A rock explodes: its boss has set it off.
struct RockExplosion {
  enum class TYPE { NONE, SET_OFF_BY_BOSS, MAX };

  TYPE Type;
};

struct ChangedForm {
  BaseBattleUnit* Owner;
  String DisplayName;
  int FormIndex;
  CHANGE_TYPE Change;
};

// A passive skill that has fired.
struct FiredPassive {
  enum class TYPE { DEFAULT, BEFORE_DAMAGE };

  TYPE Type = TYPE::DEFAULT;
  BattlePassiveSkill* PassiveSkill = nullptr;
  std::uint32_t EffectBits = 0;  // bit n: its n-th effect is to be executed
};

struct PassiveRankChange {
  enum class TYPE { RANK_UP, RANK_DOWN };

  TYPE Type{};
  EnumParameterType ParamType{};
  std::uint32_t Value = 0, Turn = 0;
  bool IsLateEffect = false;  // it takes hold when it is shown; others are only shown
};

// An effect that the unit blocked, or that did nothing to it.
struct BlockedEffect {
  enum class REASON { NONE, RANK_DOWN_GUARD, ANOMALY_GUARD, INEFFECTIVE };

  REASON Type;

  GuardText BlockedMessage() const;
  BattleAnnouncement IneffectiveMessage() const;
};

// A passive effect that the unit blocked.
struct BlockedPassive {
  using REASON = BlockedEffect::REASON;  // never INEFFECTIVE

  REASON Type;

  GuardText BlockedMessage() const;
};

// What came of a before-damage effect: the sleep of an ore rock.
class OreSleepResult {
 public:
  enum class OUTCOME { NONE, HIT, ALREADY_ASLEEP, IMMUNE };
  using REASON = BlockedEffect::REASON;

  OreSleepResult() = default;
  OreSleepResult(OUTCOME outcome, REASON type);

  FixedList<BlockedEffect, 2> BlockedEffects, IneffectiveEffects;

  bool DidNotLand() const { return _outcome != OUTCOME::HIT; }
  bool HasBlockedEffects() const { return !BlockedEffects.IsEmpty(); }
  bool HasIneffectiveEffects() const { return !IneffectiveEffects.IsEmpty(); }
  void ShowBlockedMessage() const;
  void ShowIneffectiveMessage(const BaseBattleUnit& actingUnit, const UnitList& ineffectiveUnits) const;
  void ShowBlockedHits(const BaseBattleUnit& unit);  // and empties the record

 private:
  OUTCOME _outcome = OUTCOME::NONE;
};

}  // namespace velden
