// The roster's rule book. It keeps nothing: each call reads the tables and what the player owns at that moment, and
// gives records and lists that are the caller's own.
//
//   std::uint32_t power = PartyCommon::GetTagCombatPower(tag);
#pragma once
#include "roster/party/growth_rules.h"
#include "roster/party/party_records.h"
#include "roster/party/roster_actions.h"
#include "roster/party/roster_texts.h"
#include "roster/party/skill_lists.h"
#include "roster/party/unit_stats.h"

namespace velden {

struct PartyCommon : UnitStats, SkillLists, GrowthRules, PartyRecords, RosterActions, RosterTexts {};

}  // namespace velden
