// One reward of the season pass. Its template is UI/Parts/Prefab/SeasonPassSlot.
#pragma once
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct MasterSeasonPassRewardItemRecord;

class SeasonPassSlot : public Component {
 public:
  bool IsLoaded = false;

  void Set(const MasterSeasonPassRewardItemRecord& reward, bool isPremium, bool isLocked, bool isReceived);
  void SetPremiumReward(EnumItemType itemType, const String& itemId, std::uint32_t amount);
  void ResetLoading();

  void Update() override;

 private:
  struct Marks {
    bool isPremium, isLocked;
  };
  Part<RewardCell> _cell{this, "_cell"};
  Part<GameObject> _premiumBackground{this, "_premiumBg"}, _lock{this, "_lock"};
  std::optional<Marks> _waitingMarks;
};

}  // namespace velden
