#include "battle/gauges/field_gauges.h"

#include <cmath>
#include <numeric>

#include "battle/gauges/model_rectangle.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/screen_part.h"
#include "battle/staging/unit_figure.h"
#include "combat/units/battle_units.h"
#include "engine/motion/camera.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

constexpr float GaugeWidth = 352, GaugeHeight = 132;  // including the gap to the next one
constexpr float TurnPopsHeight = 168;                 // they hang below the gauges of the player's side

bool IsBoss(const BaseBattleUnit* unit) { return unit->IsEnemy() && AsEnemy(*unit)->IsBoss; }

// Moves the sorted places as little as it takes to put them a gauge's width apart, within `reach` of the middle.
void SpreadApart(std::span<float> places, float reach) {
  for (std::size_t last = 1; last < places.size(); ++last)
    for (std::size_t first = last; first > 0 && places[first] - places[first - 1] < GaugeWidth - 0.01f; --first) {
      auto crowd = places.subspan(first - 1, last - first + 2);
      auto count = static_cast<float>(crowd.size());
      float next = std::accumulate(crowd.begin(), crowd.end(), 0.0f) / count - (count - 1) * GaugeWidth / 2;
      for (float& place : crowd) place = std::exchange(next, next + GaugeWidth);
    }
  float left = -reach, right = reach - static_cast<float>(places.size() - 1) * GaugeWidth;
  for (float& place : places) {
    place = std::max(left, std::min(place, right));
    left += GaugeWidth;
    right += GaugeWidth;
  }
}

}  // namespace

VELDEN_COMPONENT(FieldGauge)
VELDEN_COMPONENT(AllyGaugeBlock)
VELDEN_COMPONENT(FieldGaugeRow)
VELDEN_COMPONENT(FieldGauges)

void FieldGauge::ShowOrHide(const BaseBattleUnit* unit) {
  bool isGone = !unit || unit->HasVanished() || (unit->IsDead() && !BattleUnits::WillReturn(*unit));
  if (isGone)
    Hide();
  else
    SetUnit(unit);
}

void FieldGauge::FillIn() {
  if (!ShownUnit) return;
  UnitPanel::FillIn();
  _face->ShowFace(*ShownUnit);
  _bossGaugeBack->SetActive(IsBoss(ShownUnit));
  _normalGaugeBack->SetActive(!IsBoss(ShownUnit));
  _hpDrainTime = HpDrainSeconds;
  _spShownTime = SpShownSeconds;
}

// The button also covers a part of the figure.
void FieldGauge::SetStatusButton(bool isEnabled, bool isOverUnit) {
  _showStatusButton->gameObject().SetActive(isEnabled);
  if (!isEnabled || !Camera::Main()) return;
  ModelRectangle rectangle;
  rectangle.Build(ShownUnit->Figure->Monster.get(), *Camera::Main());
  float more = std::max(rectangle.Rect.height - GaugeHeight, 0.0f) / 4;
  _showStatusButton->transform().Stretch(0, 0, isOverUnit ? 0 : -more, isOverUnit ? -more : 0);
}

void FieldGauge::ShowHit(const cue::Hit& hit) {
  _bars->ShowValues(*ShownUnit);
  if (hit.after.hp < hit.before.hp) DrainHp(hit.before.hp);
}

void FieldGauge::ShowChange(const cue::GaugeChange& change) {
  _bars->ShowValues(*ShownUnit);
  if (change.after.hp < change.before.hp) DrainHp(change.before.hp);
  if (change.record->Type == HpSpChange::TYPE::RECOVER_SP) KeepForNewSp();
}

void FieldGauge::DrainHp(int hpBefore) {
  float before = static_cast<float>(hpBefore) / static_cast<float>(ShownUnit->MaxHp());
  _bars->_hpBackSlider->fillAmount = std::max<float>(_bars->_hpBackSlider->fillAmount, before);
  _hpDrainTime = 0;
}

void FieldGauge::FillStunGauge() {
  UpdateStatusIcons();
  _bars->_statusIcons->FillStunGauge();
}

bool FieldGauge::IsStill() const {
  bool isStill = EndsThisFrame(HpDrainSeconds - _hpDrainTime) && EndsThisFrame(SpShownSeconds - _spShownTime);
  return !IsActive() || (isStill && _bars->_statusIcons->IsStunGaugeStill());
}

void FieldGauge::Update() {
  UnitPanel::Update();
  DrainLostHp();
}

// Lost HP stays lit for a moment, then drains.
void FieldGauge::DrainLostHp() {
  float step = World::Current().deltaTime;
  if (_spShownTime < SpShownSeconds) _spShownTime += step;
  if (_hpDrainTime >= HpDrainSeconds) return;
  float timeLeft = HpDrainSeconds - _hpDrainTime;
  _hpDrainTime += step;
  if (_hpDrainTime < HpDrainSeconds / 3) return;
  Image& back = *_bars->_hpBackSlider;
  back.fillAmount =
      std::lerp(back.fillAmount.value, _bars->_hpSlider->fillAmount.value, std::min(2 * step / timeLeft, 1.0f));
}

void AllyGaugeBlock::Created() {
  for (auto* gauge : gameObject().GetInChildren<FieldGauge>(/*inactiveToo=*/true)) gauge->OffsetFromUnit = _gaugeOffset;
}

std::optional<float> FieldGaugeRow::Place(bool isOverHeads, float lowest, float highest) {
  FixedList<std::pair<float, Transform*>, MaxGauges> row;
  std::optional<float> head, feet;
  for (const auto& gauge : _gauges) {
    if (!gauge->gameObject().activeSelf()) continue;
    Vector2 place = gauge->transform().anchoredPosition;
    auto spot = BattleScreen::SpotOf(*gauge->ShownUnit);
    bool isInPicture = !spot || (spot->feet.x > 0 && spot->feet.x < Interface::ScreenSize().x);
    gauge->transform().scale = isInPicture ? Vector3{1, 1, 1} : Vector3{};
    if (spot) {
      auto placeOf = [&](Vector2 point) { return Interface::FromScreen(transform(), point) + gauge->OffsetFromUnit; };
      place = placeOf(isOverHeads ? spot->head : spot->feet);
      head = std::max(head.value_or(-INFINITY), placeOf(spot->head).y);
      feet = std::min(feet.value_or(INFINITY), placeOf(spot->feet).y);
    }
    row.Add({place.x, &gauge->transform()});
  }
  if (row.IsEmpty()) return std::nullopt;
  // Seen from nearby, the feet are so low that the gauges would cover the faces.
  constexpr float BelowFace = 0.15f;
  bool isNear = feet && lowest + GaugeHeight / 2 > std::lerp(*feet, *head, BelowFace) && *head + GaugeHeight < highest;
  isOverHeads |= isNear;
  std::optional<float> height = isOverHeads ? head : feet;
  if (height) _height = *height + (isOverHeads ? 0.75f : -0.5f) * GaugeHeight;
  float y = std::min(std::max(_height, lowest), highest);

  // A giant's head is even higher, so its gauge is beside it. On others, it may cover the top of the head.
  if (isOverHeads && row.Count() == 1 && head && *head - GaugeHeight / 2 > highest) row[0].first = INFINITY;
  std::ranges::sort(row, {}, &std::pair<float, Transform*>::first);
  std::array<float, MaxGauges> places{};
  for (int i = 0; i < row.Count(); ++i) places[i] = row[i].first;
  SpreadApart(std::span(places).first(row.Count()), (transform().Size().x - GaugeWidth) / 2 - 8);
  for (int i = 0; i < row.Count(); ++i) row[i].second->anchoredPosition = {std::round(places[i]), std::round(y)};
  return y;
}

void FieldGauges::Created() {
  for (const auto& block : _rows)
    for (const auto& gauge : block->_gauges) _gauges.push_back(gauge.get());
}

void FieldGauges::ShowGaugesOf(const UnitList& units, GAUGE_OCCASION occasion) {
  _areEnemyGaugesOverHeads = occasion != GAUGE_OCCASION::DEFAULT;
  _isTurnStart = occasion == GAUGE_OCCASION::TURN_START;
  for (int unitNo = 0; FieldGauge * gauge : _gauges) {
    auto found = std::ranges::find(units, unitNo++, &BaseBattleUnit::UnitNo);
    gauge->ShowOrHide(found != units.end() ? *found : nullptr);
    if (gauge->IsActive()) gauge->SetStatusButton(occasion == GAUGE_OCCASION::COMMAND_SELECT, _areEnemyGaugesOverHeads);
  }
}

void FieldGauges::HideAll() {
  for (FieldGauge* gauge : _gauges) gauge->Hide();
  _areEnemyGaugesOverHeads = _isTurnStart = false;
}

FieldGauge& FieldGauges::GaugeOfUnit(const BaseBattleUnit& unit) const { return *_gauges.at(unit.UnitNo); }

FieldGauge& FieldGauges::Show(const BaseBattleUnit& unit) {
  FieldGauge& gauge = GaugeOfUnit(unit);
  if (!gauge.IsActive()) {
    gauge.SetUnit(&unit);
    gauge.SetStatusButton(/*isEnabled=*/false, _areEnemyGaugesOverHeads);
  }
  return gauge;
}

void FieldGauges::UpdateUnitStatusIcons() const {
  for (FieldGauge* gauge : _gauges)
    if (gauge->IsActive()) gauge->UpdateStatusIcons();
}

void FieldGauges::FillStunGauges() const {
  for (FieldGauge* gauge : _gauges)
    if (gauge->IsActive()) gauge->FillStunGauge();
}

void FieldGauges::HideTurnPops() const {
  for (FieldGauge* gauge : _gauges) gauge->_turnPops->HideAll();
}

bool FieldGauges::IsStill() const { return std::ranges::all_of(_gauges, &FieldGauge::IsStill); }

bool FieldGauges::AreTurnPopsStill() const {
  return std::ranges::all_of(_gauges,
                             [](auto* gauge) { return !gauge->IsActive() || gauge->_turnPops->AreTurnPopsStill(); });
}

// From the top: enemies, players, friends. Each row stays below the one before it, and the players' row clear of the
// heads of friends in front of them.
void FieldGauges::FollowUnits() {
  float height = transform().Size().y, highest = height * 0.38f - GaugeHeight / 2,
        lowest =
            height * (_isTurnStart ? -0.33f : -0.24f) + GaugeHeight / 2;  // at a turn's start there is nothing below
  auto place = [&](PartySide side) {
    bool isOverHeads = side == PartySide::ENEMY && _areEnemyGaugesOverHeads;
    return _rows[static_cast<int>(side)]->Place(isOverHeads, lowest, highest);
  };
  float friends = place(PartySide::FRIEND).value_or(highest);
  for (PartySide side : {PartySide::ENEMY, PartySide::PLAYER, PartySide::FRIEND}) {
    if (side == PartySide::PLAYER) highest = std::min(highest, friends);
    if (auto row = place(side))
      highest = *row - GaugeHeight - (side == PartySide::PLAYER && _isTurnStart ? TurnPopsHeight : 0);
  }
}

}  // namespace velden
