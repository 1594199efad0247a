// What a unit keeps, into its resume record and back.
#pragma once

namespace velden {

class BaseBattleUnit;
struct BattleInterruptionUnitData;

// `data` is whole: one of NewInterruptionUnitData, or of a file that has passed its check.
struct UnitSnapshot {
  static void Store(BattleInterruptionUnitData& data, const BaseBattleUnit& unit);
  // Over a unit that has just been built, as have all the others. What doesn't fit it stays as built, and so does all
  // of it with a record that was never set up.
  static void Restore(BaseBattleUnit& unit, const BattleInterruptionUnitData& data);

 private:
  template <bool IsLoading>
  struct Transfer;
};

}  // namespace velden
