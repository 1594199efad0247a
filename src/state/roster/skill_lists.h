// The skills that riders, tavrins and tags have learned and may use. Lists hold ids, in the order in which the skills
// are learned.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumBattlePassiveSkillTypeRider : std::int32_t;
enum class EnumBattlePassiveSkillTypeTavrin : std::int32_t;
struct CommonPartyTag;

struct SkillLists {
  static List<String> GetLearnedRiderActiveSkillList(const String& riderId, std::uint32_t currentLevel);
  static List<String> GetLearnedTavrinActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
  static List<String> GetLearnedTagActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
  static std::uint32_t GetRiderSkillConsumeSp(const String& skillId);
  static std::uint32_t GetTavrinSkillConsumeSp(const String& skillId);
  static std::uint32_t GetTagSkillConsumeSp(const String& skillId);

  // With `hidesOverridden`, a later stage of a skill hides the earlier ones. The types NONE and MAX take every type.
  static List<String> GetLearnedRiderPassiveSkillList(const String& riderId, std::uint32_t currentLevel,
                                                      bool hidesOverridden, EnumBattlePassiveSkillTypeRider type);
  static List<String> GetLearnedTavrinPassiveSkillList(const String& tavrinId, std::uint32_t currentLevel,
                                                       bool hidesOverridden, EnumBattlePassiveSkillTypeTavrin type);
  static List<String> GetAllRiderPassiveSkillList(const String& riderId, bool hidesOverridden,
                                                  EnumBattlePassiveSkillTypeRider type);  // at the highest level
  static List<String> GetAllTavrinPassiveSkillList(const String& tavrinId, bool hidesOverridden,
                                                   EnumBattlePassiveSkillTypeTavrin type);

  static List<String> UsableRiderPassives(const Ref<CommonPartyTag>& info);
  static List<String> UsableTavrinPassives(const Ref<CommonPartyTag>& info);
  static List<String> UsableTagPassives(const Ref<CommonPartyTag>& info);  // both have learned these
  // Those of the type COMBAT_POWER.
  static List<String> UsableRiderPowerPassives(const Ref<CommonPartyTag>& info);
  static List<String> UsableTavrinPowerPassives(const Ref<CommonPartyTag>& info);
  static List<String> GetAccessoryPassiveSkillList(const Ref<CommonPartyTag>& tagInfo);  // of the open slots
};

}  // namespace velden
