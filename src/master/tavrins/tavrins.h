// Tavrins: their species and rarities, and how screens present them.
#pragma once
#include "engine/values/enums.h"
#include "master/battle/resistances.h"
#include "master/link.h"

namespace velden {

struct MasterBattleActiveSkillTagTree;
struct MasterTavrinActiveSkillTree;
struct MasterTavrinCategory;
struct MasterTavrinGemMedalExchange;
struct MasterTavrinLevelEffect;
struct MasterTavrinLevelExp;
struct MasterTavrinLevelReward;
struct MasterTavrinLimitBreak;
struct MasterTavrinPassiveSkillTree;
struct MasterTavrinProficiency;
struct MasterTavrinProficiencyExp;
struct MasterTavrinProficiencyLimitBreak;
struct MasterTavrinProfile;
struct MasterTavrinRarity;
struct MasterTavrinTrueLimitBreakGemMedalExchange;
struct MasterTavrinUiDisplayType;

// One species at one rarity. The rows of a species stand together.
struct MasterTavrinRecord {
  String Id;
  String DisplayName;  // for the table's authors; players see the name of the species
  VELDEN_LINK(MasterTavrinCategoryId, MasterTavrinCategory)
  std::uint32_t MasterTavrinRarityId{};
  VELDEN_LINK(MasterTavrinProfileId, MasterTavrinProfile)
  VELDEN_RESISTANCE_COLUMNS
  VELDEN_LINK(MasterTavrinLevelEffectId, MasterTavrinLevelEffect)
  VELDEN_LINK(MasterTavrinLevelExpId, MasterTavrinLevelExp)
  VELDEN_LINK(MasterTavrinActiveSkillTreeId, MasterTavrinActiveSkillTree)
  VELDEN_LINK(MasterBattleActiveSkillTagTreeId, MasterBattleActiveSkillTagTree)
  VELDEN_LINK(MasterTavrinPassiveSkillTreeId, MasterTavrinPassiveSkillTree)
  VELDEN_LINK(MasterTavrinLimitBreakId, MasterTavrinLimitBreak)
  VELDEN_LINK(MasterTavrinLevelRewardId, MasterTavrinLevelReward)
  std::uint32_t EnemyFlag{};
  VELDEN_LINK(GemMedalExchange, MasterTavrinGemMedalExchange)  // "なし": the shop takes no gems of this tavrin
  VELDEN_LINK(TrueGemMedalExchange, MasterTavrinTrueLimitBreakGemMedalExchange)
  std::uint32_t RecordSerialNo{};
  MasterTavrinRarity& MasterTavrinRarityIdTable() const { return TableOf<MasterTavrinRarity>(); }
};
struct MasterTavrin : Table<MasterTavrin, &MasterTavrinRecord::Id> {};

// The species, as the player knows it.
struct MasterTavrinCategoryRecord {
  String Id;
  String Epithet;  // follows the name, without a blank
  String DisplayName;
  String SortString;  // empty: the full name
  String ShortName;
  String ResourceId;
  std::uint32_t SortNumber{};
  std::uint32_t DictionaryStartDate{};
  std::uint32_t Attribute{};  // EnumAttribute
  std::uint32_t RoleType{};   // EnumRoleType
  VELDEN_LINK(ProficiencyReferenceCategory,
              MasterTavrinCategory)  // whose proficiency this one shares, with the next four columns
  VELDEN_LINK(MasterTavrinProficiencyId, MasterTavrinProficiency)
  VELDEN_LINK(MasterTavrinProficiencyExpId, MasterTavrinProficiencyExp)
  VELDEN_LINK(MasterTavrinProficiencyLimitBreakId, MasterTavrinProficiencyLimitBreak)
  std::uint32_t TransplantFreeLevel{};  // the proficiency level from which a transfer needs no ticket
  String UniqueRiderName;               // names the art if the color names none
  std::uint32_t RecordSerialNo{};
  std::uint32_t MasterTavrinColorId{};  // EnumMonsterColorAttribute
  VELDEN_LINK(UiDisplayType, MasterTavrinUiDisplayType)
};
struct MasterTavrinCategory : Table<MasterTavrinCategory, &MasterTavrinCategoryRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/Monster/mo_{0}", "ResourceId"},
                                           {"Assets/BundlizeTarget/Monster/Monster_Common"}};
};

struct MasterTavrinRarityRecord {
  std::uint32_t Id{};  // the number of stars
  String DisplayName;
  std::uint32_t InitMaxLevel{};  // before any limit break
  std::uint32_t RankUpExp{};
  std::uint32_t PlusParamMax{};
  std::uint32_t EggExp{};
};
struct MasterTavrinRarity : Table<MasterTavrinRarity, &MasterTavrinRarityRecord::Id> {};

struct MasterTavrinProfileRecord {
  VELDEN_LINK(MasterTavrinCategoryId, MasterTavrinCategory)
  String Profile;
};
struct MasterTavrinProfile : Table<MasterTavrinProfile, &MasterTavrinProfileRecord::MasterTavrinCategoryId> {};

VELDEN_ENUM(EnumTavrinTagSetEffectType, NONE, NORMAL, SHAKE, MAX)
VELDEN_ENUM(EnumTavrinEggHatchEffectType, NONE, NORMAL, SHAKE, MAX)
VELDEN_ENUM(EnumTavrinLevelUpEffectType, NONE, NORMAL, SHAKE, MAX)
VELDEN_ENUM(EnumTavrinTagDisplayType, NONE, NORMAL, SHAKE, SHAKE_SMALL, MAX)

struct MasterTavrinUiDisplayTypeRecord {
  String Id;
  std::uint32_t TagSetEffectType{};    // EnumTavrinTagSetEffectType
  std::uint32_t EggHatchEffectType{};  // EnumTavrinEggHatchEffectType; SHAKE is called by a whistle, and has no egg
  std::uint32_t LevelUpEffectType{};   // EnumTavrinLevelUpEffectType
  std::uint32_t TagDisplayType{};      // EnumTavrinTagDisplayType

  bool IsCalledByWhistle() const {
    return static_cast<EnumTavrinEggHatchEffectType>(EggHatchEffectType) == EnumTavrinEggHatchEffectType::SHAKE;
  }
};
struct MasterTavrinUiDisplayType : Table<MasterTavrinUiDisplayType, &MasterTavrinUiDisplayTypeRecord::Id> {};

// No file fills the next two.
struct MasterTavrinBreedMasteryRecord {
  String Id;
  std::uint32_t TotalExp{};
  std::uint32_t Rate{};
};
struct MasterTavrinBreedMastery : Table<MasterTavrinBreedMastery, &MasterTavrinBreedMasteryRecord::Id> {};

struct MasterTavrinPlusParamLimitRecord {
  std::uint32_t ParameterType{};  // EnumParameterType
  std::uint32_t ParamMax{};
};
struct MasterTavrinPlusParamLimit
    : Table<MasterTavrinPlusParamLimit, &MasterTavrinPlusParamLimitRecord::ParameterType> {};

}  // namespace velden
