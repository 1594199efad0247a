// Which icons the battle screen shows for a unit's ailments and statuses. All are members of BattleUIManager.
#pragma once
#include <optional>
#include <vector>

#include "combat/core/kinds.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

VELDEN_ENUM(BattleIcons_CMN_SPRITE_TYPE, ATTRIBUTE, ANOMALY, SUB_ANOMALY)

struct BattleIcons {
  using CMN_SPRITE_TYPE = BattleIcons_CMN_SPRITE_TYPE;
  // Formerly SUB_ANOMARY_INDEX.
  enum class SUB_ANOMALY_INDEX { NONE, WINCE, CHARM, EXHAUSTION, STUN, MAX };
  struct StatusIconData {  // its sprites are in UI/Battle/Atlas
    String IconName, IconRankNumName, IconInfoMessage;
    int TurnNum = -1;  // -1: it has no turn count
    float CurrentStunValue = 0, PendingStun = 0, StunValue = 0;
    bool operator==(const StatusIconData&) const = default;
  };
  struct QuasiAnomalyIcon {
    String DisplayName, IconName, IconInfoMessage;
  };

  // Of UI/Common/Atlas, by EnumAttribute, AnomalyType or SUB_ANOMALY_INDEX. Empty where there is none.
  static String GetCommonAtlasSpriteName(CMN_SPRITE_TYPE type, int index);
  static String GetSkillIconAtlasSpriteName(PASSIVE_ICON_TYPE iconType);
  static String PermanenceNote(bool isPermanent);

  // The first of wince, charm, exhaustion and stun that the unit has.
  static std::optional<QuasiAnomalyIcon> QuasiAnomalyIconOf(const BaseBattleUnit& unit);
  // Its stun gauge, its ranks and its statuses, in the order in which they are shown.
  static std::vector<StatusIconData> GetActiveStatusIconDataList(const BaseBattleUnit& unit);
};

}  // namespace velden
