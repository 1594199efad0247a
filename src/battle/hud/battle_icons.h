// Which icons the battle screen shows for a unit and its skills. All are members of BattleUIManager.
// TODO: all but those that the unit detail shows.
#pragma once
#include <optional>
#include <vector>

#include "battle/core/kinds.h"
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;

struct BattleIcons {
  enum class CMN_SPRITE_TYPE { ANOMALY };  // TODO: attributes and sub-ailments
  struct StatusIconData {
    String IconName, IconRankNumName, IconInfoMessage;
    int TurmNum = -1;  // -1: it has no turn count
    float CurrentStunValue = 0, AddStunValue = 0, StunValue = 0;
  };
  struct SubAnomalyIconData {
    String DisplayName, IconName, IconInfoMessage;
  };

  static String GetCommonAtlasSpriteName(CMN_SPRITE_TYPE, int index) {
    constexpr const char* Numbers[] = {"10_00", "10_10", "10_20", "20_00", "30_00",
                                       "30_10", "40_00", "50_00", "50_10", "60_00"};
    return index >= 1 && index <= std::ssize(Numbers) ? String("icon_anomaly_") + Numbers[index - 1] : String("");
  }
  static String GetSkillIconAtlasSpriteName(PASSIVE_ICON_TYPE iconType) {
    constexpr std::array Names{"icon_r_special", "icon_m_special", "icon_t_special", "icon_p_special"};
    return Names.at(static_cast<std::size_t>(iconType));
  }
  // TODO: the first of wince, charm, exhaustion and stun that the unit has.
  static std::optional<SubAnomalyIconData> GetActiveSubAnomalyIconData(const BaseBattleUnit&) { return {}; }
  // TODO: an entry for each of the unit's ranks and statuses.
  static std::vector<StatusIconData> GetActiveStatusIconDataList(const BaseBattleUnit&) { return {}; }
};

}  // namespace velden
