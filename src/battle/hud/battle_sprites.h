// The names of the pictures in UI/Battle/Atlas. A skill names its own icon.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

struct BattleSprites {
  VELDEN_ENUM_IN(BATTLE_SPRITE, WEAK, RESIST, GUARD, MISS, CRITICAL, SKILL_PLATE_TAG, SKILL_PLATE_RIDER,
                 SKILL_PLATE_TAVRIN, SKILL_PLATE_CHANGED_FORM, DAMAGE_PLATE_DEFAULT, DAMAGE_PLATE_WEAK,
                 DAMAGE_PLATE_RESIST, SPECIAL_ATTACK, MAX)
  enum class UNIT_SLOT { FIRST, SECOND, THIRD, MAX };

  // If there is no picture, the name is empty and the log says so.
  static String GetBattleAtlasSpriteName(BATTLE_SPRITE index);
  static String EnemyLetterSpriteName(const BaseBattleUnit& unit);
  static String EnemyPlateSpriteName(const BaseBattleUnit* unit);

  static UNIT_SLOT SlotOnItsSide(const BaseBattleUnit& unit);
  static String GetDragonQuestBossNameAtlasPath(const String& resourceId);
};

}  // namespace velden
