// The levels of a kind's proficiency: which are reached, and what stands between the player and the others.
#pragma once
#include <vector>

#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct MasterTavrinCategoryRecord;
struct MasterTavrinProficiencyRecord;
struct TavrinProficiencyInfo;

enum class TavrinProficiencyStatus { WITHIN_CAP, ABOVE_CAP, REACHED };

struct LevelBonus {
  TavrinProficiencyStatus Status{};
  Ref<MasterTavrinCategoryRecord> Category;
  Ref<MasterTavrinProficiencyRecord> LevelRow;
  // For a locked level within the caps of all kinds: the cap below it, and the one that covers it.
  std::uint32_t CapBelow = 0, CapCovering = 0;
  // For a locked level above those: the cap from which its step is bought.
  std::uint32_t CapToBuyFrom = 0;
};
using LevelBonuses = std::vector<LevelBonus>;

LevelBonuses LevelBonusesOf(const TavrinProficiencyInfo& target);  // the highest first, down to level 2
int InitialIndexOf(const LevelBonuses& rows);                      // the lowest level not yet reached

// The next rise of the cap of all kinds. It comes when `need` kinds have reached `level`; `missing` more must do so.
struct ProficiencyCapCondition {
  std::uint32_t need = 0, level = 0, missing = 0;
};
ProficiencyCapCondition ConditionAboveCap(std::uint32_t cap);

// The kinds of the player's tavrins that use this proficiency, by their sort numbers.
List<String> CategoriesSharingProficiency(const String& speciesId);

}  // namespace velden
