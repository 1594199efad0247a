// What battle texts call the battle's own enumerations.
#pragma once
#include "basics/display_text.h"
#include "combat/core/kinds.h"
#include "combat/units/statuses.h"
#include "frame/resources/message.h"

namespace velden {

VELDEN_TEXTS(ACTIVE_SKILL_CATEGORY, {NONE, "なし"}, {TAG, "タッグ技"}, {RIDER, "ライダー技"},
             {MONSTER, "タヴリン/モンスター技"}, {ATTACK, "たたかう"})
VELDEN_TEXTS(UNIT_STATUS, {ST_WINCE, "転倒"}, {ST_CHARM, "魅了"}, {ST_EXHAUSTION, "疲労"}, {ST_STUN, "気絶"})

inline String GetAttributeName(EnumAttribute attribute) {
  return DisplayText(attribute) + Message::Get(MessageSheet::COMMON, CommonText::ATTRIBUTE);
}

}  // namespace velden
