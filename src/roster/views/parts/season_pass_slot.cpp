#include "roster/views/parts/season_pass_slot.h"

#include "master/passes/season_passes.h"

namespace velden {

VELDEN_COMPONENT(SeasonPassSlot)

void SeasonPassSlot::Set(const MasterSeasonPassRewardItemRecord& reward, bool isPremium, bool isLocked,
                         bool isReceived) {
  _cell->Set(static_cast<EnumItemType>(reward.ItemType), reward.ItemId, reward.Amount,
             {.isReceived = isReceived, .isFullyGrown = true});
  _premiumBackground->SetActive(false);
  _lock->SetActive(false);
  _waitingMarks = {.isPremium = isPremium, .isLocked = isLocked};
}

void SeasonPassSlot::Update() {
  if (!_waitingMarks || !_cell->IsLoaded) return;
  _premiumBackground->SetActive(_waitingMarks->isPremium);
  _lock->SetActive(_waitingMarks->isLocked);
  _waitingMarks.reset();
  IsLoaded = true;
}

void SeasonPassSlot::SetPremiumReward(EnumItemType itemType, const String& itemId, std::uint32_t amount) {
  _cell->Set(itemType, itemId, amount, {.isLapResult = true});
  _lock->SetActive(false);
  _premiumBackground->SetActive(true);
}

void SeasonPassSlot::ResetLoading() {
  _waitingMarks.reset();
  _cell->ResetLoading();
}

}  // namespace velden
