// The timeline of a rider's skill.
#pragma once
#include "engine/values/string.h"

namespace velden {

class BattleActiveSkillBase;
enum class EnumSkillAttributeChange : std::int32_t;

String RiderSkillPath(const String& motion, const String& resourceId, bool isFemale);  // null: it has no motion
EnumSkillAttributeChange RiderSkillAttribute(const BattleActiveSkillBase& skill);      // of its effects

}  // namespace velden
