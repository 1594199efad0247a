// The words of the cues that open the message window. Each ends with a line feed; empty: there is nothing to say.
#pragma once
#include "combat/core/action_cues.h"
#include "combat/core/flow_cues.h"
#include "combat/core/unit_cues.h"

namespace velden {

String TextOf(const cue::UnitLine& line);
String TextOf(const cue::GroupLine& line);
String TextOf(const cue::ChangeLine& line);
String TextOf(const cue::EffectLine& line);
String TextOf(const cue::AnomalyLine& line);
String TextOf(const cue::QuasiAnomalyLine& line);
String TextOf(const cue::AnomalyDamageLine& line);
String TextOf(const cue::SlipDamageLine& line);
String TextOf(const cue::BlastLine& line);
String TextOf(const cue::FormLine& line);
String TextOf(const cue::CannotAct& line);
String TextOf(const cue::GuardMessage& line);
String TextOf(const cue::IneffectiveMessage& line);

}  // namespace velden
