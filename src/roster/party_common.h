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
  static std::uint32_t GetTavrinProficiencyMaxLevel();  // for all kinds
  static std::uint32_t GetTavrinProfiencyLimitBreakMaxLevel(const String& tavrinCategoryId);

  // The caps that limit breaks reach, without and with the true ones that are open by now.
  static std::uint32_t GetRiderLimitBreakMaxLevel(const String& riderId);
  static std::uint32_t GetRiderTrueLimitBreakMaxLevel(const String& riderId);
  static std::uint32_t GetTavrinLimitBreakMaxLevel(const String& tavrinId);
  static std::uint32_t GetTavrinTrueLimitBreakMaxLevel(const String& tavrinId);

  // With what the player's proficiency adds, or that of a given level, unless that is excluded.
  static Ref<CommonAllParameter> GetTavrinParam(const String& masterTavrinId, std::uint32_t level,
                                                bool excludeProficiency);
  static Ref<CommonAllParameter> GetTavrinParam(const String& masterTavrinId, std::uint32_t level,
                                                std::uint32_t proficiencyLevel, bool excludeProficiency);
  // Of a rider that the player need not own.
  static Ref<CommonAllParameter> GetNoBoxRiderParam(const String& masterRiderId, std::uint32_t level,
                                                    std::uint32_t trust, std::uint32_t potentialLevel,
                                                    bool excludeTrust = false, bool excludePotential = false);
  static Ref<CommonAllParameter> GetRiderTrustParam(const String& masterRiderCategoryId, std::uint32_t trustLevel);
  static Ref<CommonAllParameter> GetRiderPotentialParam(std::uint32_t potentialLevel);
  static std::uint32_t GetCombatPower(const CommonAllParameter& param);

  // The active skills that are known at a level, in the order in which they are learned.
  static List<String> GetLearnedRiderActiveSkillList(const String& riderId, std::uint32_t currentLevel);
  static List<String> GetLearnedTavrinActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
  static List<String> GetLearnedTagActiveSkillList(const String& tavrinId, std::uint32_t currentLevel);
};

}  // namespace velden
