// Smaller state that skills give a unit: sums of values, values of one turn, and passive covers.
#pragma once
#include <array>
#include <vector>

#include "combat/core/kinds.h"
#include "combat/units/amounts.h"
#include "engine/values/enums.h"

namespace velden {

enum class SKILL_PARAM { SP_INIT_UP, SP_MAX_UP, USE_SP_DOWN, MAX };

// The unit's value of a kind is the sum of its entries from skills, accessories and potentials.
class BattleUnitSkillParams {
 public:
  static constexpr int INVALID_TURN_NUM = -1;  // no limit

  struct SkillParamInfo {
    SKILL_PARAM _paramType{};
    std::uint32_t _effectSelectType = 0;
    int _value = 0;
    int _turn = INVALID_TURN_NUM;
    int _grantUnitNo = 0;
    String _packageId = "";
    bool operator==(const SkillParamInfo&) const = default;
  };

  bool operator==(const BattleUnitSkillParams&) const = default;

  // 0 turns: no limit.
  void AddValueParam(SKILL_PARAM type, int value, int grantUnitNo, const String& packageId, int turn) {
    AddTypeValueParam(type, 0, value, grantUnitNo, packageId, turn);
  }
  void AddTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value, int grantUnitNo,
                         const String& packageId, int turn);
  void RemoveValueParam(SKILL_PARAM type, int value, int unitNo, const String& packageId) {
    RemoveTypeValueParam(type, 0, value, unitNo, packageId);
  }
  void RemoveTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value, int grantUnitNo,
                            const String& packageId);

  // These last for the whole battle.
  void AddAccessoryValue(SKILL_PARAM type, int value) { AddAccessoryTypeValue(type, 0, value); }
  void AddAccessoryTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType, int value);
  void AddLastingValue(SKILL_PARAM type, int value) { AddLastingTypeValue(type, 0, value); }
  void AddLastingTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType, int value);

  int GetSkillParamValue(SKILL_PARAM type) const;
  int GetSkillParamTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType) const;

  void CountDown();  // at the start of the unit's action
  void EndDue();     // at its end
  void ResetSkillParamAll() { _skillParams.clear(); }
  void Init();  // the accessories' entries too

 private:
  friend UnitSnapshot;
  template <class Match>
  int SumOf(Match match) const;

  std::vector<SkillParamInfo> _skillParams, _accessoryParams, _lastingParams;
};

class BattleUnitTurnResetParams {
 public:
  VELDEN_ENUM_IN(PARAM_TYPE, TURN_SP_RECOVER, TYPE_NUM)
  static constexpr int DEFAULT_VALUE = 0;

  bool operator==(const BattleUnitTurnResetParams&) const = default;
  void ResetParam() { _paramArray.fill(DEFAULT_VALUE); }
  void AddParam(PARAM_TYPE type, int value);
  int GetParam(PARAM_TYPE type) const;

 private:
  friend UnitSnapshot;
  static bool IsKind(PARAM_TYPE type);

  std::array<int, SlotOf(PARAM_TYPE::TYPE_NUM)> _paramArray{};
};

// A chance to step in front of an ally.
struct BattleUnitPassiveCover {
  String PassivePackageId;  // of the package that grants it
  int Amount = 0;           // ten-thousandths
  bool IsActing = false;    // it is being carried out

  bool operator==(const BattleUnitPassiveCover&) const = default;
};

}  // namespace velden
