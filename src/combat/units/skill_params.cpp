#include "combat/units/skill_params.h"

#include <algorithm>

#include "combat/core/trace.h"

namespace velden {

void BattleUnitSkillParams::AddTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value,
                                              int grantUnitNo, const String& packageId, int turn) {
  _skillParams.push_back({type, effectSelectType, value, turn == 0 ? INVALID_TURN_NUM : turn, grantUnitNo, packageId});
}

void BattleUnitSkillParams::RemoveTypeValueParam(SKILL_PARAM type, std::uint32_t effectSelectType, int value,
                                                 int grantUnitNo, const String& packageId) {
  auto found = std::ranges::find_if(_skillParams, [&](const SkillParamInfo& info) {
    return info._paramType == type && info._effectSelectType == effectSelectType && info._value == value &&
           info._grantUnitNo == grantUnitNo && info._packageId == packageId;
  });
  if (found == _skillParams.end()) {
    BATTLE_WARN("{0}:効果パラメータの削除に失敗しました。", packageId);
    return;
  }
  BATTLE_TRACE("{0}:効果パラメータを削除しました。", packageId);
  _skillParams.erase(found);
}

void BattleUnitSkillParams::AddAccessoryTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType, int value) {
  _accessoryParams.push_back({type, effectSelectType, value});
}

void BattleUnitSkillParams::AddLastingTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType, int value) {
  _lastingParams.push_back({type, effectSelectType, value});
}

template <class Match>
int BattleUnitSkillParams::SumOf(Match match) const {
  int sum = 0;
  for (const auto* list : {&_skillParams, &_accessoryParams, &_lastingParams})
    for (const SkillParamInfo& info : *list)
      if (match(info)) sum += info._value;
  return sum;
}

int BattleUnitSkillParams::GetSkillParamValue(SKILL_PARAM type) const {
  return SumOf([&](const SkillParamInfo& info) { return info._paramType == type; });
}

int BattleUnitSkillParams::GetSkillParamTypeValue(SKILL_PARAM type, std::uint32_t effectSelectType) const {
  return SumOf([&](const SkillParamInfo& info) {
    return info._paramType == type && info._effectSelectType == effectSelectType;
  });
}

void BattleUnitSkillParams::CountDown() {
  for (SkillParamInfo& info : _skillParams)
    if (info._turn > 0) --info._turn;
}

void BattleUnitSkillParams::EndDue() {
  std::erase_if(_skillParams, [](const SkillParamInfo& info) { return info._turn == 0; });
}

void BattleUnitSkillParams::Init() {
  _skillParams.clear();
  _accessoryParams.clear();
}

bool BattleUnitTurnResetParams::IsKind(PARAM_TYPE type) {
  if (type < PARAM_TYPE::TYPE_NUM) return true;
  Log::Warning(Format("不正なタイプが指定されました。:{0}", NameOf(type)));
  return false;
}

void BattleUnitTurnResetParams::AddParam(PARAM_TYPE type, int value) {
  if (IsKind(type)) _paramArray[SlotOf(type)] += value;
}

int BattleUnitTurnResetParams::GetParam(PARAM_TYPE type) const {
  return IsKind(type) ? _paramArray[SlotOf(type)] : DEFAULT_VALUE;
}

}  // namespace velden
