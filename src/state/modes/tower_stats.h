// The stats that riders, tavrins and tags have in a tower.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonPartyTag;
struct CommonRaidPartyTag;
struct CommonTowerRegularTag;

struct TowerStats {
  // A tag whose rider, tavrin or proficiency is missing has five zeros.
  static Ref<CommonAllParameter> RiderStats(const String& towerId, const String& riderId, std::uint32_t level,
                                            std::uint32_t trustLevel, std::uint32_t potentialLevel,
                                            bool excludesTrust = false, bool excludesPotential = false);
  static Ref<CommonAllParameter> TavrinStats(const String& towerId, const String& tavrinId,
                                             std::uint32_t level);  // with the player's proficiency
  static Ref<CommonAllParameter> TavrinStats(const String& towerId, const String& tavrinId, std::uint32_t level,
                                             std::uint32_t proficiencyLevel);
  static Ref<CommonAllParameter> RegularTagStats(const String& towerId, const Ref<CommonTowerRegularTag>& tagInfo);
  static Ref<CommonAllParameter> RegularTagBonus(const String& towerId);  // for support tags too
  static Ref<CommonAllParameter> TagStats(const String& towerId, const Ref<CommonPartyTag>& tagInfo,
                                          bool excludesBlessing = false, bool excludesAccessories = false,
                                          bool excludesRegularTagBonus = false);
  static Ref<CommonAllParameter> SupportTagStats(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t TagPower(const String& towerId, const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t PartyPower(const String& towerId, const Array<Ref<CommonPartyTag>>& tagListArray);
  static std::uint32_t SupportTagPower(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t SupportPartyPower(const String& towerId, const Array<Ref<CommonRaidPartyTag>>& tagListArray);
  static std::int32_t ExplorationPower();  // -1 without a tower
};

}  // namespace velden
