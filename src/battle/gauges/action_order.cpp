#include "battle/gauges/action_order.h"

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "master/battle/blocks.h"

namespace velden {

VELDEN_COMPONENT(WaveCounter)
VELDEN_COMPONENT(ActionOrderIcon)
VELDEN_COMPONENT(ActionOrderStrip)

void WaveCounter::Show(const cue::TurnNumbers& numbers) const {
  bool isExtra = numbers.blockType == EnumBattleBlockType::RANDOM;
  _normalWaveBlock->SetActive(!isExtra);
  _extraWaveBlock->SetActive(isExtra);
  _waveNumText->text = isExtra ? String("") : Format("{0}/{1}", numbers.wave, numbers.waveCount);
  _turnNumText->text = ToText(numbers.turn);
}

ActionOrderIcon::Pose ActionOrderIcon::PoseAt(int place) {
  if (place == 0) return {.position = {64, 0}, .scale = 1.45f};
  return {.position = {92 + 84 * static_cast<float>(place), -12}};
}

void ActionOrderIcon::SetUnit(const BaseBattleUnit& unit, int place) {
  ShownUnit = &unit;
  _place = place;
  gameObject().SetActive(true);
  _face->ShowWithMarks(unit);
  _friendText->SetActive(unit.PartyType == PartySide::FRIEND);
}

void ActionOrderIcon::SlideIn(float delay) {
  Pose goal = PoseAt(_place);
  Apply({.position = goal.position + Vector2{90, 0}, .scale = goal.scale, .alpha = 0});
  StartMove(STATE::SLIDING_IN, goal, delay);
}

void ActionOrderIcon::MoveTo(int place) {
  if (std::exchange(_place, place) != place) StartMove(STATE::MOVING, PoseAt(place));
}

void ActionOrderIcon::Leave(STATE state, Vector2 shift) {
  StartMove(state, {.position = _now.position + shift, .scale = _now.scale, .alpha = 0});
}

void ActionOrderIcon::Hide() {
  State = STATE::HIDDEN;
  ShownUnit = nullptr;
  gameObject().SetActive(false);
}

void ActionOrderIcon::ShowMarks() const {
  if (ShownUnit) _face->ShowWithMarks(*ShownUnit);
}

void ActionOrderIcon::StartMove(STATE state, Pose goal, float delay) {
  State = state;
  _from = _now;
  _goal = goal;
  _timer = -delay;
}

void ActionOrderIcon::Apply(const Pose& pose) {
  _now = pose;
  transform().anchoredPosition = pose.position;
  transform().scale = {pose.scale, pose.scale, 1};
  Get<CanvasGroup>()->alpha = pose.alpha;
}

void ActionOrderIcon::Update() {
  constexpr float MoveSeconds = 0.25f;
  if (IsStill()) return;
  _timer += World::Current().deltaTime;
  float remaining = 1 - std::clamp(_timer / MoveSeconds, 0.0f, 1.0f), done = 1 - remaining * remaining;
  Apply({_from.position + (_goal.position - _from.position) * done, std::lerp(_from.scale, _goal.scale, done),
         std::lerp(_from.alpha, _goal.alpha, done)});
  if (remaining > 0) return;
  if (IsInOrder())
    State = STATE::WAITING;
  else
    Hide();
}

void ActionOrderStrip::Created() { KeepPaceOf(_myTurnAnimator.get()); }

void ActionOrderStrip::SetShown(bool isShown) { _stripContent->SetActive(isShown); }

void ActionOrderStrip::ShowNumbers(const cue::TurnNumbers& numbers) { _counter->Show(numbers); }

void ActionOrderStrip::ShowOrder(const cue::TurnNumbers& numbers) {
  ClearOrder();
  SetShown(true);
  ShowNumbers(numbers);
  Arrange();
}

void ActionOrderStrip::ClearOrder() {
  for (const auto& icon : _icons) icon->Hide();
  _myTurnAnimator->gameObject().SetActive(false);
  _isArrangingDue = false;
}

void ActionOrderStrip::LateUpdate() {
  if (std::exchange(_isArrangingDue, false) && BattleCommon::Battle) Arrange();
}

void ActionOrderStrip::Arrange() {
  constexpr float Stagger = 0.1f;
  const BattleUnits& units = BattleCommon::Battle->units;
  const auto& order = units.StillToAct;
  std::array<bool, ShownPlaces> isTaken{};
  for (const auto& icon : _icons) {
    if (!icon->IsInOrder()) continue;
    auto place = static_cast<int>(std::ranges::find(order, icon->ShownUnit->UnitNo) - order.begin());
    if (place < std::min(order.Count(), ShownPlaces)) {
      icon->MoveTo(place);
      isTaken[place] = true;
    } else if (icon->ShownUnit->IsDeadOrVanished()) {
      icon->LeaveFallen();
    } else {
      icon->LeaveAfterActing();
    }
  }
  float delay = 0;
  for (int place = 0; place < std::min(order.Count(), ShownPlaces); ++place) {
    if (isTaken[place]) continue;
    // A free icon, or else one that is leaving.
    auto isOfLessUse = [](const auto& a, const auto& b) {
      return std::pair(a->IsInOrder(), bool(a->ShownUnit)) < std::pair(b->IsInOrder(), bool(b->ShownUnit));
    };
    const auto& icon = *std::min_element(_icons.begin(), _icons.end(), isOfLessUse);
    icon->SetUnit(*units.GetBattleUnit(order[place]), place);
    icon->SlideIn(delay);
    delay += Stagger;
  }
  _myTurnAnimator->gameObject().SetActive(!order.IsEmpty());
}

void ActionOrderStrip::RefreshFaces() const {
  for (const auto& icon : _icons) icon->ShowMarks();
}

bool ActionOrderStrip::IsStill() const {
  return !_stripContent->activeSelf() ||
         std::all_of(_icons.begin(), _icons.end(), [](const auto& icon) { return icon->IsStill(); });
}

}  // namespace velden
