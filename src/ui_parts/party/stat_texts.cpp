/*
 * Writes a combat power and five stats into a panel's texts, or a dash into each of them.
 */
#include "ui_parts/party/stat_texts.h"

#include "api/shared/shared.h"

namespace velden {

// The order has to match that of the fields in the StatTexts constructor, because Set pairs them
// by index: Vitality, at 0, goes to _hpText.
std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param) {
  return {param.Vitality, param.Attack, param.Defense, param.Intelligence, param.Speed};
}

StatTexts::StatTexts(Component* owner)
    : _cpText{owner, "_cpText"},
      stats{{{owner, "_hpText"}, {owner, "_atkText"}, {owner, "_defText"}, {owner, "_intText"}, {owner, "_spdText"}}} {}

void StatTexts::Set(std::uint32_t combatPower, const CommonAllParameter& param) const {
  _cpText->text = ToText(combatPower);
  auto values = FiveStatsOf(param);
  for (std::size_t i = 0; i < stats.size(); ++i) stats[i]->text = ToText(values[i]);
}

void StatTexts::SetBlank() const {
  _cpText->text = "-";
  for (auto& stat : stats) stat->text = "-";
}

}  // namespace velden
