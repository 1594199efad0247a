#include "roster/cards/stat_texts.h"

#include "api/shared/stats.h"
#include "master/riders/rider_trust.h"
#include "master/system/constants.h"

namespace velden {

std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param) {
  return {param.Vitality, param.Attack, param.Defense, param.Intelligence, param.Speed};
}

StatTexts::StatTexts(Component* owner)
    : _combatPowerValue{owner, "_combatPowerValue"},
      stats{{{owner, "_hpText"}, {owner, "_atkText"}, {owner, "_defText"}, {owner, "_intText"}, {owner, "_spdText"}}} {}

void StatTexts::Set(std::uint32_t combatPower, const CommonAllParameter& param) const {
  _combatPowerValue->text = ToText(combatPower);
  auto values = FiveStatsOf(param);
  for (std::size_t i = 0; i < stats.size(); ++i) stats[i]->text = ToText(values[i]);
}

void StatTexts::SetBlank() const {
  _combatPowerValue->text = "-";
  for (auto& stat : stats) stat->text = "-";
}

void SpTexts::Set(bool isInRaid, const Dictionary<std::uint32_t, std::uint32_t>& bonuses) const {
  auto bonusOf = [&](EnumRiderPotentialSkillType type) { return bonuses[static_cast<std::uint32_t>(type)]; };
  std::uint32_t initSp = ConstantOf(isInRaid ? EnumConfig::RAID_INIT_SP : EnumConfig::INIT_SP);
  _initSpText->text = ToText(initSp + bonusOf(EnumRiderPotentialSkillType::INITIAL_SP_ADD));
  _maxSpText->text = ToText(SpBonuses::BaseMaxSp + bonusOf(EnumRiderPotentialSkillType::MAX_SP_ADD));
}

}  // namespace velden
