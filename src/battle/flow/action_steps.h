// What the steps of an action have in common: choosing units, showing, and waiting for what was shown.
#pragma once
#include "combat/core/cue.h"
#include "combat/units/battle_unit_controller.h"
#include "frame/resources/message_keys.h"
#include "master/battle/passive_effects.h"
#include "models/render/skill_type_effect.h"

namespace velden {

using ANNOUNCE = Message_BATTLE_ANNOUNCE_MSG;
using SKILL_TYPE_EFFECT = BattleEffectController_SKILL_TYPE_EFFECT;

// ---- Units

inline const UnitList& AllUnits() { return BattleCommon::UnitController->AllUnitList; }

template <class Match>
UnitList UnitsWhere(const UnitList& units, Match match) {
  UnitList found;
  for (BaseBattleUnit* unit : units)
    if (match(*unit)) found.Add(unit);
  return found;
}

template <class Match>
BaseBattleUnit* FirstUnitWhere(const UnitList& units, Match match) {
  for (BaseBattleUnit* unit : units)
    if (match(*unit)) return unit;
  return nullptr;
}

inline UnitList UnitsOfSide(const UnitList& units, bool isPlayerOrFriend) {
  return UnitsWhere(units, [&](const BaseBattleUnit& unit) { return unit.IsPlayerOrFriend() == isPlayerOrFriend; });
}

// ---- Showing

inline void ShowMoment(cue::Moment::Kind kind) { ShowCue(cue::Moment{kind}); }
inline void ShowMoment(cue::ActionMoment::Kind kind, const BaseBattleUnit* unit = nullptr) {
  ShowCue(cue::ActionMoment{kind, unit});
}

// Once for each side that `line.units` has, the player's first.
template <class Line>
void ShowLineBySide(Line line) {
  if (!BattleCommon::View) return;
  const UnitList units = line.units;
  for (bool isPlayerOrFriend : {true, false}) {
    line.units = UnitsOfSide(units, isPlayerOrFriend);
    if (!line.units.IsEmpty()) ShowCue(line);
  }
}

inline void ShowVoice(const BaseBattleUnit& unit, cue::ReactionVoice::Number number, float delay = 0) {
  if (number != cue::ReactionVoice::SILENT && !unit.IsMonsterOnly()) ShowCue(cue::ReactionVoice{&unit, number, delay});
}

// ---- Waiting. Each is called until it gives true.

// For the message and the other lanes; then closes the window.
template <class... Lanes>
bool AwaitMessage(Lanes... lanes) {
  if (!BattleCommon::View) return true;
  if (BattleCommon::IsViewBusy(Lane::MESSAGE) || (BattleCommon::IsViewBusy(lanes) || ...)) return false;
  ShowMoment(cue::Moment::MESSAGE_END);
  return true;
}

inline bool AwaitPhaseEnd() { return AwaitMessage(Lane::SHOT, Lane::HIT, Lane::GAUGE); }

// Asks for the shot once, and waits for the lane. `isAsked` is false before and after.
template <class Shot>
bool AwaitShot(bool& isAsked, const Shot& shot, Lane lane = Lane::CAMERA) {
  if (!std::exchange(isAsked, true)) ShowCue(shot);
  if (BattleCommon::IsViewBusy(lane)) return false;
  isAsked = false;
  return true;
}

// Calls `playNext` until it finds nothing more to play, each time after the message and the other lanes. It needs no
// counter: what is left to do lies on the units.
template <class PlayNext, class... Lanes>
bool PlayEach(PlayNext playNext, Lanes... lanes) {
  while (AwaitMessage(lanes...))
    if (!playNext()) return true;
  return false;
}

}  // namespace velden
