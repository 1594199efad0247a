// The names of units as battle texts show them.
#pragma once
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

String GetColorMassage(const BaseBattleUnit& unit, const String& message);  // in the color of the unit's side

}  // namespace velden
