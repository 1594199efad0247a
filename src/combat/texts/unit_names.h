// The names of units as battle texts show them.
#pragma once
#include "combat/core/fixed_list.h"
#include "combat/core/kinds.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

// Whether the names of its rider and tavrin together are too long for one line of the message window.
bool IsLongName(const BaseBattleUnit& unit);

String InSideColor(const BaseBattleUnit& unit, const String& message);  // in the color of the unit's side
String ColoredTagName(const BaseBattleUnit& unit);
String ColoredRiderName(const BaseBattleUnit& unit);
String ColoredTavrinName(const BaseBattleUnit& unit);
String ColoredSkillOwnerName(const BaseBattleUnit& unit, ACTIVE_SKILL_TYPE type);

// One name for all units that something happens to. Several are named after the boss if it is among them, else after
// the acting unit, else after the first. `actingUnit` may be null.
String ColoredSharedName(const BaseBattleUnit* actingUnit, const UnitList& targetList);

String GetSkillTypeName(ACTIVE_SKILL_TYPE type, bool isMonsterOnly);

}  // namespace velden
