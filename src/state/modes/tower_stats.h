// The stats that riders, tavrins and tags have in a tower.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonPartyTag;
struct CommonRaidPartyTag;
struct CommonTowerRegularTag;

// Formerly in TowerCommon.
struct TowerStats {
  // A tag whose rider, tavrin or proficiency is missing has five zeros.
  static Ref<CommonAllParameter> GetTowerRaidRiderParam(const String& mstTowerId, const String& riderId,
                                                        std::uint32_t level, std::uint32_t trustLevel,
                                                        std::uint32_t potentialLevel, bool excludeTrust = false,
                                                        bool excludePotential = false);
  static Ref<CommonAllParameter> GetTowerRaidTavrinParam(const String& mstTowerId, const String& tavrinId,
                                                         std::uint32_t level);  // with the player's proficiency
  static Ref<CommonAllParameter> GetTowerRaidTavrinParam(const String& mstTowerId, const String& tavrinId,
                                                         std::uint32_t level, std::uint32_t proficiencyLevel);
  static Ref<CommonAllParameter> GetTowerTagParam(const String& mstTowerId, const Ref<CommonTowerRegularTag>& tagInfo);
  static Ref<CommonAllParameter> GetRaidRegularTagBonusParam(const String& mstTowerId);  // for support tags too
  static Ref<CommonAllParameter> GetRaidTagParam(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo,
                                                 bool isExcludeCityBless = false, bool isExcludeAccessory = false,
                                                 bool isExcludeRegularTagBonus = false);
  static Ref<CommonAllParameter> GetRaidSupportTagParam(const String& mstTowerId,
                                                        const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidTagCombatPower(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t GetRaidPartyCombatPower(const String& mstTowerId,
                                               const Array<Ref<CommonPartyTag>>& tagListArray);
  static std::uint32_t GetRaidSupportTagCombatPower(const String& mstTowerId, const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidSupportPartyCombatPower(const String& mstTowerId,
                                                      const Array<Ref<CommonRaidPartyTag>>& tagListArray);
  static std::int32_t ExplorationPower();  // -1 without a tower
};

}  // namespace velden
