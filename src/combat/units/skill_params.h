// Smaller things that skills give a unit: values that add up, values for one turn, and passive covers.
#pragma once
#include <array>
#include <vector>

#include "combat/core/kinds.h"
#include "combat/units/amounts.h"
#include "engine/values/enums.h"

namespace velden {

enum class SKILL_PARAM { SP_INIT_UP, SP_MAX_UP, USE_SP_DOWN, MAX };

// A unit's value of one kind is the sum of what skills, accessories and potentials give.
class BattleUnitSkillParams {
 public:
  static constexpr int NoTurnLimit = -1;

  struct SkillValue {
    SKILL_PARAM type{};
    std::uint32_t subject = 0;
    int value = 0;
    int turnsLeft = NoTurnLimit;
    int sourceNo = 0;  // the unit that gave it
    String effectId = "";
    bool operator==(const SkillValue&) const = default;
  };

  bool operator==(const BattleUnitSkillParams&) const = default;

  // 0 turns: no limit.
  void AddValue(SKILL_PARAM type, int value, int sourceNo, const String& effectId, int turns) {
    AddValueAbout(type, 0, value, sourceNo, effectId, turns);
  }
  void AddValueAbout(SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo, const String& effectId,
                     int turns);
  void RemoveValue(SKILL_PARAM type, int value, int sourceNo, const String& effectId) {
    RemoveValueAbout(type, 0, value, sourceNo, effectId);
  }
  void RemoveValueAbout(SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo, const String& effectId);

  // These last for the whole battle.
  void AddAccessoryValue(SKILL_PARAM type, int value) { AddAccessoryValueAbout(type, 0, value); }
  void AddAccessoryValueAbout(SKILL_PARAM type, std::uint32_t subject, int value);
  void AddLastingValue(SKILL_PARAM type, int value) { AddLastingValueAbout(type, 0, value); }
  void AddLastingValueAbout(SKILL_PARAM type, std::uint32_t subject, int value);

  int ValueOf(SKILL_PARAM type) const;
  int ValueAbout(SKILL_PARAM type, std::uint32_t subject) const;

  void CountDown();   // at the start of the unit's action
  void EndExpired();  // at its end
  void EndGrantedValues() { _grantedValues.clear(); }
  void Init();  // drops what skills and accessories have given

 private:
  friend UnitSnapshot;
  template <class Match>
  int SumOf(Match match) const;

  std::vector<SkillValue> _grantedValues, _accessoryValues, _lastingValues;
};

class BattleUnitTurnResetParams {
 public:
  VELDEN_ENUM_IN(PARAM_TYPE, TURN_SP_RECOVER, TYPE_COUNT)
  static constexpr int DefaultValue = 0;

  bool operator==(const BattleUnitTurnResetParams&) const = default;
  void ResetParam() { _paramArray.fill(DefaultValue); }
  void AddParam(PARAM_TYPE type, int value);
  int GetParam(PARAM_TYPE type) const;

 private:
  friend UnitSnapshot;
  static bool IsKind(PARAM_TYPE type);

  std::array<int, SlotOf(PARAM_TYPE::TYPE_COUNT)> _paramArray{};
};

// A chance to step in front of an ally.
struct BattleUnitPassiveCover {
  String PassiveEffectId;  // of the effect that grants it
  int Amount = 0;          // the chance, in ten-thousandths
  bool IsActing = false;   // it covers somebody right now

  bool operator==(const BattleUnitPassiveCover&) const = default;
};

}  // namespace velden
