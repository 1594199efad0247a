#include "battle/gauges/unit_panels.h"

#include "battle/gauges/battle_gauges.h"
#include "battle/staging/battle_screen.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(UnitBars)
VELDEN_COMPONENT(UnitPanel)
VELDEN_COMPONENT(PartyUnitPanel)

void UnitBars::ShowValues(const BaseBattleUnit& unit) {
  constexpr Color Healthy = theme::Hex(0x52DC7A), Hurt = theme::Hex(0xFFC93E), Critical = theme::Hex(0xFF5A48);
  float hp = unit.HpRatio();
  _hpSlider->fillAmount = hp;
  _hpSlider->color = hp > 0.5f ? Healthy : hp > 0.25f ? Hurt : Critical;
  _hpText->text = unit.IsEnemy() ? Format("{0}%", unit.HpPercent()) : ToText(unit.Hp);

  _spBlock->SetActive(!unit.IsEnemy());
  _nameText->gameObject().SetActive(unit.IsEnemy() && showsEnemyName);
  if (unit.IsEnemy()) {
    _nameText->text = unit.UnitName;
    return;
  }
  auto maxSp = static_cast<float>(std::max(unit.MaxSp(), 1));
  _spSlider->fillAmount = static_cast<float>(unit.Sp) / maxSp;
  _spLimitBreakSlider->fillAmount = std::min(static_cast<float>(unit.SpAboveMax) / maxSp, 1.0f);
  _spText->text = ToText(unit.HeldSp());
}

void UnitBars::ShowAnomaly(const BaseBattleUnit& unit) {
  AnomalyType anomaly = unit.AnomalyState.GetCurrentAnomalyType();
  _blastCountdown->gameObject().SetActive(anomaly == AnomalyType::BLAST);
  _anomalyIcon->gameObject().SetActive(anomaly != AnomalyType::BLAST && anomaly != AnomalyType::NONE);
  if (anomaly == AnomalyType::BLAST)
    _blastCountdown->ShowTurnsLeft(unit.AnomalyState.TurnsToBlast);
  else if (anomaly != AnomalyType::NONE)
    _anomalyIcon->SetSpriteName(
        BattleIcons::GetCommonAtlasSpriteName(BattleIcons::COMMON_SPRITE_TYPE::ANOMALY, static_cast<int>(anomaly)));
}

void UnitBars::ShowQuasiAnomaly(const BaseBattleUnit& unit) {
  auto quasiAnomaly = BattleIcons::QuasiAnomalyIconOf(unit);
  _statusAnomalyIcon->gameObject().SetActive(quasiAnomaly.has_value());
  if (quasiAnomaly) _statusAnomalyIcon->SetSpriteName(quasiAnomaly->SpriteName);
}

void UnitBars::ShowChangedForm(const BaseBattleUnit& unit) { _stateChangeIcon->SetActive(unit.HasChangedForm()); }

void UnitPanel::SetUnit(const BaseBattleUnit* unit) {
  ShownUnit = unit;
  FillIn();
}

void UnitPanel::FillIn() {
  if (!ShownUnit) return;
  gameObject().SetActive(true);
  _bars->_hpBackSlider->fillAmount = 0;
  UpdateStatusIcons();
  if (_showStatusButton && !std::exchange(_hasButtonAction, true))
    OnClick(_showStatusButton, &UnitPanel::OnStatusClicked);
}

void UnitPanel::UpdateStatusIcons() {
  if (!ShownUnit) return;
  _bars->ShowValues(*ShownUnit);  // what changes statuses may also change a maximum
  _bars->ShowAnomaly(*ShownUnit);
  _bars->ShowQuasiAnomaly(*ShownUnit);
  _bars->_statusIcons->ShowStatusesOf(*ShownUnit);
  _bars->ShowChangedForm(*ShownUnit);
}

void UnitPanel::OnStatusClicked() {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  BattleScreen::Current()->Get<BattleGauges>()->ShowUnitStatus(*ShownUnit);
}

void PartyUnitPanel::FillIn() {
  UnitPanel::FillIn();
  if (ShownUnit) _face->ShowWithMarks(*ShownUnit);
}

}  // namespace velden
