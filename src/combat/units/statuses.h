// The current state of a unit: its status bits, its timed skill statuses, and the individual statuses that last until
// something removes them.
#pragma once
#include <array>

#include "combat/core/kinds.h"
#include "master/enums/characters.h"

namespace velden {

class BaseBattleUnit;
enum class SKILL_STATUS;
enum class INDIVIDUAL_STATUS;

// Leads from a part of a unit's state back to the unit. Comparisons ignore it.
struct OwnerLink {
  BaseBattleUnit* unit = nullptr;
  BaseBattleUnit* operator->() const { return unit; }
  BaseBattleUnit& operator*() const { return *unit; }
  bool operator==(const OwnerLink&) const { return true; }
};

enum class UNIT_STATUS : std::uint32_t {
  DEFAULT = 0,
  DEAD = 1 << 0,
  ACTING = 1 << 1,
  ATTACKING = 1 << 2,  // from its choice to the end of its damage
  WOKEN_BY_HIT = 1 << 3,
  VANISH = 1 << 4,  // it has run away
  // The four quasi-ailments. SERVED: it has cost its one action.
  ST_WINCE = 1 << 10,
  ST_WINCE_SERVED = 1 << 11,
  ST_CHARM = 1 << 12,
  ST_CHARM_SERVED = 1 << 13,
  ST_EXHAUSTION = 1 << 14,
  ST_EXHAUSTION_SERVED = 1 << 15,
  ST_STUN = 1 << 16,
  ST_STUN_SERVED = 1 << 17,
};
constexpr UNIT_STATUS operator|(UNIT_STATUS a, UNIT_STATUS b) {
  return static_cast<UNIT_STATUS>(SlotOf(a) | SlotOf(b));
}

struct BattleUnitStatus {
  std::uint32_t StatusBit = 0;

  bool operator==(const BattleUnitStatus&) const = default;
  void SetStatusBit(UNIT_STATUS status) { StatusBit |= static_cast<std::uint32_t>(status); }
  void RemoveStatusBit(UNIT_STATUS status) { StatusBit &= ~static_cast<std::uint32_t>(status); }
  void OverwriteStatusBit(std::uint32_t status) { StatusBit = status; }
  bool HasStatusBit(UNIT_STATUS status) const { return (StatusBit & SlotOf(status)) == SlotOf(status); }  // all of them
  bool HasAnyStatusBit(UNIT_STATUS status) const { return (StatusBit & SlotOf(status)) != 0; }
};

// A new grant replaces the one before. Turns count the unit's own actions.
class BattleUnitSkillStatus {
 public:
  static constexpr int NoTurnLimit = -1;
  enum ACTION_ORDER_NO { ACTION_ORDER_LAST = 10, ACTION_ORDER_NORMAL = 5, ACTION_ORDER_FIRST = 0 };

  struct SkillStatusInfo {
    bool isActive = false;
    int param1 = 0, param2 = 0, param3 = 0, param4 = 0;
    bool outlastsClearing = false;  // it survives the effect that clears all buffs and debuffs
    int turnsLeft = NoTurnLimit;
    bool operator==(const SkillStatusInfo&) const = default;
  };
  std::array<SkillStatusInfo, 64> SkillStatusInfoArray;  // has room for more kinds than there are

  // NONE if there is no such status.
  static SKILL_STATUS StatusOfBroadType(BATTLE_SKILL_BROAD_TYPE skillBroadType);
  static SKILL_STATUS ImmunityStatusAgainst(EnumBattleAnomaly anomaly);
  static SKILL_STATUS DamageUpStatusAgainst(EnumBattleAnomaly anomaly);

  bool operator==(const BattleUnitSkillStatus&) const = default;
  void SetOwner(BaseBattleUnit& owner);
  void Init() { SkillStatusInfoArray.fill({}); }
  void Grant(SKILL_STATUS status, bool outlastsClearing, int param1, int param2, int param3, int param4,
             int turns);  // 0: no limit
  void Lift(SKILL_STATUS status);

  bool IsActive(SKILL_STATUS status) const {
    return SlotOf(status) < SkillStatusInfoArray.size() && Info(status).isActive;
  }
  int TurnsLeftOf(SKILL_STATUS status) const { return IsActive(status) ? Info(status).turnsLeft : NoTurnLimit; }
  const SkillStatusInfo& Info(SKILL_STATUS status) const { return SkillStatusInfoArray[SlotOf(status)]; }
  float GetSkillStatusParam(SKILL_STATUS status, int paramNo) const;  // 1 to 4
  float GetActiveRate(SKILL_STATUS status) const;                     // param1 as a rate; 0 if it isn't active
  float AttributeDamageCut(EnumAttribute attribute) const;            // in ten-thousandths
  int ActionOrderNo() const;
  int ActionPriority() const;  // the lowest acts first

  void CountDown();   // at the start of the unit's action
  void EndExpired();  // at its end
  void RecoverHpBeforeAction();
  bool DrawAvoidance() const;

 private:
  OwnerLink _owner;
};

// While a status is active, a new grant of it changes nothing.
struct BattleUnitSkillIndividualStatus {
  static constexpr int InvalidParam = -1;

  struct SkillStatusInfo {
    bool IsActive = false;
    int Param1 = InvalidParam, Param2 = InvalidParam, Param3 = InvalidParam;
    bool OutlastsClearing = false;
    int ActiveCount = 0;  // its grants, for kinds that end with the last of them
    bool operator==(const SkillStatusInfo&) const = default;
  };
  std::array<SkillStatusInfo, 32> SkillStatusInfoArray;  // has room for more kinds than there are

  struct Grant {
    int param1 = InvalidParam, param2 = InvalidParam, param3 = InvalidParam;
    bool overwrites = false;  // replaces an active one nevertheless
  };

  static bool IsStatus(INDIVIDUAL_STATUS status);
  static bool OutlastsClearing(INDIVIDUAL_STATUS status);

  bool operator==(const BattleUnitSkillIndividualStatus&) const = default;
  void Init() { SkillStatusInfoArray.fill({}); }
  // Activate(COVERED, {.param1 = unit.UnitNo}). Without the argument `outlastsClearing`, the function OutlastsClearing
  // decides.
  void Activate(INDIVIDUAL_STATUS status) { Activate(status, Grant{}); }
  void Activate(INDIVIDUAL_STATUS status, const Grant& grant) { Activate(status, grant, OutlastsClearing(status)); }
  void Activate(INDIVIDUAL_STATUS status, const Grant& grant, bool outlastsClearing);
  void RemoveStatus(INDIVIDUAL_STATUS status);

  bool IsActive(INDIVIDUAL_STATUS status) const {
    return SlotOf(status) < SkillStatusInfoArray.size() && Info(status).IsActive;
  }
  const SkillStatusInfo& Info(INDIVIDUAL_STATUS status) const { return SkillStatusInfoArray[SlotOf(status)]; }
  float GetSkillStatusParam(INDIVIDUAL_STATUS status, int paramNo) const;  // 1 to 3

  // These three take the unit whose statuses these are.
  void ReleaseCovered(const BaseBattleUnit& owner);
  // Nobody covers it any more. Its coverer is released if it covers nobody else.
  void LeaveCover(const BaseBattleUnit& owner);
  void EndCovers(const BaseBattleUnit& owner);
};

}  // namespace velden
