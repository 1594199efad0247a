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
struct CommonRaidRentalPartyInfo;
struct CommonTowerRegularTag;

// Formerly in TowerCommon.
struct RaidParties {
  // the parties of a raid. A support tag is read from its record alone.
  static Ref<CommonPartyInfo> GetRaidParty();  // or null
  static Ref<CommonRaidRentalPartyInfo> GetRaidSupportParty() {
    return TowerCommon::state->NowSelectSupportParty;
  }  // or null
  static Ref<CommonPartyTag> CreatePartyTagInfo(const CommonTowerRegularTag& regularTagInfo);
  static Ref<CommonPartyTag> ConvertRaidPartyTagToCommonPartyTag(const CommonRaidPartyTag& tag);  // without accessories
  static String CategoryIdIn(const String& unitId);  // "aoi" in "rider_aoi", "homura" in "★3_homura"

  static Ref<CommonAllParameter> GetRaidSupportTagAccessoryTotalParam(const Ref<CommonRaidPartyTag>& tagInfo);
  static List<String> GetRaidSupportTagAccessoryPassiveSkillList(const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidSupportTagAccessoryReleasedSlotMax(const Ref<CommonRaidPartyTag>& tagInfo);
  static int GetRaidSupportTagAccessoryEquipmentNum(const Ref<CommonRaidPartyTag>& tagInfo);
  static int GetRaidSupportTagAccessoryValidEquipmentNum(const Ref<CommonRaidPartyTag>& tagInfo);  // in open slots

  static List<String> GetRaidSupportTagUsableRiderPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTavrinPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTagPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableRiderCombatPowerPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTavrinCombatPowerPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static bool IsRaidSupportTagSetting(const Ref<CommonRaidPartyTag>& tagInfo);  // it has a rider and a tavrin
};

}  // namespace velden
