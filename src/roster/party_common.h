// The rules of growth and of parties that many screens share.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;

struct PartyCommon {
  // Trust, between the player and a person: several riders may share that of one.
  static String GetRiderTrustCategoryId(const String& riderCategoryId);
  static std::uint32_t GetRiderTrustMaxLevel(const String& riderCategoryId);

  // Proficiency, with a kind of tavrin: several kinds may share that of one.
  static String GetTavrinProficiencyCategoryId(const String& tavrinCategoryId);
  static std::uint32_t CalcTavrinProficiencyLevel(const String& tavrinCategoryId, std::uint32_t exp);
  static bool CheckTavrinTransferFree(const String& tavrinCategoryId, std::uint32_t proficiencyLevel);
  static Ref<CommonAllParameter> GetTavrinProficiencyParam(const String& tavrinCategoryId,
                                                           std::uint32_t proficiencyLevel);

  // With what the player's proficiency adds, unless that is excluded.
  static Ref<CommonAllParameter> GetTavrinParam(const String& masterTavrinId, std::uint32_t level,
                                                bool excludeProficiency);
  static std::uint32_t GetCombatPower(const CommonAllParameter& param);

  // The active skills that are known at a level, in the order in which they are learned.
  static List<String> GetLearnedRiderActiveSkillList(const String& riderId, std::uint32_t currentLevel);
  static List<String> GetLearnedTavrinActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
  static List<String> GetLearnedTagActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
};

}  // namespace velden
