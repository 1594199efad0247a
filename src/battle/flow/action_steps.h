// What the steps of an action have in common: choosing units, showing, and waiting for what was shown.
#pragma once
#include "battle/flow/battle_task.h"
#include "combat/core/cue.h"
#include "combat/units/battle_units.h"
#include "frame/resources/message_keys.h"
#include "master/battle/passive_effects.h"
#include "models/render/skill_type_effect.h"

namespace velden {

// ---- Units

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

inline void ShowMoment(cue::Moment::Kind kind, const BaseBattleUnit* unit = nullptr) {
  ShowCue(cue::Moment{kind, unit});
}
inline void ShowMoment(cue::ActionMoment::Kind kind, const BaseBattleUnit* unit = nullptr) {
  ShowCue(cue::ActionMoment{kind, unit});
}

inline cue::Shot ShotOfAction(const BaseBattleUnit& unit) {
  return {unit.IsEnemy() ? SHOT_TYPE::SKILL_ACTIVATE : SHOT_TYPE::ATTACK, unit.PosNo};
}

// Shows the line once for each side in `line.units`, the player's first.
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

// ---- Waiting for all that an action shows. The second waits until its messages have been read, too, and closes their
// window.

inline Idle ActionShown() { return Idle(Lane::SHOT, Lane::HIT, Lane::MESSAGE, Lane::GAUGE); }
inline MessageRead ActionShownAndRead() { return MessageRead(Lane::SHOT, Lane::HIT, Lane::GAUGE); }

}  // namespace velden
