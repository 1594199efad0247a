// Everything that a battle asks its view to show: small structs of units, kinds and numbers, never finished texts.
// Each family has a header of its own beside this one.
//   ShowCue(cue::PassivePop{&unit, &skill});
#pragma once
#include <variant>

#include "combat/core/action_cues.h"
#include "combat/core/battle_common.h"
#include "combat/core/battle_view.h"
#include "combat/core/figure_cues.h"
#include "combat/core/flow_cues.h"
#include "combat/core/unit_cues.h"

namespace velden {

using AnyCue = std::variant<
    // Load, waves, turns, choice and endings
    cue::Shot, cue::Moment, cue::TurnAnnouncement, cue::TurnGauges, cue::ActionOrder, cue::RiderVoice, cue::CannotAct,
    cue::SkillSelect, cue::TargetSelect, cue::Controls, cue::Halt, cue::OpenPause,

    // From the damage to the end of an action
    cue::ActionMoment, cue::Timeline, cue::DamageShot, cue::Gauges, cue::HitPause, cue::Hit, cue::GaugeChange,
    cue::RankText, cue::SkillTypeEffect, cue::EffectBegun, cue::AnomalyBegun, cue::QuasiAnomalyBegun,
    cue::ReactionVoice, cue::UnitLine, cue::GroupLine, cue::ChangeLine, cue::EffectLine, cue::AnomalyLine,
    cue::QuasiAnomalyLine, cue::AnomalyDamageLine, cue::SlipDamageLine, cue::BlastLine, cue::FormLine,

    // Figures
    cue::LoadModels, cue::UnitDestroyed, cue::UnitsPlaced, cue::UnitVisible, cue::UnitMotion, cue::UnitFormSet,
    cue::UnitRestored,

    // Units
    cue::StatusIcons, cue::PassivePop, cue::AnomalyEffectEnded, cue::QuasiAnomalyEffectEnded, cue::BlockedHit,
    cue::GuardMessage, cue::IneffectiveMessage>;

struct Cue : AnyCue {
  using AnyCue::AnyCue;
};

template <class T>
void ShowCue(const T& shown) {
  if (BattleCommon::View) BattleCommon::View->Show(shown);
}

}  // namespace velden
