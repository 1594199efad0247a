// Copies what a unit keeps across a resume into its record, and back.
#pragma once

namespace velden {

class BaseBattleUnit;
struct BattleInterruptionUnitData;

// `data` is whole: one of NewInterruptionUnitData, or of a file that has passed its check.
struct UnitSnapshot {
  static void Store(BattleInterruptionUnitData& data, const BaseBattleUnit& unit);
  // Call it when all units have just been built. What doesn't fit the unit keeps the value that it was built with. A
  // record that was never filled changes nothing.
  static void Restore(BaseBattleUnit& unit, const BattleInterruptionUnitData& data);

 private:
  template <bool IsLoading>
  struct Transfer;
};

}  // namespace velden
