#include "battle/gauges/status_icon.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(StatusIcon)
VELDEN_COMPONENT(StatusIconRow)

void StatusIcon::Created() { SetUnscaledTimeAnimator(Get<Animator>()); }

void StatusIcon::Enabled() { Get<Animator>()->Play(_blink); }

void StatusIcon::SetStatusIcon(const BattleIcons::StatusIconData& data, bool flash) {
  gameObject().SetActive(true);
  _StatusIcon->SetSpriteName(data.IconName);
  bool hasRank = !data.IconRankNumName.IsNullOrEmpty();
  _RankNumIcon->gameObject().SetActive(hasRank);
  if (hasRank) _RankNumIcon->SetSpriteName(data.IconRankNumName);

  auto share = [&](float value) { return data.StunValue > 0 ? std::min(value / data.StunValue, 1.0f) : 0; };
  _CurrentStunSlider->fillAmount = share(data.CurrentStunValue);
  _stunTarget = share(data.CurrentStunValue + data.PendingStun);
  _stunGauge->SetActive(_stunTarget > 0);
  _isStunFilling = false;

  _blink = flash && data.TurnNum == 0 ? "Left0" : flash && data.TurnNum == 1 ? "Left1" : "Stay";
  Get<Animator>()->Play(_blink);
}

void StatusIcon::ClearStatusIcon() {
  gameObject().SetActive(false);
  _stunTarget = 0;
  _isStunFilling = false;
}

void StatusIcon::Update() {
  UIBattleUnscaledTimeBehaviour::Update();
  if (_isStunFilling) UpdateStunGauge();
}

void StatusIcon::UpdateStunGauge() {
  float filled = _CurrentStunSlider->fillAmount + World::Current().deltaTime * addStunValue;
  _CurrentStunSlider->fillAmount = std::min(filled, _stunTarget);
  _isStunFilling = filled < _stunTarget;
}

void StatusIconRow::ShowStatusesOf(const BaseBattleUnit& unit) {
  auto icons = BattleIcons::GetActiveStatusIconDataList(unit);
  if (icons == _icons) return;
  _icons = std::move(icons);
  ShowPage(0);
}

void StatusIconRow::ShowPage(int page) {
  _page = page;
  _dispTimer = 0;
  Get<CanvasGroup>()->alpha = 1;
  for (int index = page * _buffIconList.Count(); const auto& slot : _buffIconList) {
    if (index < std::ssize(_icons))
      slot->SetStatusIcon(_icons[index], /*flash=*/true);
    else
      slot->ClearStatusIcon();
    ++index;
  }
}

// The stun gauge is the first of a unit's icons.
void StatusIconRow::FillStunGauge() {
  ShowPage(0);
  _buffIconList[0]->FillStunGauge();
}

void StatusIconRow::Update() {
  if (std::ssize(_icons) <= _buffIconList.Count() || !IsStunGaugeStill()) return;
  _dispTimer += World::Current().unscaledDeltaTime;
  if (_dispTimer > DISP_TIME + FADE_TIME) ShowPage((_page + 1) % ICON_LIST_NUM);
  Get<CanvasGroup>()->alpha =
      std::min({1.0f, _dispTimer / FADE_TIME, (DISP_TIME + FADE_TIME - _dispTimer) / FADE_TIME});
}

}  // namespace velden
