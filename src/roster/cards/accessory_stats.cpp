#include "roster/cards/accessory_stats.h"

#include "api/shared/stats.h"
#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessory_passives.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(AccessoryStats)

namespace {

// The power is this block's own figure, not the roster's combat power.
std::array<std::uint32_t, 6> PowerAndStatsOf(const CommonAllParameter& param) {
  std::uint32_t power = param.Vitality + 2 * (param.Attack + param.Defense + param.Speed + param.Intelligence);
  return {power, param.Vitality, param.Attack, param.Defense, param.Intelligence, param.Speed};
}

String IncrementText(std::uint32_t value) { return value ? Format("+{0}", value) : String("0"); }

String PassiveNameOf(const AccessoryStats::Passive& passive) {
  if (IsId(passive.passiveSkillId)) {
    auto skill = MasterAccessoryPassiveSkill::Instance().Find(passive.passiveSkillId);
    return skill ? skill->DisplayName : String("");
  }
  if (passive.hidesMissingSkill) return "";
  return IsId(passive.passiveRandomTableId) ? "？？？？" : "なし";
}

}  // namespace

auto AccessoryStats::BeforeTexts() const -> std::array<TextElement*, ValueCount> {
  return {_powerText.get(), _hpText.get(), _atkText.get(), _defText.get(), _intText.get(), _spdText.get()};
}

auto AccessoryStats::AfterTexts() const -> std::array<TextElement*, ValueCount> {
  return {_powerAfterText.get(), _hpAfterText.get(),  _atkAfterText.get(),
          _defAfterText.get(),   _intAfterText.get(), _spdAfterText.get()};
}

void AccessoryStats::Set(const CommonAllParameter& param, const CommonAllParameter* paramAfter,
                         const Passive& passive) const {
  auto before = PowerAndStatsOf(param), after = PowerAndStatsOf(paramAfter ? *paramAfter : param);
  for (int i = 0; i < ValueCount; ++i) {
    BeforeTexts()[i]->text = IncrementText(before[i]);
    TextElement* afterText = AfterTexts()[i];
    afterText->gameObject().SetActive(paramAfter != nullptr);
    afterText->text = IncrementText(after[i]);
    RosterTexts::ColorByChange(afterText, before[i], after[i], Common::Define::UnchangedColor);
  }
  String passiveName = PassiveNameOf(passive);
  _passiveSkillText->text = passiveName;
  _passiveSkillRow->SetActive(!passiveName.IsNullOrEmpty());
}

}  // namespace velden
