// Raids against guardian dragons: those that a group of players fights together, and those that a player fights alone.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonQuestTagEffects;
struct CommonRaidPartyAccessory;
struct CommonRaidPartyCityBless;
struct CommonRaidPartyFreeSkill;
struct CommonRaidPartyRider;
struct CommonRaidPartyTag;
struct CommonRaidPartyTavrin;
struct CommonRaidSupportParty;
struct CommonTowerActiveBless;

VELDEN_ENUM(EnumRaidProgressState, NONE, IN_PROGRESS, IN_RESULT, MAX)
VELDEN_ENUM(EnumRaidBattleType, NONE, RAID_BATTLE, SOLO_RAID_BATTLE, MAX)

struct InputRaidProgress {
  static constexpr auto Endpoint = "raid/progress";
  static constexpr bool HasNoBody = true;
};
struct OutputRaidProgress {
  std::uint32_t QuestState{};  // an EnumRaidProgressState; if no battle is pending, the other fields are empty
  String MasterTowerId;
  std::uint32_t RaidBattleType{};
  String UniqueId;
  String MasterRaidBossId;
  std::uint32_t RaidBossLevel{};
  std::uint32_t FloorLoop{};
  Array<Ref<CommonTowerActiveBless>> ActiveBlessListArray;
  Ref<CommonRaidSupportParty> RentalPartyInfo;
  std::uint32_t MaxHp{};
  std::uint32_t CurrentHp{};
  std::uint32_t DamageBonusRate{};
  Array<Ref<CommonQuestTagEffects>> SpecialEffectTagListArray;
  Array<Ref<CommonQuestTagEffects>> RentalSpecialEffectTagListArray;
};

struct OutputRaidBattleStart {
  std::uint32_t RaidBattleType{};
  String MasterTowerId;
  String UniqueId;
  String MasterRaidBossId;
  std::uint32_t RaidBossLevel{};
  std::uint32_t FloorLoop{};  // the floor on which it was met
  Array<Ref<CommonTowerActiveBless>> ActiveBlessListArray;
  Ref<CommonRaidSupportParty> RentalPartyInfo;
  std::uint32_t MaxHp{};
  std::uint32_t CurrentHp{};
  std::uint32_t DamageBonusRate{};
  Array<Ref<CommonQuestTagEffects>> SpecialEffectTagListArray;
  Array<Ref<CommonQuestTagEffects>> RentalSpecialEffectTagListArray;
};

struct CommonTowerActiveBless {
  String ItemId;
  std::uint64_t ExpiredAt{};  // Unix seconds
  std::uint32_t Amount{};
};

// Another player's party that helps. If the user or the tags are missing, there is none.
struct CommonRaidSupportParty {
  Array<Ref<CommonRaidPartyTag>> TagListArray;
  String PartyName;
  String UserId;
};
struct CommonRaidPartyTag {
  std::uint32_t Order{};
  Ref<CommonRaidPartyRider> Rider;
  Ref<CommonRaidPartyTavrin> Tavrin;
  String TagActiveSkill;
  Ref<CommonRaidPartyCityBless> CityBless;
  Array<Ref<CommonRaidPartyFreeSkill>> FreeSkillListArray;
  Array<Ref<CommonRaidPartyAccessory>> AccessoryArray;
};
struct CommonRaidPartyRider {
  String RiderId;
  std::uint32_t Level{};
  std::uint32_t TrustLevel{};
  String SelectedActiveSkill;
  std::uint32_t PotentialLevel{};
};
struct CommonRaidPartyTavrin {
  String TavrinId;
  std::uint32_t Level{};
  std::uint32_t ProficiencyLevel{};
  String SelectedActiveSkill1;
  String SelectedActiveSkill2;
};
struct CommonRaidPartyCityBless {
  String CityBlessId;
  std::uint32_t Level{};
};
struct CommonRaidPartyFreeSkill {
  std::uint32_t SlotNo{};
  std::uint32_t SkillType{};
  String SkillId;
};
struct CommonRaidPartyAccessory {
  String AccessoryId;
  std::uint32_t Level{};
  String PassiveSkill;
  std::uint32_t SlotNo{};
};

}  // namespace velden
