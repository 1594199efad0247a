// The parties of a raid.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"
#include "state/modes/tower_common.h"

namespace velden {

struct CommonAllParameter;
struct CommonPartyInfo;
struct CommonPartyTag;
struct CommonRaidPartyTag;
struct CommonRaidSupportParty;
struct CommonTowerRegularTag;

struct RaidParties {
  // For a support tag, these use its record alone: its owner's roster isn't known here.
  static Ref<CommonPartyInfo> GetRaidParty();  // null: none, like the next
  static Ref<CommonRaidSupportParty> GetRaidSupportParty() { return TowerCommon::state->ChosenSupportParty; }
  static Ref<CommonPartyTag> CreatePartyTagInfo(const CommonTowerRegularTag& regularTagInfo);
  static Ref<CommonPartyTag> AsPartyTag(const CommonRaidPartyTag& tag);  // without accessories
  static String PersonOrSpeciesIn(const String& unitId);  // "aoi" in "rider_aoi", "homura" in "★3_homura"

  static Ref<CommonAllParameter> SupportAccessoryStats(const Ref<CommonRaidPartyTag>& tagInfo);
  static List<String> SupportAccessorySkills(const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t SupportAccessorySlots(const Ref<CommonRaidPartyTag>& tagInfo);
  static int CountSupportAccessories(const Ref<CommonRaidPartyTag>& tagInfo);
  static int CountSupportAccessoriesInUse(const Ref<CommonRaidPartyTag>& tagInfo);  // in open slots

  static List<String> SupportRiderPassives(const Ref<CommonRaidPartyTag>& info);
  static List<String> SupportTavrinPassives(const Ref<CommonRaidPartyTag>& info);
  static List<String> SupportTagPassives(const Ref<CommonRaidPartyTag>& info);
  static List<String> SupportRiderPowerPassives(const Ref<CommonRaidPartyTag>& info);
  static List<String> SupportTavrinPowerPassives(const Ref<CommonRaidPartyTag>& info);
};

}  // namespace velden
