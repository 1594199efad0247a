// An active skill of a tag, a rider or a tavrin as the menus show it, whichever table it comes from.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

class AtlasImage;
enum class EnumBattleActiveSkillType : std::int32_t;

struct ActiveSkillSummary {
  String displayName;
  std::uint32_t attribute{}, power{}, spCost{}, useLimit{}, cooldownTurns{};
  bool isDamage = false, consumesAllSp = false;
  String iconName;                             // in UI/Battle/Atlas
  String baseText, conditionText, effectText;  // set only by WithTexts

  // None if the id is not set or has no row, or if skills of this type have no table.
  static std::optional<ActiveSkillSummary> Of(EnumBattleActiveSkillType skillType, const String& skillId);
  static std::optional<ActiveSkillSummary> WithTexts(EnumBattleActiveSkillType skillType, const String& skillId);

  void ShowAttribute(AtlasImage& icon) const;  // the icon's atlas is UI/Common/Atlas; without an attribute it is hidden
};

}  // namespace velden
