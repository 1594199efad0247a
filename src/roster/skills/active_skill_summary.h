// An active skill of a tag, a rider or a tavrin as the menus show it, whichever table it comes from.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

class AtlasImage;
enum class EnumBattleActiveSkillType : std::int32_t;

struct ActiveSkillSummary {
  String DisplayName;
  std::uint32_t Attribute{}, Power{}, ConsumeSp{}, UseLimit{}, CooldownTurns{};
  bool isDamage = false, consumesAllSp = false;
  String iconName;                             // in UI/Battle/Atlas
  String baseText, conditionText, effectText;  // only from WithTexts

  // None: the id is not set, it has no row, or the kind has no table.
  static std::optional<ActiveSkillSummary> Of(EnumBattleActiveSkillType skillType, const String& skillId);
  static std::optional<ActiveSkillSummary> WithTexts(EnumBattleActiveSkillType skillType, const String& skillId);

  void ShowAttribute(AtlasImage& icon) const;  // its atlas is UI/Common/Atlas; hidden without an attribute
};

}  // namespace velden
