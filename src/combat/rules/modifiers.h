// The sums that quest rules, or tower blessings, add to a battle's rates. Built once, before the units.
#pragma once
#include <array>

#include "combat/core/kinds.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

// Which sum one kind of rule or blessing adds to.
struct ModifierSlot {
  enum Table { NOTHING, SP_POINTS, SP_RATE, ATTRIBUTE, RANGE, ANOMALY, ROLE, ATTACK, HEAL, TABLE_COUNT };
  static constexpr std::size_t MaxEntries = 11;  // the length of the longest table, that of the ailments

  constexpr ModifierSlot(Table table) : table(table) {}
  template <class Entry>
  constexpr ModifierSlot(Table table, Entry entry) : table(table), entry(SlotOf(entry)) {}

  Table table;
  std::size_t entry = 0;
};

class BattleModifiers {
 public:
  float Get(ModifierSlot slot, bool isPlayerSide) const {
    return slot.entry < ModifierSlot::MaxEntries ? _sums[isPlayerSide][slot.table][slot.entry] : 0;
  }
  float SpCostChange(ACTIVE_SKILL_CATEGORY category, bool isInPoints) const {
    return Get({isInPoints ? ModifierSlot::SP_POINTS : ModifierSlot::SP_RATE, category}, true);
  }
  float& At(ModifierSlot slot, bool isPlayerSide) { return _sums[isPlayerSide][slot.table][slot.entry]; }

 private:
  using Side = std::array<std::array<float, ModifierSlot::MaxEntries>, ModifierSlot::TABLE_COUNT>;
  std::array<Side, 2> _sums{};  // the enemies', the player's
};

}  // namespace velden
