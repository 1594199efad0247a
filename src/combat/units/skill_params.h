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
  void AddAccessoryValueParam(SKILL_PARAM type, int value) { AddAccessoryTypeValueParam(type, 0, value); }
  void AddAccessoryTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value);
  void AddSkillEverValueParam(SKILL_PARAM type, int value) { AddSkillEverTypeValueParam(type, 0, value); }
  void AddSkillEverTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value);

  int GetSkillParamValue(SKILL_PARAM type) const;
  int GetSkillParamTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType) const;

  void CountDown();  // at the start of the unit's action
  void EndDue();     // at its end
  void ResetSkillParamAll() { _skillParamInfoList.clear(); }
  void Init();  // the accessories' entries too

 private:
  friend UnitSnapshot;
  template <class Match>
  int SumOf(Match match) const;

  std::vector<SkillParamInfo> _skillParamInfoList, _accessoryParamInfoList, _skillEverParamInfoList;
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
  static bool CheckSafeType(PARAM_TYPE type);

  std::array<int, SlotOf(PARAM_TYPE::TYPE_NUM)> _paramArray{};
};

// A chance to step in front of an ally.
struct BattleUnitPassiveCover {
  String PassivePackageId;  // of the package that grants it
  int Amount = 0;           // ten-thousandths
  bool IsExecute = false;   // it is being carried out

  bool operator==(const BattleUnitPassiveCover&) const = default;
  void UpdateExecute(bool isExecute) { IsExecute = isExecute; }
};

}  // namespace velden
