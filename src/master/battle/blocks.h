// The waves of a quest's battle, their stages and their music.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleBackground;
struct MasterBattleBlock;
struct MasterBattleEnemyParty;

// The waves of a quest, in the order of the file. Rates are per 10,000.
struct MasterBattleBlockSetRecord {
  String Id;
  VELDEN_LINK(Block, MasterBattleBlock)
  std::uint32_t ParamRate{};  // of attack, defense, intelligence and speed
  std::uint32_t HpRate{};
  std::uint32_t RecomCombatPower{};  // the quest has that of its last wave
};
struct MasterBattleBlockSet
    : Table<MasterBattleBlockSet, &MasterBattleBlockSetRecord::Id, &MasterBattleBlockSetRecord::Block> {
  static std::uint32_t RecommendedPower(const String& id);  // 0: there are no waves
};

VELDEN_ENUM(EnumBattleClearCondition, NONE, EXTERMINATION, SPECIFIC, SPECIFIC_TEN_PERCENT, NOT_EXTERMINATION, MAX)

struct MasterBattleBlockRecord {
  String Id;
  std::uint32_t ClearCondition{};  // EnumBattleClearCondition
  VELDEN_LINK(EnemyParty, MasterBattleEnemyParty)
  VELDEN_LINK(Background, MasterBattleBackground)
  String OverwriteBgm;  // a number of battle music; empty or "なし": the background's
};
struct MasterBattleBlock : Table<MasterBattleBlock, &MasterBattleBlockRecord::Id> {};

VELDEN_ENUM(EnumBattleRandomBlockDisplayType, NONE, NORMAL, SHAKE, MAX)

// Waves that may come on top of a block set.
struct MasterBattleRandomBlockSetRecord {
  VELDEN_LINK(Id, MasterBattleBlockSet)
  VELDEN_LINK(Block, MasterBattleBlock)
  std::uint32_t DisplayType{};  // EnumBattleRandomBlockDisplayType; the first row's counts
  std::uint32_t ParamRate{};
  std::uint32_t HpRate{};
};
struct MasterBattleRandomBlockSet : Table<MasterBattleRandomBlockSet, &MasterBattleRandomBlockSetRecord::Id,
                                          &MasterBattleRandomBlockSetRecord::Block> {};

// The kind of a wave in a running battle.
VELDEN_ENUM(EnumBattleBlockType, NONE, NORMAL, RANDOM, MAX)
VELDEN_TEXTS(EnumBattleBlockType, {NORMAL, "通常ブロック"}, {RANDOM, "抽選ブロック"})

struct MasterBattleClearConditionMessageRecord {
  std::uint32_t ClearCondition{};  // EnumBattleClearCondition
  String Description;
};
struct MasterBattleClearConditionMessage
    : Table<MasterBattleClearConditionMessage, &MasterBattleClearConditionMessageRecord::ClearCondition> {};

struct MasterBattleBackgroundRecord {
  String Id;
  String Resource;                // "st_009_001_B": the first ten letters are its folder
  std::uint32_t DefaultBgm{};     // a wave with a boss plays the one 100 higher
  std::uint32_t FootstepsType{};  // stone, lawn, sand, ice, counted from 1
};
struct MasterBattleBackground : Table<MasterBattleBackground, &MasterBattleBackgroundRecord::Id> {
  static constexpr AssetUse AssetUses[] = {
      {"Assets/BundlizeTarget/UI/QuestScenarioBanner/100/Atlas/{0}_quest", "Resource"},
      {"Assets/BundlizeTarget/Stage/{0:StageID}", "Resource"}};
};

}  // namespace velden
