// Makes the resume records, and guards them against change: with check numbers, and with masks over their numbers.
// A record that lacks a part, a text or an element of a fixed array makes each of these throw.
#pragma once
#include <vector>

#include "storage/records/battle_interruption.h"

namespace velden {

// All numbers are 0, no inner record is null, and every array of a fixed length has that length.
Ref<BattleInterruptionData> NewInterruptionData();
Ref<BattleInterruptionUnitData> NewInterruptionUnitData();

std::uint32_t SumOfCodeUnits(const String& str);
std::vector<std::uint32_t> CodeUnitsOf(const String& text);
String TextOfCodeUnits(const Array<std::uint32_t>& units);

void WriteCheckNumbers(BattleInterruptionData& data);
bool HasRightCheckNumbers(BattleInterruptionData& data);

// The masks of one run of one quest. Both operations change the record itself, and begin with the first mask.
class RecordMasks {
 public:
  RecordMasks() = default;
  RecordMasks(const String& questId, const String& questUniqueId);

  void Apply(BattleInterruptionData& data) const;
  void Remove(BattleInterruptionData& data) const { Apply(data); }  // a mask undoes itself

 private:
  std::uint32_t _seed = 0;
};

}  // namespace velden
