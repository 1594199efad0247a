#include "roster/cards/stat_texts.h"

#include "api/shared/stats.h"
#include "combat/skills/sp_bonuses.h"
#include "master/riders/rider_trust.h"
#include "master/system/constants.h"

namespace velden {

std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param) {
  return {param.Vitality, param.Attack, param.Defense, param.Intelligence, param.Speed};
}

StatTexts::StatTexts(Component* owner)
    : combatPowerText{owner, "_cpText"},
      statTexts{
          {{owner, "_hpText"}, {owner, "_atkText"}, {owner, "_defText"}, {owner, "_intText"}, {owner, "_spdText"}}} {}

void StatTexts::Set(std::uint32_t combatPower, const CommonAllParameter& param) const {
  combatPowerText->text = ToText(combatPower);
  auto values = FiveStatsOf(param);
  for (std::size_t i = 0; i < statTexts.size(); ++i) statTexts[i]->text = ToText(values[i]);
}

void StatTexts::SetBlank() const {
  combatPowerText->text = "-";
  for (auto& stat : statTexts) stat->text = "-";
}

void SpTexts::Set(bool isInTower, const Dictionary<std::uint32_t, std::uint32_t>& bonuses) const {
  auto bonusOf = [&](EnumRiderPotentialSkillType type) { return bonuses[static_cast<std::uint32_t>(type)]; };
  std::uint32_t initSp = ConstantOf(isInTower ? EnumConfig::RAID_INIT_SP : EnumConfig::INIT_SP);
  _initSpText->text = ToText(initSp + bonusOf(EnumRiderPotentialSkillType::INITIAL_SP_ADD));
  _maxSpText->text = ToText(SpBonuses::BaseMaxSp + bonusOf(EnumRiderPotentialSkillType::MAX_SP_ADD));
}

}  // namespace velden
