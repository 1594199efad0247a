// The scrolling table of a proficiency's levels, the highest at the top.
#pragma once
#include "roster/build_up/select/rising_table.h"
#include "roster/proficiency/level_bonuses.h"

namespace velden {

class ProficiencyBonusTable : public RisingTable<LevelBonus> {
 public:
  void Set(const LevelBonuses& rows);  // it opens at the next level

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
