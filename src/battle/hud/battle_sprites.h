// The names of the pictures in UI/Battle/Atlas. All are members of BattleHud; a skill names its own icon.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

// Formerly with GURD.
VELDEN_ENUM(BattleSprites_SPRITE_BATTLE, WEAK, RESIST, GUARD, MISS, CRITICAL, SKL_CATEGORY_TAG, SKL_CATEGORY_RIDER,
            SKL_CATEGORY_TAVRIN, SKL_CATEGORY_TAVRIN_STATE, DMG_BACK_DEF, DMG_BACK_WEAK, DMG_BACK_RESIST, SPECIAL_ATK,
            MAX)

struct BattleSprites {
  using SPRITE_BATTLE = BattleSprites_SPRITE_BATTLE;
  enum class UNIT_SLOT { FIRST, SECOND, THIRD, MAX };

  // What has no picture gets an empty name, and the log says so.
  static String GetBattleAtlasSpriteName(SPRITE_BATTLE index);
  static String GetEnemyIconAtlasSpriteName(const BaseBattleUnit& unit);  // its letter
  static String GetEnemyIconBgAtlasSpriteName(const BaseBattleUnit* unit);

  static UNIT_SLOT SlotOnItsSide(const BaseBattleUnit& unit);
  static String GetDragonQuestBossNameAtlasPath(const String& resourceId);
};

}  // namespace velden
