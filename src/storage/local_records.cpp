#include "storage/local_records.h"

#include "storage/local_record.h"

namespace velden {

void LocalGachaReviewData::Save() const { SaveLocal(*this); }
void LocalGachaReviewData::Load() { LoadLocal(*this); }

void TopicSettingData::Save() const { SaveLocal(*this); }
void TopicSettingData::Load() { LoadLocal(*this); }

void TotalCombatPowerLocalData::Save() const { SaveLocal(*this); }
void TotalCombatPowerLocalData::Load() { LoadLocal(*this); }
bool TotalCombatPowerLocalData::RaiseHighestPower(std::uint32_t power) {
  if (power <= highestShownPower) return false;
  highestShownPower = power;
  return true;
}

void GameServicesLocalData::Save() const { SaveLocal(*this); }
void GameServicesLocalData::Load() { LoadLocal(*this); }

}  // namespace velden
