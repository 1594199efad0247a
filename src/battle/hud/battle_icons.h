// Which icons the battle screen shows for a unit's ailments and statuses.
#pragma once
#include <optional>
#include <vector>

#include "combat/core/kinds.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

struct BattleIcons {
  VELDEN_ENUM_IN(COMMON_SPRITE_TYPE, ATTRIBUTE, ANOMALY, QUASI_ANOMALY)
  enum class QUASI_ANOMALY_INDEX { NONE, WINCE, CHARM, EXHAUSTION, STUN, MAX };
  struct StatusIconLook {  // its sprites are in UI/Battle/Atlas
    String SpriteName, RankSpriteName, Explanation;
    int TurnsLeft = -1;  // -1: it has no turn count
    float CurrentStunValue = 0, PendingStun = 0, StunThreshold = 0;
    bool operator==(const StatusIconLook&) const = default;
  };
  struct QuasiAnomalyIcon {
    String DisplayName, SpriteName, Explanation;
  };

  // A sprite in UI/Common/Atlas. `index` is an EnumAttribute, AnomalyType or QUASI_ANOMALY_INDEX. Empty if there is
  // none.
  static String GetCommonAtlasSpriteName(COMMON_SPRITE_TYPE type, int index);
  static String IconSpriteName(PASSIVE_ICON_TYPE iconType);
  static String PermanenceNote(bool isPermanent);

  // The first of wince, charm, exhaustion and stun that the unit has.
  static std::optional<QuasiAnomalyIcon> QuasiAnomalyIconOf(const BaseBattleUnit& unit);
  // Its stun gauge, its ranks and its statuses, in the order in which they are shown.
  static std::vector<StatusIconLook> StatusIconsOf(const BaseBattleUnit& unit);
};

}  // namespace velden
