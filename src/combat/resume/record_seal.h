// Makes the resume records, and protects them against changes with check numbers and masked numbers. All of these throw
// if a record lacks a part, a text or an element of a fixed array.
#pragma once
#include <vector>

#include "storage/records/battle_interruption.h"

namespace velden {

// All numbers are 0, no inner record is null, and every array of fixed length has that length.
Ref<BattleInterruptionData> NewInterruptionData();
Ref<BattleInterruptionUnitData> NewInterruptionUnitData();

std::uint32_t SumOfCodeUnits(const String& str);
std::vector<std::uint32_t> CodeUnitsOf(const String& text);
String TextOfCodeUnits(const Array<std::uint32_t>& units);

void WriteCheckNumbers(BattleInterruptionData& data);
bool HasRightCheckNumbers(BattleInterruptionData& data);

// The masks for one run of one quest. Both operations change the record itself, and start with the first mask.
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
