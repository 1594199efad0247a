// The tower mode's state, as its answers leave it, and the rules that other screens ask for.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/containers.h"

namespace velden {

enum class EnumRaidBattleType : std::int32_t;
struct CommonAllParameter;
struct CommonPartyInfo;
struct CommonPartyTag;
struct CommonRaidPartyTag;
struct CommonRaidRentalPartyInfo;

struct TowerState {
  List<String> TowerList = List<String>::Empty();  // ids
  EnumRaidBattleType RaidBattleType{};
  Ref<CommonRaidRentalPartyInfo> NowSelectSupportParty;  // another player's, in the present raid
};

struct TowerCommon {
  static inline constinit Global<TowerState> state;
  static bool IsOpenTowerRaid(bool isDelay);  // `isDelay`: also while only its results can be seen
  static String FirstTowerId();               // empty without a tower

  // The parties of a raid, and their stats there (raid_parties.cpp). A support tag is read from its record alone.
  static Ref<CommonPartyInfo> GetRaidParty();
  static Ref<CommonRaidRentalPartyInfo> GetRaidSupportParty() { return state->NowSelectSupportParty; }  // or null
  static Ref<CommonAllParameter> GetRaidTagParam(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo,
                                                 bool isExcludeCityBless = false, bool isExcludeAccessory = false,
                                                 bool isExcludeRegularTagBonus = false);
  static Ref<CommonAllParameter> GetRaidSupportTagParam(const String& mstTowerId,
                                                        const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidTagCombatPower(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t GetRaidPartyCombatPower(const String& mstTowerId,
                                               const Array<Ref<CommonPartyTag>>& tagListArray);
  static std::uint32_t GetRaidSupportTagCombatPower(const String& mstTowerId, const Ref<CommonRaidPartyTag>& tagInfo);
  static List<String> GetRaidSupportTagAccessoryPassiveSkillList(const Ref<CommonRaidPartyTag>& tagInfo);
  static Ref<CommonPartyTag> ConvertRaidPartyTagToCommonPartyTag(const CommonRaidPartyTag& tag);  // without accessories
  static String CategoryIdIn(const String& unitId);  // "aoi" in "rider_aoi", "homura" in "★3_homura"
};

}  // namespace velden
