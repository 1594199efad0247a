#include "battle/staging/battle_screen.h"

#include "battle/flow/battle_conductor.h"
#include "battle/flow/turn_phases.h"
#include "battle/gauges/battle_gauges.h"
#include "battle/hud/battle_hud.h"
#include "battle/messages/battle_banners.h"
#include "battle/messages/battle_messages.h"
#include "battle/staging/battle_effects.h"
#include "battle/staging/battle_figures.h"
#include "battle/staging/battle_impact.h"
#include "battle/staging/battle_scenery.h"
#include "battle/staging/battle_shots.h"
#include "battle/staging/battle_sounds.h"
#include "battle/staging/battle_speed.h"
#include "battle/staging/battle_templates.h"
#include "battle/staging/battle_timelines.h"
#include "battle/staging/unit_figure.h"
#include "combat/units/battle_unit.h"
#include "engine/motion/camera.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

struct ScreenState {
  Ptr<BattleScreen> current;
  bool followsUnits = false;  // at the end of each of the world's frames
};
constinit Global<ScreenState> screenState;

}  // namespace

template <class... Parts>
void BattleScreen::AddParts() {
  (_parts.push_back(gameObject().Add<Parts>()), ...);
}

BattleScreen& BattleScreen::Open() {
  World& world = World::Current();
  auto* screen = world.Create<BattleScreen>("BattleScreen");
  screenState->current = screen;
  BattleCommon::View = screen;
  screen->gameObject().Add<BattleTemplates>()->Init();
  // In the order in which they get each cue. The shots come last, so that the others still find the previous shot.
  screen->AddParts<BattleSpeed, BattleScenery, BattleSounds, BattleEffects, BattleTimelines, BattleFigures>();
  screen->AddParts<BattleHud, BattleGauges, BattleMessages, BattleBanners>();
  screen->AddParts<BattleImpact>();
  screen->AddParts<BattleShots>();
  for (BattleScreenPart* part : screen->_parts) part->Init();

  if (!std::exchange(screenState->followsUnits, true))
    world.atEnd.push_back([] {
      if (!Current()) return;
      for (BattleScreenPart* part : Current()->_parts) part->FollowUnits();
    });
  return *screen;
}

BattleScreen* BattleScreen::Current() { return screenState->current.get(); }

std::optional<UnitSpot> BattleScreen::SpotOf(const BaseBattleUnit& unit) {
  const Camera* camera = Camera::Main();
  if (!camera || !unit.Figure || !unit.Figure->IsShown()) return std::nullopt;
  auto project = [&](float share) {
    return camera->WorldToScreen(unit.Figure->Ground() + Vector3{0, unit.Figure->Height * share, 0});
  };
  Vector3 feet = project(0), center = project(0.5f), head = project(1);
  if (feet.z <= 0 || head.z <= 0) return std::nullopt;
  return UnitSpot{{feet.x, feet.y}, {center.x, center.y}, {head.x, head.y}};
}

void BattleScreen::Show(const Cue& shown) {
  if (auto* moment = std::get_if<cue::Moment>(&shown); moment && moment->kind == cue::Moment::OPENING) tips.reset();
  if (auto* controls = std::get_if<cue::Controls>(&shown))
    _haste = IsTopSpeed(*controls) ? Haste::TOP : controls->speed == SPEED_TYPE::SPEED_3 ? Haste::DOUBLE : Haste::NONE;
  _lastCueTime = World::Current().time;
  for (BattleScreenPart* part : _parts) part->Show(shown);
}

// At the top speed, a turn waits only a moment for shots, banners, gauges and names, which end by themselves or with
// what follows. At twice the speed, it waits at most a second for gauges and for the names at its start. A battle's
// beginning and end are always shown whole.
bool BattleScreen::IsPassedOver(Lane lane) const {
  if (_haste == Haste::NONE) return false;
  bool isTop = _haste == Haste::TOP;
  bool isPassed = lane == Lane::GAUGE || lane == Lane::TURN_POP ||
                  (isTop && (lane == Lane::SHOT || lane == Lane::BANNER || lane == Lane::POP));
  const BattleConductor* conductor = BattleCommon::BattleConductor;
  return isPassed && conductor && IsWithinTurn(conductor->Phase()) &&
         EndsThisFrame(static_cast<float>(_lastCueTime + (isTop ? 0.4 : 1) - World::Current().time));
}

bool BattleScreen::IsBusy(Lane lane) const {
  if (IsPassedOver(lane)) return false;
  return std::ranges::any_of(_parts, [lane](const BattleScreenPart* part) { return part->IsBusy(lane); });
}

void BattleScreen::Destroyed() {
  if (BattleCommon::View == this) BattleCommon::View = nullptr;
}

}  // namespace velden
