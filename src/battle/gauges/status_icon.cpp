#include "battle/gauges/status_icon.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(StatusIcon)
VELDEN_COMPONENT(StatusIconRow)

void StatusIcon::Created() { KeepPaceOf(Get<Animator>()); }

void StatusIcon::Enabled() { Get<Animator>()->Play(_blink); }

void StatusIcon::ShowStatus(const BattleIcons::StatusIconLook& look, bool blinksBeforeEnd) {
  gameObject().SetActive(true);
  _statusIcon->SetSpriteName(look.SpriteName);
  bool hasRank = !look.RankSpriteName.IsNullOrEmpty();
  _rankNumIcon->gameObject().SetActive(hasRank);
  if (hasRank) _rankNumIcon->SetSpriteName(look.RankSpriteName);

  auto share = [&](float value) { return look.StunThreshold > 0 ? std::min(value / look.StunThreshold, 1.0f) : 0; };
  _currentStunSlider->fillAmount = share(look.CurrentStunValue);
  _stunTarget = share(look.CurrentStunValue + look.PendingStun);
  _stunGauge->SetActive(_stunTarget > 0);
  _isStunFilling = false;

  _blink = blinksBeforeEnd && look.TurnsLeft == 0 ? "Left0" : blinksBeforeEnd && look.TurnsLeft == 1 ? "Left1" : "Stay";
  Get<Animator>()->Play(_blink);
}

void StatusIcon::Clear() {
  gameObject().SetActive(false);
  _stunTarget = 0;
  _isStunFilling = false;
}

void StatusIcon::Update() {
  SteadyPaceComponent::Update();
  if (_isStunFilling) UpdateStunGauge();
}

void StatusIcon::UpdateStunGauge() {
  float filled = _currentStunSlider->fillAmount + World::Current().deltaTime * StunFillSpeed;
  _currentStunSlider->fillAmount = std::min(filled, _stunTarget);
  _isStunFilling = filled < _stunTarget;
}

void StatusIconRow::ShowStatusesOf(const BaseBattleUnit& unit) {
  auto icons = BattleIcons::StatusIconsOf(unit);
  if (icons == _icons) return;
  _icons = std::move(icons);
  ShowPage(0);
}

void StatusIconRow::ShowPage(int page) {
  _page = page;
  _shownSeconds = 0;
  Get<CanvasGroup>()->alpha = 1;
  for (int index = page * _slots.Count(); const auto& slot : _slots) {
    if (index < std::ssize(_icons))
      slot->ShowStatus(_icons[index], /*blinksBeforeEnd=*/true);
    else
      slot->Clear();
    ++index;
  }
}

// The stun gauge is the first of a unit's icons.
void StatusIconRow::FillStunGauge() {
  ShowPage(0);
  _slots[0]->FillStunGauge();
}

void StatusIconRow::Update() {
  if (std::ssize(_icons) <= _slots.Count() || !IsStunGaugeStill()) return;
  _shownSeconds += World::Current().unscaledDeltaTime;
  if (_shownSeconds > PageSeconds + FadeSeconds) ShowPage((_page + 1) % PageCount);
  Get<CanvasGroup>()->alpha =
      std::min({1.0f, _shownSeconds / FadeSeconds, (PageSeconds + FadeSeconds - _shownSeconds) / FadeSeconds});
}

}  // namespace velden
