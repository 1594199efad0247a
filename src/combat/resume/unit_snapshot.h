// Copies the part of a unit that survives a resume into its record, and back.
#pragma once

namespace velden {

class BaseBattleUnit;
struct BattleInterruptionUnitData;

// `data` must be complete: made by NewInterruptionUnitData, or from a file that has passed its check.
struct UnitSnapshot {
  static void Store(BattleInterruptionUnitData& data, const BaseBattleUnit& unit);
  // Call it right after all units have been built. The unit ignores values that don't fit it, and a record that was
  // never filled.
  static void Restore(BaseBattleUnit& unit, const BattleInterruptionUnitData& data);

 private:
  template <bool IsLoading>
  struct Transfer;
};

}  // namespace velden
