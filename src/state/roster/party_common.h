// The roster's rule book. It keeps nothing: each call reads the tables and what the player owns at that moment, and
// gives records and lists that are the caller's own.
//
//   std::uint32_t power = PartyCommon::GetTagCombatPower(tag);
#pragma once
#include "state/roster/growth_rules.h"
#include "state/roster/party_records.h"
#include "state/roster/roster_actions.h"
#include "state/roster/roster_texts.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {

struct PartyCommon : UnitStats, SkillLists, GrowthRules, PartyRecords, RosterActions, RosterTexts {};

}  // namespace velden
