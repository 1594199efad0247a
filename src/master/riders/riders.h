// Riders: the persons, their editions and their models.
// In the texts of tables, an empty id or "なし" means no row.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleActiveSkillRider;
struct MasterCity;
struct MasterRiderActiveSkillTree;
struct MasterRiderCategory;
struct MasterRiderGemMedalExchange;
struct MasterRiderLevelEffect;
struct MasterRiderLevelExp;
struct MasterRiderLevelReward;
struct MasterRiderLimitBreak;
struct MasterRiderPassiveSkillTree;
struct MasterRiderProfile;
struct MasterRiderRarity;
struct MasterRiderResource;
struct MasterRiderScaleMedalExchange;
struct MasterRiderTrueLimitBreakGemMedalExchange;
struct MasterRiderTrust;
struct MasterTavrin;

VELDEN_ENUM(EnumRiderGender, NONE, MALE, FEMALE, MAX)
VELDEN_ENUM(EnumRiderPersonality, NONE, HEROINE, FEMALE_COOL, FEMALE_ELEGANCE, CUTESY_POO, FEMALE_ATTITUDINAL, BOYISH,
            GRACEFUL, MALE_COOL, MALE_ELEGANCE, HOT_BLOOD, MALE_ATTITUDINAL, HARD_BOILED, MAX)
VELDEN_ENUM(EnumRiderHeight, NONE, MALE_L, MALE_M, FEMALE_L, FEMALE_L_HEEL, FEMALE_M, FEMALE_M_HEEL_A, FEMALE_M_HEEL_B,
            COMMON_S, COMMON_S_HEEL, COMMON_CHILD, MAX)

// One edition of a person at one rarity.
struct MasterRiderRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterRiderCategoryId, MasterRiderCategory)
  std::uint32_t MasterRiderRarityId{};
  VELDEN_LINK(MasterRiderProfileId, MasterRiderProfile)
  VELDEN_LINK(MasterRiderLevelEffectId, MasterRiderLevelEffect)
  VELDEN_LINK(MasterRiderLevelExpId, MasterRiderLevelExp)
  VELDEN_LINK(MasterRiderActiveSkillTreeId, MasterRiderActiveSkillTree)
  VELDEN_LINK(MasterRiderPassiveSkillTreeId, MasterRiderPassiveSkillTree)
  VELDEN_LINK(MasterRiderResourceId, MasterRiderResource)
  VELDEN_LINK(MasterRiderLimitBreakId, MasterRiderLimitBreak)
  VELDEN_LINK(MasterRiderLevelRewardId, MasterRiderLevelReward)
  String GachaMessage;
  String WeaponId;  // its first three letters are the kind of weapon: "two012"
  std::uint32_t EnemyFlag{};
  VELDEN_LINK(GachaAppealSkill, MasterBattleActiveSkillRider)  // without one: the last but one of the active skill tree
  VELDEN_LINK(GemMedalExchange, MasterRiderGemMedalExchange)   // "なし": the shop takes no gems of this rider
  VELDEN_LINK(TrueGemMedalExchange, MasterRiderTrueLimitBreakGemMedalExchange)
  VELDEN_LINK(ScaleMedalExchange, MasterRiderScaleMedalExchange)
  std::uint32_t RecordSerialNo{};
  String ResourceId;       // "001_002": person and edition; persons from "500" on have the common body
  std::uint32_t Gender{};  // EnumRiderGender
  std::uint32_t Personality{};
  MasterRiderRarity& MasterRiderRarityIdTable() const { return TableOf<MasterRiderRarity>(); }
};
struct MasterRider : Table<MasterRider, &MasterRiderRecord::Id> {
  static constexpr AssetUse AssetUses[] = {
      {"Assets/BundlizeTarget/Weapon/{0:WeaponName}/{0}/Model", "WeaponId"},
      {"Assets/BundlizeTarget/Sound/SrqrSetting/Weapon/{0:WeaponName}/{0}", "WeaponId"}};
};

// The person, as the player knows him or her.
struct MasterRiderCategoryRecord {
  String Id;
  String Epithet;  // follows the name, without a blank
  String DisplayName;
  String SortString;  // empty: the full name
  VELDEN_LINK(MasterCityId, MasterCity)
  VELDEN_LINK(TrustReferenceCategory, MasterRiderCategory)  // whose trust this one shares
  VELDEN_LINK(TrustId, MasterRiderTrust)
  std::uint32_t TrustLimitReleaseDate{};  // until then MasterConfig limits the trust level
  std::uint32_t SortNumber{};
  VELDEN_LINK(MasterRiderResourceId, MasterRiderResource)
  VELDEN_LINK(MasterTavrinId, MasterTavrin)
  std::uint32_t Attribute{};            // EnumAttribute
  std::uint32_t MasterRiderColorId{};   // EnumMonsterColorAttribute
  std::uint32_t RoleType{};             // EnumRoleType
  std::uint32_t DictionaryStartDate{};  // Unix seconds, like all dates in tables
  std::uint32_t RecordSerialNo{};
  String ResourceId;
};
struct MasterRiderCategory : Table<MasterRiderCategory, &MasterRiderCategoryRecord::Id> {};

// The person as this edition looks and is called. Null: the tables have no such rider.
Ref<MasterRiderCategoryRecord> LookOfRider(const String& riderId);

struct MasterRiderRarityRecord {
  std::uint32_t Id{};  // the number of stars
  String DisplayName;
  std::uint32_t InitMaxLevel{};  // before any limit break
  std::uint32_t RiderGemAmount{};
  std::uint32_t RiderScaleAmount{};
};
struct MasterRiderRarity : Table<MasterRiderRarity, &MasterRiderRarityRecord::Id> {};

struct MasterRiderProfileRecord {
  VELDEN_LINK(MasterRiderCategoryId, MasterRiderCategory)
  String CharacterVoice;
  String Introduction;
};
struct MasterRiderProfile : Table<MasterRiderProfile, &MasterRiderProfileRecord::MasterRiderCategoryId> {};

struct MasterRiderResourceRecord {
  String Id;
  std::uint32_t Gender{};       // EnumRiderGender
  std::uint32_t Personality{};  // EnumRiderPersonality
  std::uint32_t Height{};       // EnumRiderHeight
  String ResourceId;
  std::uint32_t DefaultStateId{};  // 0: as the model is
};
struct MasterRiderResource : Table<MasterRiderResource, &MasterRiderResourceRecord::Id> {
  static constexpr AssetUse AssetUses[] = {
      {"Assets/BundlizeTarget/Rider/pl_{0}", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/voice/pl_str/vo{0:RiderID}/", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/voice/pl_str/vo{0}/", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/voice/pl/vo{0:RiderID}/", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/voice/pl/vo{0}/", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/se/demo/voice/pl/pl{0:RiderID}/", "ResourceId"},
      {"Assets/BundlizeTarget/Sound/se/demo/voice/pl/pl{0}/", "ResourceId"},
      {"Assets/BundlizeTarget/UI/Talk/SilhouetteRider/si_{0:RiderID}", "ResourceId"},
      {"Assets/BundlizeTarget/Rider/Rider_Common"},
      {"Assets/BundlizeTarget/Sound/voice/pl_str/gacha"},
      {"Assets/BundlizeTarget/Sound/se/demo/voice/pl/pl001_tutorial/"},
      {"Assets/BundlizeTarget/UI/Talk/SilhouetteRider/Common"}};
};

}  // namespace velden
