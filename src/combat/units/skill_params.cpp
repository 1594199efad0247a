#include "combat/units/skill_params.h"

#include <algorithm>

#include "combat/core/trace.h"

namespace velden {

void BattleUnitSkillParams::AddValueAbout(SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                          const String& effectId, int turns) {
  _grantedValues.push_back({type, subject, value, turns == 0 ? NoTurnLimit : turns, sourceNo, effectId});
}

void BattleUnitSkillParams::RemoveValueAbout(SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                             const String& effectId) {
  auto found = std::ranges::find_if(_grantedValues, [&](const SkillValue& info) {
    return info.type == type && info.subject == subject && info.value == value && info.sourceNo == sourceNo &&
           info.effectId == effectId;
  });
  if (found == _grantedValues.end()) {
    BATTLE_WARN("{0}:効果パラメータの削除に失敗しました。", effectId);
    return;
  }
  BATTLE_TRACE("{0}:効果パラメータを削除しました。", effectId);
  _grantedValues.erase(found);
}

void BattleUnitSkillParams::AddAccessoryValueAbout(SKILL_PARAM type, std::uint32_t subject, int value) {
  _accessoryValues.push_back({type, subject, value});
}

void BattleUnitSkillParams::AddLastingValueAbout(SKILL_PARAM type, std::uint32_t subject, int value) {
  _lastingValues.push_back({type, subject, value});
}

template <class Match>
int BattleUnitSkillParams::SumOf(Match match) const {
  int sum = 0;
  for (const auto* list : {&_grantedValues, &_accessoryValues, &_lastingValues})
    for (const SkillValue& info : *list)
      if (match(info)) sum += info.value;
  return sum;
}

int BattleUnitSkillParams::ValueOf(SKILL_PARAM type) const {
  return SumOf([&](const SkillValue& info) { return info.type == type; });
}

int BattleUnitSkillParams::ValueAbout(SKILL_PARAM type, std::uint32_t subject) const {
  return SumOf([&](const SkillValue& info) { return info.type == type && info.subject == subject; });
}

void BattleUnitSkillParams::CountDown() {
  for (SkillValue& info : _grantedValues)
    if (info.turnsLeft > 0) --info.turnsLeft;
}

void BattleUnitSkillParams::EndExpired() {
  std::erase_if(_grantedValues, [](const SkillValue& info) { return info.turnsLeft == 0; });
}

void BattleUnitSkillParams::Init() {
  _grantedValues.clear();
  _accessoryValues.clear();
}

bool BattleUnitTurnResetParams::IsKind(PARAM_TYPE type) {
  if (type < PARAM_TYPE::TYPE_COUNT) return true;
  Log::Warning(Format("不正なタイプが指定されました。:{0}", NameOf(type)));
  return false;
}

void BattleUnitTurnResetParams::AddParam(PARAM_TYPE type, int value) {
  if (IsKind(type)) _paramArray[SlotOf(type)] += value;
}

int BattleUnitTurnResetParams::GetParam(PARAM_TYPE type) const {
  return IsKind(type) ? _paramArray[SlotOf(type)] : DefaultValue;
}

}  // namespace velden
