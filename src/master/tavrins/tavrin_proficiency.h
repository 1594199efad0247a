// The player's proficiency with a species of tavrins: its levels, costs and caps.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterTavrinProficiencyRecord {
  String Id;
  std::uint32_t Level{};
  std::uint32_t Vitality{};  // this and the next four: the whole gain at this level
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct MasterTavrinProficiency
    : Table<MasterTavrinProficiency, &MasterTavrinProficiencyRecord::Id, &MasterTavrinProficiencyRecord::Level> {};

struct MasterTavrinProficiencyExpRecord {
  String Id;
  std::uint32_t Level{};
  std::uint32_t Exp{};  // from the level below to this one
};
struct MasterTavrinProficiencyExp : Table<MasterTavrinProficiencyExp, &MasterTavrinProficiencyExpRecord::Id,
                                          &MasterTavrinProficiencyExpRecord::Level> {};

// A cap that the player buys for one species, above the caps that open for all.
struct MasterTavrinProficiencyLimitBreakRecord {
  String Id;
  std::uint32_t MaxLv{};
  std::uint32_t ItemType1{};  // EnumItemType; 0: no item
  String ItemId1;
  std::uint32_t Amount1{};
  std::uint32_t ItemType2{};
  String ItemId2;
  std::uint32_t Amount2{};
};
struct MasterTavrinProficiencyLimitBreak
    : Table<MasterTavrinProficiencyLimitBreak, &MasterTavrinProficiencyLimitBreakRecord::Id,
            &MasterTavrinProficiencyLimitBreakRecord::MaxLv> {};

// A cap that opens for all species at once.
struct MasterTavrinProficiencyLimitReleaseConditionRecord {
  std::uint32_t LimitLevel{};
  std::uint32_t ReleaseCondition{};  // how many species must have reached the cap before
};
struct MasterTavrinProficiencyLimitReleaseCondition
    : Table<MasterTavrinProficiencyLimitReleaseCondition,
            &MasterTavrinProficiencyLimitReleaseConditionRecord::LimitLevel> {};

}  // namespace velden
